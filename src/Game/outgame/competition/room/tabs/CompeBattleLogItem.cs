using common;

namespace Main.Competition;

/// <summary>The result of one battle of a competition.</summary>
public sealed class CompeBattleLogItem : IItemHeight
{
    /// <summary>The lands that the teams held at the end.</summary>
    public int ScoreBlue, ScoreRed;
    public List<CompeBattleLog.WinMember> WinMemberList;

    /// <param name="aMemberList">the room's: their names may have changed since the battle</param>
    public CompeBattleLogItem(CompeBattleLog aLog, List<CompeMemberProfile>? aMemberList)
    {
        ScoreBlue = aLog.blueTeamLandCount;
        ScoreRed = aLog.redTeamLandCount;
        WinMemberList = aLog.winMember;
        if (aMemberList is null) return;
        foreach (CompeBattleLog.WinMember winner in WinMemberList)
            if (aMemberList.Find(member => member.userId == winner.userId) is { } member) winner.name = member.name;
    }

    public float Height { get; set; }
    public bool IsDraw => ScoreBlue == ScoreRed;
}

using common;
using static Main.Competition.CompePrizeItem;

namespace Main.Competition;

/// <summary>A row of the winners: the heading of a group, or a prize with who has won it.</summary>
public sealed class CompePrizeWinnerItem : IItemHeight
{
    public readonly ECompePrizeItemType Type;
    public readonly string Title = "";
    public readonly KyMasterDataCompeRewardRecord? CompeReward;
    public readonly int RewardId;
    public readonly string WinnerName = "", WinnerImagePath = "";
    public readonly CompetitionTeam Team;

    /// <summary>Whose card can be opened; none for a team.</summary>
    public structure.Profile? Profile { get; init; }

    /// <summary>The player follows the winner.</summary>
    public bool Follow;

    public CompePrizeWinnerItem(ECompePrizeItemType aType, string aText)
    {
        Type = aType;
        if (aType == ECompePrizeItemType.Title) Title = aText;
    }

    /// <param name="winnerImagePath">empty: nobody has won it, unless it is for all who took part</param>
    public CompePrizeWinnerItem(
        KyMasterDataCompeRewardRecord prize, int rewardId, string winnerName, string winnerImagePath, CompetitionTeam team)
    {
        bool isWon = prize.IsConditionJoin() || winnerImagePath.Length > 0;
        Type = isWon ? ECompePrizeItemType.Reward : ECompePrizeItemType.RewardNoWinner;
        (CompeReward, RewardId, WinnerName, WinnerImagePath, Team) = (prize, rewardId, winnerName, winnerImagePath, team);
    }

    /// <summary>As the list has measured it.</summary>
    public float Height { get; set; }
}

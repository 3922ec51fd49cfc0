namespace Vandrix;

/// <summary>Rules of the battle.</summary>
public static class KyBattleUtility
{
    /// <summary>The side of a group as the player sees it; the numbers are those of <see cref="ETeamSide"/>.</summary>
    public static int GetTeamSide(int aGroupId) => throw new NotSupportedException();
}

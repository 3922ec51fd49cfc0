namespace Vandrix;

internal static class ClipFlags
{
    /// <summary>
    /// Whether an event of a clip is for the player at this machine: some are for the owner alone, and some for all others.
    /// </summary>
    public static bool IsMeantForThisPlayer(this KyBattleHeroControl owner, uint flags) =>
        !TimelineEvent.IsEventFlag(flags, KyBattleController.IsManualPlayer(owner) ? EventFlag.OnlyRemote : EventFlag.OnlyManual);
}

namespace Vandrix;

/// <summary>How much of the interface a watcher sees: the first bit is the lower group, the second the upper.</summary>
public enum EBattleWatchUIState { DisableAll, EnableLower, EnableUpper, EnableAll, Num }

/// <summary>Whether the watcher's large map is shown.</summary>
public enum EBattleWatchMapState { Hide, Show }

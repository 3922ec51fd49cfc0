namespace Vandrix;

/// <summary>How a watcher sees the chosen player. Unknown leaves the camera alone: the watcher flies it.</summary>
public enum EBattleWatchCameraMode { Unknown, Live, Player, Overhead, Num }

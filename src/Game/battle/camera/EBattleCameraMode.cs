namespace Vandrix;

/// <summary>Which camera drives the picture of a battle.</summary>
public enum EBattleCameraMode { None = 0, Player = 1, Overhead = 2, Stage = 3, Free = 4, Tutorial = 5, Live = 6, AR = 7 }

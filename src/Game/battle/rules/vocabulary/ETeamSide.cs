namespace Vandrix;

/// <summary>The teams as the player sees them. In pictures and colours the numbers go by <see cref="EGroupId"/>.</summary>
public enum ETeamSide { None = 0, Friend = 1, Enemy = 2, Free = 11 }

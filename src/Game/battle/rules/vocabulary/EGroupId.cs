namespace Vandrix;

/// <summary>The teams of a battle; free is what belongs to none of them.</summary>
public enum EGroupId { None = 0, Blue = 1, Red = 2, Free = 11 }

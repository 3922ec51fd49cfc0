namespace Vandrix;

/// <summary>The two teams as places in a list.</summary>
public enum EGroupIndex { Blue = 0, Red = 1 }

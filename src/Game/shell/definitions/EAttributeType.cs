namespace Vandrix;

/// <summary>The elements: fire beats tree, tree beats water, water beats fire. The protocol has the same numbers.</summary>
public enum EAttributeType { None = 0, Fire = 10, Water = 20, Tree = 30 }

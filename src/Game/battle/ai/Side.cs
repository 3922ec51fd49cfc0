namespace Vandrix;

/// <summary>Whose something is, seen from the hero that a tree plays.</summary>
public enum Side { Any, Friend, Enemy, Free }

namespace Vandrix.ContentTool;

/// <summary>How a hero plays the common clips: "guard.door" replaces "guard" for those who hold a door, and the stand has a temper of its own.</summary>
public sealed record Manner(string Hold, string Stand);

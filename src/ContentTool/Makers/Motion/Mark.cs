namespace Vandrix.ContentTool;

/// <summary>Something that happens at a frame of a clip.</summary>
/// <param name="Mistake">notes what is wrong with it</param>
public readonly record struct Mark(int Frame, string Text, Action<string> Mistake);

namespace Vandrix.ContentTool;

/// <summary>A file of the built content.</summary>
/// <param name="Path">below the built folder, with extension</param>
public sealed record MadeFile(string Path, byte[] Bytes);

namespace Vandrix.ContentTool;

/// <summary>One picture of the interface. Borders: what stays unstretched on each side; all 0 means that it is only scaled.</summary>
internal sealed record PaintedSprite(string Name, int Width, int Height, int Left, int Top, int Right, int Bottom, Action<SKCanvas> Paint);

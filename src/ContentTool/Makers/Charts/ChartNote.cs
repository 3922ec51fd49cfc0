namespace Vandrix.ContentTool;

/// <summary>A note of a chart, in eighths since the song's start.</summary>
/// <param name="End">when it is let go; that of its start for a stroke</param>
internal readonly record struct ChartNote(double Start, double End, bool IsA, bool IsB)
{
    public bool IsHeld => End > Start;
}

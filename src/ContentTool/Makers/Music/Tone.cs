namespace Vandrix.ContentTool;

/// <summary>One note of a score in time.</summary>
/// <param name="Start">in seconds, as is the length</param>
/// <param name="Pitch">in semitones, 69 is A4; ToPitch is where it slides to</param>
/// <param name="Accent">1 for a plain note</param>
internal readonly record struct Tone(double Start, float Length, float Pitch, float ToPitch, float Accent);

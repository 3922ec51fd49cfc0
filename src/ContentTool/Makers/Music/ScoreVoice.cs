namespace Vandrix.ContentTool;

/// <summary>One of the players of a score.</summary>
/// <param name="Level">in decibels against the tune's leading voice, as it is heard</param>
/// <param name="Side">-1 is left, 1 right</param>
/// <param name="Wide">how far high notes stand from low ones, as on a harp</param>
/// <param name="Room">how much of the hall is heard with it</param>
/// <param name="Low">the lowest pitch for tones that count from the chord</param>
internal sealed record ScoreVoice(string Name, Timbre Timbre, float Level, float Side, float Wide, float Room, int Low)
{
    public List<Tone> Tones { get; } = [];
}

/*
 * Adds up outcome counts and lengths of matches, either match by match or by merging another
 * total, and prints them as one line. Each length is kept, since the median and the share of short
 * matches can't be had from a sum. Errors is set from outside: adding a match leaves it alone,
 * merging adds it.
 */
using Game.Tests;

namespace Game.Bench;

/// <summary>What many matches came to.</summary>
internal sealed class MatchTotals
{
    /// <summary>In seconds: so soon nobody has fought yet.</summary>
    private const float TooShort = 45;

    private readonly List<float> _lengths = [];
    private int _blueWins, _redWins, _stuck, _falls, _idle;

    public int Errors { get; set; }
    public bool IsEmpty => _lengths.Count == 0;

    public void Add(ComputerMatch match)
    {
        _lengths.Add(match.Seconds);
        _stuck += match.Stuck.Count;
        _falls += match.Falls.Count;
        _idle += match.Idle.Count;
        // Equal lands count for neither side, so both wins together may be fewer than the matches.
        if (match.BlueLands > match.RedLands) _blueWins++;
        if (match.RedLands > match.BlueLands) _redWins++;
    }

    public void Add(MatchTotals others)
    {
        _lengths.AddRange(others._lengths);
        _stuck += others._stuck;
        _falls += others._falls;
        _idle += others._idle;
        _blueWins += others._blueWins;
        _redWins += others._redWins;
        Errors += others.Errors;
    }

    public override string ToString()
    {
        // Sorted, the first is the shortest and index Count / 2 the median: of four lengths, the
        // third. Without matches both are 0.
        _lengths.Sort();
        float shortest = _lengths.FirstOrDefault(), median = _lengths.ElementAtOrDefault(_lengths.Count / 2);
        double tooShort = 100.0 * _lengths.Count(static length => length < TooShort) / Math.Max(_lengths.Count, 1);
        return $"matches={_lengths.Count} errors={Errors} stuck={_stuck} falls={_falls} idle={_idle} blue_wins={_blueWins} red_wins={_redWins} "
            + $"shortest_s={shortest:0} median_s={median:0} below_45s_percent={tooShort:0.0}";
    }
}

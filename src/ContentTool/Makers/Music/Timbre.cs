namespace Vandrix.ContentTool;

/// <summary>How an instrument of the band makes its notes: out of overtones, bowed or blown waves, a plucked string and noise.</summary>
internal sealed record Timbre(params Partial[] Partials)
{
    public Breath[] Breaths { get; init; } = [];

    /// <summary>The note lasts as long as it is written and then ends softly; others ring for <see cref="Length"/> seconds.</summary>
    public bool Holds { get; init; }
    public float Length { get; init; } = 1;

    /// <summary>Seconds until the note is full, and after its end until it is silent.</summary>
    public float Attack { get; init; } = 0.001f;
    public float Release { get; init; } = 0.06f;

    /// <summary>A held note sinks to this share of its first loudness.</summary>
    public float Sustain { get; init; } = 1;

    /// <summary>In semitones; it begins after the first moment.</summary>
    public float Vibrato { get; init; }

    /// <summary>The note begins so many times higher and falls to its pitch within a moment.</summary>
    public float Drop { get; init; } = 1;

    /// <summary>So many saw-toothed waves, for bows, reeds and brass, and how far they lie apart in semitones.</summary>
    public int Waves { get; init; }
    public float Spread { get; init; } = 0.1f;

    /// <summary>Overtones of the waves above so many times the pitch are dulled.</summary>
    public float Bright { get; init; } = 6;

    /// <summary>Seconds in which the waves open from dull to bright; 0 for bows.</summary>
    public float Bloom { get; init; }

    /// <summary>Seconds for which a plucked string of A4 rings; lower ones ring longer.</summary>
    public float String { get; init; }

    /// <summary>Drums have their own pitch and take no part in the harmony.</summary>
    public float Pitch { get; init; }

    /// <summary>Seconds from one note of a chord to the next.</summary>
    public float Strum { get; init; }
}

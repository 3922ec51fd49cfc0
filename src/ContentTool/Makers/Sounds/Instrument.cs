namespace Vandrix.ContentTool;

/// <summary>One overtone: its pitch and loudness against the note's, and the seconds in which it fades to a third.</summary>
internal readonly record struct Partial(float Ratio, float Gain, float Fade);

/// <summary>Breath, cloth or a knock: noise between two pitches.</summary>
/// <param name="From">in Hz at the beginning, To at the end</param>
/// <param name="Width">of the band, as a share of its pitch</param>
/// <param name="Rise">seconds until it is full</param>
internal readonly record struct Breath(float Gain, float From, float To, float Width, float Rise, float Fade);

/// <summary>A way to make a sound: struck things have partials that die away, blown ones hold as long as the note.</summary>
internal sealed record Instrument(float Length, Partial[] Partials, params Breath[] Breaths)
{
    /// <summary>Seconds until the partials are full.</summary>
    public float Rise { get; init; } = 0.001f;

    /// <summary>The note keeps its loudness and ends softly.</summary>
    public bool Holds { get; init; }

    /// <summary>The note begins so many times higher and falls to its pitch within a moment.</summary>
    public float Drop { get; init; } = 1;

    /// <summary>All instruments by the names that the sounds' lines use. Wood, cloth and air: short and dry.</summary>
    public static readonly IReadOnlyDictionary<string, Instrument> All = new Dictionary<string, Instrument>
    {
        ["wood"] = new(0.12f, [new(1, 1, 0.022f), new(2.76f, 0.5f, 0.012f), new(5.4f, 0.22f, 0.006f)], new Breath(0.5f, 3000, 2400, 0.9f, 0.0005f, 0.003f)),
        ["knock"] = new(0.30f, [new(1, 1, 0.05f), new(1.9f, 0.45f, 0.03f), new(3.4f, 0.2f, 0.015f)], new Breath(0.7f, 500, 300, 1.2f, 0.001f, 0.014f)) { Drop = 1.3f },
        ["marimba"] = new(1.0f, [new(1, 1, 0.22f), new(3.93f, 0.28f, 0.05f), new(9.2f, 0.09f, 0.02f)], new Breath(0.10f, 2600, 2000, 1, 0.0005f, 0.004f)),
        ["pluck"] = new(1.2f, [new(1, 1, 0.30f), new(2, 0.5f, 0.18f), new(3, 0.30f, 0.12f), new(4, 0.16f, 0.08f), new(5, 0.08f, 0.05f)], new Breath(0.08f, 1800, 1200, 1, 0.0005f, 0.005f)),
        ["piano"] = new(2.4f, [new(1, 1, 0.7f), new(2, 0.52f, 0.45f), new(3.01f, 0.3f, 0.28f), new(4.02f, 0.17f, 0.18f), new(5.04f, 0.09f, 0.1f), new(6.07f, 0.05f, 0.07f)],
            new Breath(0.09f, 1500, 900, 1.1f, 0.0005f, 0.006f)),
        ["bell"] = new(2.2f, [new(0.5f, 0.35f, 0.8f), new(1, 1, 0.6f), new(1.19f, 0.45f, 0.45f), new(1.56f, 0.3f, 0.35f), new(2, 0.4f, 0.4f), new(2.66f, 0.2f, 0.2f), new(4.1f, 0.12f, 0.1f)]),
        ["flute"] = new(0.5f, [new(1, 1, 0), new(2, 0.22f, 0), new(3, 0.08f, 0)], new Breath(0.05f, 3000, 2600, 0.8f, 0.02f, 0)) { Holds = true, Rise = 0.04f },
        ["horn"] = new(0.7f, [new(1, 1, 0), new(2, 0.75f, 0), new(3, 0.55f, 0), new(4, 0.34f, 0), new(5, 0.2f, 0), new(6, 0.12f, 0)], new Breath(0.04f, 900, 700, 1, 0.05f, 0))
        { Holds = true, Rise = 0.06f },
        ["hum"] = new(1, [new(1, 1, 0), new(2, 0.30f, 0), new(3, 0.10f, 0)]) { Holds = true, Rise = 0.12f },
        ["drum"] = new(0.5f, [new(1, 1, 0.11f), new(1.6f, 0.4f, 0.05f)], new Breath(0.4f, 260, 140, 1.4f, 0.001f, 0.02f)) { Drop = 1.9f },
        ["thud"] = new(0.45f, [new(1, 1, 0.08f)], new Breath(0.9f, 320, 110, 1.5f, 0.002f, 0.05f)) { Drop = 2.4f },
        ["drop"] = new(0.2f, [new(1, 1, 0.05f)]) { Drop = 0.55f },
        ["click"] = new(0.03f, [new(1, 0.7f, 0.004f)], new Breath(0.9f, 5200, 4200, 0.7f, 0.0003f, 0.0025f)),
        ["cloth"] = new(0.3f, [], new Breath(1, 900, 2400, 0.9f, 0.05f, 0.08f)),
        ["flutter"] = new(0.5f, [], new Breath(0.8f, 700, 1500, 0.6f, 0.02f, 0.04f), new Breath(0.8f, 900, 1900, 0.6f, 0.14f, 0.05f), new Breath(0.5f, 1000, 2000, 0.6f, 0.27f, 0.06f)),
        ["air"] = new(0.5f, [], new Breath(1, 500, 2600, 0.7f, 0.16f, 0.10f)),
        ["swing"] = new(0.3f, [], new Breath(1, 600, 3200, 0.5f, 0.09f, 0.045f)),
        ["dust"] = new(0.14f, [], new Breath(1, 1500, 700, 1.1f, 0.006f, 0.022f)),
        ["rush"] = new(1, [], new Breath(0.9f, 1250, 1250, 1.4f, 0.05f, 0), new Breath(0.5f, 3900, 3900, 0.9f, 0.05f, 0)) { Holds = true, Rise = 0.05f },
        ["gravel"] = new(0.12f, [], new Breath(0.9f, 3600, 2600, 0.9f, 0.002f, 0.016f), new Breath(0.6f, 2400, 1800, 0.8f, 0.03f, 0.012f)),
        ["crack"] = new(0.25f, [new(1, 0.5f, 0.01f)], new Breath(1, 2600, 900, 1.3f, 0.0005f, 0.03f), new Breath(0.5f, 4200, 2600, 0.6f, 0.05f, 0.02f)),
        ["fire"] = new(0.6f, [], new Breath(1, 420, 1500, 1.1f, 0.05f, 0.16f), new Breath(0.4f, 4800, 3800, 0.5f, 0.1f, 0.02f), new Breath(0.4f, 5200, 4200, 0.5f, 0.22f, 0.02f)),
        ["rustle"] = new(0.4f, [], new Breath(0.8f, 3800, 5200, 0.6f, 0.05f, 0.05f), new Breath(0.6f, 3400, 4600, 0.6f, 0.17f, 0.06f)),
        ["rope"] = new(0.5f, [new(1, 0.3f, 0.12f), new(1.41f, 0.25f, 0.1f)], new Breath(0.8f, 700, 1100, 0.25f, 0.1f, 0.12f), new Breath(0.7f, 900, 1300, 0.25f, 0.3f, 0.08f)),
    };
}

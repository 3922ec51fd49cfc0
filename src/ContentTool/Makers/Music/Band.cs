/*
 * Gives each instrument's name its Timbre, a table of plain data out of which Player builds the
 * sound. A tone comes from partials (sines at multiples of the pitch), from Waves (saws through a
 * filter) or from String (a plucked delay line), and Breaths lay noise over it; an entry may mix
 * these, as bass does. Player adds up whatever is set and shapes the sum at the end. So the gains
 * inside one entry still count against each other: they set how much noise or overtone lies beside
 * the ground tone. Score too reads Strum and Pitch of a voice's Timbre.
 */
namespace Vandrix.ContentTool;

/// <summary>The instruments of the tunes. How loud each is in a tune is measured, so their levels here do not matter.</summary>
internal static class Band
{
    /// <summary>
    /// A short click of noise for the moment in which a string or a bar is hit. Entries below take
    /// it as it is or copy it by "with", which leaves this one unchanged: harp only makes it
    /// softer, zither also starts it higher. A change here is therefore heard in full in guitar,
    /// pluck and marimba, and in the others in whatever they do not set themselves. It has to stand
    /// above All: static fields are set in the order in which they are written, so below the table
    /// the copies would be made before it has its values.
    /// </summary>
    private static readonly Breath s_pick = new(0.12f, 2600, 1800, 1, 0.0005f, 0.004f);

    /// <summary>
    /// Times are in seconds, Pitch is in hertz, Vibrato and Spread in semitones. With Holds a note
    /// lasts as long as the score says, without it Length decides, and Release follows either way.
    /// A Pitch makes the instrument ignore the note's own, as the drums do. Drop bends the start:
    /// kick begins at 52 * 2.6 = 135 hertz and sinks to 52 within a quarter second, while bamboo's
    /// 0.965 slides up from just below. String is the ringing time at 440 hertz and grows for lower
    /// notes: harp's 2.6 becomes 5.2 at 110, though Length still cuts it off.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Timbre> All = new Dictionary<string, Timbre>
    {
        // Blown
        ["flute"] = new(new(1, 1, 0), new(2, 0.30f, 0), new(3, 0.12f, 0), new(4, 0.04f, 0))
        { Holds = true, Attack = 0.045f, Release = 0.09f, Vibrato = 0.22f, Breaths = [new(0.06f, 3200, 2800, 0.8f, 0.02f, 0)] },
        ["whistle"] = new(new(1, 1, 0), new(2, 0.45f, 0), new(3, 0.10f, 0), new(4, 0.08f, 0))
        { Holds = true, Attack = 0.018f, Release = 0.05f, Vibrato = 0.12f, Breaths = [new(0.08f, 4200, 3600, 0.7f, 0.01f, 0)] },
        ["bamboo"] = new(new(1, 1, 0), new(2, 0.55f, 0), new(3, 0.28f, 0), new(4, 0.10f, 0), new(5, 0.06f, 0))
        { Holds = true, Attack = 0.035f, Release = 0.12f, Vibrato = 0.38f, Drop = 0.965f, Breaths = [new(0.14f, 2600, 2000, 0.9f, 0.015f, 0)] },
        ["clarinet"] = new(new(1, 1, 0), new(2, 0.05f, 0), new(3, 0.42f, 0), new(5, 0.20f, 0), new(7, 0.09f, 0), new(9, 0.04f, 0))
        { Holds = true, Attack = 0.03f, Release = 0.06f, Vibrato = 0.08f, Breaths = [new(0.02f, 1800, 1500, 0.9f, 0.02f, 0)] },
        ["oboe"] = new(new(1, 0.6f, 0), new(2, 0.9f, 0), new(3, 0.75f, 0), new(4, 0.42f, 0), new(5, 0.24f, 0), new(6, 0.12f, 0), new(7, 0.07f, 0))
        { Holds = true, Attack = 0.03f, Release = 0.07f, Vibrato = 0.2f },
        ["horn"] = new() { Holds = true, Attack = 0.05f, Release = 0.12f, Waves = 2, Spread = 0.05f, Bright = 3.2f, Bloom = 0.10f, Vibrato = 0.08f },
        ["trumpet"] = new() { Holds = true, Attack = 0.02f, Release = 0.07f, Waves = 1, Bright = 7, Bloom = 0.05f, Sustain = 0.8f, Vibrato = 0.14f },
        ["tuba"] = new() { Holds = true, Attack = 0.03f, Release = 0.07f, Waves = 1, Bright = 4, Bloom = 0.05f, Sustain = 0.7f },
        ["accordion"] = new() { Holds = true, Attack = 0.03f, Release = 0.05f, Waves = 3, Spread = 0.16f, Bright = 9 },
        ["pipes"] = new(new(1, 1, 0), new(2, 0.7f, 0), new(3, 0.2f, 0), new(4, 0.45f, 0), new(6, 0.15f, 0), new(8, 0.18f, 0))
        { Holds = true, Attack = 0.02f, Release = 0.05f, Vibrato = 0.06f, Breaths = [new(0.05f, 2400, 2200, 0.8f, 0.01f, 0.03f)] },
        ["choir"] = new(new(1, 1, 0), new(2, 0.65f, 0), new(3, 0.30f, 0), new(4, 0.16f, 0), new(5, 0.05f, 0))
        { Holds = true, Attack = 0.16f, Release = 0.35f, Vibrato = 0.26f, Breaths = [new(0.02f, 1500, 1400, 0.8f, 0.1f, 0)] },

        // Bowed
        ["strings"] = new() { Holds = true, Attack = 0.14f, Release = 0.30f, Waves = 4, Spread = 0.20f, Bright = 5, Vibrato = 0.12f },
        ["fiddle"] = new() { Holds = true, Attack = 0.035f, Release = 0.09f, Waves = 2, Spread = 0.05f, Bright = 6, Vibrato = 0.24f, Drop = 0.985f },
        ["cello"] = new() { Holds = true, Attack = 0.06f, Release = 0.14f, Waves = 2, Spread = 0.06f, Bright = 6, Vibrato = 0.2f },

        // Plucked
        ["harp"] = new() { String = 2.6f, Length = 2.6f, Strum = 0.016f, Breaths = [s_pick with { Gain = 0.05f }] },
        ["guitar"] = new() { String = 1.6f, Length = 1.8f, Strum = 0.012f, Breaths = [s_pick] },
        ["lute"] = new() { String = 0.9f, Length = 1.1f, Strum = 0.010f, Breaths = [s_pick with { Gain = 0.2f }] },
        ["zither"] = new(new Partial(2, 0.05f, 0.4f)) { String = 2.2f, Length = 2.4f, Strum = 0.02f, Drop = 1.012f, Breaths = [s_pick with { Gain = 0.18f, From = 3600 }] },
        ["pluck"] = new() { String = 0.30f, Length = 0.6f, Breaths = [s_pick] },
        ["bass"] = new(new(1, 0.9f, 0.45f), new(2, 0.25f, 0.22f), new(3, 0.12f, 0.1f)) { String = 0.5f, Length = 0.9f, Breaths = [s_pick with { Gain = 0.06f, From = 900, To = 600 }] },

        // Struck
        ["marimba"] = new(new(1, 1, 0.24f), new(3.93f, 0.28f, 0.05f), new(9.2f, 0.09f, 0.02f)) { Breaths = [s_pick] },
        ["xylophone"] = new(new(1, 1, 0.13f), new(3, 0.45f, 0.05f), new(6.1f, 0.2f, 0.02f)) { Length = 0.6f, Breaths = [s_pick with { Gain = 0.3f, From = 4200 }] },
        ["vibes"] = new(new(1, 1, 0.9f), new(4, 0.25f, 0.25f), new(10, 0.05f, 0.05f)) { Length = 2.4f, Vibrato = 0.05f },
        ["celesta"] = new(new(1, 1, 0.55f), new(2, 0.18f, 0.3f), new(4, 0.30f, 0.16f), new(8.1f, 0.07f, 0.05f)) { Length = 1.8f },
        ["glass"] = new(new(1, 1, 0.8f), new(2.32f, 0.30f, 0.5f), new(4.25f, 0.16f, 0.25f), new(6.63f, 0.06f, 0.12f)) { Length = 2.4f, Attack = 0.006f },
        ["bell"] = new(new(0.5f, 0.3f, 0.9f), new(1, 1, 0.7f), new(1.2f, 0.22f, 0.4f), new(2, 0.5f, 0.45f), new(3, 0.2f, 0.2f), new(4.1f, 0.12f, 0.1f)) { Length = 2.6f },
        ["kalimba"] = new(new(1, 1, 0.32f), new(5.8f, 0.14f, 0.05f), new(9.5f, 0.05f, 0.03f)) { Length = 1.2f, Breaths = [s_pick with { Gain = 0.08f }] },

        // Drums
        ["kick"] = new(new(1, 1, 0.10f), new(1.7f, 0.15f, 0.03f)) { Pitch = 52, Drop = 2.6f, Length = 0.4f, Breaths = [new(0.25f, 2200, 900, 1.2f, 0.0005f, 0.004f)] },
        ["frame"] = new(new(1, 1, 0.13f), new(1.59f, 0.5f, 0.07f), new(2.3f, 0.25f, 0.04f)) { Pitch = 92, Drop = 1.25f, Length = 0.5f, Breaths = [new(0.4f, 700, 350, 1.3f, 0.0008f, 0.02f)] },
        ["tom"] = new(new(1, 1, 0.15f), new(1.5f, 0.35f, 0.07f)) { Pitch = 118, Drop = 1.5f, Length = 0.5f, Breaths = [new(0.3f, 900, 400, 1.3f, 0.0008f, 0.014f)] },
        ["great"] = new(new(1, 1, 0.26f), new(1.5f, 0.4f, 0.16f), new(2.1f, 0.2f, 0.09f)) { Pitch = 64, Drop = 1.6f, Length = 0.9f, Breaths = [new(0.6f, 600, 240, 1.4f, 0.001f, 0.03f)] },
        ["snare"] = new(new(1, 0.6f, 0.045f), new(1.6f, 0.35f, 0.03f)) { Pitch = 186, Length = 0.3f, Breaths = [new(0.9f, 3800, 3000, 1.4f, 0.0005f, 0.055f)] },
        ["brush"] = new() { Pitch = 200, Length = 0.3f, Breaths = [new(1, 3200, 4200, 1.2f, 0.02f, 0.06f)] },
        ["clap"] = new() { Pitch = 200, Length = 0.3f, Breaths = [new(0.7f, 1500, 1300, 0.8f, 0.0005f, 0.008f), new(0.8f, 1700, 1500, 0.8f, 0.012f, 0.05f)] },
        ["rim"] = new(new(1, 1, 0.014f), new(2.7f, 0.6f, 0.008f)) { Pitch = 820, Length = 0.1f, Breaths = [new(0.5f, 3400, 2600, 1, 0.0005f, 0.004f)] },
        ["block"] = new(new(1, 1, 0.024f), new(2.76f, 0.45f, 0.012f)) { Pitch = 880, Length = 0.15f, Breaths = [new(0.3f, 3000, 2400, 0.9f, 0.0005f, 0.003f)] },
        ["hat"] = new() { Pitch = 400, Length = 0.15f, Breaths = [new(1, 7000, 7000, 0.9f, 0.0005f, 0.022f)] },
        ["shaker"] = new() { Pitch = 400, Length = 0.2f, Breaths = [new(1, 5600, 6200, 0.8f, 0.018f, 0.022f)] },
        ["jingle"] = new(new(14.1f, 0.3f, 0.05f), new(17.3f, 0.25f, 0.06f), new(21.7f, 0.2f, 0.04f)) { Pitch = 400, Length = 0.3f, Breaths = [new(0.6f, 6600, 6600, 0.6f, 0.002f, 0.05f)] },
        ["cymbal"] = new(new(5.2f, 0.1f, 0.5f), new(7.9f, 0.1f, 0.4f), new(11.3f, 0.08f, 0.35f)) { Pitch = 400, Length = 2.2f, Breaths = [new(1, 6800, 5600, 1.4f, 0.003f, 0.42f)] },
        ["gong"] = new(new(1, 1, 1.6f), new(1.52f, 0.6f, 1.2f), new(2.13f, 0.5f, 0.9f), new(3.41f, 0.35f, 0.7f), new(4.9f, 0.2f, 0.4f))
        { Pitch = 98, Length = 3.6f, Attack = 0.02f, Breaths = [new(0.25f, 1400, 700, 1.2f, 0.05f, 0.5f)] },
        ["anvil"] = new(new(1, 1, 0.12f), new(1.48f, 0.7f, 0.10f), new(2.87f, 0.5f, 0.06f), new(4.3f, 0.3f, 0.04f)) { Pitch = 1180, Length = 0.5f },
        ["splash"] = new() { Pitch = 300, Length = 0.5f, Breaths = [new(1, 900, 3400, 0.7f, 0.03f, 0.09f)] },
    };
}

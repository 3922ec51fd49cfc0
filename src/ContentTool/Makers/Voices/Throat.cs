namespace Vandrix.ContentTool;

/// <summary>How a hero's voice sounds: the "voice" line of its recipe.</summary>
/// <param name="Pitch">of its speech, in Hz</param>
/// <param name="Bright">1 is a grown man; smaller throats have more</param>
/// <param name="Breath">the share of air in its tone</param>
/// <param name="Pace">2 speaks twice as fast</param>
/// <param name="Range">how far it follows a phrase up and down</param>
/// <param name="Tremble">in semitones</param>
/// <param name="Consonants">those that it likes to begin a syllable with</param>
internal sealed record Throat(float Pitch, float Bright, float Breath, float Pace, float Range, float Tremble, string Consonants)
{
    public static Throat Of(Recipe hero)
    {
        RecipeLine line = hero.Of("voice");
        var throat = new Throat(line.Number("pitch", 220), line.Number("bright", 1.15f), line.Number("breath", 0.1f),
            line.Number("pace", 1), line.Number("range", 1), line.Number("tremble", 0.15f), line.Text("consonants", "hty"));
        if (throat.Consonants.Length == 0 || !throat.Consonants.All(Syllable.Consonants.Contains))
            line.Mistake("consonants", $"consonants are letters out of {Syllable.Consonants}");
        line.CheckAllAsked();
        return throat;
    }
}

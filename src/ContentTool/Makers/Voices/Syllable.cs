using System.Globalization;
using System.Text.RegularExpressions;

namespace Vandrix.ContentTool;

/// <summary>
/// A syllable as a word: "hai+3>-2~.2" is a consonant, vowels, semitones from the voice's pitch, where they slide to, and seconds.
/// </summary>
/// <param name="Consonant">'?' for one of the hero's own, ' ' for none</param>
/// <param name="Vowels">one glides into the next; "n" is a hum; none make a pause</param>
internal readonly partial record struct Syllable(char Consonant, string Vowels, float From, float To, float Seconds)
{
    public const string Consonants = "bdfghklmnpstwy";
    private const float UsualSeconds = 0.11f;

    /// <returns>null when the word is none</returns>
    public static Syllable? Read(string word)
    {
        if (word == ".") return new Syllable(' ', "", 0, 0, UsualSeconds);
        Match match = Form().Match(word);
        if (!match.Success) return null;
        float from = Number("from", 0);
        char consonant = match.Groups["consonant"].Success ? match.Groups["consonant"].Value[0] : ' ';
        return new Syllable(consonant, match.Groups["vowels"].Value, from, Number("to", from), Number("seconds", UsualSeconds));

        float Number(string group, float fallback) =>
            match.Groups[group].Success ? float.Parse(match.Groups[group].Value, CultureInfo.InvariantCulture) : fallback;
    }

    [GeneratedRegex($@"^(?<consonant>[{Consonants}?])?(?<vowels>[aeioun]+)(?<from>[+-]\d+)?(>(?<to>[+-]?\d+))?(~(?<seconds>\d*\.?\d+))?$")]
    private static partial Regex Form();
}

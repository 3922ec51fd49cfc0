using System.Globalization;
using System.Text.RegularExpressions;

namespace Vandrix.ContentTool;

/// <summary>Notes as words: INSTRUMENT:PITCH@TIME~LENGTH*VOLUME, each part but the instrument may be left out. "A4>D5" slides.</summary>
internal static partial class SoundLine
{
    private const string Round = "round~";
    private static readonly int[] s_steps = [9, 11, 0, 2, 4, 5, 7];      // A to G above C

    public readonly record struct Note(Instrument Instrument, float Pitch, float ToPitch, float Start, float Length, float Volume)
    {
        public float End => Start + (Instrument.Holds && Length > 0 ? Length + 0.08f : MathF.Max(Length, Instrument.Length));
    }

    /// <returns>null, and a mistake, when the word is no note</returns>
    public static Note? Read(string word, Action<string> mistake)
    {
        Match match = Form().Match(word);
        if (!match.Success)
        {
            mistake($"\"{word}\" is no note: it is written INSTRUMENT:PITCH@TIME~LENGTH*VOLUME");
            return null;
        }
        string name = match.Groups["name"].Value;
        if (!Instrument.All.TryGetValue(name, out Instrument? instrument))
        {
            mistake($"no instrument \"{name}\"{NearestName.Hint(name, Instrument.All.Keys)}");
            return null;
        }
        float Number(string group, float fallback) =>
            match.Groups[group].Success ? float.Parse(match.Groups[group].Value, CultureInfo.InvariantCulture) : fallback;
        float pitch = match.Groups["pitch"].Success ? Pitch(match.Groups["pitch"].Value) : 440;
        return new Note(
            instrument,
            pitch,
            match.Groups["to"].Success ? Pitch(match.Groups["to"].Value) : pitch,
            Number("at", 0),
            Number("length", 0),
            Number("volume", 1));
    }

    /// <summary>"round~3" is no note: the sound is a loop of three seconds.</summary>
    /// <returns>null for any other word</returns>
    public static float? ReadRound(string word) =>
        word.StartsWith(Round, StringComparison.Ordinal)
            && float.TryParse(word.AsSpan(Round.Length), CultureInfo.InvariantCulture, out float seconds)
            && seconds >= 0.05f ? seconds : null;

    /// <summary>"A4" is 440 Hz.</summary>
    public static float Pitch(string note)
    {
        int step = s_steps[note[0] - 'A'] + (note.Length > 2 ? 1 : 0) - 9 + (note[^1] - '4') * 12;
        return 440 * MathF.Pow(2, step / 12f);
    }

    [GeneratedRegex(@"^(?<name>[a-z]+)(:(?<pitch>[A-G]#?\d)(>(?<to>[A-G]#?\d))?)?(@(?<at>\d*\.?\d+))?(~(?<length>\d*\.?\d+))?(\*(?<volume>\d*\.?\d+))?$")]
    private static partial Regex Form();
}

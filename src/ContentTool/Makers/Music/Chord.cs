using System.Text.RegularExpressions;

namespace Vandrix.ContentTool;

/// <summary>A chord of a score, such as F#m7 or D/A. Pitches are counted in semitones; 69 is A4.</summary>
/// <param name="Root">0 for C to 11 for B</param>
/// <param name="Steps">its tones, in semitones above the root</param>
/// <param name="Bass">what the bass plays, mostly the root</param>
internal sealed partial record Chord(int Root, int[] Steps, int Bass)
{
    private static readonly Dictionary<string, int[]> s_kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["add9"] = [0, 2, 4, 7],
        ["madd9"] = [0, 2, 3, 7],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["7sus4"] = [0, 5, 7, 10],
        ["dim"] = [0, 3, 6],
        ["m7b5"] = [0, 3, 6, 10],
    };

    /// <returns>null when the text names no chord</returns>
    public static Chord? Read(string text)
    {
        Match match = Form().Match(text);
        if (!match.Success || !s_kinds.TryGetValue(match.Groups["kind"].Value, out int[]? steps)) return null;
        int root = Tone(match.Groups["root"].Value);
        return new Chord(root, steps, match.Groups["bass"].Success ? Tone(match.Groups["bass"].Value) : root);
    }

    /// <summary>"F#" is 6.</summary>
    public static int Tone(string name) => ("C D EF G A B".IndexOf(name[0], StringComparison.Ordinal) + Accidental(name) + 12) % 12;

    /// <summary>"A4" is 69.</summary>
    public static int Pitch(string name) =>
        "C D EF G A B".IndexOf(name[0], StringComparison.Ordinal) + Accidental(name) + (name[^1] - '0' + 1) * 12;

    /// <summary>The lowest place of this tone that is not below the given pitch.</summary>
    public static int AtOrAbove(int tone, int low) => low + ((tone - low) % 12 + 12) % 12;

    public bool Has(int pitch) => Steps.Contains(((pitch - Root) % 12 + 12) % 12);

    /// <summary>
    /// Counts the chord's tones upwards from a pitch: the first is 0. So each chord lies as near to the one before as it can.
    /// </summary>
    public int ToneAbove(int low, int index)
    {
        int pitch = low;
        for (; ; pitch++)
            if (Has(pitch) && index-- == 0) return pitch;
    }

    /// <summary>Whether a tone that is held lies a semitone above one of the chord's, which sounds like a mistake.</summary>
    public bool IsRubbedBy(int pitch) => !Has(pitch) && Has(pitch - 1);

    private static int Accidental(string name) => name.Length < 2 ? 0 : name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;

    [GeneratedRegex("^(?<root>[A-G][#b]?)(?<kind>[a-z0-9]*)(/(?<bass>[A-G][#b]?))?$")]
    private static partial Regex Form();
}

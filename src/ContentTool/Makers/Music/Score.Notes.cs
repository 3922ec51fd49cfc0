/*
 * Turns the words of each voice into timed Tones. Play lays the parts end to end, with one chord
 * and one cell per eighth, so an index into either list is the eighth since the start. Events
 * splits the cells, a run of "-" after a note lengthens it, and AddNotes reads marks and pitches
 * and adds to voice.Tones. Times stay in eighths until InTime turns them into seconds. A word that
 * gives no pitch is reported by Mistake and left out.
 */
using System.Text.RegularExpressions;

namespace Vandrix.ContentTool;

internal sealed partial class Score
{
    private const float Loud = 1.35f, Soft = 0.55f;

    /// <summary>All parts one after another: what the voices' lines say becomes notes in time.</summary>
    private void Play()
    {
        int length = Length;
        var chords = new List<Chord>();
        foreach (Part part in _order)
            for (int i = 0; i < part.Length; i++)
                chords.Add(part.Chords.Count > 0 ? part.Chords[i % part.Chords.Count] : new Chord(2, [0, 4, 7], 2));
        foreach (ScoreVoice voice in Voices)
        {
            var cells = new List<Cell>(length);
            foreach (Part part in _order) cells.AddRange(Stretch(voice.Name, part));
            List<Event> events = Events(cells);
            for (int i = 0; i < events.Count; i++)
            {
                Event now = events[i];
                // A "-" is taken up by the note before it; after a rest it sounds nothing.
                if (now.Text is "." or "-") continue;
                double end = now.End;
                for (int next = i + 1; next < events.Count && events[next].Text == "-"; next++) end = events[next].End;
                AddNotes(voice, chords, now, end);
            }
        }
    }

    private IEnumerable<Cell> Stretch(string voice, Part part)
    {
        if (!part.Voices.TryGetValue(voice, out List<Cell>? cells))
            return Enumerable.Repeat(new Cell(0, new Word(0, "."), 1), part.Length);
        if (part.Length % cells.Count != 0)
            Mistake(cells[0].Line, cells[0].Word, $"{voice} has {cells.Count} eighths, which do not go into the part's {part.Length}");
        // A short line is repeated to fill the part: 8 cells serve 32 eighths four times.
        return Enumerable.Range(0, part.Length).Select(i => cells[i % cells.Count]);
    }

    /// <summary>"A5/B5" shares an eighth.</summary>
    private static List<Event> Events(List<Cell> cells)
    {
        var events = new List<Event>();
        for (int i = 0; i < cells.Count; i++)
        {
            string[] pieces = cells[i].Word.Text.Split('/');
            for (int k = 0; k < pieces.Length; k++)
                events.Add(new Event(cells[i], pieces[k], i + k / (double)pieces.Length, i + (k + 1) / (double)pieces.Length));
        }
        return events;
    }

    private void AddNotes(ScoreVoice voice, List<Chord> chords, Event now, double end)
    {
        float accent = now.Cell.Loud;
        string text = now.Text;
        // Marks are peeled off from the end and work together: "A4!'" is 1.35 times as loud and
        // lasts 0.45 of its time.
        for (; text.Length > 1 && text[^1] is '!' or '?' or '\''; text = text[..^1])
        {
            if (text[^1] == '\'') end = now.Start + (end - now.Start) * 0.45;
            else accent *= text[^1] == '!' ? Loud : Soft;
        }
        var eighth = (int)now.Start;
        double start = InTime(now.Start), length = InTime(end) - start;
        int order = 0;
        foreach (string word in text.Split('+'))
        {
            string[] ways = word.Split('>');
            if (Pitch(voice, chords, eighth, ways[0]) is not { } pitch || Pitch(voice, chords, eighth, ways[^1]) is not { } toPitch)
            {
                Mistake(now.Cell.Line, now.Cell.Word, $"\"{word}\" is no note");
                continue;
            }
            // Short notes, drums and the leading "n" may rub, and a note that "'" cuts to under
            // two eighths counts as short.
            if (end - now.Start >= 2 && voice.Timbre.Pitch == 0 && ways[^1] != "n" && chords[eighth].IsRubbedBy(toPitch))
                Mistake(now.Cell.Line, now.Cell.Word, $"{word} is held a semitone above a tone of its chord");
            // Each further tone of a chord comes one Strum later; 0.96 leaves a small gap before
            // the next note.
            voice.Tones.Add(new Tone(start + order++ * voice.Timbre.Strum, (float)length * 0.96f, pitch, toPitch, accent));
        }
    }

    /// <summary>Seconds from the start; with swing every second eighth comes late.</summary>
    private double InTime(double eighths)
    {
        // A pair of eighths keeps its whole length: with a swing of 0.2, eighth 3 lands at 3.2 and
        // 3.5 at 3.6.
        double whole = Math.Floor(eighths / 2) * 2, along = eighths - whole, late = 1 + _swing;
        return (whole + (along <= 1 ? along * late : late + (along - 1) * (2 - late))) * Eighth;
    }

    /// <summary>
    /// A pitch such as A4; a digit counts the chord's tones from the voice's lowest; "r", "f", "t", "o" are the bass's root, fifth,
    /// third and octave, "n" leads to the next chord; "x" strikes a drum.
    /// </summary>
    private int? Pitch(ScoreVoice voice, List<Chord> chords, int eighth, string word)
    {
        if (Note().IsMatch(word)) return Chord.Pitch(word);
        if (word.Length != 1) return null;
        Chord chord = chords[eighth];
        // Taken from the bass, so D/A gives A, whereas "f" and "t" count from the chord's root.
        int root = Chord.AtOrAbove(chord.Bass, voice.Low);
        // "f" is seven semitones up where the chord has that, else its last step, such as 6 for
        // dim; "t" is its second step, so 5 for sus4.
        return word[0] switch
        {
            >= '1' and <= '9' => chord.ToneAbove(voice.Low, word[0] - '1'),
            'r' => root,
            'o' => root + 12,
            'f' =>
                Chord.AtOrAbove((chord.Root + chord.Steps[^1] is var top && chord.Steps.Contains(7) ? chord.Root + 7 : top) % 12,
                    voice.Low),
            't' => Chord.AtOrAbove((chord.Root + chord.Steps[1]) % 12, voice.Low),
            'n' => Approach(voice, chords, eighth, root),
            'x' => 60,
            _ => null,
        };
    }

    /// <summary>The step of the scale that lies beside the next chord's bass, on the side from which it is reached.</summary>
    private int Approach(ScoreVoice voice, List<Chord> chords, int eighth, int from)
    {
        int next = eighth;
        // Looks at most a bar ahead, and past the end goes on at the beginning.
        for (int i = 1; i <= Bar && chords[next].Bass == chords[eighth].Bass; i++) next = (eighth + i) % chords.Count;
        // In C major, going up from 48 to 53 takes 52; coming down from 55 to 48 passes over 49
        // and takes 50. An unchanged bass is reached from below.
        int to = Chord.AtOrAbove(chords[next].Bass, voice.Low), side = from > to ? 1 : -1, pitch = to + side;
        while (!_scale.Contains(pitch % 12)) pitch += side;
        return pitch;
    }

    private readonly record struct Event(Cell Cell, string Text, double Start, double End);

    [GeneratedRegex("^[A-G][#b]?[0-9]$")]
    private static partial Regex Note();
}

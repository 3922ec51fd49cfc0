using System.Globalization;

namespace Vandrix.ContentTool;

/// <summary>
/// A tune as it is written: voices, parts with their chords, and the order in which the parts are played. docs/music.md tells how.
/// </summary>
internal sealed partial class Score
{
    private readonly string _file;
    private readonly Mistakes _mistakes;
    private readonly Dictionary<string, Part> _parts = [];
    private readonly List<Part> _order = [];
    private readonly int[] _scale;
    private readonly float _swing;

    public Score(string file, string text, Mistakes mistakes)
    {
        (_file, _mistakes) = (file, mistakes);
        (int Line, Word[] Words)[] lines = [.. Word.Lines(text)];
        Bar = (int)Number(lines, "bar", 8);
        Tempo = Number(lines, "tempo", 100);
        _swing = Number(lines, "swing", 0);
        Room = Number(lines, "room", 1.6f);
        Word key = lines.FirstOrDefault(static line => line.Words[0].Text == "key").Words?.ElementAtOrDefault(1) ?? new Word(1, "D");
        int root = Chord.Tone(key.Text);
        _scale = [.. new[] { 0, 2, 4, 5, 7, 9, 11 }.Select(step => (root + step) % 12)];
        Part? part = null;
        foreach ((int line, Word[] words) in lines) part = Read(line, words, part);
        Play();
    }

    /// <summary>Quarters a minute, and eighths in a bar.</summary>
    public float Tempo { get; }
    public int Bar { get; }

    /// <summary>All eighths are equally long, and the tempo is a whole number.</summary>
    public bool IsEven => _swing == 0 && Tempo % 1 == 0;

    /// <summary>Seconds for which the hall answers.</summary>
    public float Room { get; }

    public List<ScoreVoice> Voices { get; } = [];

    /// <summary>In eighths.</summary>
    public int Length => _order.Sum(static part => part.Length);
    public double Eighth => 30.0 / Tempo;

    private float Number((int Line, Word[] Words)[] lines, string name, float fallback)
    {
        (int line, Word[]? words) = lines.FirstOrDefault(line => line.Words[0].Text == name);
        if (words is null) return fallback;
        if (words.Length == 2 && float.TryParse(words[1].Text, CultureInfo.InvariantCulture, out float value) && value >= 0) return value;
        _mistakes.Add(_file, line, words[0].Column, $"{name} needs one number");
        return fallback;
    }

    private Part? Read(int line, Word[] words, Part? part)
    {
        switch (words[0].Text)
        {
            case "tempo" or "bar" or "swing" or "room" or "key":
                return part;
            case "voice":
                AddVoice(line, words);
                return part;
            case "part" when words.Length is 2 or 3:
                Part? like = null;
                if (words.Length == 3 && !_parts.TryGetValue(words[2].Text, out like))
                    Mistake(line, words[2], $"no part \"{words[2].Text}\"{NearestName.Hint(words[2].Text, _parts.Keys)}");
                return _parts[words[1].Text] = new Part(like);
            case "play":
                foreach (Word word in words[1..])
                    if (_parts.TryGetValue(word.Text, out Part? next)) _order.Add(next);
                    else Mistake(line, word, $"no part \"{word.Text}\"{NearestName.Hint(word.Text, _parts.Keys)}");
                return null;
            case "chords" when part is not null:
                ReadChords(line, words[1..], part);
                return part;
        }
        string name = words[0].Text.Split('*')[0];
        if (part is null) Mistake(line, words[0], "notes stand in a part");
        else if (!Voices.Exists(voice => voice.Name == name))
            Mistake(line, words[0], $"no voice \"{name}\"{NearestName.Hint(name, Voices.Select(static voice => voice.Name))}");
        else part.Add(name, Cells(line, words));
        return part;
    }

    private void AddVoice(int line, Word[] words)
    {
        var recipe = new Recipe(_file, "", _mistakes);
        var told = new RecipeLine(recipe, line, words.AsSpan(1));
        if (!Band.All.TryGetValue(told.Style, out Timbre? timbre))
        {
            told.Mistake($"no instrument \"{told.Style}\"{NearestName.Hint(told.Style, Band.All.Keys)}");
            timbre = new Timbre();
        }
        string low = told.Text("low", "D3");
        if (!Note().IsMatch(low)) told.Mistake("low", $"\"{low}\" is no pitch");
        Voices.Add(new ScoreVoice(
            told.Part, timbre, told.Number("level", 0), told.Number("side", 0), told.Number("wide", 0), told.Number("room", 0.25f),
            Note().IsMatch(low) ? Chord.Pitch(low) : 50));
        told.CheckAllAsked();
    }

    /// <summary>The bars' chords share each bar evenly.</summary>
    private void ReadChords(int line, Word[] words, Part part)
    {
        var chords = new List<Chord>();
        foreach (Word[] bar in Bars(words))
            for (int i = 0; i < Bar; i++)
            {
                Word word = bar[i * bar.Length / Bar];
                Chord? chord = Chord.Read(word.Text);
                if (chord is null && i * bar.Length % Bar < bar.Length) Mistake(line, word, $"\"{word.Text}\" is no chord");
                chords.Add(chord ?? new Chord(2, [0, 4, 7], 2));
            }
        part.Add(chords);
    }

    private static IEnumerable<Word[]> Bars(Word[] words)
    {
        for (int start = 0; start < words.Length;)
        {
            int end = Array.FindIndex(words, start, static word => word.Text == "|");
            if (end < 0) end = words.Length;
            if (end > start) yield return words[start..end];
            start = end + 1;
        }
    }

    /// <summary>What a voice does in each eighth. "%" is the bar before once more.</summary>
    private List<Cell> Cells(int line, Word[] words)
    {
        float loud = 1;
        string[] name = words[0].Text.Split('*');
        if (name.Length > 1 && !float.TryParse(name[1], CultureInfo.InvariantCulture, out loud))
            Mistake(line, words[0], $"\"{name[1]}\" is no loudness");
        var cells = new List<Cell>();
        foreach (Word[] bar in Bars(words[1..]))
            if (bar is [{ Text: "%" }] && cells.Count >= Bar) cells.AddRange(cells[^Bar..]);
            else
            {
                if (bar.Length != Bar) Mistake(line, bar[0], $"{bar.Length} eighths in a bar of {Bar}");
                cells.AddRange(Enumerable.Range(0, Bar).Select(i => new Cell(line, i < bar.Length ? bar[i] : bar[0] with { Text = "." },
                    loud)));
            }
        return cells;
    }

    private void Mistake(int line, Word word, string text) => _mistakes.Add(_file, line, word.Column, text);

    private readonly record struct Cell(int Line, Word Word, float Loud);

    /// <summary>A part may begin as another one, and then says only what is new.</summary>
    private sealed class Part(Part? like)
    {
        private readonly Dictionary<string, List<Cell>> _voices = like is null ? [] : new(like._voices);
        private readonly HashSet<string> _taken = like is null ? [] : [.. like._voices.Keys];
        private bool _hasTakenChords = like is not null;

        public List<Chord> Chords { get; private set; } = like?.Chords ?? [];
        public Dictionary<string, List<Cell>> Voices => _voices;

        /// <summary>Voices with fewer bars begin again.</summary>
        public int Length => Math.Max(Chords.Count, _voices.Values.Select(static cells => cells.Count).DefaultIfEmpty(0).Max());

        public void Add(string voice, List<Cell> cells)
        {
            if (!_taken.Remove(voice) && _voices.TryGetValue(voice, out List<Cell>? known)) known.AddRange(cells);
            else _voices[voice] = cells;
        }

        public void Add(IEnumerable<Chord> chords)
        {
            if (_hasTakenChords) Chords = [];
            _hasTakenChords = false;
            Chords.AddRange(chords);
        }
    }
}

using System.Collections.Concurrent;
using System.Globalization;

namespace Vandrix.ContentTool;

/// <summary>The clip library: a text file of named poses and clips, shared by all heroes, and perhaps one hero's file over it.</summary>
public sealed partial class ClipBook
{
    private const string Signs = "!-><~";

    private readonly string _file;
    private readonly Mistakes _mistakes;
    private readonly Dictionary<string, Entry> _poses = [];
    private readonly Dictionary<string, List<Entry>> _clips = [];
    private readonly List<Entry> _marks = [];
    private readonly ConcurrentDictionary<(string, Manner), Clip> _made = new();

    /// <summary>The book that this one adds to.</summary>
    private readonly ClipBook? _common;

    public ClipBook(string file, string text, Mistakes mistakes) : this(file, text, mistakes, null) { }

    private ClipBook(string file, string text, Mistakes mistakes, ClipBook? common)
    {
        (_file, _mistakes, _common) = (file, mistakes, common);
        List<Entry>? clip = null;
        foreach ((int number, Word[] words) in Word.Lines(text))
        {
            var entry = new Entry(file, number, words);
            if (words[0].Text is not ("pose" or "clip" or "marks"))
            {
                if (clip is null) Mistake(entry, words[0], "a key pose needs a clip above it");
                else clip.Add(entry);
            }
            else if (words.Length < 2) Mistake(entry, words[0], $"the {words[0].Text} has no name");
            else if (words[0].Text == "marks") _marks.Add(entry);
            else if (!(words[0].Text == "clip" ? _clips.TryAdd(entry.Name, clip = [entry]) : _poses.TryAdd(entry.Name, entry)))
                Mistake(entry, words[1], $"the {words[0].Text} \"{entry.Name}\" is told twice");
        }
        foreach (Entry head in _clips.Values.Select(static lines => lines[0]).Concat(_marks))
            if (head.Name.Split('.')[0] is var name && !Names.Contains(name))
                Mistake(head, head.Words[1], $"no clip \"{name}\" that it could change{NearestName.Hint(name, Names)}");
    }

    /// <summary>Those that every hero of this book has.</summary>
    public IEnumerable<string> Names => (_common?.Names ?? []).Union(_clips.Keys.Where(static name => !name.Contains('.')));

    public Clip this[string name, Manner manner] => _made.GetOrAdd((name, manner), _ =>
    {
        Clip clip = Make(name, manner);
        foreach (Entry marks in _marks.Where(marks => marks.Name == name)) ChangeMarks(clip, marks);
        return clip;
    });

    /// <summary>This book with one hero's file: its clips take the place of those of their names, its poses change them.</summary>
    public ClipBook With(string file, string text) => new(file, text, _mistakes, this);

    private List<Entry>? LinesOf(string name, Manner manner) =>
        _clips.GetValueOrDefault($"{name}.{manner.Hold}") ?? _clips.GetValueOrDefault(name) ?? _common?.LinesOf(name, manner);

    private Clip Make(string name, Manner manner)
    {
        List<Entry>? lines = LinesOf(name, manner);
        if (lines is [{ Words: [_, _, { Text: "like" }, var other] } head])
        {
            lines = LinesOf(other.Text, manner);
            if (lines is null) Mistake(head, other, $"no clip \"{other.Text}\"{NearestName.Hint(other.Text, Names)}");
        }
        else if (lines is null) _mistakes.Add(_file, 0, 0, $"there is no clip \"{name}\"{NearestName.Hint(name, Names)}");
        return lines is null ? new Clip(name, 1, false, 0) { Keys = { (0, ' ', new Pose()) } } : Make(name, lines, manner);
    }

    private Clip Make(string name, List<Entry> lines, Manner manner)
    {
        Entry head = lines[0];
        if (head.Words.Length < 3 || !int.TryParse(head.Words[2].Text, out int frames) || frames < 1)
        {
            Mistake(head, head.Words[1], "the name is followed by the length in frames");
            frames = 1;
        }
        bool loops = head.Words.Any(static word => word.Text == "loop");
        var clip = new Clip(name, frames, loops, Option(head, "speed="))
        {
            Side = Option(head, "side="),
            File = head.File,
            Line = head.Number,
        };
        var pose = new Pose();
        foreach (Entry key in lines.Skip(1))
        {
            string when = key.Words[0].Text;
            int last = clip.Keys.Count > 0 ? clip.Keys[^1].Frame : -1;
            if (!int.TryParse(when.AsSpan().TrimEnd(Signs), out int frame) || frame > frames || frame <= last)
            {
                Mistake(key, key.Words[0], $"\"{when}\" is no frame between the last key pose and {frames}");
                continue;
            }
            pose = Read(key, key.Words.Skip(1).Where(static word => word.Text[0] != '@'), pose, manner);
            clip.Keys.Add((frame, Signs.Contains(when[^1]) ? when[^1] : ' ', pose));
            clip.Marks.AddRange(key.Words.Where(static word => word.Text[0] == '@').Select(word => MarkOf(key, word, frame)));
        }
        if (clip.Keys.Count > 0) return clip;
        Mistake(head, head.Words[1], $"the clip \"{clip.Name}\" has no poses");
        clip.Keys.Add((0, ' ', pose));
        return clip;
    }

    /// <summary>"marks attack1 -Effect 6 @SE=a @Effect=b 9 @Attack": a minus takes all marks away that begin so.</summary>
    private void ChangeMarks(Clip clip, Entry line)
    {
        int frame = 0;
        foreach (Word word in line.Words.Skip(2))
        {
            if (word.Text[0] == '@') clip.Marks.Add(MarkOf(line, word, frame));
            else if (word.Text[0] == '-')
            {
                string unwanted = word.Text[1..];
                if (clip.Marks.RemoveAll(mark => mark.Text == unwanted || mark.Text.Split('=', '+')[0] == unwanted) == 0)
                    Mistake(line, word, $"the clip {clip.Name} has no @{unwanted}");
            }
            else if (!int.TryParse(word.Text, out frame) || frame > clip.Frames)
                Mistake(line, word, $"\"{word.Text}\" is no mark, and no frame between 0 and {clip.Frames}");
        }
    }

    private Mark MarkOf(Entry line, Word word, int frame) => new(frame, word.Text[1..], what => Mistake(line, word, what));

    private float Option(Entry head, string start) =>
        Array.Find(head.Words, word => word.Text.StartsWith(start, StringComparison.Ordinal)) is { Text: { } text } option
            ? Number(head, option, text[start.Length..])
            : 0;

    private float Number(Entry line, Word word, string text)
    {
        if (!float.TryParse(text, CultureInfo.InvariantCulture, out float value)) Mistake(line, word, $"\"{text}\" is no number");
        return value;
    }

    private void Mistake(Entry line, Word word, string text) => _mistakes.Add(line.File, line.Number, word.Column, text);

    private readonly record struct Entry(string File, int Number, Word[] Words)
    {
        public string Name => Words[1].Text;
    }
}

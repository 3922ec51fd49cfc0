using System.Collections.Concurrent;
using System.Globalization;

namespace Vandrix.ContentTool;

/// <summary>The clip library: a text file of named poses and clips, shared by all heroes.</summary>
public sealed class ClipBook
{
    private readonly record struct Entry(int Number, Word[] Words);

    private const string Signs = "!-><~";
    private readonly string _file;
    private readonly Mistakes _mistakes;
    private readonly Dictionary<string, Entry> _poses = [];
    private readonly Dictionary<string, List<Entry>> _clips = [];
    private readonly ConcurrentDictionary<(string, Manner), Clip> _made = new();

    public ClipBook(string file, string text, Mistakes mistakes)
    {
        (_file, _mistakes) = (file, mistakes);
        List<Entry>? clip = null;
        foreach ((int number, Word[] words) in Word.Lines(text))
        {
            var entry = new Entry(number, words);
            if (words[0].Text is not ("pose" or "clip"))
            {
                if (clip is null) Mistake(number, words[0], "a key pose needs a clip above it");
                else clip.Add(entry);
            }
            else if (words.Length < 2) Mistake(number, words[0], $"the {words[0].Text} has no name");
            else if (words[0].Text == "clip" ? !_clips.TryAdd(words[1].Text, clip = [entry]) : !_poses.TryAdd(words[1].Text, new Entry(number, words[2..])))
                Mistake(number, words[1], $"the {words[0].Text} \"{words[1].Text}\" is told twice");
        }
        foreach (List<Entry> special in _clips.Values)
            if (special[0].Words[1] is var name && name.Text.Split('.')[0] is var common && !_clips.ContainsKey(common))
                Mistake(special[0].Number, name, $"no clip \"{common}\" that it could change{NearestName.Hint(common, Names)}");
    }

    /// <summary>Those that every hero has.</summary>
    public IEnumerable<string> Names => _clips.Keys.Where(name => !name.Contains('.'));

    public Clip this[string name, Manner manner] => _made.GetOrAdd((name, manner), _ =>
    {
        if ((_clips.GetValueOrDefault($"{name}.{manner.Hold}") ?? _clips.GetValueOrDefault(name)) is { } lines) return Make(lines, manner);
        _mistakes.Add(_file, 0, 0, $"there is no clip \"{name}\"{NearestName.Hint(name, Names)}");
        return new Clip(name, 1, false, 0) { Keys = { (0, ' ', new Pose()) } };
    });

    private Clip Make(List<Entry> lines, Manner manner)
    {
        (int number, Word[] head) = lines[0];
        if (head.Length < 3 || !int.TryParse(head[2].Text, out int frames) || frames < 1)
        {
            Mistake(number, head[1], "the name is followed by the length in frames");
            frames = 1;
        }
        float Option(string name) => head.FirstOrDefault(word => word.Text.StartsWith(name, StringComparison.Ordinal)) is { Text: { } text } option ? Number(number, option, text[name.Length..]) : 0;
        var clip = new Clip(head[1].Text.Split('.')[0], frames, head.Any(word => word.Text == "loop"), Option("speed=")) { Side = Option("side="), Line = number };
        var pose = new Pose();
        foreach ((int line, Word[] words) in lines.Skip(1))
        {
            string when = words[0].Text;
            if (!int.TryParse(when.AsSpan().TrimEnd(Signs), out int frame) || frame > frames || (clip.Keys.Count > 0 && frame <= clip.Keys[^1].Frame))
            {
                Mistake(line, words[0], $"\"{when}\" is no frame between the last key pose and {frames}");
                continue;
            }
            pose = Read(line, words.Skip(1).Where(word => word.Text[0] != '@'), pose, manner);
            clip.Keys.Add((frame, Signs.Contains(when[^1]) ? when[^1] : ' ', pose));
            clip.Marks.AddRange(words.Where(word => word.Text[0] == '@').Select(word => new Mark(frame, word.Text[1..], what => Mistake(line, word, what))));
        }
        if (clip.Keys.Count > 0) return clip;
        Mistake(number, head[1], $"the clip \"{clip.Name}\" has no poses");
        clip.Keys.Add((0, ' ', pose));
        return clip;
    }

    /// <summary>
    /// A bare word takes over a named pose, "+word" only the groups that it tells.
    /// "group=1,2" sets the group's first values, "group+=1,2" adds to them.
    /// </summary>
    private Pose Read(int line, IEnumerable<Word> words, Pose from, Manner manner)
    {
        Pose pose = from.Copy();
        foreach (Word word in words)
        {
            if (!word.Text.Contains('='))
            {
                string name = word.Text.TrimStart('+');
                if (!_poses.TryGetValue(name, out Entry named))
                {
                    Mistake(line, word, $"no pose \"{name}\"{NearestName.Hint(name, _poses.Keys)}");
                    continue;
                }
                pose = Read(named.Number, named.Words, word.Text[0] == '+' ? pose : new Pose(), manner);
                if (_poses.TryGetValue($"{name}.{manner.Hold}", out Entry special)) pose = Read(special.Number, special.Words, pose, manner);
                if (name == "stand" && manner.Stand != "") pose = Read(line, manner.Stand.Split(' ').Select(text => new Word(word.Column, text)), pose, manner);
                continue;
            }
            string[] parts = word.Text.Split('=', 2), numbers = parts[1].Split(',');
            string group = parts[0].TrimEnd('+');
            (int first, int count) = Pose.Find(group);
            if (count == 0) Mistake(line, word, $"no group \"{group}\"{NearestName.Hint(group, Pose.Groups.Select(g => g.Name))}");
            else if (numbers.Length > count) Mistake(line, word, $"{group} has {count} numbers, not {numbers.Length}");
            else if (group == "mood") pose.Values[first] = Mood(line, word, parts[1]);
            else
                for (int i = 0; i < numbers.Length; i++)
                    pose.Values[first + i] = Number(line, word, numbers[i]) + (parts[0].EndsWith('+') ? pose.Values[first + i] : 0);
        }
        return pose;
    }

    private int Mood(int line, Word word, string name)
    {
        if (FaceSheet.Id(name) is > 0 and var id) return id;
        Mistake(line, word, $"no mood \"{name}\"{NearestName.Hint(name, FaceSheet.Moods)}");
        return 1;
    }

    private float Number(int line, Word word, string text)
    {
        if (!float.TryParse(text, CultureInfo.InvariantCulture, out float value)) Mistake(line, word, $"\"{text}\" is no number");
        return value;
    }

    private void Mistake(int line, Word word, string text) => _mistakes.Add(_file, line, word.Column, text);
}

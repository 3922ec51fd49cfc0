namespace Vandrix.ContentTool;

public sealed partial class ClipBook
{
    private IEnumerable<string> PoseNames => _poses.Keys.Concat(_common?.PoseNames ?? []);

    /// <summary>
    /// A bare word takes over a named pose, "+word" only the groups that it tells.
    /// "group=1,2" sets the group's first values, "group+=1,2" adds to them.
    /// </summary>
    private Pose Read(Entry line, IEnumerable<Word> words, Pose from, Manner manner)
    {
        Pose pose = from.Copy();
        foreach (Word word in words)
        {
            if (word.Text.Contains('=')) SetGroup(pose, line, word);
            else pose = Named(line, word, word.Text[0] == '+' ? pose : new Pose(), manner);
        }
        return pose;
    }

    private Pose Named(Entry line, Word word, Pose pose, Manner manner)
    {
        string name = word.Text.TrimStart('+');
        Entry[] layers = [.. LayersOf(name, manner)];
        if (layers.Length == 0) Mistake(line, word, $"no pose \"{name}\"{NearestName.Hint(name, PoseNames)}");
        foreach (Entry layer in layers) pose = Read(layer, layer.Words.Skip(2), pose, manner);
        if (name != "stand" || manner.Stand == "") return pose;
        return Read(line, manner.Stand.Split(' ').Select(text => new Word(word.Column, text)), pose, manner);
    }

    /// <summary>The common pose, what a way of holding changes in it, and what the hero does.</summary>
    private IEnumerable<Entry> LayersOf(string pose, Manner manner)
    {
        foreach (Entry common in _common?.LayersOf(pose, manner) ?? []) yield return common;
        if (_poses.TryGetValue(pose, out Entry plain)) yield return plain;
        if (_poses.TryGetValue($"{pose}.{manner.Hold}", out Entry held)) yield return held;
    }

    private void SetGroup(Pose pose, Entry line, Word word)
    {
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

    private int Mood(Entry line, Word word, string name)
    {
        if (FaceSheet.Id(name) is > 0 and var id) return id;
        Mistake(line, word, $"no mood \"{name}\"{NearestName.Hint(name, FaceSheet.Moods)}");
        return 1;
    }
}

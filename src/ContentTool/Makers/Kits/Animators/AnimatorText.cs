using System.Text.RegularExpressions;

namespace Vandrix.ContentTool;

/// <summary>The text of an animator that all heroes share, while it is made into one hero's.</summary>
internal sealed partial class AnimatorText(string file, string text)
{
    /// <summary>Own ways from everywhere that meet no common one of their first condition yield to those up to this state.</summary>
    private const string LastPressingState = "Down";

    private readonly List<Line> _lines = [.. Read(file, text)];

    /// <summary>There is one button: sprinters dash with it, all others act. Anybody can be tripped up.</summary>
    public void CutDownTo(string role)
    {
        bool IsLacked(string state) => role == "sprinter"
            ? state.StartsWith("HeroAction", StringComparison.Ordinal)
            : state.Contains("Dash", StringComparison.Ordinal) && state != "Dash_Damage";

        foreach (Line state in _lines.FindAll(line => line.IsState && IsLacked(line.First)))
            _lines.RemoveRange(_lines.IndexOf(state), 1 + WaysBelow(_lines, state).Count);
        _lines.RemoveAll(line => line.Target is { } target && IsLacked(target));
    }

    /// <summary>Works in the parameters, layers, states and transitions of a hero's own file.</summary>
    public void Change(string ownFile, string ownText, Mistakes mistakes)
    {
        List<Line> own = [.. Read(ownFile, ownText)];
        Line layer = _lines.First(static line => line.IsLayer);
        foreach (Line line in own)
        {
            if (line.IsLayer) layer = LayerFor(line);
            else if (line.Depth == 0) _lines.Insert(0, line);
            else if (line.IsAny) AddAny(layer, line);
            else if (line.IsState) AddState(layer, line, WaysBelow(own, line), mistakes);
        }
    }

    /// <summary>Tells each mistake at the line of the file that it came from.</summary>
    public void Check(string[] clips, Mistakes mistakes)
    {
        // State behaviours are looked for in the assemblies that are loaded, and the game's may not be yet.
        _ = typeof(KyBattleStateMachineBehaviour).Assembly.FullName;
        try { AnimatorController.Parse(ToString(), file); }
        catch (FormatException e)
        {
            foreach (Match error in Error().Matches(e.Message))
            {
                Line line = _lines[Math.Max(1, int.Parse(error.Groups["line"].Value)) - 1];
                mistakes.Add(line.File, line.Number, int.Parse(error.Groups["column"].Value), error.Groups["text"].Value);
            }
        }
        foreach (Line state in _lines.Where(static line => line.IsState))
            foreach (Word clip in state.Clips.Where(clip => !clips.Contains(clip.Text)))
                mistakes.Add(state.File, state.Number, clip.Column, $"no clip \"{clip.Text}\"{NearestName.Hint(clip.Text, clips)}");
    }

    public override string ToString() => string.Concat(_lines.Select(static line => line.Text + "\n"));

    private static IEnumerable<Line> Read(string file, string text)
    {
        string[] lines = text.Split('\n');
        return Word.Lines(text).Select(line => new Line(file, line.Number, lines[line.Number - 1].TrimEnd(), line.Words));
    }

    private static List<Line> WaysBelow(List<Line> lines, Line state) =>
        [.. lines.Skip(lines.IndexOf(state) + 1).TakeWhile(static line => line.Depth > 1)];

    private List<Line> Below(Line layer) => [.. _lines.Skip(_lines.IndexOf(layer) + 1).TakeWhile(static line => line.Depth > 0)];

    private int EndOf(Line layer) => _lines.IndexOf(layer) + 1 + Below(layer).Count;

    private Line LayerFor(Line own)
    {
        string name = LayerName().Match(own.Text).Value;
        if (_lines.Find(line => line.IsLayer && LayerName().Match(line.Text).Value == name) is { } known) return known;
        _lines.Add(own);
        return own;
    }

    private void AddAny(Line layer, Line own)
    {
        List<Line> common = Below(layer).FindAll(line => line.IsAny && line.File == file);
        Line? next = common.Find(line => line.FirstCondition == own.FirstCondition)
            ?? common.SkipWhile(static line => line.Target != LastPressingState).Skip(1).FirstOrDefault();
        _lines.Insert(next is null ? EndOf(layer) : _lines.IndexOf(next), own);
    }

    /// <summary>A known state keeps its transitions if none are told; with a "+" it keeps all, behind those that are told.</summary>
    private void AddState(Line layer, Line own, List<Line> ways, Mistakes mistakes)
    {
        bool isAddition = own.Words is [_, { Text: "+" }];
        if (Below(layer).Find(line => line.IsState && line.First == own.First) is not { } known)
        {
            if (isAddition) mistakes.Add(own.File, own.Number, own.Words[0].Column, $"there is no state {own.First} to add to");
            else _lines.InsertRange(EndOf(layer), [own, .. ways]);
            return;
        }
        int at = _lines.IndexOf(known);
        if (!isAddition && ways.Count > 0) _lines.RemoveRange(at + 1, WaysBelow(_lines, known).Count);
        if (!isAddition) _lines[at] = own;
        _lines.InsertRange(at + 1, ways);
    }

    [GeneratedRegex(@":(?<line>\d+): (?<column>\d+): (?<text>.*)")]
    private static partial Regex Error();

    [GeneratedRegex("""^layer +("[^"]*"|\S+)""")]
    private static partial Regex LayerName();

    private sealed record Line(string File, int Number, string Text, Word[] Words)
    {
        public int Depth => (Words[0].Column - 1) / 2;
        public string First => Words[0].Text;
        public bool IsLayer => Depth == 0 && First == "layer";
        public bool IsAny => Depth == 1 && First == "any";
        public bool IsState => Depth == 1 && !IsAny;
        public string? Target => After("->");
        public string? FirstCondition => After("when");

        /// <summary>Those that a state plays or blends.</summary>
        public IEnumerable<Word> Clips =>
            from word in Words.Skip(1)
            where word.Text.StartsWith("clip=", StringComparison.Ordinal) || !(word.Text.Contains('=') || word.Text == "loop")
            select word with { Text = word.Text.Split('=')[^1].Split('@')[0] };

        private string? After(string word) => Words.SkipWhile(each => each.Text != word).Skip(1).FirstOrDefault().Text;
    }
}

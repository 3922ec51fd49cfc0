namespace Engine;

/// <summary>The text of a behaviour tree, sorted into variables and named branches. A later one of a name replaces the earlier.</summary>
internal sealed class BehaviorOutline
{
    private readonly List<SourceError> _mistakes = [];

    public BehaviorOutline(IEnumerable<Line> lines)
    {
        var open = new List<Line>();
        foreach (Line line in lines)
        {
            open.RemoveAll(above => above.Indent >= line.Indent);
            if (open.Count > 0) open[^1].Children.Add(line);
            else if (line.Words is ["branch", var name]) Branches[name] = line;
            else Declarations.Add(line);
            open.Add(line);
        }
        foreach (Line line in Declarations.Where(static line => line.Children.Count > 0))
            _mistakes.Add(line.Mistake("tasks stand below \"branch NAME\""));
    }

    public List<Line> Declarations { get; } = [];
    public Dictionary<string, Line> Branches { get; } = [];

    /// <summary>Builds the tree once, for its mistakes.</summary>
    public List<SourceError> Check() => [.. _mistakes.Concat(new BehaviorBuilder(this).Mistakes).Distinct()];

    /// <summary>A line without its remark, with the lines that are indented below it.</summary>
    public sealed record Line(string File, int Number, int Indent, string[] Words)
    {
        public List<Line> Children { get; } = [];

        public static IEnumerable<Line> AllOf(string text, string file) =>
            from numbered in text.Split('\n').Index()
            let code = numbered.Item.Split('#')[0].TrimEnd()
            where code.Length > 0
            select new Line(file, numbered.Index + 1, code.Length - code.TrimStart().Length,
                code.Split(' ', StringSplitOptions.RemoveEmptyEntries));

        public SourceError Mistake(string what) => new(File, Number, Indent + 1, what);

        public override string ToString() => new string(' ', Indent) + string.Join(' ', Words);
    }
}

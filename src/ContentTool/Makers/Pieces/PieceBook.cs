namespace Vandrix.ContentTool;

/// <summary>All pieces by name, each built when it is first asked for.</summary>
internal sealed class PieceBook
{
    private readonly Dictionary<string, (Recipe Recipe, RecipeLine Head, RecipeLine[] Lines)> _told = [];
    private readonly Dictionary<string, Piece> _built = [];

    public PieceBook(SourceFolder source, Mistakes mistakes)
    {
        foreach (string file in source.Files("pieces", ".txt"))
        {
            var recipe = new Recipe(file, source.Text(file), mistakes);
            foreach ((RecipeLine head, RecipeLine[] lines) in Piece.In(recipe)) _told[head.Style] = (recipe, head, lines);
        }
    }

    public IEnumerable<string> Names => _told.Keys;

    public Piece? Find(string name)
    {
        if (_built.TryGetValue(name, out Piece? piece)) return piece;
        return _told.TryGetValue(name, out (Recipe Recipe, RecipeLine Head, RecipeLine[] Lines) told)
            ? _built[name] = new Piece(told.Recipe, told.Head, told.Lines, isLit: false)
            : null;
    }
}

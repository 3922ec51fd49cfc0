namespace Vandrix.ContentTool;

/// <summary>A slope's shapes by its place in a row of them: only the ends have rails.</summary>
internal static class SlopeShapes
{
    public static IEnumerable<(string Name, Surface Surface, Model Model)> Of(Piece piece, Dictionary<string, RecipeLine[]> sections)
    {
        foreach ((string name, string[] parts) in ((string, string[])[])
            [("_Left", ["run", "left"]), ("_Center", ["run"]), ("_Right", ["run", "right"])])
            foreach ((Surface surface, Model model) in piece.Build(parts.SelectMany(part => sections[part])))
                yield return (name, surface, model);
    }
}

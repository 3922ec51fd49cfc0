namespace Vandrix.ContentTool;

/// <summary>A piece of the stage maker under construction: the parts by which the game finds its shapes, and the space that it takes.</summary>
internal sealed class Piece
{
    public const string Ground = "ground", Passing = "passing", Wall = "wall", Slope = "slope", Thing = "thing", Land = "land", Start = "start",
        Eraser = "eraser";

    public static readonly string[] Kinds = [Ground, Passing, Wall, Slope, Thing, Land, Start, Eraser];

    private const string Letter = "letter";

    private readonly Recipe _recipe;
    private readonly bool _isLit;

    /// <param name="isLit">as it looks in the evening and at night, with its lamps on</param>
    public Piece(Recipe recipe, RecipeLine head, RecipeLine[] lines, bool isLit)
    {
        (_recipe, _isLit, Head) = (recipe, isLit, head);
        float[] size = head.Numbers("size", 1, 1, 1);
        Size = new Vector3(size[0], size[1], size[2]);
        HasLights = head.Number("lights", 0) > 0;
        Picture = head.Text("picture", "");
        Number = (int)head.Number("number", 0);
        switch (head.Part)
        {
            case Ground or Passing:
                Parts.AddRange(BlockFaces.Of(this));
                foreach (RecipeLine line in lines) line.Mistake("a block has no shapes of its own");
                break;
            case Wall: Parts.AddRange(WallShapes.Of(this, SectionsOf(lines, "arm", "post"))); break;
            case Slope: Parts.AddRange(SlopeShapes.Of(this, SectionsOf(lines, "run", "left", "right"))); break;
            case Start: Parts.AddRange(StartShapes.Of(this, SectionsOf(lines, "both", "three", "five"))); break;
            default: AddWhole(lines); break;
        }
    }

    /// <summary>The pieces of a recipe, with the lines that tell of each.</summary>
    public static IEnumerable<(RecipeLine Head, RecipeLine[] Lines)> In(Recipe recipe) =>
        from line in recipe.Lines.Index()
        where Kinds.Contains(line.Item.Part)
        select (line.Item, recipe.Lines.Skip(line.Index + 1).TakeWhile(static next => !Kinds.Contains(next.Part)).ToArray());

    public RecipeLine Head { get; }
    public string Kind => Head.Part;
    public string Name => Head.Style;

    /// <summary>In cells.</summary>
    public Vector3 Size { get; }

    /// <summary>Of a land: 0 for A.</summary>
    public int Number { get; }

    /// <summary>It has lamps or windows that shine in the evening.</summary>
    public bool HasLights { get; }

    /// <summary>The pattern that all of it bears, which needs a material of its own; "" for plain colours with ink.</summary>
    public string Picture { get; }

    /// <summary>What is seen, by the names that the game knows; one name can stand several times, once for each surface.</summary>
    public List<(string Name, Surface Surface, Model Model)> Parts { get; } = [];

    /// <summary>What turns, such as a mill's vanes.</summary>
    public List<Arena.Mover> Movers { get; } = [];

    /// <summary>What heroes run against, from the middle of its foot. None: all of its space.</summary>
    public List<Solids.Box> Boxes { get; } = [];

    /// <summary>The middle of its foot, seen from its base cell: an even side takes one cell more ahead or to the right.</summary>
    public Vector3 Middle => new(Size.X % 2 == 0 ? 0.5f : 0, 0, Size.Z % 2 == 0 ? 0.5f : 0);

    /// <summary>Its triangles, its surfaces, and how far it reaches beyond its cells: to the sides and above.</summary>
    public string Measures
    {
        get
        {
            Vector3[] points = [.. Parts.SelectMany(static part => part.Model.Vertices).Select(static vertex => vertex.Position)];
            float aside = points.Max(p => MathF.Max(MathF.Abs(p.X) - Size.X / 2, MathF.Abs(p.Z) - Size.Z / 2));
            float above = points.Max(static p => p.Y) - Size.Y;
            return $"{Parts.Sum(static part => part.Model.Count)} triangles on {Parts.Select(static part => part.Surface).Distinct().Count()}, "
                + $"beyond its cells by {aside:0.0} and {above:0.0}";
        }
    }

    public string Material(Surface surface) => Picture.Length > 0 ? "piece_" + Picture : surface.Material();

    public Paint Colour(string name) => _recipe.Colours.GetValueOrDefault(name, _recipe.Colours["trim"]);

    /// <summary>Shapes, and whatever stages are made of. Those that say glow=1 shine in the evening.</summary>
    public SortedDictionary<Surface, Model> Build(IEnumerable<RecipeLine> lines)
    {
        var built = new SortedDictionary<Surface, Model>();
        Model Of(Surface surface) => built.TryGetValue(surface, out Model? model) ? model : built[surface] = new Model();
        RecipeLine[] all = [.. lines];
        foreach (RecipeLine line in all.Where(static line => Joiner.Kinds.Contains(line.Part)))
        {
            bool shines = line.Number("glow", 0) > 0 && _isLit;
            new Joiner(Of(shines ? Surface.Lamps : Surface.Things), Kind is Wall or Slope ? 0.25f : 0.4f).Make(line, new Mount(Matrix4x4.Identity, 0));
        }
        foreach (RecipeLine line in all.Where(static line => line.Part == Letter))
        {
            LetterShape.Add(Of(Surface.Plain), line.Text("is", "A")[0], Joiner.PlaceOf(line), line.PaintOf(line.Style));
            line.CheckAllAsked();
        }
        var arena = new Arena(_recipe, all.Where(static line => line.Part != Letter && !Joiner.Kinds.Contains(line.Part)), _isLit);
        foreach (((Surface surface, _, _), Model model) in arena.Pieces) Of(surface).Add(surface.Mapped(model));
        Movers.AddRange(arena.Movers);
        Boxes.AddRange(arena.Solids.Boxes);
        foreach (Surface empty in built.Where(static pair => pair.Value.Count == 0).Select(static pair => pair.Key).ToArray()) built.Remove(empty);
        return built;
    }

    private void AddWhole(RecipeLine[] lines)
    {
        foreach ((Surface surface, Model model) in Build(lines.Where(static line => line.Part != "solid"))) Parts.Add(("", surface, model));
        foreach (RecipeLine line in lines.Where(static line => line.Part == "solid"))
        {
            Vector3 size = line.Vector("size", Size);
            Boxes.Add(new Solids.Box(line.Vector("at", default) + new Vector3(0, size.Y / 2, 0), size, 0));
            line.CheckAllAsked();
        }
    }

    /// <summary>The lines below each heading.</summary>
    private static Dictionary<string, RecipeLine[]> SectionsOf(RecipeLine[] lines, params string[] names)
    {
        if (lines is [var stray, ..] && !names.Contains(stray.Part)) stray.Mistake($"one of these comes first: {string.Join(", ", names)}");
        return names.ToDictionary(static name => name, name => lines.SkipWhile(line => line.Part != name).Skip(1)
            .TakeWhile(line => !names.Contains(line.Part)).ToArray());
    }
}

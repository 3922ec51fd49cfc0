namespace Vandrix.ContentTool;

/// <summary>A folder below "kits": what one hero, or some cards, have of their own. Each of its files may be left out.</summary>
/// <param name="Folder">such as "kits/an00"</param>
public sealed record Kit(SourceFolder Source, string Folder)
{
    public const string Root = "kits";
    public const string Rows = "rows.txt", Clips = "clips.txt", Effects = "effects.txt", Sounds = "sounds.txt", Cameras = "cameras.txt";

    /// <summary>The first folder below "kits": a hero's file name, or "cards".</summary>
    public string Name => Folder.Split('/')[1];

    public string RecipeFile => $"heroes/{Name}.txt";
    public bool IsHero => Source.Has(RecipeFile);

    public static Kit Of(SourceFolder source, string name) => new(source, $"{Root}/{name}");

    /// <summary>One for each hero's recipe, whether its folder is there or not.</summary>
    public static IEnumerable<Kit> OfHeroes(SourceFolder source) =>
        source.Files("heroes", ".txt").Select(file => Of(source, Path.GetFileNameWithoutExtension(file)));

    /// <summary>All that have a file of this name.</summary>
    public static IEnumerable<Kit> With(SourceFolder source, string file) =>
        source.Files(Root, file).Select(path => new Kit(source, path[..path.LastIndexOf('/')]));

    public string PathOf(string file) => $"{Folder}/{file}";
    public bool Has(string file) => Source.Has(PathOf(file));
    public string Text(string file) => Has(file) ? Source.Text(PathOf(file)) : "";

    /// <summary>The paths of those that are there.</summary>
    public string[] Existing(params string[] files) => [.. files.Where(Has).Select(PathOf)];

    /// <summary>The hero's looks, for a glance: the maker of its body tells what is wrong in them.</summary>
    public Recipe Recipe() => new(RecipeFile, IsHero ? Source.Text(RecipeFile) : "", new Mistakes());

    /// <summary>How the hero strikes, as the first look of its effects tells; "" where that is left to its role.</summary>
    public string Strike
    {
        get
        {
            const string Option = "strike=";
            IEnumerable<Word> told =
                Word.Lines(Text(Effects)).Where(static line => line.Words[0].Text == "look").SelectMany(static line => line.Words);
            return told.FirstOrDefault(static word => word.Text.StartsWith(Option, StringComparison.Ordinal)).Text?[Option.Length..] ?? "";
        }
    }

    /// <summary>The common clips, with those that are made for its way to strike ("attack1.slam"), and over them the hero's own.</summary>
    public ClipBook Book(ClipBook common)
    {
        string strikes = string.Join('\n', ClipsOf(Strike).Select(static name => $"clip {name.Split('.')[0]} like {name}"));
        if (strikes.Length > 0) common = common.With(PathOf(Effects), strikes);
        return Has(Clips) ? common.With(PathOf(Clips), Text(Clips)) : common;
    }

    private IEnumerable<string> ClipsOf(string strike) => strike.Length == 0 || !Source.Has(HeroMaker.Clips) ? [] :
        from line in Word.Lines(Source.Text(HeroMaker.Clips))
        where line.Words[0].Text == "clip" && line.Words[1].Text.EndsWith("." + strike, StringComparison.Ordinal)
        select line.Words[1].Text;
}

using System.Text;

namespace Vandrix.ContentTool;

/// <summary>
/// A kit's "effects.txt": its look, its pictures and meshes, and effects out of patterns. A hero also gets those that the common clips
/// play, as far as it has none of their names.
/// </summary>
internal sealed class KitEffects(Kit kit)
{
    private const string Effect = "effect", Look = "look";

    private static readonly string[] s_strikes = ["swing", "thrust", "slam", "shot", "spray"];

    /// <summary>What a look may tell for all effects below it.</summary>
    private static readonly string[] s_lookOptions = ["colour", "second", "bit", "reach"];

    /// <summary>Of all the kit's effects: written as templates, made of patterns, and given to every hero.</summary>
    public IEnumerable<string> Names => Authored.Concat(Written).Union(Usual("").Select(static effect => effect.Name));

    /// <summary>What changes the effects beside the kit's file and the patterns.</summary>
    public string Inputs => string.Join(' ', [.. Authored, .. UsualLook(out string strike).Values, strike]);

    private string[] Authored =>
        field ??= [.. kit.Source.Files(kit.Folder, ".tree").Select(static path => Path.GetFileNameWithoutExtension(path))];

    private IEnumerable<string> Written => Blocks(new Mistakes())
        .Where(static block => block.Head.Part == Effect)
        .Select(static block => Path.GetFileName(block.Head.Style));

    public List<MadeFile> Make(Mistakes mistakes)
    {
        var patterns = new EffectPatterns(kit.Source, mistakes);
        Dictionary<string, string> look = UsualLook(out string strike);
        Dictionary<string, string>? firstLook = null;
        var made = new List<MadeFile>();
        foreach ((RecipeLine line, string body) in Blocks(mistakes))
        {
            if (line.Part == Look)
            {
                look = ReadLook(line, look);
                firstLook ??= look;
                strike = line.Choice("strike", strike, s_strikes);
            }
            else if (line.Part == Effect)
                made.Add(Template(line.Style, patterns.Fill(line.Text("as", "once"), Path.GetFileName(line.Style), line, look) + body));
            else made.AddRange(EffectMaker.PictureOrMesh(line));
            line.CheckAllAsked();
        }
        var nothingTold = new RecipeLine(new Recipe(EffectPatterns.File, "", mistakes), 0);
        foreach ((string name, string pattern) in Usual(strike).ExceptBy(Authored.Concat(Written), static effect => effect.Name))
            made.Add(Template(name, patterns.Fill(pattern, name, nothingTold, firstLook ?? look)));
        return made;
    }

    private static Dictionary<string, string> ReadLook(RecipeLine line, Dictionary<string, string> before) => s_lookOptions
        .Select(option => (Option: option, Value: line.Text(option, before.GetValueOrDefault(option, ""))))
        .Where(static told => told.Value.Length > 0)
        .ToDictionary();

    private IEnumerable<(RecipeLine Head, string Body)> Blocks(Mistakes mistakes) =>
        EffectPatterns.Blocks(kit.PathOf(Kit.Effects), kit.Text(Kit.Effects), mistakes);

    private (string Name, string Pattern)[] Usual(string strike) => !kit.IsHero ? [] :
    [
        .. Enumerable.Range(1, 3).Select(number => ($"fx_{kit.Name}_attack{number:00}", strike + number)),
        ($"fx_{kit.Name}_dash_attack", "dash"),
        ($"fx_{kit.Name}_special_01", "unleash"),
    ];

    /// <summary>The hero's main colour; gunners shoot, all others swing.</summary>
    private Dictionary<string, string> UsualLook(out string strike)
    {
        Recipe recipe = kit.Recipe();
        strike = recipe.Of("role").Style is "gunner" or "healer" ? "shot" : "swing";
        if (!recipe.Colours.TryGetValue("main", out Paint main)) return [];
        SKColor bright = main.Tone(0.15f).ToSkia();
        return new() { ["colour"] = $"#{bright.Red:X2}{bright.Green:X2}{bright.Blue:X2}" };
    }

    private MadeFile Template(string name, string text) => new(kit.PathOf(name + ".tree"), Encoding.UTF8.GetBytes(text));
}

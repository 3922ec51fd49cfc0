using System.Text;

namespace Vandrix.ContentTool;

/// <summary>
/// A kit's "effects.txt": its look, its pictures and meshes, and effects out of patterns. A hero also gets those that the common clips
/// play, as far as it has none of their names.
/// </summary>
internal sealed class KitEffects(Kit kit)
{
    private const string Effect = "effect", Look = "look";

    private static readonly string[] s_strikes =
        ["swing", "flick", "sweep", "slam", "thrust", "whirl", "push", "shove", "kick", "fling", "shot", "spray"];

    /// <summary>What a look may tell for all effects below it.</summary>
    private static readonly string[] s_lookOptions = ["colour", "second", "bit", "reach", "wake"];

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
            else if (line.Part == Effect) made.Add(Made(line, body, patterns, look));
            else made.AddRange(EffectMaker.PictureOrMesh(line));
            line.CheckAllAsked();
        }
        var nothingTold = new RecipeLine(new Recipe(EffectPatterns.File, "", mistakes), 0);
        foreach ((string name, string pattern) in Usual(strike).ExceptBy(Authored.Concat(Written), static effect => effect.Name))
            made.Add(Template(name, patterns.Fill(pattern, name, nothingTold, firstLook ?? look)));
        return made;
    }

    /// <summary>
    /// The kit's lines change what the pattern brings, and add the rest. With "area=ROW" both know the measures of that row's area.
    /// </summary>
    private MadeFile Made(RecipeLine line, string body, EffectPatterns patterns, Dictionary<string, string> look)
    {
        foreach (string twice in RootComponents(body)
            .GroupBy(static name => name)
            .Where(static group => group.Count() > 1)
            .Select(static group => group.Key))
            line.Mistake($"{line.Style} has two lines for its {twice}");
        Dictionary<string, string> measures = AreaOf(line), known = new(look);
        foreach ((string name, string value) in measures) known[name] = value;
        string pattern = patterns.Fill(line.Text("as", "once"), Path.GetFileName(line.Style), line, known);
        if (body.Length == 0) return Template(line.Style, pattern);
        string own = EffectPatterns.FillGaps(body, line, name => line.Text(name, measures.GetValueOrDefault(name, "")));
        return Template(line.Style, pattern + "  ---\n" + own);
    }

    /// <summary>How far a skill reaches stands in its row alone: "length" and "width" of a square, "radius" of all others.</summary>
    private Dictionary<string, string> AreaOf(RecipeLine line)
    {
        if (line.Text("area", "") is not { Length: > 0 } row) return [];
        string[] area = RowArea(row)?.Split(':', ',') ?? [];
        if (area.Length < 2) line.Mistake("area", $"{kit.PathOf(Kit.Rows)} has no Card_Skill {row} with an area");
        return area switch
        {
            ["square", var length, var width, ..] => new() { ["length"] = length, ["width"] = width },
            [_, var radius, ..] => new() { ["radius"] = radius },
            _ => [],
        };
    }

    private string? RowArea(string row)
    {
        const string Area = "area=";
        bool isWithin = false;
        foreach ((_, Word[] words) in Word.Lines(kit.Text(Kit.Rows)))
        {
            if (words[0].Column == 1) isWithin = words is [{ Text: "Card_Skill" }, var name, ..] && name.Text == row;
            if (isWithin && Array.Find(words, static word => word.Text.StartsWith(Area, StringComparison.Ordinal)) is { Text: { } text })
                return text[Area.Length..];
        }
        return null;
    }

    private static IEnumerable<string> RootComponents(string body) => body.Split('\n')
        .Where(static line => line.StartsWith("  + ", StringComparison.Ordinal))
        .Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)[1]);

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

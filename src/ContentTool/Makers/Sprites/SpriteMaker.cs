namespace Vandrix.ContentTool;

/// <summary>Paints all pictures of the interface onto one page, and tells for each where it lies and how it stretches.</summary>
internal static class SpriteMaker
{
    private const string Icons = "sprites/icons.tsv", Pictures = "sprites/pictures.txt";
    private const int IconSize = 80;

    public static IEnumerable<Job> Jobs(SourceFolder source) => source.Has(Icons) && source.Has(Pictures)
        ? [new Job("sprites", [Icons, Pictures], ["Makers/Recipes", "Makers/Sprites", "Build/Files", "Engine/Assets/Files"], mistakes => Make(source, mistakes))]
        : [];

    /// <summary>Those of the kit, the icons, and those that the list of pictures tells.</summary>
    public static IReadOnlyCollection<PaintedSprite> All(SourceFolder source, Mistakes mistakes) => Read(source, mistakes).All.Values;

    private static IEnumerable<MadeFile> Make(SourceFolder source, Mistakes mistakes)
    {
        (Dictionary<string, PaintedSprite> all, List<(string Name, string Of)> also) = Read(source, mistakes);
        // What every screen needs lies on one page, the larger pictures on another.
        foreach (IGrouping<string, PaintedSprite> group in all.Values.GroupBy(sprite => sprite.Name.Split('_')[0] is "sign" or "relief" or "chart" ? "textures/pictures" : "textures/interface"))
        {
            (byte[] page, Dictionary<string, SKRectI> places) = SpritePage.Paint([.. group]);
            yield return new MadeFile(group.Key + ".png", page);
            foreach (PaintedSprite sprite in group)
            {
                SKRectI place = places[sprite.Name];
                byte[] text = SpriteFormat.Encode(group.Key, new Rect(place.Left, place.Top, place.Width, place.Height), new Vector4(sprite.Left, sprite.Bottom, sprite.Right, sprite.Top));
                yield return new MadeFile($"sprites/{sprite.Name}.sprite", text);
                foreach ((string name, _) in also.Where(pair => pair.Of == sprite.Name)) yield return new MadeFile(name + ".sprite", text);
            }
        }
    }

    private static (Dictionary<string, PaintedSprite> All, List<(string Name, string Of)> Also) Read(SourceFolder source, Mistakes mistakes)
    {
        var icons = new Icons(source.Text(Icons));
        Dictionary<string, PaintedSprite> all = new SpriteSet(icons).All;
        foreach (string icon in icons.Names) Add(new PaintedSprite("icon_" + icon, IconSize, IconSize, 0, 0, 0, 0, c => icons.Plain(c, icon, IconSize / 2f, IconSize / 2f, IconSize, SKColors.White)));
        var also = new List<(string Name, string Of)>();
        foreach (RecipeLine line in new Recipe(Pictures, source.Text(Pictures), mistakes).Lines)
        {
            string style = line.Style;
            if (line.Part == "same") also.Add((line.Text("as", style), all.ContainsKey(style) ? style : Unknown(line, style, all.Keys)));
            else if (!icons.Names.Contains(style)) Unknown(line, style, icons.Names);
            else if (line.Part == "sign")
            {
                (SKColor colour, int size) = (Tokens.Named(line), (int)line.Number("size", 108));
                Add(new PaintedSprite("sign_" + style, size, size, 0, 0, 0, 0, c => icons.Sign(c, style, size / 2f, size / 2f, size * 0.92f, colour, size * 0.03f)));
            }
            else if (line.Part == "relief")
            {
                (SKColor colour, int size) = (Tokens.Named(line), (int)line.Number("size", 170));
                Add(new PaintedSprite("relief_" + style, size, size, 0, 0, 0, 0, c => icons.Relief(c, style, size / 2f, size * 0.47f, size * 0.86f, colour, Tokens.BoardEdge, size * 0.065f)));
            }
            else line.Mistake($"no \"{line.Part}\": there are sign, relief and same");
            line.CheckAllAsked();
        }
        return (all, also);

        void Add(PaintedSprite sprite) => all[sprite.Name] = sprite;
    }

    private static string Unknown(RecipeLine line, string name, IEnumerable<string> known)
    {
        line.Mistake($"no picture \"{name}\"{NearestName.Hint(name, known)}");
        return "";
    }
}

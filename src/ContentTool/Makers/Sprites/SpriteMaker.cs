namespace Vandrix.ContentTool;

/// <summary>Paints all pictures of the interface onto one page, and tells for each where it lies and how it stretches.</summary>
internal static class SpriteMaker
{
    private const string Icons = "sprites/icons.tsv", Pictures = "sprites/pictures.txt", StrongFace = "fonts/NotoSansTC_900Black.ttf";
    private const int IconSize = 80;

    public static IEnumerable<Job> Jobs(SourceFolder source) => source.Has(Icons) && source.Has(Pictures)
        ? [new Job(
            "sprites",
            [Icons, Pictures, .. new[] { StrongFace }.Where(source.Has)],
            ["Makers/Recipes", "Makers/Sprites", "Build/Files", .. MakersCode.Sprites],
            mistakes => Make(source, mistakes))]
        : [];

    /// <summary>Those of the kit, the icons, and those that the list of pictures tells.</summary>
    public static IReadOnlyCollection<PaintedSprite> All(SourceFolder source, Mistakes mistakes) => Read(source, mistakes).All.Values;

    private static IEnumerable<MadeFile> Make(SourceFolder source, Mistakes mistakes)
    {
        (Dictionary<string, PaintedSprite> all, List<(string Name, string Of)> also) = Read(source, mistakes);
        var pages = all.Values.GroupBy(PageOf).SelectMany(static group => SpritePage.Spread(group.Key, [.. group]));
        foreach ((string texture, PaintedSprite[] sprites) in pages)
        {
            (byte[] page, Dictionary<string, SKRectI> places) = SpritePage.Paint(sprites);
            yield return new MadeFile(texture + ".png", page);
            foreach (PaintedSprite sprite in sprites)
            {
                SKRectI place = places[sprite.Name];
                byte[] text = SpriteFormat.Encode(
                    texture,
                    new Rect(place.Left, place.Top, place.Width, place.Height),
                    new Vector4(sprite.Left, sprite.Bottom, sprite.Right, sprite.Top));
                yield return new MadeFile($"sprites/{sprite.Name}.sprite", text);
                foreach ((string name, _) in also.Where(pair => pair.Of == sprite.Name)) yield return new MadeFile(name + ".sprite", text);
            }
        }
    }

    /// <summary>What every screen needs lies together, and the larger pictures apart from it.</summary>
    private static string PageOf(PaintedSprite sprite) =>
        sprite.Name.Split('_')[0] is "sign" or "relief" or "series" or "letters" or "banner" or "chart" or "medal" or "isle" or "emblem" or "knob"
            ? "textures/pictures"
            : "textures/interface";

    /// <returns>all pictures, and the names under which tables know some of them</returns>
    private static (Dictionary<string, PaintedSprite> All, List<(string Name, string Of)> Also) Read(SourceFolder source, Mistakes mistakes)
    {
        var icons = new Icons(source.Text(Icons));
        Dictionary<string, PaintedSprite> all = new SpriteSet(icons).All;
        foreach (string icon in icons.Names)
        {
            void Paint(SKCanvas canvas) => icons.Plain(canvas, icon, IconSize / 2f, IconSize / 2f, IconSize, SKColors.White);
            all["icon_" + icon] = new PaintedSprite("icon_" + icon, IconSize, IconSize, 0, 0, 0, 0, Paint);
        }
        byte[] face = source.Bytes(StrongFace);
        var also = new List<(string Name, string Of)>();
        foreach (RecipeLine line in new Recipe(Pictures, source.Text(Pictures), mistakes).Lines)
        {
            if (line.Part == "same") also.Add((line.Text("as", ""), all.ContainsKey(line.Style) ? line.Style : Unknown(line, all.Keys)));
            else
                foreach ((PaintedSprite picture, string name) in PicturesOf(line, icons, face))
                {
                    all[picture.Name] = picture;
                    if (name != "") also.Add((name, picture.Name));
                }
            line.CheckAllAsked();
        }
        return (all, also);
    }

    /// <summary>Mostly one, with the name that its line asks for.</summary>
    private static IEnumerable<(PaintedSprite Picture, string Name)> PicturesOf(RecipeLine line, Icons icons, byte[] face)
    {
        string style = line.Style, asked = line.Text("as", ""), file = Path.GetFileName(asked);
        switch (line.Part)
        {
            case "isle": return [(Isle(), "")];
            case "land": return [(Letters.OnDisc("land_" + style.ToLowerInvariant(), style, 100, face), "")];
            case "letters":
                return [(Letters.Paint("letters_" + file, style, (int)line.Number("size", 128), Tokens.Named(line), face), asked)];
            case "medal": return [(MedalPlate.Paint("medal_" + file, (int)line.Number("corners", 6), Tokens.Named(line)), asked)];
            case "emblem" when EmblemPlates.Names.Contains(style):
                return EmblemPlates.Paint(style)
                    .Select(static layer => (layer, layer.Name.Replace("emblem_", "Guild/Icon/", StringComparison.Ordinal)));
        }
        if (icons.Names.Contains(style))
            return Picture(line, icons, $"{line.Part}_{(asked == "" ? style : file)}") is { } picture ? [(picture, asked)] : [];
        Unknown(line, icons.Names);
        return [];
    }

    private static PaintedSprite? Picture(RecipeLine line, Icons icons, string name)
    {
        (string icon, SKColor colour) = (line.Style, Tokens.Named(line));
        int size = (int)line.Number("size", line.Part switch { "sign" => 108, "series" => 56, _ => 170 });
        switch (line.Part)
        {
            case "sign": return Plain(size, size, c => icons.Sign(c, icon, size / 2f, size / 2f, size * 0.92f, colour, size * 0.03f));
            case "relief":
                return Plain(
                    size, size, c => icons.Relief(c, icon, size / 2f, size * 0.47f, size * 0.86f, colour, Tokens.BoardEdge, size * 0.065f));
            case "series":
                int count = (int)line.Number("count", 1);
                return Plain(size * 4, size, c =>
                {
                    for (int i = 0; i < count; i++)
                        icons.Sign(
                            c, icon, size * (2 + (i - (count - 1) / 2f) * 0.9f), size / 2f, size * 0.92f, colour, size * 0.03f, colour);
                });
            case "knob":
                return Plain(size, size, c =>
                {
                    (float middle, float depth) = (size / 2f, size * 0.05f);
                    Shapes.Cut(c, Shapes.Circle(middle, middle - depth / 2, middle - depth), colour, Tokens.Dark(colour, 0.72f), depth, 5);
                    icons.Sign(c, icon, middle, middle - depth / 2, size * 0.56f, Tokens.Sea, size * 0.014f);
                });
            case "banner":
                return Plain(480, 180, c =>
                {
                    c.DrawPaint(Shapes.Fill(Tokens.Mix(Tokens.SeaPale, Tokens.Sea, 0.55f)));
                    for (int i = 0; i < 4; i++)
                        c.DrawPath(Shapes.Coast(240, 90, 250 - i * 48, 7, 0.2f, 0.6f), Shapes.Fill(Tokens.Alpha(Tokens.White, 0.14f)));
                    icons.Relief(c, icon, 240, 86, 130, colour, Tokens.BoardEdge, 9);
                });
            default:
                line.Mistake($"no \"{line.Part}\": there are sign, relief, series, knob, banner, letters, land, isle, medal, emblem and same");
                return null;
        }

        PaintedSprite Plain(int width, int height, Action<SKCanvas> paint) => new(name, width, height, 0, 0, 0, 0, paint);
    }

    private static PaintedSprite Isle() => new("isle", 720, 500, 0, 0, 0, 0, static c =>
    {
        for (int ring = 0; ring < 6; ring++)
            c.DrawPath(Shapes.Coast(360, 250, 310 - ring * 46, 5, 0.14f, 0.68f),
                Shapes.Fill(Tokens.Alpha(Tokens.White, 0.08f + ring * 0.04f)));
    });

    private static string Unknown(RecipeLine line, IEnumerable<string> known)
    {
        line.Mistake($"no picture \"{line.Style}\"{NearestName.Hint(line.Style, known)}");
        return "";
    }
}

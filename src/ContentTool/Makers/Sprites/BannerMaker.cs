namespace Vandrix.ContentTool;

/// <summary>Paints the pictures of banners and notices, once for each language. The servers hand them out as web pictures.</summary>
internal static class BannerMaker
{
    private const string Banners = "sprites/banners.txt", Texts = "texts/Infomation.csv";
    private const string Icons = "sprites/icons.tsv", StrongFace = "fonts/NotoSansTC_900Black.ttf";
    private const int PosterWidth = 960, PosterHeight = 540, PosterMargin = 60;
    private const int StageWidth = 1080, StageHeight = 216;
    private const int Width = 1000, ArenaWidth = 619, Height = 208, TextLeft = 72, TextWidth = 530;

    /// <summary>Makes room for what the menu writes on the arenas' pictures.</summary>
    private const int ArenaShift = 40;

    private static readonly string[] s_languages = ["en", "zh-Hant"];

    public static IEnumerable<Job> Jobs(SourceFolder source) => source.Has(Banners)
        ?
        [
            new Job("banners", [Banners, Texts, Icons, StrongFace],
                ["Makers/Recipes", "Makers/Sprites", "Build/Files", .. MakersCode.Sprites],
                mistakes => Make(source, mistakes)),
        ]
        : [];

    private static IEnumerable<MadeFile> Make(SourceFolder source, Mistakes mistakes)
    {
        var icons = new Icons(source.Text(Icons));
        var texts = new CsvFile(Texts, source.Text(Texts), mistakes);
        using SKData data = SKData.CreateCopy(source.Bytes(StrongFace));
        using SKTypeface face = SKTypeface.FromData(data);
        foreach (RecipeLine line in new Recipe(Banners, source.Text(Banners), mistakes).Lines)
        {
            if (line.Part == "arena") yield return Arena(line, icons);
            if (line.Part == "stage") yield return Stage(line, icons);
            foreach (string language in line.Part is "arena" or "stage" ? [] : s_languages)
            {
                (string title, string words) = (Text(texts, line, "TITLE", language), Text(texts, line, "LINE", language));
                using SKBitmap picture = line.Part == "poster"
                    ? Poster(line, icons, face, title, words)
                    : Banner(line, icons, face, title, words);
                yield return MadeFile.Png($"WebBanner/{line.Style}_{language[..2]}.png", picture);
            }
            line.CheckAllAsked();
        }
    }

    private static SKBitmap Banner(RecipeLine line, Icons icons, SKTypeface face, string title, string words)
    {
        var picture = new SKBitmap(Width, Height);
        using var canvas = new SKCanvas(picture);
        PaintIsland(canvas, line, icons, left: 0);
        Write(canvas, face, title, size: 60, TextLeft, baseline: 94, TextWidth, Tokens.White);
        Write(canvas, face, words, size: 32, TextLeft, baseline: 150, TextWidth, Tokens.Flag);
        return picture;
    }

    /// <summary>For a board in the scene: the words above, the island below.</summary>
    private static SKBitmap Poster(RecipeLine line, Icons icons, SKTypeface face, string title, string words)
    {
        var picture = new SKBitmap(PosterWidth, PosterHeight);
        using var canvas = new SKCanvas(picture);
        SKColor sea = Tokens.Named(line);
        canvas.DrawPaint(Shapes.Fill(sea));
        for (int ring = 5; ring > 0; ring--)
        {
            SKColor tone = Tokens.Mix(Tokens.Dark(sea, 0.25f), Tokens.BoardLow, 1 - ring / 5f);
            canvas.DrawPath(Shapes.Coast(480, 390, 150 + ring * 74, (int)line.Number("seed", 11), 0.2f, 0.5f), Shapes.Fill(tone));
        }
        icons.Relief(canvas, line.Choice("left", "star", [.. icons.Names]), 250, 400, 180, Tokens.Red, Tokens.BoardEdge, 12);
        icons.Relief(canvas, line.Choice("right", "star", [.. icons.Names]), 710, 400, 180, Tokens.Sea, Tokens.BoardEdge, 12);
        icons.Relief(canvas, line.Choice("middle", "star", [.. icons.Names]), 480, 366, 270, Tokens.Flag, Tokens.BoardEdge, 16);
        Write(canvas, face, title, size: 96, PosterMargin, baseline: 120, PosterWidth - 2 * PosterMargin, Tokens.White);
        Write(canvas, face, words, size: 50, PosterMargin, baseline: 192, PosterWidth - 2 * PosterMargin, Tokens.Flag);
        return picture;
    }

    /// <summary>The right part of a banner, without words.</summary>
    private static MadeFile Arena(RecipeLine line, Icons icons)
    {
        using var picture = new SKBitmap(ArenaWidth, Height);
        using var canvas = new SKCanvas(picture);
        canvas.Translate(ArenaWidth - Width, 0);
        PaintIsland(canvas, line, icons, left: Width - ArenaWidth, shift: ArenaShift);
        return MadeFile.Png($"WebBanner/arena_{line.Style}.png", picture);
    }

    /// <summary>An island from side to side, in the shape of the pictures that stages have.</summary>
    private static MadeFile Stage(RecipeLine line, Icons icons)
    {
        using var picture = new SKBitmap(StageWidth, StageHeight);
        using var canvas = new SKCanvas(picture);
        SKColor sea = Tokens.Named(line);
        canvas.DrawPaint(Shapes.Fill(sea));
        for (int ring = 5; ring > 0; ring--)
        {
            SKColor tone = Tokens.Mix(Tokens.Dark(sea, 0.25f), Tokens.BoardLow, 1 - ring / 5f);
            canvas.DrawPath(Shapes.Coast(540, 130, 150 + ring * 84, (int)line.Number("seed", 11), 0.2f, 0.36f), Shapes.Fill(tone));
        }
        icons.Relief(canvas, line.Choice("left", "star", [.. icons.Names]), 390, 134, 104, Tokens.Red, Tokens.BoardEdge, 7);
        icons.Relief(canvas, line.Choice("right", "star", [.. icons.Names]), 690, 134, 104, Tokens.Sea, Tokens.BoardEdge, 7);
        icons.Relief(canvas, line.Choice("middle", "star", [.. icons.Names]), 540, 104, 164, Tokens.Flag, Tokens.BoardEdge, 10);
        return MadeFile.Png($"StageMaker/Banner/{line.Style}.png", picture);
    }

    private static string Text(CsvFile texts, RecipeLine line, string part, string language)
    {
        string name = $"TX_BANNER_{line.Style.ToUpperInvariant()}_{part}";
        if (texts.Rows.Find(row => row.Cells[0].Text == name) is { } found) return CsvFile.Cell(found, texts.ColumnOf(language)).Text;
        line.Mistake($"{Texts} has no {name}");
        return "";
    }

    private static void PaintIsland(SKCanvas canvas, RecipeLine line, Icons icons, int left, int shift = 0)
    {
        SKColor sea = Tokens.Named(line);
        int seed = (int)line.Number("seed", 11);
        canvas.Clear();
        canvas.ClipPath(Shapes.Round(left, 0, Width - left, Height, 18), SKClipOperation.Intersect, antialias: true);
        canvas.DrawPaint(Shapes.Fill(sea));
        canvas.Translate(shift, 0);
        for (int ring = 5; ring > 0; ring--)
        {
            SKColor tone = Tokens.Mix(Tokens.Dark(sea, 0.25f), Tokens.BoardLow, 1 - ring / 5f);
            canvas.DrawPath(Shapes.Coast(790, 116, 56 + ring * 46, seed, 0.22f, 0.7f), Shapes.Fill(tone));
        }
        icons.Relief(canvas, line.Choice("left", "star", [.. icons.Names]), 672, 132, 96, Tokens.Red, Tokens.BoardEdge, 7);
        icons.Relief(canvas, line.Choice("right", "star", [.. icons.Names]), 896, 132, 96, Tokens.Sea, Tokens.BoardEdge, 7);
        icons.Relief(canvas, line.Choice("middle", "star", [.. icons.Names]), 784, 98, 164, Tokens.Flag, Tokens.BoardEdge, 10);
    }

    /// <summary>A long text gets smaller letters.</summary>
    private static void Write(SKCanvas canvas, SKTypeface face, string text, float size, float left, float baseline, float width,
        SKColor colour)
    {
        using var font = new SKFont(face, size);
        font.Size *= MathF.Min(1, width / font.MeasureText(text));
        using SKPath letters = font.GetTextPath(text, new SKPoint(left, baseline));
        canvas.DrawPath(letters, Shapes.Line(Tokens.Ink, 6 + size * 0.08f));
        canvas.DrawPath(letters, Shapes.Fill(colour));
    }
}

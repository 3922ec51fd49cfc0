namespace Vandrix.ContentTool;

/// <summary>Paints the pictures that explain something in a lesson: islands seen from above, with signs and arrows on them.</summary>
internal static class LessonPictures
{
    private const string Lessons = "sprites/lessons.txt", Icons = "sprites/icons.tsv";
    private const int Width = 880, Height = 520;

    public static IEnumerable<Job> Jobs(SourceFolder source) => source.Has(Lessons)
        ?
        [
            new Job("lesson pictures", [Lessons, Icons], ["Makers/Recipes", "Makers/Sprites", "Build/Files", .. MakersCode.Sprites],
                mistakes => Make(source, mistakes)),
        ]
        : [];

    private static IEnumerable<MadeFile> Make(SourceFolder source, Mistakes mistakes)
    {
        var icons = new Icons(source.Text(Icons));
        RecipeLine[] lines = [.. new Recipe(Lessons, source.Text(Lessons), mistakes).Lines];
        foreach ((int index, RecipeLine head) in lines.Index().Where(static line => line.Item.Part == "picture"))
        {
            using var picture = new SKBitmap(Width, Height);
            using var canvas = new SKCanvas(picture);
            canvas.Clear();
            canvas.ClipPath(Shapes.Round(0, 0, Width, Height, 22), SKClipOperation.Intersect, antialias: true);
            canvas.DrawPaint(Shapes.Fill(Tokens.Sea));
            foreach (RecipeLine line in lines.Skip(index + 1).TakeWhile(static line => line.Part != "picture")) Paint(canvas, line, icons);
            yield return MadeFile.Png($"Tutorial/{head.Style}.png", picture);
        }
    }

    private static void Paint(SKCanvas canvas, RecipeLine line, Icons icons)
    {
        SKPoint at = Point(line, "at");
        float size = line.Number("size", 96);
        SKColor colour = Tokens.Named(line);
        switch (line.Part)
        {
            case "isle": Isle(canvas, at, size, line.Number("squash", 0.7f)); break;
            case "ring": Ring(canvas, at, size, colour); break;
            case "arrow": Arrow(canvas, at, Point(line, "to"), colour); break;
            case "sign" when icons.Names.Contains(line.Style): icons.Sign(canvas, line.Style, at.X, at.Y, size, colour); break;
            case "piece" when icons.Names.Contains(line.Style):
                Shapes.Cut(canvas, Shapes.Circle(at.X, at.Y, size / 2), colour, Tokens.Dark(colour), depth: 7, ink: 4);
                icons.Plain(canvas, line.Style, at.X, at.Y, size * 0.66f, Tokens.White);
                break;
            default:
                line.Mistake("a picture is made of isle, ring, arrow, and sign or piece with the name of an icon");
                break;
        }
        line.CheckAllAsked();
    }

    private static SKPoint Point(RecipeLine line, string name) => line.Numbers(name, 0, 0) is [var x, var y] ? new SKPoint(x, y) : default;

    private static void Isle(SKCanvas canvas, SKPoint at, float radius, float squash)
    {
        int seed = (int)(at.X + at.Y);
        canvas.DrawPath(Shapes.Coast(at.X, at.Y, radius + 30, seed, 0.1f, squash), Shapes.Fill(Tokens.Light(Tokens.Sea, 0.25f)));
        Shapes.Cut(canvas, Shapes.Coast(at.X, at.Y, radius, seed, 0.1f, squash), Tokens.BoardLow, Tokens.BoardDeep, depth: 12);
    }

    private static void Ring(SKCanvas canvas, SKPoint at, float radius, SKColor colour)
    {
        SKPath circle = Shapes.Circle(at.X, at.Y, radius);
        canvas.DrawPath(circle, Shapes.Fill(Tokens.Alpha(colour, 0.25f)));
        Shapes.Dashes(canvas, circle, colour, width: 7, dash: 20, gap: 14);
    }

    private static void Arrow(SKCanvas canvas, SKPoint from, SKPoint to, SKColor colour)
    {
        float length = SKPoint.Distance(from, to), neck = length - 38;
        canvas.Save();
        canvas.Translate(from);
        canvas.RotateRadians(MathF.Atan2(to.Y - from.Y, to.X - from.X));
        SKPath arrow = Shapes.Poly(4, (0, -10), (neck, -10), (neck, -28), (length, 0), (neck, 28), (neck, 10), (0, 10));
        canvas.DrawPath(arrow, Shapes.Line(Tokens.Ink, 8));
        canvas.DrawPath(arrow, Shapes.Fill(colour));
        canvas.Restore();
    }
}

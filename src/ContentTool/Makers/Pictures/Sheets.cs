namespace Vandrix.ContentTool;

/// <summary>Pictures of heroes, and the pages that show them.</summary>
public static class Sheets
{
    public static readonly Vector3 Blue = new(0.16f, 0.42f, 1f), Red = new(1f, 0.22f, 0.32f);
    private static readonly SKColor s_paper = new(244, 239, 230), s_text = new(58, 44, 66);

    /// <summary>The font of all labels; without one pages stay without words.</summary>
    public static SKTypeface? Font { get; set; }

    /// <summary>One figure on a clear ground. Metres: the height that the picture shows; the soles stand at nine tenths of it.</summary>
    public static SKBitmap Figure(Figure hero, Stance stance, float yaw, int width, int height, float metres, Vector3 team, float pitch = 7, int fine = 3, Vector3? focus = null)
    {
        const float Far = 9;
        Vector3 middle = focus ?? new Vector3(0, metres * 0.4f, 0);
        Vector3 eye = middle + Toward(0, pitch) * Far;
        var toon = new Toon(width, height, fine)
        {
            View = Matrix4x4.CreateRotationY(yaw * Degree) * Matrix4x4.CreateLookAt(eye, middle, Vector3.UnitY),
            Projection = Matrix4x4.CreatePerspectiveFieldOfView(2 * MathF.Atan(metres / 2 / Far), (float)width / height, 1, 30),
            Look = new() { InkWidth = 0.0038f * height / metres, Light = Vector3.Transform(new ToonLook().Light, Quaternion.CreateFromAxisAngle(Vector3.UnitY, -yaw * Degree)) },
        };
        toon.Add(hero.Model, stance.Matrices(), Matrix4x4.Identity, team, hero.FacePicture, stance.Mood);
        return toon.Draw();
    }

    /// <summary>Head and shoulders.</summary>
    public static SKBitmap Portrait(Figure hero, Stance stance, float yaw, int size, Vector3 team, float metres = 0.95f)
        => Figure(hero, stance, yaw, size, size, metres, team, 4, 3, Vector3.Transform(Vector3.Lerp(stance.Places[hero.Rig["Head"]], stance.Places[hero.Rig["HeadTop"]],
            0.42f), Matrix4x4.CreateRotationY(yaw * Degree)));

    public static void Save(SKBitmap picture, string path)
    {
        using SKData data = picture.Encode(SKEncodedImageFormat.Png, 90);
        using FileStream file = File.Create(path);
        data.SaveTo(file);
    }

    private static void Place(SKCanvas canvas, SKBitmap picture, float x, float y)
    {
        canvas.DrawBitmap(picture, x, y, SKSamplingOptions.Default);
        picture.Dispose();
    }

    private static void Shadow(SKCanvas canvas, float x, float y, float radius)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(60, 40, 80, 60) };
        canvas.DrawOval(x, y, radius, radius * 0.2f, paint);
    }

    private static void Words(SKCanvas canvas, string text, float x, float y, float size, SKColor colour, SKTextAlign align = SKTextAlign.Left)
    {
        if (Font == null) return;
        using var font = new SKFont(Font, size);
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawText(text, x, y, align, font, paint);
    }

    /// <summary>Front, side, back and three actions; faces, the palette, and how little of the hero still tells who it is.</summary>
    public static SKBitmap Of(Figure hero, ClipBook book)
    {
        const int Left = 380, Cell = 500, High = 720, Low = 700;
        var page = new SKBitmap(Left + 3 * Cell, High + Low);
        using var canvas = new SKCanvas(page);
        canvas.Clear(s_paper);
        Stance Frame(string clip, int frame) => Baker.Bake(hero.Rig, book[clip, hero.Manner], hero.Prop)[frame];
        Paint main = hero.Recipe.Colours.GetValueOrDefault("main", new(new(0.6f)));
        SKColor soft = (main.Rgb.X > 0.9f ? hero.Recipe.Colours["trim"] : main).Tone(0.55f).ToSkia().WithAlpha(150);
        using (var tint = new SKPaint { IsAntialias = true, Color = soft })
            for (int i = 0; i < 3; i++) canvas.DrawCircle(Left + (i + 0.5f) * Cell, High + Low * 0.50f, Low * 0.37f, tint);
        Stance idle = Frame("idle", 0), portrait = Frame("portrait", 0);
        idle.Mood = FaceSheet.Id("calm");
        foreach ((float yaw, int i) in new[] { (0f, 0), (-90f, 1), (180f, 2) })
        {
            Shadow(canvas, Left + (i + 0.5f) * Cell, High * 0.925f, 92);
            Place(canvas, Figure(hero, idle, yaw, Cell + 160, High, 2.15f, Blue), Left + i * Cell - 80, 20);
        }
        foreach ((RecipeLine? line, int i) in hero.Recipe.Lines.Where(line => line.Part == "pose").Take(3).Select((line, i) => (line, i)))
        {
            Shadow(canvas, Left + (i + 0.5f) * Cell, High + Low * 0.905f, 100);
            Place(canvas, Figure(hero, Frame(line.Style, (int)line.Number("frame", 0)), line.Number("yaw", -45), Cell + 400, Low, line.Number("metres", 2.3f),
                i == 1 ? Red : Blue), Left + i * Cell - 200, High);
        }
        using (var paper = new SKPaint { Color = s_paper }) canvas.DrawRect(0, 0, Left, page.Height, paper);
        using (var tint = new SKPaint { Color = soft }) canvas.DrawRect(0, 0, Left, page.Height, tint);
        Words(canvas, hero.English, 36, 84, 60, s_text);
        Words(canvas, hero.Chinese, 36, 146, 46, s_text);
        Words(canvas, hero.Recipe.Of("role").Style, 36, 190, 28, main.Tone(-0.45f).ToSkia());
        string[] moods = ["calm", "battle", "laugh", "pain", "shout", "sad"];
        for (int i = 0; i < moods.Length; i++)
        {
            portrait.Mood = FaceSheet.Id(moods[i]);
            Place(canvas, Portrait(hero, portrait, 14, 180, Blue, 0.74f), 12 + i % 2 * 178, 220 + i / 2 * 186);
        }
        var chips = hero.Recipe.Colours.Where(colour => hero.Recipe.Own.Contains(colour.Key)).ToList();
        for (int i = 0; i < chips.Count; i++)
        {
            using var chip = new SKPaint { IsAntialias = true, Color = chips[i].Value.ToSkia() };
            canvas.DrawRoundRect(36 + i % 6 * 52, 810 + i / 6 * 52, 44, 44, 8, 8, chip);
        }
        // At battle size: blue, red, and the bare outline.
        foreach ((Vector3 team, int i) in new[] { (Blue, 0), (Red, 1), (default, 2) })
        {
            using SKBitmap small = Figure(hero, idle, -30, 110, 110, 2.6f, team, 14, 4);
            if (i < 2) canvas.DrawBitmap(small, 24 + i * 112, 960, SKSamplingOptions.Default);
            else
            {
                using var dark = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(s_text, SKBlendMode.SrcIn) };
                canvas.DrawBitmap(small, 24 + i * 112, 960, SKSamplingOptions.Default, dark);
            }
        }
        Stance greeting = Frame("taunt", 10);
        greeting.Mood = FaceSheet.Id("laugh");
        using (SKBitmap face = Portrait(hero, greeting, -10, 360, Red, 0.98f)) canvas.DrawBitmap(face, 10, page.Height - 340, SKSamplingOptions.Default);
        return page;
    }

    /// <summary>All heroes side by side, once large, then as small as the battle shows them: 64 pixels from head to sole.</summary>
    public static SKBitmap LineUp(IReadOnlyList<Figure> heroes, ClipBook book)
    {
        const int Cell = 350, High = 560, Small = 118, Margin = 70;
        (string Clip, int Frame, float Yaw, Vector3 Team)[] rows = [("idle", 0, 168, Blue), ("run", 2, 150, Blue), ("run", 8, 20, Red), ("attack1", 10, -50, Red)];
        var page = new SKBitmap(Cell * heroes.Count + Margin, High + (rows.Length + 1) / 2 * Small * 2 + 40);
        using var canvas = new SKCanvas(page);
        canvas.Clear(s_paper);
        using (var band = new SKPaint { Color = new SKColor(147, 184, 90) }) canvas.DrawRect(0, High + 10, page.Width, page.Height, band);
        canvas.Translate(Margin, 0);
        for (int h = 0; h < heroes.Count; h++)
        {
            Figure hero = heroes[h];
            Stance Frame(string clip, int frame) => Baker.Bake(hero.Rig, book[clip, hero.Manner], hero.Prop)[frame];
            Shadow(canvas, (h + 0.5f) * Cell, High * 0.865f, 78);
            Place(canvas, Figure(hero, Frame("idle", 0), -24, Cell + 140, High, 2.6f, h % 2 == 0 ? Blue : Red), h * Cell - 70, -20);
            Words(canvas, $"{hero.English} {hero.Chinese}", (h + 0.5f) * Cell, High - 14, 30, s_text, SKTextAlign.Center);
            for (int i = 0; i < rows.Length; i++)
            {
                using SKBitmap small = Figure(hero, Frame(rows[i].Clip, rows[i].Frame), rows[i].Yaw, Small, Small, Small / 40f, rows[i].Team, 16, 4);
                float x = h * Cell + 40 + i % 2 * 140, y = High + 18 + i / 2 * Small * 2;
                Shadow(canvas, x + Small / 2f, y + Small * 0.88f, 17);
                canvas.DrawBitmap(small, x, y, SKSamplingOptions.Default);
                using var dark = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(s_text, SKBlendMode.SrcIn) };
                canvas.DrawBitmap(small, x, y + Small - 6, SKSamplingOptions.Default, dark);
            }
        }
        return page;
    }

    /// <summary>Any frames of any heroes, for a look at what has changed: a column for each hero.</summary>
    public static SKBitmap Shots(IReadOnlyList<Figure> heroes, ClipBook book, (string Clip, int Frame, float Yaw)[] shots, int size)
    {
        var sheet = new SKBitmap(heroes.Count * size, shots.Length * size * 11 / 10);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new SKColor(206, 214, 224));
        for (int h = 0; h < heroes.Count; h++)
            for (int s = 0; s < shots.Length; s++)
            {
                Stance stance = Baker.Bake(heroes[h].Rig, book[shots[s].Clip, heroes[h].Manner], heroes[h].Prop)[shots[s].Frame];
                float x = h * size, y = s * size * 1.1f;
                Shadow(canvas, x + size / 2f, y + size * 0.985f, size * 0.2f);
                Place(canvas, Figure(heroes[h], stance, shots[s].Yaw, size, size * 11 / 10, 2.2f, s % 2 == 0 ? Blue : Red), x, y);
            }
        return sheet;
    }

    /// <summary>A row of eight frames for each clip.</summary>
    public static SKBitmap Strip(Figure hero, ClipBook book, string[] clips, int size, float yaw)
    {
        var sheet = new SKBitmap(8 * size, clips.Length * size);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new SKColor(206, 214, 224));
        for (int c = 0; c < clips.Length; c++)
        {
            Clip clip = book[clips[c], hero.Manner];
            Stance[] frames = Baker.Bake(hero.Rig, clip, hero.Prop);
            for (int i = 0; i < 8; i++)
            {
                Shadow(canvas, (i + 0.5f) * size, (c + 0.9f) * size, size * 0.15f);
                Place(canvas, Figure(hero, frames[i * clip.Frames / (clip.Loops ? 8 : 7)], yaw, size, size, 2.4f, Blue, 7, 2), i * size, c * size);
            }
        }
        return sheet;
    }
}

namespace Vandrix.ContentTool;

/// <summary>Pages that show at one look what the makers make.</summary>
internal sealed partial class Sheets(ClipBook book, SKTypeface font)
{
    /// <summary>A hero's page: a column at the left, then three cells in each of two rows.</summary>
    private const int HeroLeft = 380, HeroCell = 500, HeroHigh = 720, HeroLow = 700;

    private static readonly SKColor s_paper = new(244, 239, 230), s_text = new(58, 44, 66), s_ground = new(206, 214, 224);

    /// <summary>Front, side, back and three actions; faces, the palette, and how little of the hero still tells who it is.</summary>
    public SKBitmap Hero(Figure hero)
    {
        var page = new SKBitmap(HeroLeft + 3 * HeroCell, HeroHigh + HeroLow);
        using var canvas = new SKCanvas(page);
        canvas.Clear(s_paper);
        Paint main = hero.Recipe.Colours.GetValueOrDefault("main", new(new(0.6f)));
        SKColor soft = (main.Rgb.X > 0.9f ? hero.Recipe.Colours["trim"] : main).Tone(0.55f).ToSkia().WithAlpha(150);
        using (var tint = new SKPaint { IsAntialias = true, Color = soft })
            for (int i = 0; i < 3; i++)
                canvas.DrawCircle(HeroLeft + (i + 0.5f) * HeroCell, HeroHigh + HeroLow * 0.50f, HeroLow * 0.37f, tint);
        Stance idle = Frames(hero, "idle")[0];
        idle.Mood = FaceSheet.Id("calm");
        DrawSides(canvas, hero, idle);
        DrawActions(canvas, hero);

        using (var paper = new SKPaint { Color = s_paper }) canvas.DrawRect(0, 0, HeroLeft, page.Height, paper);
        using (var tint = new SKPaint { Color = soft }) canvas.DrawRect(0, 0, HeroLeft, page.Height, tint);
        Words(canvas, hero.English, 36, 84, 60);
        Words(canvas, hero.Chinese, 36, 146, 46);
        Words(canvas, hero.Recipe.Of("role").Style, 36, 190, 28);
        DrawFaces(canvas, hero);
        DrawPalette(canvas, hero);
        DrawSmall(canvas, hero, idle);
        return page;
    }

    private static void DrawSides(SKCanvas canvas, Figure hero, Stance idle)
    {
        foreach ((float yaw, int i) in new[] { (0f, 0), (-90f, 1), (180f, 2) })
        {
            Shadow(canvas, HeroLeft + (i + 0.5f) * HeroCell, HeroHigh * 0.925f, 92);
            SKBitmap side = Toon.Whole(hero, idle, yaw, HeroCell + 160, HeroHigh, 2.15f, HeroPictures.Blue);
            Place(canvas, side, HeroLeft + i * HeroCell - 80, 20);
        }
    }

    /// <summary>Those that the recipe's "pose" lines choose.</summary>
    private void DrawActions(SKCanvas canvas, Figure hero)
    {
        foreach ((int i, RecipeLine line) in hero.Recipe.Lines.Where(static line => line.Part == "pose").Take(3).Index())
        {
            Shadow(canvas, HeroLeft + (i + 0.5f) * HeroCell, HeroHigh + HeroLow * 0.905f, 100);
            Stance stance = Frames(hero, line.Style)[(int)line.Number("frame", 0)];
            float yaw = line.Number("yaw", -45), metres = line.Number("metres", 2.3f);
            Vector3 team = i == 1 ? HeroPictures.Red : HeroPictures.Blue;
            Place(canvas, Toon.Whole(hero, stance, yaw, HeroCell + 400, HeroLow, metres, team), HeroLeft + i * HeroCell - 200, HeroHigh);
        }
    }

    private void DrawFaces(SKCanvas canvas, Figure hero)
    {
        Stance portrait = Frames(hero, "portrait")[0];
        string[] moods = ["calm", "battle", "laugh", "pain", "shout", "sad"];
        foreach ((int i, string mood) in moods.Index())
        {
            portrait.Mood = FaceSheet.Id(mood);
            Place(canvas, Toon.Portrait(hero, portrait, 14, 180, 180, HeroPictures.Blue, 0.74f), 12 + i % 2 * 178, 220 + i / 2 * 186);
        }
    }

    private static void DrawPalette(SKCanvas canvas, Figure hero)
    {
        for (int i = 0; i < hero.Recipe.Own.Count; i++)
        {
            using var chip = new SKPaint { IsAntialias = true, Color = hero.Recipe.Colours[hero.Recipe.Own[i]].ToSkia() };
            canvas.DrawRoundRect(36 + i % 6 * 52, 810 + i / 6 * 52, 44, 44, 8, 8, chip);
        }
    }

    /// <summary>At battle size: blue, red, and the bare outline.</summary>
    private static void DrawSmall(SKCanvas canvas, Figure hero, Stance idle)
    {
        foreach ((Vector3 team, int i) in new[] { (HeroPictures.Blue, 0), (HeroPictures.Red, 1), (default, 2) })
        {
            using SKBitmap small = Toon.Whole(hero, idle, -30, 110, 110, 2.6f, team, 4);
            using var dark = new SKPaint { ColorFilter = i < 2 ? null : SKColorFilter.CreateBlendMode(s_text, SKBlendMode.SrcIn) };
            canvas.DrawBitmap(small, 24 + i * 112, 960, SKSamplingOptions.Default, dark);
        }
    }

    /// <summary>A row of eight frames for each clip.</summary>
    public SKBitmap Clips(Figure hero, IReadOnlyList<string> clips, float yaw)
    {
        const int Size = 230;
        var page = new SKBitmap(8 * Size, clips.Count * Size);
        using var canvas = new SKCanvas(page);
        canvas.Clear(s_ground);
        for (int c = 0; c < clips.Count; c++)
        {
            Clip clip = book[clips[c], hero.Manner];
            Stance[] frames = Frames(hero, clips[c]);
            for (int i = 0; i < 8; i++)
            {
                Shadow(canvas, (i + 0.5f) * Size, (c + 0.9f) * Size, Size * 0.15f);
                Place(
                    canvas,
                    Toon.Whole(hero, frames[i * clip.Frames / (clip.Loops ? 8 : 7)], yaw, Size, Size, 2.4f, HeroPictures.Blue, 2),
                    i * Size,
                    c * Size);
            }
            Words(canvas, clips[c], 8, c * Size + 24, 20);
        }
        return page;
    }

    /// <summary>Pictures of the interface with their names.</summary>
    public SKBitmap Sprites(IReadOnlyCollection<PaintedSprite> sprites)
    {
        const int Cell = 250, Columns = 12;
        var page = new SKBitmap(Cell * Columns, Cell * ((sprites.Count + Columns - 1) / Columns));
        using var canvas = new SKCanvas(page);
        canvas.Clear(Tokens.Mix(Tokens.Sea, Tokens.SeaPale, 0.45f));
        int i = 0;
        foreach (PaintedSprite sprite in sprites)
        {
            float x = i % Columns * Cell + 10;
            float y = i++ / Columns * Cell + 24;
            float scale = MathF.Min(1, MathF.Min((Cell - 20f) / sprite.Width, (Cell - 30f) / sprite.Height));
            Words(canvas, sprite.Name, x, y - 6, 18);
            canvas.Save();
            canvas.Translate(x, y);
            canvas.Scale(scale);
            canvas.ClipRect(new SKRect(0, 0, sprite.Width, sprite.Height));
            sprite.Paint(canvas);
            canvas.Restore();
        }
        return page;
    }

    /// <summary>Pictures of all cards.</summary>
    public SKBitmap Cards(CardBook cards)
    {
        const int Width = 288, High = 430, Columns = 8;
        var painter = new CardPainter(cards);
        var page = new SKBitmap(Columns * (Width + 16), (cards.Cards.Count + Columns - 1) / Columns * High);
        using var canvas = new SKCanvas(page);
        canvas.Clear(s_paper);
        for (int i = 0; i < cards.Cards.Count; i++)
        {
            float x = i % Columns * (Width + 16) + 8, y = i / Columns * High + 8;
            using SKBitmap picture = painter.Draw(cards.Cards[i]);
            canvas.DrawBitmap(picture, SKRect.Create(x, y, Width, Width * 4 / 3f), new SKSamplingOptions(SKCubicResampler.Mitchell));
            Words(canvas, $"{cards.Cards[i].File} {CardBook.Rarities[cards.Cards[i].Rarity]}", x, y + High - 18, 20);
        }
        return page;
    }

    private Stance[] Frames(Figure hero, string clip) => Baker.Bake(hero.Rig, book[clip, hero.Manner], hero.Prop);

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

    private void Words(SKCanvas canvas, string text, float x, float y, float size)
    {
        using var sized = new SKFont(font, size);
        using var paint = new SKPaint { IsAntialias = true, Color = s_text };
        canvas.DrawText(text, x, y, SKTextAlign.Left, sized, paint);
    }
}

namespace Vandrix.ContentTool;

internal sealed partial class Sheets
{
    /// <summary>How all heroes strike, side by side: each drawing back, and as each of the three strikes hits.</summary>
    public static SKBitmap Strikes(IReadOnlyList<(Figure Hero, ClipBook Book)> heroes, SKTypeface font)
    {
        const int Across = 6, Width = 124, Height = 136;
        (string Clip, int Early)[] moments = [("attack1", 3), ("attack1", 0), ("attack2", 0), ("attack3", 0)];
        int cell = moments.Length * Width + 12;
        var page = new SKBitmap(Across * cell, (heroes.Count + Across - 1) / Across * Height);
        using var canvas = new SKCanvas(page);
        canvas.Clear(s_ground);
        SKBitmap[][] rows =
            [.. heroes.AsParallel().AsOrdered().Select(one => Array.ConvertAll(moments, moment => Draw(one.Hero, one.Book, moment)))];
        for (int i = 0; i < rows.Length; i++)
        {
            (int row, int column) = Math.DivRem(i, Across);
            // Half of a picture's width reaches into its neighbours', since long props do.
            for (int m = 0; m < moments.Length; m++) Place(canvas, rows[i][m], column * cell + (m - 0.5f) * Width, row * Height);
            new Sheets(heroes[i].Book, font).Words(canvas, heroes[i].Hero.Recipe.Name, column * cell + 4, row * Height + 14, 12);
        }
        return page;

        static SKBitmap Draw(Figure hero, ClipBook book, (string Clip, int Early) moment)
        {
            Clip clip = book[moment.Clip, hero.Manner];
            int hit = clip.Marks.Find(static mark => mark.Text.Split('=', '+')[0] == "Attack").Frame;
            Stance[] frames = Baker.Bake(hero.Rig, clip, hero.Prop);
            return Toon.Whole(hero, frames[Math.Max(0, hit - moment.Early)], -50, Width * 2, Height, 2.5f, HeroPictures.Blue, 2);
        }
    }
}

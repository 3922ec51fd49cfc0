namespace Vandrix.ContentTool;

internal sealed partial class Sheets
{
    private static readonly SKColor s_grass = new(147, 184, 90);

    /// <summary>All heroes side by side, with their names.</summary>
    /// <param name="yaw">0 shows their fronts</param>
    public SKBitmap LineUp(IReadOnlyList<Figure> heroes, float yaw)
    {
        const int Wide = 270, High = 370, Over = 110;
        int columns = ColumnsFor(heroes.Count);
        var page = new SKBitmap(Wide * columns + Over, High * ((heroes.Count + columns - 1) / columns) + 10);
        using var canvas = new SKCanvas(page);
        canvas.Clear(s_paper);
        SKBitmap[] pictures = [.. heroes.AsParallel().AsOrdered().Select((hero, i) => Toon.Whole(
            hero, Frames(hero, "idle")[0], yaw, Wide + 2 * Over, High, 2.35f, i % 2 == 0 ? HeroPictures.Blue : HeroPictures.Red, 2))];
        for (int i = 0; i < heroes.Count; i++)
        {
            float middle = (i % columns + 0.5f) * Wide + Over * (yaw < 90 ? 0.8f : 0.2f), top = i / columns * High;
            Shadow(canvas, middle, top + High * 0.895f, 56);
            Place(canvas, pictures[i], middle - Wide / 2 - Over, top);
            Words(canvas, $"{heroes[i].English} {heroes[i].Chinese}", middle - 62, top + High - 2, 22);
        }
        return page;
    }

    /// <summary>From behind and as small as the battle shows them, standing and running: in colour, and the bare outline.</summary>
    public SKBitmap Behind(IReadOnlyList<Figure> heroes)
    {
        const int Size = 96, Over = 24, High = 2 * Size + 22, PixelsAMetre = 40;
        int columns = ColumnsFor(heroes.Count);
        var page = new SKBitmap(2 * Size * columns + Over, High * ((heroes.Count + columns - 1) / columns));
        using var canvas = new SKCanvas(page);
        using var dark = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(s_text, SKBlendMode.SrcIn) };
        canvas.Clear(s_grass);
        foreach ((int i, Figure hero) in heroes.Index())
        {
            float left = i % columns * 2 * Size, top = i / columns * High;
            foreach ((int view, Stance stance) in new[] { Frames(hero, "idle")[0], Frames(hero, "run")[2] }.Index())
            {
                using SKBitmap small =
                    Toon.Whole(hero, stance, 168, Size + 2 * Over, Size, (float)Size / PixelsAMetre, HeroPictures.Blue, 4);
                canvas.DrawBitmap(small, left + view * Size - Over, top, SKSamplingOptions.Default);
                canvas.DrawBitmap(small, left + view * Size - Over, top + Size, SKSamplingOptions.Default, dark);
            }
            Words(canvas, hero.English, left + Size - 26, top + High - 8, 15);
        }
        return page;
    }

    /// <summary>A thing from all round, then a row of eight frames for each of its clips.</summary>
    public SKBitmap Thing(Thing thing)
    {
        const int Size = 230;
        var page = new SKBitmap(8 * Size, (thing.Clips.Count + 1) * Size);
        using var canvas = new SKCanvas(page);
        canvas.Clear(s_ground);
        Vector3[] points = [.. thing.Model.Vertices.Select(static vertex => vertex.Position).DefaultIfEmpty(Vector3.One)];
        Vector3 low = points.Aggregate(Vector3.Min), high = points.Aggregate(Vector3.Max), middle = new(0, (low.Y + high.Y) / 2, 0);
        float metres = (high - low).Length() * 1.15f + 0.01f;
        void Draw(Matrix4x4[] bones, float yaw, int column, int row) =>
            Place(canvas, Toon.Thing(thing.Model, bones, yaw, Size, metres, middle, HeroPictures.Blue), column * Size, row * Size);
        for (int i = 0; i < 8; i++) Draw([.. thing.Bones.Select(static _ => Matrix4x4.Identity)], i * -45, i, 0);
        foreach ((int row, ThingClip clip) in thing.Clips.Index())
        {
            for (int i = 0; i < 8; i++) Draw(clip.Matrices(i * clip.Frames / (clip.Loops ? 8 : 7)), -60, i, row + 1);
            Words(canvas, clip.Name, 8, (row + 1) * Size + 24, 20);
        }
        return page;
    }

    private static int ColumnsFor(int heroes) => heroes > 24 ? 11 : Math.Min(heroes, 6);
}

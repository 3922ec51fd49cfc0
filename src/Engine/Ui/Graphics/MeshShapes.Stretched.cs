/*
 * Builds stretched and repeated panels by cutting both the rectangle and its picture into three
 * columns and three rows along the sprite's border. Frame holds the matching cuts, so a column and
 * row pick a cell and the piece of picture for it. AddSliced draws one quad for each cell, clipped
 * to the shown part; AddTiled hands the cells to AddTiles, which repeats the picture inside them.
 */
namespace Engine.Ui;

public static partial class MeshShapes
{
    private const int MostTiles = 2000;

    /// <summary>A panel whose border keeps its size, and shrinks only where there is no room for it.</summary>
    /// <param name="shown">what lies outside is left out</param>
    public static void AddSliced(this List<UiVertex> triangles, Rect area, Rect uv, Sprite sprite, uint color, Rect shown)
    {
        Frame frame = Frame.Of(area, uv, sprite);
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                Rect cell = frame.Area(column, row), seen = Rect.Intersect(cell, shown), source = frame.Uv(column, row);
                // This also keeps the divisions below from meeting a cell without size, such as
                // the column of a border of 0.
                if (seen is not { Width: > 0.001f, Height: > 0.001f }) continue;
                // The picture is cut by the same share as the cell: if a cell from 10 to 90 is
                // shown up to 50, the left half of its source is drawn, not all of it squeezed.
                var part = new Rect((seen.X - cell.X) / cell.Width, (seen.Y - cell.Y) / cell.Height, seen.Width / cell.Width,
                    seen.Height / cell.Height);
                triangles.AddQuad(seen, Part(source, part), color);
            }
    }

    /// <summary>The same, but what lies between the corners is repeated.</summary>
    public static void AddTiled(this List<UiVertex> triangles, Rect area, Rect uv, Sprite sprite, uint color)
    {
        Frame frame = Frame.Of(area, uv, sprite);
        Vector2 tile = sprite.Area.Size - new Vector2(sprite.Border.X + sprite.Border.Z, sprite.Border.Y + sprite.Border.W),
            inner = frame.Area(1, 1).Size;
        // Without a middle there is nothing to repeat, and a step of 0 would never end the loops
        // in AddTiles.
        if (tile is not { X: > 0, Y: > 0 }) { triangles.AddSliced(area, uv, sprite, color, area); return; }
        // A tiny sprite on a large area would make more triangles than anybody can tell apart.
        float count = inner.X / tile.X * (inner.Y / tile.Y);
        // The root spreads the growth over both axes: 1000 x 800 with tiles of 4 x 4 gives 50000,
        // so tiles grow fivefold to 20 x 20, which makes 2000.
        if (count > MostTiles) tile *= MathF.Sqrt(count / MostTiles);
        // Edges repeat only along their length and corners not at all, as MaxValue is cut down to
        // the cell's size.
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                triangles.AddTiles(frame.Area(column, row), frame.Uv(column, row),
                    new Vector2(column == 1 ? tile.X : float.MaxValue, row == 1 ? tile.Y : float.MaxValue), color);
    }

    private static void AddTiles(this List<UiVertex> triangles, Rect area, Rect uv, Vector2 tile, uint color)
    {
        if (area is not { Width: > 0.001f, Height: > 0.001f }) return;
        tile = Vector2.Min(tile, area.Size);
        // The tolerance keeps rounding from adding a sliver after the last tile.
        for (float y = area.Y; y < area.MaxY - 0.001f; y += tile.Y)
            for (float x = area.X; x < area.MaxX - 0.001f; x += tile.X)
            {
                // The last tile is cut, not squeezed: width 10 with tiles of 4 leaves 2, so half
                // the picture is shown.
                var part = new Vector2(MathF.Min(1, (area.MaxX - x) / tile.X), MathF.Min(1, (area.MaxY - y) / tile.Y));
                triangles.AddQuad(new Rect(x, y, tile.X * part.X, tile.Y * part.Y),
                    uv with { Width = uv.Width * part.X, Height = uv.Height * part.Y }, color);
            }
    }

    /// <summary>The lines that cut a sprite's border from its middle: x in the first two vectors, y in the others.</summary>
    private readonly record struct Frame(Vector4 X, Vector4 U, Vector4 Y, Vector4 V)
    {
        public static Frame Of(Rect area, Rect uv, Sprite sprite)
        {
            Vector4 border = sprite.Border;
            // Borders of 20 and 20 in a width of 30 shrink by 0.75 to 15 each, leaving the middle
            // empty; the picture's cuts below stay unshrunk.
            float shrinkX = MathF.Min(1, area.Width / MathF.Max(border.X + border.Z, 0.001f)),
                shrinkY = MathF.Min(1, area.Height / MathF.Max(border.Y + border.W, 0.001f));
            Vector2 unit = uv.Size / Vector2.Max(sprite.Area.Size, Vector2.One);
            return new Frame(
                new Vector4(area.X, area.X + border.X * shrinkX, area.MaxX - border.Z * shrinkX, area.MaxX),
                new Vector4(uv.X, uv.X + border.X * unit.X, uv.MaxX - border.Z * unit.X, uv.MaxX),
                new Vector4(area.Y, area.Y + border.Y * shrinkY, area.MaxY - border.W * shrinkY, area.MaxY),
                new Vector4(uv.Y, uv.Y + border.Y * unit.Y, uv.MaxY - border.W * unit.Y, uv.MaxY));
        }

        public Rect Area(int column, int row) => new(X[column], Y[row], X[column + 1] - X[column], Y[row + 1] - Y[row]);
        public Rect Uv(int column, int row) => new(U[column], V[row], U[column + 1] - U[column], V[row + 1] - V[row]);
    }
}

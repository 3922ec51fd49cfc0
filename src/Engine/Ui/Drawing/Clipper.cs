/*
 * Trims triangles that are reserved in a picture but not yet committed. Cut copies them aside,
 * passes each through CutSide once per side of the rectangle, back and forth between two buffers,
 * and writes the remaining polygon as a fan of triangles. Between makes the new corners where an
 * edge crosses a side.
 */
namespace Engine.Ui;

/// <summary>Cuts triangles along an upright rectangle.</summary>
internal static class Clipper
{
    private const int MostCorners = 7;                  // a triangle gains one at each side
    private static UiVertex[] s_source = new UiVertex[256];

    /// <summary>Replaces the picture's reserved triangles by what lies inside, and gives its number of corners.</summary>
    public static int Cut(CanvasPicture picture, int count, in Rect clip)
    {
        if (s_source.Length < count) s_source = new UiVertex[count * 2];
        // Copied first, because the result overwrites this room, and the larger Reserve may move
        // to a new array that keeps only committed corners.
        picture.Reserve(count).CopyTo(s_source);
        // Seven corners make a fan of five triangles, so the room must be five times the input.
        Span<UiVertex> result = picture.Reserve(count * (MostCorners - 2));
        Span<UiVertex> a = stackalloc UiVertex[MostCorners + 1], b = stackalloc UiVertex[MostCorners + 1];
        int written = 0;
        for (int i = 0; i < count; i += 3)
        {
            s_source.AsSpan(i, 3).CopyTo(a);
            int corners = CutSide(a[..3], b, 1, 0, clip.X);
            // Upper limits work by negation: at a MaxX of 100, an x of 120 comes to -20 and is
            // out.
            corners = CutSide(b[..corners], a, -1, 0, -clip.MaxX);
            corners = CutSide(a[..corners], b, 0, 1, clip.Y);
            corners = CutSide(b[..corners], a, 0, -1, -clip.MaxY);
            // Five corners give the triangles 0 1 2, 0 2 3 and 0 3 4; fewer than three give none.
            for (int k = 2; k < corners; k++)
            {
                result[written++] = a[0];
                result[written++] = a[k - 1];
                result[written++] = a[k];
            }
        }
        return written;
    }

    /// <summary>Keeps the side on which x and y, weighted, come to the limit or more.</summary>
    private static int CutSide(ReadOnlySpan<UiVertex> from, Span<UiVertex> to, float x, float y, float limit)
    {
        int count = 0;
        for (int i = 0; i < from.Length; i++)
        {
            ref readonly UiVertex here = ref from[i], next = ref from[i + 1 == from.Length ? 0 : i + 1];
            float inHere = here.Position.X * x + here.Position.Y * y - limit, inNext = next.Position.X * x + next.Position.Y * y - limit;
            if (inHere >= 0) to[count++] = here;
            // The two signs differ here, so the divisor is not 0: 30 inside and 10 outside give
            // 0.75.
            if (inHere >= 0 != inNext >= 0) to[count++] = Between(here, next, inHere / (inHere - inNext));
        }
        return count;
    }

    private static UiVertex Between(in UiVertex a, in UiVertex b, float t)
    {
        UiVertex v = a;
        v.Position = Vector3.Lerp(a.Position, b.Position, t);
        v.Uv = Vector2.Lerp(a.Uv, b.Uv, t);
        if (a.Color != b.Color) v.Color = Color.Lerp(Color.FromBytes(a.Color), Color.FromBytes(b.Color), t).ToBytes();
        return v;
    }
}

namespace Engine.Ui;

public static partial class MeshShapes
{
    /// <summary>The part of a rectangle up to an amount from 0 to 1; see <see cref="Image.FillOrigin"/>.</summary>
    public static void AddFilled(
        this List<UiVertex> triangles, Rect area, Rect uv, uint color, FillMethod method, int origin, float amount, bool clockwise)
    {
        if (amount <= 0) return;
        if (amount >= 1) { triangles.AddQuad(area, uv, color); return; }
        if (method is FillMethod.Horizontal or FillMethod.Vertical)
        {
            Rect part = FilledPart(method, origin, amount);
            triangles.AddQuad(Part(area, part), Part(uv, part), color);
            return;
        }
        // The centre of the turn, what lies around it, and the angle of its middle, in eighths of a turn from the right.
        (Vector2 center, Vector2 reach, int middle, int span) = (method, origin & 3) switch
        {
            (FillMethod.Radial90, 0) => (new Vector2(0, 0), Vector2.One, 1, 2),
            (FillMethod.Radial90, 1) => (new Vector2(0, 1), Vector2.One, 7, 2),
            (FillMethod.Radial90, 2) => (new Vector2(1, 1), Vector2.One, 5, 2),
            (FillMethod.Radial90, _) => (new Vector2(1, 0), Vector2.One, 3, 2),
            (FillMethod.Radial180, 0) => (new Vector2(0.5f, 0), new Vector2(0.5f, 1), 2, 4),
            (FillMethod.Radial180, 1) => (new Vector2(0, 0.5f), new Vector2(1, 0.5f), 0, 4),
            (FillMethod.Radial180, 2) => (new Vector2(0.5f, 1), new Vector2(0.5f, 1), 6, 4),
            (FillMethod.Radial180, _) => (new Vector2(1, 0.5f), new Vector2(1, 0.5f), 4, 4),
            (_, 0) => (new Vector2(0.5f), new Vector2(0.5f), 2, 8),
            (_, 1) => (new Vector2(0.5f), new Vector2(0.5f), 4, 8),
            (_, 2) => (new Vector2(0.5f), new Vector2(0.5f), 6, 8),
            _ => (new Vector2(0.5f), new Vector2(0.5f), 0, 8),
        };
        int direction = clockwise ? -1 : 1;
        float start = middle - direction * span / 2f, end = start + direction * span * amount;
        Vector2 last = OnRim(center, reach, start);
        // The rim has its corners at the odd eighths.
        for (float next = direction > 0 ? MathF.Floor((start + 1) / 2) * 2 + 1 : MathF.Ceiling((start - 1) / 2) * 2 - 1; ; next += direction * 2)
        {
            bool isLast = (next - end) * direction >= 0;
            Vector2 corner = OnRim(center, reach, isLast ? end : next);
            triangles.AddTriangle(At(center), At(last), At(corner));
            if (isLast) return;
            last = corner;
        }

        UiVertex At(Vector2 point) => new(area.Position + area.Size * point, uv.Position + uv.Size * point, color);
    }

    /// <summary>Of a straight gauge, as parts of its width and height.</summary>
    internal static Rect FilledPart(FillMethod method, int origin, float amount)
    {
        Vector2 size = method == FillMethod.Horizontal ? new Vector2(amount, 1) : new Vector2(1, amount);
        return origin == 1 ? Rect.FromCorners(Vector2.One - size, Vector2.One) : Rect.FromCorners(Vector2.Zero, size);
    }

    internal static Rect Part(Rect whole, Rect part) =>
        new(whole.X + whole.Width * part.X, whole.Y + whole.Height * part.Y, whole.Width * part.Width, whole.Height * part.Height);

    /// <summary>The point of the rectangle's rim in a direction, where corners count as half-way between the axes.</summary>
    private static Vector2 OnRim(Vector2 center, Vector2 reach, float eighths)
    {
        (float y, float x) = MathF.SinCos(eighths * (MathF.PI / 4));
        return center + new Vector2(x, y) / MathF.Max(MathF.Abs(x), MathF.Abs(y)) * reach;
    }
}

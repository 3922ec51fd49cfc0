namespace Vandrix.ContentTool;

// The few shapes that all things are put together from.
public sealed partial class Arena
{
    private static readonly float[] s_sides = [1, -1];

    private Paint Colour(string name) => _recipe.Colours.GetValueOrDefault(name, _recipe.Colours["trim"]);

    /// <summary>A box, by the middle of its foot, half its width and depth, and its height.</summary>
    private static void Brick(Part part, Vector3 foot, float x, float height, float z, Paint paint) =>
        part.Loft(4, 1, 0, 0, Box(foot, x, z, paint), Box(foot + Vector3.UnitY * height, x, z, paint));

    private static void Pole(Part part, Vector3 foot, float height, float radius, float tip, Paint paint, int sides = 6) =>
        part.Loft(sides, 1, -1, 0.1f, Round(foot, radius, paint), Round(foot + Vector3.UnitY * height, tip, paint));

    private static Ring Round(Vector3 middle, float radius, Paint paint) => Flat(middle.Y, radius, radius, paint, 2, middle.X, middle.Z);

    /// <summary>A turned thing, by the heights and radii of its outline; each stretch has the colour of its lower end.</summary>
    private static void Lathe(Part part, Vector3 foot, int sides, params (float Y, float Radius, Paint Paint)[] outline) =>
        part.Loft(sides, 1, 0, 0, [.. outline.Select(point => Round(foot + Vector3.UnitY * point.Y, point.Radius, point.Paint))]);

    private static void Rod(Part part, Vector3 from, Vector3 to, float radius, Paint paint)
    {
        Vector3 side = Unit(Vector3.Cross(to - from, Vector3.UnitY), Vector3.UnitX), up = Unit(Vector3.Cross(side, to - from));
        Ring End(Vector3 at) => new(at, (side + up) * radius, (up - side) * radius, paint);
        part.Loft(4, 1, 0, 0, End(from), End(to));
    }

    private static void Ball(Part part, Vector3 middle, float radius, Paint paint, float squash = 0.86f, int sides = 8, int rows = 3) =>
        part.Loft(sides, 1, 0.2f, 0.2f, [.. Enumerable.Range(0, rows + 1)
            .Select(i => MathF.SinCos(float.Lerp(0.55f, MathF.PI - 0.55f, i / (float)rows)))
            .Select(t => Round(middle - Vector3.UnitY * (t.Cos * radius * squash), t.Sin * radius, paint))]);

    /// <summary>A cloth between four corners, from its upper edge down, that bellies out.</summary>
    private static void Sail(Part part, Vector3 a, Vector3 b, Vector3 c, Vector3 d, float belly, Func<float, float, Paint> paint)
    {
        Vector3 front = Unit(Vector3.Cross(d - a, b - a));
        Vector3 At(float u, float v) => Vector3.Lerp(Vector3.Lerp(a, b, u), Vector3.Lerp(d, c, u), v);
        Vector3 Blown(float u, float v) => At(u, v) + front * (belly * MathF.Sin(0.3f + u * 2.54f) * MathF.Sin(v * 2.6f));
        part.Slab(5, belly > 0 ? 4 : 1, 0.08f, Blown, (_, _) => front, paint, paint(0.5f, 0.5f));
    }

    /// <summary>A roof with its ridge along X, above the middle of its eaves.</summary>
    private static void Gable(Part part, Vector3 middle, float x, float z, float rise, Paint paint)
    {
        const int Courses = 3;
        foreach (float side in s_sides)
            for (int i = 0; i < Courses; i++)
            {
                Vector3 Slope(float share) => middle + new Vector3(0, rise * share, side * z * (1 - share));
                Ring Edge(Vector3 at, float thick) =>
                    new(at + Vector3.UnitY * thick, new(x, thick, 0), new(-x, thick, 0), paint.Tone(i * 0.07f));
                part.Loft(4, 1, 0, 0, Edge(Slope(i / (float)Courses), 0.16f), Edge(Slope((i + 1f) / Courses), 0.06f));
            }
        Rod(part, middle + new Vector3(-x - 0.1f, rise + 0.1f, 0), middle + new Vector3(x + 0.1f, rise + 0.1f, 0), 0.16f,
            paint.Tone(-0.18f));
    }

    /// <summary>A round plate that faces Z.</summary>
    private static void Disc(Part part, Vector3 middle, float radius, float half, Paint paint, int sides = 12)
    {
        Ring Face(float side) => new(middle + Vector3.UnitZ * (side * half), Vector3.UnitX * radius, Vector3.UnitY * radius, paint);
        part.Loft(sides, 1, 0, 0, Face(1), Face(-1));
    }

    /// <summary>What is drawn shines by itself, in the place of another part.</summary>
    private void Shine(Part beside, Action<Part> draw, Surface surface = Surface.Lamps)
    {
        var lit = new Part(s_fixed) { Crease = beside.Crease, Place = beside.Place };
        draw(lit);
        lit.AddTo(Piece(surface));
    }

    /// <summary>A round lamp of paper.</summary>
    private void Lampion(Part part, Vector3 middle, float radius, Paint paint, float squash = 1)
    {
        if (_isEvening) Shine(part, lit => Ball(lit, middle, radius, paint.Tone(0.22f), squash, 10, 4));
        else Shine(part, lit => Ball(lit, middle, radius, paint, squash, 8, 2), Surface.Lampions);
    }

    private void Lantern(Part part, Vector3 foot, float size)
    {
        Paint glass = Colour("lamp").Tone(0.2f), cap = Colour("roof");
        Vector3 pane = foot + Vector3.UnitY * 0.01f * size;
        if (_isEvening) Shine(part, lit => Lathe(lit, pane, 6, (0, 0.12f * size, glass), (0.35f * size, 0.21f * size, glass)));
        Lathe(part, foot, 6, (0, 0.11f * size, glass), (0.36f * size, 0.2f * size, cap), (0.37f * size, 0.29f * size, cap),
            (0.6f * size, 0.02f, cap));
    }

    private static void Pennant(Part part, Vector3 top, float size, Paint paint) =>
        part.Leaf(top, top - Vector3.UnitY * size * 0.45f, top + new Vector3(size, -size * 0.25f, size * 0.15f), paint);
}

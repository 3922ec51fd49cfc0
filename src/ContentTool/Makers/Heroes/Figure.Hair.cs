namespace Vandrix.ContentTool;

public sealed partial class Figure
{
    /// <summary>The close hair on the skull, down to a line that is given in front, at the ears and at the nape.</summary>
    private void HairCap(RecipeLine line) =>
        Cap(
            line.Paint("colour", "hair"),
            line.Number("front", 0.72f),
            line.Number("side", 0.42f),
            line.Number("back", 0.12f),
            line.Number("grow", 0.035f));

    private void Cap(Paint paint, float front, float side, float back, float grow)
    {
        const int Columns = 20, Rows = 9;
        Add(Piece(_skull.Skin).Grid(Columns, Rows, true, (c, r) =>
        {
            float yaw = c * 360f / Columns, ahead = MathF.Cos(yaw * Degree);
            float low = ahead > 0 ? float.Lerp(side, front, Smooth(0.34f, 0.76f, ahead)) : float.Lerp(side, back, Smooth(0, 0.8f, -ahead));
            // Below its edge the cap turns inward to the skull, so that nobody looks up into it.
            return r switch
            {
                0 => _skull.At(yaw, low + 0.06f, -0.05f),
                1 => _skull.HairAt(yaw, low + 0.03f, -0.01f),
                _ => _skull.HairAt(yaw, float.Lerp(low, 1, 1 - MathF.Pow(1 - (r - 2f) / (Rows - 2), 1.7f)), grow),
            };
        }, (_, _) => paint.Tone(-0.08f)));
    }

    /// <summary>A lock of hair that lies on the head from one place to another and ends in a point.</summary>
    /// <param name="lift">how far its middle stands off, in head heights; flick: its tip</param>
    private void Lock(
        Paint paint,
        float yaw,
        float height,
        float toYaw,
        float toHeight,
        float width,
        float lift = 0.05f,
        float flick = 0.05f,
        float thick = 0.42f)
    {
        const int Stations = 5;
        var points = new Vector3[Stations];
        for (int i = 0; i < Stations; i++)
        {
            float t = i / (Stations - 1f);
            float grow = t < 0.5f ? float.Lerp(0.005f, lift, MathF.Sin(t * MathF.PI)) : float.Lerp(lift, flick, Smooth(0.5f, 1, t));
            points[i] = _skull.HairAt(float.Lerp(yaw, toYaw, t), float.Lerp(height, toHeight, t), grow);
        }
        Strand(_skull.Skin, paint, points, width * _skull.Size, thick, i => _skull.Outward(float.Lerp(yaw, toYaw, i),
            Math.Clamp(float.Lerp(height, toHeight, i), 0.5f, 0.97f)), s_lock);
    }

    private static readonly float[] s_lock = [0.62f, 1, 0.94f, 0.62f, 0.03f], s_spike = [0.95f, 1, 0.80f, 0.46f, 0.02f];

    private void Strand(
        Func<Vector3, Skin> skin, Paint paint, Vector3[] points, float width, float thick, Func<float, Vector3> outward, float[] profile)
    {
        var rings = new Ring[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            float t = i / (points.Length - 1f);
            Vector3 way = Unit(points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)]);
            Vector3 side = Unit(Vector3.Cross(way, outward(t)));
            rings[i] = new(points[i], side * width * profile[i], Vector3.Cross(side, way) * width * thick * profile[i], paint);
        }
        // Dark at the root, light at the tip.
        Vector3 root = points[0], length = points[^1] - root;
        Part part = Piece(skin, 75).Loft(6, 2, 0.1f, 0, rings);
        part.Tint = p => float.Lerp(-0.16f, 0.12f, Math.Clamp(Vector3.Dot(p - root, length) / length.LengthSquared(), 0, 1));
        Add(part);
    }

    /// <summary>
    /// A free strand from a place on the head to a tip beside it; X to the left, Y above the chin, Z ahead, in head heights.
    /// </summary>
    private void Spike(
        Paint paint, float yaw, float height, float x, float y, float z, float width = 0.15f, float thick = 0.55f, float belly = 0.5f)
    {
        Vector3 root = _skull.At(yaw, height, -0.03f), tip = _skull.Place(x, y, z), out_ = _skull.Outward(yaw, height);
        Vector3 control = root + out_ * (tip - root).Length() * belly;
        Vector3[] points = Enumerable.Range(0, 5)
            .Select(i => i / 4f)
            .Select(t => Vector3.Lerp(Vector3.Lerp(root, control, t), Vector3.Lerp(control, tip, t), t))
            .ToArray();
        var side = Vector3.Cross(tip - root, out_);
        Vector3 up = side.LengthSquared() < 1e-7f ? Vector3.UnitZ : Unit(Vector3.Cross(side, tip - root));
        Strand(_skull.Skin, paint, points, width * _skull.Size, thick, _ => up, s_spike);
    }

    /// <summary>A plaited or loose tail on a swinging chain.</summary>
    private void Tail(Paint paint, char chain, Vector3 root, Vector3 way, float length, float width, bool plaited, Paint tie)
    {
        way = Unit(way);
        Vector3[] joints = Enumerable.Range(0, 4).Select(j => root + way * length * j / 3f).ToArray();
        Func<Vector3, Skin> skin = Rig.Sway(chain, joints);
        Vector3 side = Unit(Vector3.Cross(way, Vector3.UnitZ)), up = Vector3.Cross(side, way);
        Ring At(float t, float w, Paint p) => new(root + way * length * t, side * w * width, up * w * width * 0.8f, p);
        if (plaited)
        {
            const int Beads = 5;
            for (int i = 0; i < Beads; i++)
            {
                float from = i * 0.84f / Beads, to = (i + 1.15f) * 0.84f / Beads, w = 1 - 0.06f * i, lean = (i % 2 * 2 - 1) * 0.16f;
                Ring Bead(float t, float k) => At(t, k * w, paint) with { Centre = root + way * length * t + side * width * lean };
                Add(
                    Piece(skin, crease: 70).Loft(
                        7, 1, 0.1f, 0.1f, Bead(from, 0.55f), Bead(float.Lerp(from, to, 0.35f), 1), Bead(float.Lerp(from, to, 0.7f), 0.9f),
                            Bead(to, 0.5f)));
            }
            Add(Piece(skin, crease: 70).Loft(7, 1, 0.1f, 0, At(0.84f, 0.45f, paint), At(0.92f, 0.75f, paint), At(1.06f, 0.03f, paint)));
            Add(Piece(skin).Loft(8, 1, 0, 0, At(0.82f, 0.66f, tie), At(0.87f, 0.66f, tie)));
            return;
        }
        Add(
            Piece(skin, crease: 75).Loft(
                8,
                2,
                0.1f,
                0,
                At(0, 0.45f, paint.Tone(-0.1f)),
                At(0.14f, 0.85f, paint),
                At(0.4f, 1, paint),
                At(0.7f, 0.78f, paint.Tone(0.06f)),
                    At(1, 0.03f, paint.Tone(0.1f))));
        Add(Piece(skin).Loft(8, 1, 0.1f, 0.1f, At(-0.02f, 0.62f, tie), At(0.06f, 0.64f, tie)));
    }

    private void Locks(
        Paint paint,
        params ReadOnlySpan<(float Yaw, float Height, float ToYaw, float ToHeight, float Width, float Lift, float Flick)> locks)
    {
        foreach ((float yaw, float height, float toYaw, float toHeight, float width, float lift, float flick) in locks)
            Lock(paint, yaw, height, toYaw, toHeight, width, lift, flick);
    }

    /// <summary>Blown back and up from the brow, like a flame in the wind.</summary>
    private void HairCrest(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair");
        Cap(paint, 0.74f, 0.46f, 0.16f, 0.03f);
        Locks(paint,
            // the fringe sweeps to his left
            (-10f, 0.90f, 38f, 0.56f, 0.120f, 0.11f, 0.09f),
            (14f, 0.92f, 66f, 0.48f, 0.11f, 0.09f, 0.12f),
            (-18f, 0.90f, -30f, 0.60f, 0.100f, 0.10f, 0.08f),
                (-28f, 0.90f, -60f, 0.48f, 0.10f, 0.09f, 0.11f), (-6f, 0.88f, 6f, 0.60f, 0.080f, 0.12f, 0.07f),
            (78f, 0.66f, 72f, 0.18f, 0.075f, 0.06f, 0.05f), (-78f, 0.66f, -72f, 0.18f, 0.075f, 0.06f, 0.05f),
            // feathers down the back, three rows
            (120f, 0.90f, 116f, 0.44f, 0.16f, 0.14f, 0.26f),
            (-120f, 0.90f, -116f, 0.44f, 0.16f, 0.14f, 0.26f),
            (158f, 0.94f, 154f, 0.46f, 0.16f, 0.16f, 0.28f),
                (-158f, 0.94f, -154f, 0.46f, 0.16f, 0.16f, 0.28f),
            (100f, 0.62f, 104f, 0.20f, 0.13f, 0.09f, 0.16f),
            (-100f, 0.62f, -104f, 0.20f, 0.13f, 0.09f, 0.16f),
            (136f, 0.62f, 136f, 0.16f, 0.15f, 0.10f, 0.20f),
                (-136f, 0.62f, -136f, 0.16f, 0.15f, 0.10f, 0.20f), (180f, 0.66f, 180f, 0.16f, 0.16f, 0.12f, 0.22f),
            (158f, 0.40f, 160f, 0.00f, 0.12f, 0.07f, 0.10f), (-158f, 0.40f, -160f, 0.00f, 0.12f, 0.07f, 0.10f));
        // the crest: one row of tall feathers, leaning with the wind
        foreach ((float yaw, float height, float x, float y, float z, float width) in new[]
        {
            (-30f, 0.88f, 0.10f, 1.32f, 0.10f, 0.13f), (30f, 0.90f, 0.34f, 1.42f, -0.16f, 0.15f),
            (-80f, 0.92f, -0.06f, 1.46f, -0.34f, 0.16f),
                (100f, 0.92f, 0.40f, 1.26f, -0.56f, 0.15f), (180f, 0.93f, 0.12f, 1.26f, -0.78f, 0.16f),
            (-110f, 0.86f, -0.34f, 1.22f, -0.52f, 0.14f), (180f, 0.82f, 0.06f, 0.98f, -0.90f, 0.15f),
        })
            Spike(paint, yaw, height, x, y, z, width, 0.45f, 0.42f);
    }

    /// <summary>Parted in the middle, full at the sides, with a knot as large as a loaf.</summary>
    private void HairBun(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair");
        Cap(paint, 0.76f, 0.40f, 0.10f, 0.045f);
        Locks(paint,
            (4f, 0.93f, 52f, 0.52f, 0.14f, 0.07f, 0.08f),
            (-4f, 0.93f, -52f, 0.52f, 0.14f, 0.07f, 0.08f),
            (20f, 0.94f, 78f, 0.36f, 0.14f, 0.07f, 0.07f),
                (-20f, 0.94f, -78f, 0.36f, 0.14f, 0.07f, 0.07f),
            (86f, 0.70f, 82f, 0.16f, 0.10f, 0.08f, 0.03f), (-86f, 0.70f, -82f, 0.16f, 0.10f, 0.08f, 0.03f),
            (110f, 0.66f, 128f, 0.14f, 0.14f, 0.08f, 0.04f),
            (-110f, 0.66f, -128f, 0.14f, 0.14f, 0.08f, 0.04f),
            (150f, 0.66f, 160f, 0.10f, 0.14f, 0.08f, 0.04f),
                (-150f, 0.66f, -160f, 0.10f, 0.14f, 0.08f, 0.04f));
        float size = line.Number("knot", 0.25f);
        Vector3 way = Unit(new(0, 0.92f, -0.38f));
        Vector3 side = Vector3.UnitX, up = Vector3.Cross(side, way), root = _skull.At(180, 0.90f, 0.02f);
        Ring Roll(float t, float w, Paint p) => new(root + way * _skull.Size * t, side * _skull.Size * w, up * _skull.Size * w, p);
        Add(
            Piece(_skull.Skin, crease: 70).Loft(
                10, 2, -1, 0.5f, Roll(-0.05f, size * 0.6f, paint), Roll(0.06f, size, paint), Roll(0.20f, size * 0.94f, paint),
                    Roll(0.28f, size * 0.55f, paint.Tone(0.06f))));
        Add(
            Piece(_skull.Skin).Loft(
                10, 1, 0, 0, Roll(-0.01f, size * 0.78f, line.Paint("tie", "team")), Roll(0.035f, size * 0.84f, line.Paint("tie", "team"))));
    }

    /// <summary>Smooth, with a long side fringe and a low tail.</summary>
    private void HairTail(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair"), tie = line.Paint("tie", "team");
        Cap(paint, 0.64f, 0.36f, 0.10f, 0.035f);
        Locks(paint,
            (22f, 0.94f, -34f, 0.46f, 0.13f, 0.10f, 0.06f),
            (14f, 0.95f, -56f, 0.30f, 0.13f, 0.10f, 0.05f),
            (6f, 0.95f, -78f, 0.14f, 0.12f, 0.09f, 0.04f),
                (24f, 0.94f, -8f, 0.58f, 0.10f, 0.10f, 0.06f),
            (28f, 0.94f, 58f, 0.50f, 0.12f, 0.08f, 0.05f), (36f, 0.93f, 80f, 0.18f, 0.11f, 0.08f, 0.04f),
            (100f, 0.74f, 150f, 0.18f, 0.15f, 0.06f, 0.02f),
            (-100f, 0.74f, -150f, 0.18f, 0.15f, 0.06f, 0.02f),
            (180f, 0.84f, 180f, 0.14f, 0.16f, 0.06f, 0.02f),
                (140f, 0.80f, 166f, 0.14f, 0.15f, 0.06f, 0.02f), (-140f, 0.80f, -166f, 0.14f, 0.15f, 0.06f, 0.02f));
        Tail(paint, 'C', _skull.Place(0, 0.13f, -0.42f), new(0, -0.88f, -0.48f), line.Number("length", 0.52f), 0.058f, false, tie);
    }

    /// <summary>Short and choppy, with two long tufts that stream like ribbons.</summary>
    private void HairTufts(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair"), tie = line.Paint("tie", "team");
        Cap(paint, 0.74f, 0.40f, 0.14f, 0.035f);
        Locks(paint,
            (2f, 0.93f, -14f, 0.58f, 0.105f, 0.10f, 0.08f),
            (14f, 0.93f, 14f, 0.56f, 0.10f, 0.11f, 0.08f),
            (24f, 0.93f, 40f, 0.54f, 0.10f, 0.10f, 0.09f),
                (-16f, 0.93f, -40f, 0.52f, 0.11f, 0.10f, 0.09f),
                (40f, 0.90f, 66f, 0.40f, 0.10f, 0.08f, 0.10f),
                (-36f, 0.90f, -66f, 0.40f, 0.10f, 0.08f, 0.10f),
            (84f, 0.70f, 78f, 0.14f, 0.09f, 0.07f, 0.06f),
            (-84f, 0.70f, -78f, 0.14f, 0.09f, 0.07f, 0.06f),
            (112f, 0.62f, 116f, 0.14f, 0.13f, 0.07f, 0.10f),
                (-112f, 0.62f, -116f, 0.14f, 0.13f, 0.07f, 0.10f),
            (150f, 0.60f, 152f, 0.04f, 0.14f, 0.07f, 0.12f),
            (-150f, 0.60f, -152f, 0.04f, 0.14f, 0.07f, 0.12f),
            (180f, 0.64f, 180f, 0.02f, 0.14f, 0.07f, 0.12f));
        foreach ((string _, float s) in Rig.Sides)
            Tail(
                paint,
                s > 0 ? 'C' : 'D',
                _skull.At(s * 118, 0.80f, 0.015f),
                new(s * 0.62f, 0.42f, -0.66f),
                line.Number("length", 0.46f),
                0.052f,
                false,
                tie);
    }

    /// <summary>A round bob with a straight fringe and two plaits.</summary>
    private void HairPlaits(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair"), tie = line.Paint("tie", "team");
        Cap(paint, 0.74f, 0.38f, 0.08f, 0.04f);
        Locks(paint,
            (0f, 0.92f, 0f, 0.55f, 0.085f, 0.10f, 0.07f),
            (14f, 0.92f, 16f, 0.54f, 0.085f, 0.10f, 0.07f),
            (-14f, 0.92f, -16f, 0.54f, 0.085f, 0.10f, 0.07f),
                (28f, 0.92f, 33f, 0.53f, 0.085f, 0.10f, 0.07f),
                (-28f, 0.92f, -33f, 0.53f, 0.085f, 0.10f, 0.07f),
                (44f, 0.90f, 54f, 0.40f, 0.09f, 0.09f, 0.06f),
                (-44f, 0.90f, -54f, 0.40f, 0.09f, 0.09f, 0.06f),
            (70f, 0.80f, 74f, 0.16f, 0.12f, 0.08f, 0.03f),
            (-70f, 0.80f, -74f, 0.16f, 0.12f, 0.08f, 0.03f),
            (100f, 0.76f, 102f, 0.08f, 0.14f, 0.08f, 0.03f),
                (-100f, 0.76f, -102f, 0.08f, 0.14f, 0.08f, 0.03f),
            (130f, 0.76f, 132f, 0.04f, 0.15f, 0.08f, 0.03f),
            (-130f, 0.76f, -132f, 0.04f, 0.15f, 0.08f, 0.03f),
            (160f, 0.76f, 160f, 0.03f, 0.15f, 0.08f, 0.03f),
                (-160f, 0.76f, -160f, 0.03f, 0.15f, 0.08f, 0.03f));
        foreach ((string _, float s) in Rig.Sides)
            Tail(
                paint,
                s > 0 ? 'C' : 'D',
                _skull.HairAt(s * 62, 0.12f, 0.04f),
                new(s * 0.20f, -0.96f, 0.16f),
                line.Number("length", 0.34f),
                0.036f,
                true,
                tie);
    }

    /// <summary>A tuft of straw that sprouts from a seam.</summary>
    private void HairStraw(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair"), tie = line.Paint("tie", "team");
        for (int i = 0; i < 14; i++)
        {
            // Two rounds of straws that open like a seed head.
            float around = i * 2.39996f, out_ = 0.14f + 0.42f * MathF.Sqrt(i / 14f), high = 1.56f - 0.42f * i / 14f + 0.05f * (i % 3);
            Spike(paint, around / Degree, 0.985f, MathF.Sin(around) * out_, high, MathF.Cos(around) * out_ - 0.03f, 0.052f, 0.8f, 0.85f);
        }
        Ring Band(float y, float r) => new(_skull.Place(0, y, -0.02f), new(r * _skull.Size, 0, 0), new(0, 0, r * _skull.Size), tie);
        Add(Piece(_skull.Skin).Loft(10, 1, 0, 0, Band(0.98f, 0.11f), Band(1.01f, 0.135f), Band(1.06f, 0.135f), Band(1.08f, 0.11f)));
    }
}

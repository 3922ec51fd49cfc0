namespace Vandrix.ContentTool;

public sealed partial class Figure
{
    private Func<Vector3, Skin> OnBody(float push = 0.85f)
    {
        Func<Vector3, Skin> trunk = _trunk.Skin, skirt = Rig.Skirt(push);
        float edge = Rig.Build.Leg + Rig.Build.Torso * 0.12f;
        return p => p.Y > edge ? trunk(p) : skirt(p);
    }

    /// <summary>
    /// A garment around the torso from low to high (0 hip joints, 1 neck). Flare widens the hem, open leaves a gap of so many degrees in
    /// front.
    /// </summary>
    private void TopCoat(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "main"), trim =
            line.Paint("trim", "trim"), lining = line.Paint("lining", line.Text("colour", "main") + ":-0.25"),
            front = line.Paint("front", line.Text("colour", "main"));
        float low = line.Number("low", -0.25f), high =
            line.Number("high", 1.0f), grow = line.Number("grow", 0.010f), flare = line.Number("flare", 0.02f),
            open = line.Number("open", 0), split = line.Number("split", 0.35f), hem = line.Number("hem", 0.05f);
        Paint? stripes = line.PaintIfTold("stripes"), bars = line.PaintIfTold("bars");
        Paint Woven(int column, int row) => (stripes != null && row % 2 == 1, bars != null && column % 2 == 1) switch
        {
            (true, true) => stripes!.Value.Tone(-0.2f),
            (true, false) => stripes!.Value,
            (false, true) => bars!.Value,
            _ => cloth,
        };
        const int Columns = 20;
        int rows = (int)MathF.Ceiling((high - low) / 0.16f) + 1;
        float Grow(float height) => grow + flare * Smooth(0.35f, MathF.Min(-0.05f, low), height);
        Vector3 At(float yaw, float height) => _trunk.Hang(yaw, height, Grow(height));
        if (open <= 0)
        {
            // Below its hem the cloth is closed, so that nobody looks up into it.
            Add(Piece(OnBody()).Grid(Columns, rows + 3, true, (c, r) =>
            {
                float yaw = (c - 0.5f) * 360 / Columns;
                return r switch
                {
                    0 => _trunk.Hang(yaw, low + 0.10f, 0) * new Vector3(0.05f, 1, 0.05f),
                    1 => _trunk.Hang(yaw, low + 0.04f, Grow(low) - 0.014f),
                    2 => At(yaw, low),
                    _ => At(yaw, float.Lerp(low + hem, high, (r - 3f) / rows)),
                };
            }, (c, r) => r == 0 ? lining : r < 3 ? trim : c == 0 && front != cloth ? front : Woven(c, r)));
            return;
        }
        // Open in front: a thick cloth whose gap widens below the belt.
        float Gap(float height) => open * (0.5f + split * Smooth(0.4f, low, height));
        Add(Piece(OnBody()).Slab(Columns, rows + 1, 0.014f, (u, v) =>
        {
            float height = v <= 0 ? high : v >= 1 ? low : float.Lerp(high, low + hem, v * (rows + 1) / rows);
            float gap = Gap(height);
            return At(float.Lerp(gap, 360 - gap, u), height);
        }, (u, v) => Unit(_trunk.Outward(u * 360, 0.3f) with { Y = 0 }),
            (u, v) => v > 1 - 1f / (rows + 1) || u < 1f / Columns || u > 1 - 1f / Columns
                ? trim
                : Woven((int)(u * Columns), (int)(v * (rows + 1))),
            lining));
    }

    /// <summary>A band around the torso with a buckle.</summary>
    private void BeltPlain(RecipeLine line)
    {
        Paint leather = line.Paint("colour", "dark"), metal = line.Paint("buckle", "metal");
        float at = line.Number("at", 0.36f);
        float width = line.Number("width", 0.09f);
        float grow = line.Number("grow", 0.020f);
        float size = line.Number("size", 0.026f);
        const int Columns = 20;
        (float, float)[] rows = [(-0.5f, -0.012f), (-0.5f, 0), (0.5f, 0), (0.5f, -0.012f)];
        Add(
            Piece(OnBody()).Grid(
                Columns,
                3,
                true,
                (c, r) => _trunk.Hang(c * 360f / Columns, at + rows[r].Item1 * width, grow + rows[r].Item2),
                (_, _) => leather));
        if (size <= 0) return;
        Vector3 middle = _trunk.Hang(0, at, grow), ahead = Vector3.UnitZ;
        Add(
            Piece(OnBody()).Loft(
                4, 1, -1, 0.1f, new Ring(middle - ahead * 0.004f, new(size * 1.25f, 0, 0), new(0, size * 1.1f, 0), metal, 3),
                    new Ring(middle + ahead * 0.010f, new(size * 1.1f, 0, 0), new(0, size, 0), metal, 3)));
    }

    /// <summary>A thick roll around the neck, and tails that fly behind.</summary>
    private void ScarfLong(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "team"), end = line.Paint("end", "trim");
        float size = line.Number("size", 1), length = line.Number("length", 0.5f), width = line.Number("width", 0.055f);
        Vector3 neck = Rig.At("Neck");
        Ring Around(float y, float r, float z = 0) =>
            new(neck + new Vector3(0, y * size, z), new(r * size * 1.06f, 0, 0), new(0, 0, r * size), cloth);
        Add(
            Piece(Rig.Along(0.04f, "Spine2", "Neck"))
                .Loft(14, 1, -1, -1, Around(-0.055f, 0.070f), Around(-0.045f, 0.104f, 0.004f), Around(-0.010f, 0.114f, 0.006f),
                    Around(0.018f, 0.104f, 0.004f), Around(0.030f, 0.070f)));
        int tails = (int)line.Number("tails", 2);
        for (int i = 0; i < tails; i++)
        {
            float s = tails == 1 ? 0.3f : i == 0 ? 1 : -1;
            Vector3 root = neck + new Vector3(s * 0.035f, -0.005f, -0.085f * size), way = Unit(new(s * 0.22f, -0.9f, -0.42f));
            Vector3[] joints = Enumerable.Range(0, 4).Select(j => root + way * length * j / 3f).ToArray();
            Func<Vector3, Skin> skin = Rig.Sway(i == 0 ? 'A' : 'B', joints);
            Vector3 across = Unit(new(1, 0.15f * s, 0.1f * s)), up = Unit(Vector3.Cross(way, across));
            IEnumerable<Ring> rings = joints.Select(
                (p, j) => new Ring(p, across * width * (0.62f + 0.2f * j), up * 0.009f, j == 2 ? end : cloth, 3));
            Add(
                Piece(skin, crease: 40).Loft(
                    4, 2, 0, 0, [.. rings, new(joints[3] + way * 0.02f, across * width * 1.2f, up * 0.004f, end, 3)]));
        }
    }

    /// <summary>A collar that stands around the neck, open in front.</summary>
    private void TopCollar(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "main"), lining = line.Paint("lining", "trim");
        float high = line.Number("high", 0.10f), wide = line.Number("wide", 0.09f), gap = line.Number("open", 34);
        float low = line.Number("low", 0.93f), flat = line.Number("fall", 0);
        Vector3 neck = Rig.At("Neck");
        Add(Piece(Rig.Along(0.05f, "Spine2", "Neck")).Slab(12, 2, 0.014f, (u, v) =>
        {
            float yaw = float.Lerp(gap, 360 - gap, u);
            Vector3 root = _trunk.At(yaw, low, 0.016f), way = Unit(new(MathF.Sin(yaw * Degree), 0, MathF.Cos(yaw * Degree)));
            Vector3 top = neck + way * wide + new Vector3(0, high * (1 - 0.25f * MathF.Cos(yaw * Degree)), 0);
            // A fallen collar lies on the shoulders instead.
            if (flat > 0) top = root + way * flat + new Vector3(0, -flat * 0.55f, 0);
            return Vector3.Lerp(top, root, v);
        }, (u, _) => Toward(float.Lerp(gap, 360 - gap, u), flat > 0 ? 50 : 0), (_, _) => cloth, lining));
    }

    /// <summary>A cloth that lies on the shoulders and hangs behind; long ones swing.</summary>
    private void CapePlain(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "team"), lining = line.Paint("lining", "trim"), hem = line.Paint("hem", "trim");
        float length = line.Number("length", 0.5f);
        float from = line.Number("from", 62);
        float flare = line.Number("flare", 0.16f);
        float wide = line.Number("wide", 0.055f);
        Vector3 Hang(float u, float v)
        {
            float yaw = float.Lerp(from, 360 - from, u);
            Vector3 top = _trunk.At(yaw, 0.97f, 0.014f);
            Vector3 way = Toward(yaw, 0);
            Vector3 shoulder = _trunk.At(yaw, 0.80f, wide + 0.02f * MathF.Abs(MathF.Sin(yaw * Degree)));
            if (v < 0.25f)
                return Vector3.Lerp(top, shoulder, Smooth(0, 0.25f, v)) + new Vector3(0, 0.028f * MathF.Sin(v * 4 * MathF.PI), 0);
            float down = (v - 0.25f) / 0.75f;
            return shoulder + new Vector3(0, -length * down, 0) + way * flare * down * down + Vector3.UnitZ * -0.05f * down;
        }
        Vector3 root = Hang(0.5f, 0.25f);
        Func<Vector3, Skin> swing = Rig.Sway('A', [.. Enumerable.Range(0, 4).Select(i => Vector3.Lerp(root, Hang(0.5f, 1), i / 3f))]);
        Func<Vector3, Skin> body = Rig.On("Spine2");
        Add(
            Piece(p => p.Y > root.Y - 0.02f ? body(p) : swing(p))
                .Slab(12, 7, 0.012f, Hang, (u, _) => Toward(float.Lerp(from, 360 - from, u), 10),
                    (_, v) => v > 0.9f ? hem : cloth, lining));
    }

    /// <summary>A short cape over both shoulders, closed at the neck.</summary>
    private void TopCapelet(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "main");
        Paint hem = line.Paint("hem", "trim");
        Paint lining = line.Paint("lining", line.Text("colour", "main") + ":-0.25");
        float length = line.Number("length", 0.11f), gap = line.Number("open", 12), wide = line.Number("wide", 0.062f);
        Build b = Rig.Build;
        var middle = new Vector3(0, Rig.Shoulder(1).Y + 0.015f, 0);
        // At the sides it lies on the upper arms and goes with them.
        Skin OnShoulders(Vector3 p) =>
            new(
                Rig["Spine2"],
                Rig[p.X > 0 ? "LeftArm" : "RightArm"],
                0.9f * Smooth(b.Shoulder * 0.7f, b.Shoulder + wide * 0.7f, MathF.Abs(p.X)));
        Add(Piece(OnShoulders).Slab(18, 6, 0.012f, (u, v) =>
        {
            float yaw = float.Lerp(gap, 360 - gap, u);
            Vector3 way = Toward(yaw, 0);
            Vector3 top = _trunk.At(yaw, 0.99f, 0.010f), edge = middle + way * new Vector3(b.Shoulder + wide, 0, b.Belly + wide * 0.9f);
            float beside = way.X * way.X;
            edge.Y += 0.012f * beside;
            Vector3 fall = Vector3.Lerp(-Vector3.UnitY, Rig.ArmWay(MathF.Sign(way.X)) * 0.8f, beside);
            return v < 0.5f ? Vector3.Lerp(top, edge, v * 2) + new Vector3(0, 0.030f * MathF.Sin(v * MathF.Tau), 0)
                : edge + way * 0.02f * (v - 0.5f) + fall * length * (v - 0.5f) * 2;
        }, (u, v) => Toward(float.Lerp(gap, 360 - gap, u), v < 0.5f ? 55 : 10), (_, v) => v > 0.82f ? hem : cloth, lining));
    }

    /// <summary>Two rows of buttons down the front.</summary>
    private void TrimButtons(RecipeLine line)
    {
        Paint metal = line.Paint("colour", "metal");
        float from = line.Number("from", 0.80f), to =
            line.Number("to", 0.42f), yaw = line.Number("yaw", 24), grow = line.Number("grow", 0.026f),
            size = line.Number("size", 0.012f);
        int count = (int)line.Number("count", 3);
        for (int i = 0; i < count; i++)
            foreach (float s in yaw > 0 ? (float[])[1, -1] : [1])
            {
                float height = float.Lerp(from, to, count == 1 ? 0 : i / (count - 1f));
                Vector3 at = _trunk.Hang(s * yaw, height, grow), way = Toward(s * yaw, 0), side = Vector3.Cross(Vector3.UnitY, way);
                Add(Piece(OnBody(), 70).Loft(6, 1, -1, 0.5f, new Ring(at - way * 0.006f, side * size, Vector3.UnitY * size, metal),
                    new Ring(at + way * 0.006f, side * size * 0.9f, Vector3.UnitY * size * 0.9f, metal)));
            }
    }

    /// <summary>A square patch on the torso.</summary>
    private void TrimPatch(RecipeLine line)
    {
        float yaw = line.Number("yaw", 30);
        float height = line.Number("at", 0.5f);
        float size = line.Number("size", 0.04f);
        float lean = line.Number("lean", 12);
        Vector3 at = _trunk.Hang(yaw, height, line.Number("grow", 0.012f)), way = Toward(yaw, 0),
            side = Vector3.Transform(
                Vector3.Cross(Vector3.UnitY, way), Quaternion.CreateFromAxisAngle(way, lean * Degree)), up = Vector3.Cross(way, side);
        Paint cloth = line.Paint("colour", "patch"), thread = line.Paint("thread", "trim");
        Ring Square(float d, float k, Paint paint) => new(at + way * d, side * size * k, up * size * k, paint, 5);
        Add(
            Piece(OnBody()).Loft(
                12,
                1,
                -1,
                0,
                Square(-0.012f, 1.06f, thread),
                Square(0.005f, 1.06f, thread),
                Square(0.006f, 0.84f, cloth),
                Square(0.007f, 0.80f, cloth)));
    }

    /// <summary>A ring of keys that hangs from the belt.</summary>
    private void BagKeys(RecipeLine line)
    {
        Paint metal = line.Paint("colour", "metal");
        float s = line.Text("side", "left") == "left" ? 1 : -1, size = line.Number("size", 1) * 0.05f;
        Vector3 at = _trunk.Hang(s * 62, 0.26f, 0.040f);
        Vector3 way = Toward(s * 62, 0);
        Vector3 side = Vector3.Cross(Vector3.UnitY, way);
        Vector3 down = -Vector3.UnitY;
        Func<Vector3, Skin> skin = Rig.On("Hips");
        Ring[] loop = [.. Enumerable.Range(0, 11)
            .Select(i => MathF.SinCos(i * MathF.Tau / 10))
            .Select(t => (t.Sin * side + t.Cos * Vector3.UnitY) is var r
                ? new Ring(at + (down * 0.9f + r) * size, r * size * 0.16f, way * size * 0.16f, metal) : default)];
        Add(Piece(skin).Loft(6, 1, -1, -1, loop));
        foreach (float lean in (ReadOnlySpan<float>)[-0.5f, 0.05f, 0.55f])
        {
            Vector3 fall = Unit(down + side * lean), root = at + (down * 1.9f + side * lean * 0.6f) * size, flat = Vector3.Cross(fall, way);
            Add(Piece(skin).Loft(4, 1, 0.1f, 0.1f, new Ring(root, flat * size * 0.12f, way * size * 0.10f, metal, 4),
                new Ring(root + fall * size * 1.7f, flat * size * 0.12f, way * size * 0.10f, metal, 4)));
            Add(Piece(skin).Loft(4, 1, 0.1f, 0.1f, new Ring(root + fall * size * 1.25f, fall * size * 0.22f, way * size * 0.09f, metal, 4),
                new Ring(root + fall * size * 1.25f + flat * size * 0.55f, fall * size * 0.22f, way * size * 0.09f, metal, 4)));
        }
    }

    /// <summary>An apron with a bib and crossed straps.</summary>
    private void TopApron(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "trim");
        Paint edge = line.Paint("edge", line.Text("colour", "trim") + ":-0.2");
        Paint strap = line.Paint("strap", line.Text("colour", "trim"));
        float low = line.Number("low", -0.70f), grow = line.Number("grow", 0.026f), bib = line.Number("bib", 0.74f);
        Add(Piece(OnBody()).Slab(10, 7, 0.012f, (u, v) =>
        {
            float height = float.Lerp(bib, low, v), half = height > 0.34f ? 34 : float.Lerp(78, 62, Smooth(0.3f, low, height));
            return _trunk.Hang(float.Lerp(-half, half, u), height, grow + 0.042f * Smooth(0.3f, low, height));
        }, (u, _) => Toward(float.Lerp(-60, 60, u), 0), (u, v) => v > 0.86f || u is < 0.1f or > 0.9f ? edge : cloth, cloth.Tone(-0.3f)));
        foreach (float s in (ReadOnlySpan<float>)[1, -1])
            Ribbon(
                strap,
                0.020f,
                0.018f,
                (s * 26f, bib - 0.02f),
                (s * 40f, 0.90f),
                (s * 100f, 1.0f),
                (s * 150f, 0.90f),
                (s * 200f, 0.60f),
                (s * 235f, 0.36f));
    }

    /// <summary>A strap on the torso through places of yaw and height.</summary>
    private void Ribbon(Paint paint, float width, float grow, params (float Yaw, float Height)[] places)
    {
        Vector3[] points = places.Select(p => _trunk.At(p.Yaw, p.Height, grow)).ToArray();
        Ring[] rings = places.Select((p, i) =>
        {
            Vector3 way = Unit(points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(0, i - 1)]);
            Vector3 outward = _trunk.Outward(p.Yaw, Math.Min(p.Height, 0.97f));
            return new Ring(points[i], Unit(Vector3.Cross(way, outward)) * width, outward * 0.010f, paint, 4);
        }).ToArray();
        Add(Piece(_trunk.Skin).Loft(4, 3, 0, 0, rings));
    }

    /// <summary>A strap over one shoulder with a bag at the other hip.</summary>
    private void BagSatchel(RecipeLine line)
    {
        Paint leather = line.Paint("colour", "dark"), flap = line.Paint("flap", "trim"), clasp = line.Paint("clasp", "metal");
        float s = line.Text("side", "left") == "left" ? 1 : -1, size = line.Number("size", 1);
        Ribbon(
            leather,
            0.017f,
            0.026f,
            (s * 92f, 0.16f),
            (s * 40f, 0.46f),
            (0f, 0.68f),
            (-s * 42f, 0.90f),
            (-s * 90f, 0.99f),
            (-s * 140f, 0.88f),
            (180f, 0.62f),
                (s * 130f, 0.34f), (s * 96f, 0.16f));
        Vector3 at = _trunk.Hang(s * 96, 0.02f, 0.060f), way = new(s, 0, 0);
        Ring Box(float d, float k, Paint p) =>
            new(at + way * d * size, new Vector3(0, 0.070f * k, 0) * size, new Vector3(0, 0, 0.088f * k) * size, p, 4);
        Add(
            Piece(Rig.On("Hips")).Loft(
                12,
                1,
                0,
                0.1f,
                Box(-0.032f, 0.92f, leather),
                Box(-0.022f, 1, leather),
                Box(0.026f, 1, leather),
                Box(0.036f, 0.90f, leather)));
        Vector3 lid = at + new Vector3(0, 0.026f * size, 0);
        Ring Lid(float d, float k) =>
            new(lid + way * d * size, new Vector3(0, 0.052f * k, 0) * size, new Vector3(0, 0, 0.096f * k) * size, flap, 4);
        Add(Piece(Rig.On("Hips")).Loft(12, 1, 0, 0.1f, Lid(-0.036f, 0.95f), Lid(0.036f, 1), Lid(0.044f, 0.92f)));
        Add(
            Piece(Rig.On("Hips"), crease: 60)
                .Loft(8, 1, 0, 0.5f, new Ring(lid + new Vector3(s * 0.042f, -0.034f, 0) * size, new(0, 0.014f, 0), new(0, 0, 0.014f),
                    clasp), new Ring(lid + new Vector3(s * 0.052f, -0.034f, 0) * size, new(0, 0.012f, 0), new(0, 0, 0.012f), clasp)));
    }

    /// <summary>A shell on the shoulder: side left, right or both.</summary>
    private void ArmourShoulder(RecipeLine line)
    {
        Paint shell = line.Paint("colour", "metal"), rim = line.Paint("rim", "trim");
        float size = line.Number("size", 1) * 0.088f;
        foreach ((string side, float s) in Rig.Sides)
        {
            if (line.Text("side", "both") is var which && which != "both" && !side.Equals(which, StringComparison.OrdinalIgnoreCase))
                continue;
            Vector3 at = Rig.Shoulder(s) + new Vector3(s * 0.012f, 0.008f, 0), way = Unit(new(s * 0.80f, 0.62f, 0)), ahead = Vector3.UnitZ,
                up = Vector3.Cross(way, ahead);
            for (int i = (int)line.Number("plates", 2) - 1; i >= 0; i--)
            {
                Vector3 lower = at + Unit(new(s * 0.62f, -0.78f, 0)) * i * size * 0.62f;
                Ring Shell(float d, float r, Paint p) => new(lower + way * d * size, ahead * r * size, up * r * size * 0.95f, p);
                Add(
                    Piece(Rig.Along(0.05f, side + "Shoulder", side + "Arm"))
                        .Loft(14, 1, -1, 0.2f, Shell(-0.14f, 0.92f, rim), Shell(-0.08f, 1.05f, rim),
                            Shell(0.06f, 1.05f, rim),
                            Shell(0.07f, 0.97f, shell),
                            Shell(0.28f, 0.91f, shell),
                            Shell(0.46f, 0.75f, shell),
                            Shell(0.58f, 0.48f, shell)));
            }
        }
    }

    /// <summary>A sash around the hips with a bow or a knot whose ends hang from a swinging chain.</summary>
    private void SashBow(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "team"), end = line.Paint("end", "trim");
        float at = line.Number("at", 0.36f), width =
            line.Number("width", 0.20f), size = line.Number("size", 1), yaw = line.Number("yaw", 180),
            length = line.Number("length", 0.34f);
        const int Columns = 20;
        (float, float)[] rows = [(-0.5f, -0.02f), (-0.44f, 0.016f), (0, 0.024f), (0.44f, 0.016f), (0.5f, -0.02f)];
        Add(
            Piece(OnBody()).Grid(
                Columns,
                4,
                true,
                (c, r) => _trunk.Hang(c * 360f / Columns, at + rows[r].Item1 * width, line.Number("grow", 0.016f) + rows[r].Item2),
                    (_, _) => cloth));
        Vector3 knot = _trunk.Hang(yaw, at, 0.050f), way = Toward(yaw, 0), side = Vector3.Cross(Vector3.UnitY, way);
        foreach (float s in (ReadOnlySpan<float>)[1, -1])
        {
            Ring Loop(float d, float y, float w, float t) =>
                new(knot + (side * s * d + new Vector3(0, y, 0) + way * 0.012f) * size, new Vector3(0, w, 0) * size,
                    way * t * size, cloth, 2.6f);
            Add(
                Piece(OnBody(), crease: 60).Loft(
                    8,
                    2,
                    0.1f,
                    0.3f,
                    Loop(0.01f, 0, 0.020f, 0.014f),
                    Loop(0.07f, 0.018f, 0.052f, 0.026f),
                    Loop(0.125f, 0.022f, 0.056f, 0.022f)));
            if (length <= 0) continue;
            Vector3 down = Unit(new Vector3(0, -1, 0) + side * s * 0.34f + way * 0.25f);
            Vector3[] joints = Enumerable.Range(0, 4).Select(j => knot + down * length * j / 3f).ToArray();
            Func<Vector3, Skin> skin = Rig.Sway(s > 0 ? 'E' : 'F', joints);
            Vector3 across = Unit(Vector3.Cross(down, way));
            IEnumerable<Ring> rings = joints.Select(
                (p, j) => new Ring(p, across * (0.020f + 0.012f * j) * size, way * 0.007f, j == 2 ? end : cloth, 3));
            Add(
                Piece(skin, crease: 40).Loft(
                    4, 2, 0, 0, [.. rings, new(joints[3] + down * 0.012f, across * 0.056f * size, way * 0.004f, end, 3)]));
        }
        Add(
            Piece(OnBody(), crease: 60).Loft(
                8, 1, 0.1f, 0.4f, new Ring(knot, side * 0.030f * size, new Vector3(0, 0.030f, 0) * size, cloth),
                    new Ring(knot + way * 0.034f * size, side * 0.026f * size, new Vector3(0, 0.026f, 0) * size, cloth)));
    }

    /// <summary>Rings of colour on the chest: the mark at which everybody may aim.</summary>
    private void BadgeTarget(RecipeLine line)
    {
        float yaw = line.Number("yaw", 0);
        float height = line.Number("at", 0.52f);
        float size = line.Number("size", 0.075f);
        float grow = line.Number("grow", 0.014f);
        Vector3 at = _trunk.At(yaw, height, grow);
        Vector3 way = _trunk.Outward(yaw, height);
        Vector3 side = Unit(Vector3.Cross(Vector3.UnitY, way));
        Vector3 up = Vector3.Cross(way, side);
        Paint outer = line.Paint("colour", "team"), inner = line.Paint("inner", "trim");
        Ring Disc(float d, float r, Paint p) => new(at + way * d, side * r * size, up * r * size, p);
        Add(
            Piece(_trunk.Skin).Loft(
                14, 1, -1, 0, Disc(-0.016f, 1, outer), Disc(0.008f, 1, outer), Disc(0.012f, 0.96f, outer), Disc(0.013f, 0.66f, inner),
                    Disc(0.013f, 0.34f, outer)));
    }
}

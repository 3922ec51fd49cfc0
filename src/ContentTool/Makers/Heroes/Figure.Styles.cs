namespace Vandrix.ContentTool;

// Hair that a recipe cuts to measure, and what grows in a face.
public sealed partial class Figure
{
    /// <summary>
    /// Locks all round, down to a height (0.2 short, 0 a bob, -0.5 long), and a fringe. Flick turns their tips out, ears=1 leaves the ears
    /// free, and under=1 keeps all low enough for a hat.
    /// </summary>
    private void HairCut(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair");
        bool isUnderHat = line.Number("under", 0) > 0, areEarsFree = line.Number("ears", 0) > 0;
        float end = line.Number("to", 0.18f), flick = line.Number("flick", 0.05f), lift = line.Number("full", 0.07f);
        float top = isUnderHat ? 0.76f : 0.88f;
        Cap(paint, 0.75f, areEarsFree ? 0.52f : 0.40f, MathF.Max(0.05f, end), 0.035f);
        Fringe(paint, line.Choice("fringe", "choppy", "none", "straight", "side", "parted", "choppy", "swept"), isUnderHat ? 0.84f : 0.94f);
        foreach ((string _, float s) in Rig.Sides)
        {
            if (areEarsFree) Lock(paint, s * 80, 0.70f, s * 76, 0.30f, 0.07f, 0.04f, 0.02f);
            else
            {
                Lock(paint, s * 72, top - 0.04f, s * 72, MathF.Max(end + 0.08f, -0.15f), 0.11f, lift, flick * 0.7f);
                Lock(paint, s * 100, top, s * 100, end + 0.04f, 0.15f, lift, flick);
            }
            Lock(paint, s * 128, top, s * 130, end + 0.02f, 0.16f, lift, flick);
            Lock(paint, s * 162, top, s * 162, end, 0.17f, lift, flick);
        }
    }

    private void Fringe(Paint paint, string kind, float top)
    {
        (float From, float To, float Tip, float Width)[] locks = kind switch
        {
            "straight" =>
                [(0, 0, 0.58f, 0.10f), (17, 19, 0.58f, 0.10f), (-17, -19, 0.58f, 0.10f), (36, 40, 0.56f, 0.11f), (-36, -40, 0.56f, 0.11f)],
            "side" => [(-30, 28, 0.58f, 0.13f), (-16, 54, 0.46f, 0.13f), (-32, 2, 0.64f, 0.10f), (-38, -60, 0.50f, 0.11f)],
            "parted" => [(4, 50, 0.56f, 0.13f), (-4, -50, 0.56f, 0.13f), (20, 72, 0.44f, 0.13f), (-20, -72, 0.44f, 0.13f)],
            "choppy" =>
                [(2, -10, 0.62f, 0.10f), (14, 16, 0.60f, 0.10f), (30, 44, 0.58f, 0.10f), (-18, -38, 0.60f, 0.11f),
                    (-40, -58, 0.54f, 0.09f)],
            _ => [],
        };
        foreach ((float from, float to, float tip, float width) in locks) Lock(paint, from, top, to, tip, width, 0.08f, 0.06f);
        if (kind != "swept") return;
        foreach (float yaw in (ReadOnlySpan<float>)[-48, -24, 0, 24, 48])
            Spike(paint, yaw, 0.74f, yaw / 130, 1.12f - MathF.Abs(yaw) / 300, -0.22f, 0.15f, 0.6f, 0.34f);
    }

    /// <summary>Drawn tight to the head, as for a knot or a tail.</summary>
    private void HairTight(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair");
        Cap(paint, 0.75f, 0.48f, 0.16f, 0.05f);
        Fringe(paint, line.Choice("fringe", "parted", "none", "straight", "side", "parted", "choppy", "swept"), line.Number("top", 0.93f));
    }

    /// <summary>Round curls between two heights; with a low top the crown is bald, or free for a hat.</summary>
    private void HairCurls(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair");
        float size = line.Number("size", 0.16f), top = line.Number("top", 1), low = line.Number("to", 0.2f);
        int count = (int)line.Number("count", 34);
        if (line.Number("bald", 0) <= 0) Cap(paint, 0.76f, 0.44f, 0.2f, 0.04f);
        for (int i = 0; i < count; i++)
        {
            float height = float.Lerp(top - 0.01f, low, MathF.Pow((i + 0.5f) / count, 1.15f)), yaw = i * 137.508f;
            float hairline = float.Lerp(0, 0.68f + size * 0.6f, Smooth(0.05f, 0.5f, MathF.Cos(yaw * Degree)));
            if (height >= hairline) Curl(paint.Tone(i % 3 * 0.05f - 0.04f), _skull.HairAt(yaw, height, size * 0.2f), size);
        }
    }

    /// <param name="size">in head heights</param>
    private void Curl(Paint paint, Vector3 middle, float size)
    {
        float radius = size * _skull.Size;
        Ring Slice(float y) =>
            new(middle + new Vector3(0, y * radius, 0), Vector3.UnitX * radius * 0.93f, Vector3.UnitZ * radius * 0.93f, paint);
        Add(Piece(_skull.Skin, 80).Loft(size > 0.19f ? 12 : 8, 1, 0.66f, 0.66f, Slice(-0.36f), Slice(0.36f)));
    }

    /// <summary>What a bald head keeps: tufts from ear to ear.</summary>
    private void HairWreath(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair");
        float flick = line.Number("flick", 0.16f), end = line.Number("to", 0.24f);
        for (float yaw = 84; yaw < 280; yaw += 24)
            Lock(paint, yaw, 0.68f, yaw, end + (yaw is < 100 or > 260 ? 0.2f : 0), 0.15f, 0.08f, flick);
    }

    /// <summary>Tufts that stand off the crown, and lean as "way" tells.</summary>
    private void HairSpikes(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair");
        float length = line.Number("length", 0.3f), low = line.Number("to", 0.6f), width = line.Number("width", 0.13f);
        Vector3 lean = line.Vector("way", default);
        int count = (int)line.Number("count", 12);
        for (int i = 0; i < count; i++)
        {
            float yaw = i * 137.508f, height = float.Lerp(0.97f, low, (float)i / count);
            if (MathF.Cos(yaw * Degree) > 0.4f) height = MathF.Max(height, 0.82f);
            Vector3 tip = (_skull.At(yaw, height, length) - _skull.Place(0, 0, 0)) / _skull.Size + lean;
            Spike(paint, yaw, height, tip.X, tip.Y, tip.Z, width);
        }
    }

    /// <summary>A knot, or with twin=1 one on either side.</summary>
    private void HairKnot(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair"), tie = line.Paint("tie", "team");
        float yaw = line.Number("yaw", 180), height = line.Number("at", 0.9f), size = line.Number("size", 0.2f);
        foreach (float s in Twins(line))
        {
            Curl(paint, _skull.At(s * yaw, height, size * 0.85f), size);
            Curl(tie, _skull.At(s * yaw, height, -size * 0.12f), size * 0.98f);
        }
    }

    /// <summary>A swinging tail or plait, or with twin=1 one on either side.</summary>
    private void HairPony(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair"), tie = line.Paint("tie", "team");
        float yaw = line.Number("yaw", 180), height = line.Number("at", 0.7f);
        float length = line.Number("length", 0.45f), width = line.Number("width", 0.06f);
        Vector3 way = line.Vector("way", new Vector3(0, -0.7f, -0.7f));
        bool isPlaited = line.Number("plaited", 0) > 0;
        foreach (float s in Twins(line))
            Tail(paint, s > 0 ? 'C' : 'D', _skull.HairAt(s * yaw, height, 0.03f), way with { X = way.X * s }, length, width, isPlaited,
                tie);
    }

    private static float[] Twins(RecipeLine line) => line.Number("twin", 0) > 0 ? [1, -1] : [1];

    /// <summary>From ear to ear below the mouth; wide tells how far apart its tips stay.</summary>
    private void BeardFull(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair");
        float length = line.Number("length", 0.3f), wide = line.Number("wide", 0.4f), from = line.Number("from", 84);
        int half = Math.Max(1, (int)MathF.Round(from / 22));
        for (int i = -half; i <= half; i++)
        {
            float yaw = from * i / half;
            (float aside, float ahead) = MathF.SinCos(yaw * Degree);
            float height = float.Lerp(0.055f, 0.33f, Smooth(15, 90, MathF.Abs(yaw)));
            float drop = length * (0.35f + 0.65f * ahead * ahead);
            Spike(paint, yaw, height, aside * wide, -drop, 0.2f + 0.3f * ahead, from < 40 ? 0.09f : 0.14f, 0.62f, 0.24f);
        }
    }

    private void BeardCurls(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair");
        float size = line.Number("size", 0.13f);
        for (float yaw = -80; yaw <= 80; yaw += 160f / 6)
            Curl(paint, _skull.At(yaw, float.Lerp(0.01f, 0.28f, Smooth(0, 85, MathF.Abs(yaw))), 0.04f), size);
        int rows = (int)line.Number("rows", 1);
        for (int row = 1; row <= rows; row++)
            for (int i = 0; i <= rows - row; i++)
                Curl(paint, _skull.Place((i - (rows - row) / 2f) * size * 1.4f, -row * size * 1.1f, 0.36f + row * 0.04f), size * 1.1f);
    }

    /// <summary>Its tips lie "wide" from the nose, "droop" below it, and curl up again.</summary>
    private void BeardMoustache(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair");
        float wide = line.Number("wide", 0.26f), droop = line.Number("droop", 0.06f), curl = line.Number("curl", 0);
        float thick = line.Number("thick", 0.055f);
        foreach ((string _, float s) in Rig.Sides)
        {
            Vector3 At(float t) => _skull.Place(s * wide * t, 0.262f - droop * t + curl * t * t * t, 0.468f - 0.05f * t * t);
            Strand(_skull.Skin, paint, [At(0), At(0.28f), At(0.56f), At(0.8f), At(1)], thick * _skull.Size, 0.7f, _ => Vector3.UnitZ,
                s_lock);
        }
    }

    private void BeardWhiskers(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "hair");
        foreach ((string _, float s) in Rig.Sides)
        {
            Spike(paint, s * 78, 0.38f, s * 0.60f, 0.10f, 0.18f, 0.11f, 0.7f, 0.2f);
            Spike(paint, s * 68, 0.24f, s * 0.44f, -0.04f, 0.26f, 0.11f, 0.7f, 0.2f);
        }
    }

    /// <summary>A nose that stands out of the face.</summary>
    private void Nose(RecipeLine line)
    {
        Paint skin = line.Paint("colour", "skin").Mix(new Paint(new Vector3(0.92f, 0.42f, 0.38f)), line.Number("red", 0.16f));
        float size = line.Number("size", 0.06f) * _skull.Size, length = line.Number("long", 0.03f), droop = line.Number("droop", 0);
        float tip = line.Number("tip", 1);
        Ring At(float t, float r) => new(
            _skull.Place(0, 0.32f - droop * t * t, 0.41f + (0.04f + length) * t), Vector3.UnitX * size * r,
                Vector3.UnitY * size * r * 0.9f, skin);
        Add(Piece(_skull.Skin, 80).Loft(10, 1, 0.1f, 0.9f, At(0, 0.8f), At(0.6f, 1), At(1, tip * 0.9f)));
    }

    private void Glasses(RecipeLine line)
    {
        Paint frame = line.Paint("colour", "metal");
        float size = line.Number("size", 0.15f), level = line.Number("level", 0.41f), square = line.Number("square", 2);
        float tall = line.Number("tall", 1), wire = line.Number("thick", 0.014f) * _skull.Size;
        foreach ((string _, float s) in Rig.Sides)
        {
            Vector3 middle = _skull.Place(s * (size + 0.045f), level, 0.465f), across = Unit(new(s, 0, -0.22f)) * size * _skull.Size;
            var rim = new Ring(middle, across, Vector3.UnitY * size * tall * _skull.Size, frame, square);
            Wire([.. Enumerable.Range(0, 13).Select(i => rim.At(i * MathF.Tau / 12))], Vector3.UnitZ);
            Wire([middle + across, _skull.At(s * 68, level + 0.04f, 0.03f), _skull.At(s * 96, 0.48f, 0.015f)], Vector3.UnitY);
            Wire([middle - across, _skull.Place(0, level + 0.02f, 0.5f)], Vector3.UnitZ);
        }

        void Wire(Vector3[] points, Vector3 flat)
        {
            Vector3 Way(int i) => Unit(points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(0, i - 1)]);
            Ring[] rings = [.. points.Select((point, i) => new Ring(point, flat * wire, Unit(Vector3.Cross(Way(i), flat)) * wire, frame))];
            Add(Piece(_skull.Skin, 100).Loft(4, 1, 0, 0, rings));
        }
    }
}

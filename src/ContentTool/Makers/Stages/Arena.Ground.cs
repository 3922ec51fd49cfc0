namespace Vandrix.ContentTool;

// "top" is the height on which heroes stand. "over" lifts what is seen a little above it, so that overlapping grounds do not flicker.
public sealed partial class Arena
{
    private static readonly string[] s_floors = ["lawn", "paving", "snow", "stubble", "tiles", "bricks"];

    private void BlockSlab(RecipeLine line)
    {
        float[] size = line.Numbers("size", 10, 10);
        Ground(line, size[0] / 2, size[1] / 2, 9);
    }

    private void BlockRound(RecipeLine line) => Ground(line, line.Number("size", 10), line.Number("size", 10), 2);

    /// <summary>A floor with a stone rim, on a wall, on rock.</summary>
    private void Ground(RecipeLine line, float x, float z, float square)
    {
        const int Sides = 32;
        const float Rim = 0.55f, Wall = 3.4f;
        float floor = line.Number("top", 0), top = floor + line.Number("over", 0), low = line.Number("low", -11);
        Paint ground = line.Paint("colour", "grass"), stone = line.Paint("stone", "stone"), rim = stone.Tone(0.42f);
        Ring Around(float y, float inset, Paint paint) => Flat(y, x - inset, z - inset, paint, square);

        Paint deep = line.Paint("rock", "rock");
        if (line.Choice("base", "rock", "rock", "house", "piles") is not "rock" and var kind) Base(line, kind, x, z, top - Wall, low);
        else
        {
            Part rock = At(line, 0, 10);
            rock.Tint = p => -0.3f * Smooth(top - Wall, low, p.Y);
            rock.Loft(Sides / 2, 1, 0.25f, -1, Flat(low, x * 0.6f, z * 0.6f, deep, 3), Flat(top - Wall - 3, x * 0.9f, z * 0.9f,
                deep.Tone(0.15f), 4), Around(top - Wall + 0.1f, -0.3f, deep), Around(top - Wall + 0.3f, 1, deep)).AddTo(Piece(Surface.Far));
        }
        At(line, 0, 1).Loft(Sides, 1, -1, -1, Around(top - Wall, 0, stone), Around(top - 0.3f, 0, stone)).AddTo(Piece(Surface.Masonry));
        At(line, 0, 30).Loft(Sides, 1, 0, -1, Around(top - 0.36f, -0.12f, rim), Around(top - 0.05f, -0.12f, rim), Around(top, -0.04f, rim),
            Around(top, Rim, rim)).AddTo(Things);
        Lay(line, top, Around(0, Rim, ground), Sides);

        Matrix4x4 place = PlaceOf(line, floor);
        Ring edge = Around(0, 0, ground);
        Solids.AddFloor(MathF.Min(floor - low, 2.5f), true,
            [.. Enumerable.Range(0, Sides).Select(i => Vector3.Transform(edge.At(i * MathF.Tau / Sides), place))]);
        Plants(line, top, Around(0, 1, ground));
    }

    /// <summary>What carries a floor that is no rock: a house with rows of windows, or piles in the water.</summary>
    private void Base(RecipeLine line, string kind, float x, float z, float top, float low)
    {
        Part part = At(line, 0, 20);
        if (kind == "piles")
        {
            Paint wood = Colour("wood").Tone(-0.2f);
            for (float a = -x + 1; a < x; a += 5)
                foreach (float side in s_sides) Pole(part, new(a, low, side * (z - 1)), top + 1 - low, 0.4f, 0.4f, wood);
            for (float b = -z + 1; b < z; b += 5)
                foreach (float side in s_sides) Pole(part, new(side * (x - 1), low, b), top + 1 - low, 0.4f, 0.4f, wood);
            part.AddTo(Piece(Surface.Far));
            return;
        }
        Paint wall = line.Paint("wall", "cloth"), sill = Colour("shutter");
        Brick(part, Vector3.UnitY * low, x - 0.5f, top + 0.5f - low, z - 0.5f, wall);
        for (float y = top - 2.8f; y > low; y -= 4)
        {
            for (float a = -x + 2.4f; a < x - 1.5f; a += 3.6f) Brick(part, new(a, y, 0), 0.62f, 1.7f, z - 0.42f, sill);
            for (float b = -z + 2.4f; b < z - 1.5f; b += 3.6f) Brick(part, new(0, y, b), x - 0.42f, 1.7f, 0.62f, sill);
        }
        part.AddTo(Piece(Surface.Far));
    }

    /// <summary>Other ground laid into a floor, only for the eye: a round place, or with "square" one that has corners.</summary>
    private void PatchGround(RecipeLine line)
    {
        const int Sides = 24;
        float[] size = line.Numbers("size", 6, 6);
        float top = line.Number("top", 0) + line.Number("over", 0.02f), square = line.Number("square", 2);
        Paint ground = line.Paint("colour", "grass"), kerb = line.Paint("kerb", "stone:0.45");
        Ring inner = Flat(0, size[0] / 2 - 0.25f, size[1] / 2 - 0.25f, ground, square),
            outer = Flat(0, size[0] / 2, size[1] / 2, kerb, square);
        At(line, top).Grid(Sides, 1, true, (c, r) => (r == 0 ? outer : inner).At(c * MathF.Tau / Sides), (_, _) => kerb, upward: true)
            .AddTo(Piece(Surface.Plain));
        Lay(line, top, inner, Sides);
        Plants(line, top, inner with { X = inner.X * 0.92f, Y = inner.Y * 0.92f });
    }

    /// <summary>Fills an outline with lawn or paving, clouded so that no two places look the same.</summary>
    private void Lay(RecipeLine line, float top, Ring outline, int sides)
    {
        int rows = 1 + (int)(MathF.Min(outline.X.Length(), outline.Y.Length()) / 3);
        bool isGreen = outline.Paint.Rgb.Y > 1.15f * MathF.Max(outline.Paint.Rgb.X, outline.Paint.Rgb.Z);
        string kind = line.Choice("floor", isGreen ? "lawn" : "paving", s_floors);
        bool isLawn = kind is not ("paving" or "tiles" or "bricks");
        Part floor = At(line, top);
        floor.Tint = p => (Maths.Noise(p.X * 0.13f + 40, p.Z * 0.13f + 40) - 0.5f) * (isLawn ? 0.3f : 0.2f);
        floor.Grid(sides, rows, true, (c, r) => outline.At(c * MathF.Tau / sides) * (1 - r / (float)rows), (_, _) => outline.Paint,
            upward: true);
        floor.AddTo(Piece(Enum.Parse<Surface>(kind, ignoreCase: true)));
    }

    /// <summary>Tufts and drifts of flowers, thicker toward the edge, give the eye a measure for speed.</summary>
    private void Plants(RecipeLine line, float top, Ring outline)
    {
        (Part plants, Random chance) = (At(line, top, 90), ChanceOf(line));
        Paint blade = line.Paint("blade", "leaf2");
        Paint[] flowers = [line.Paint("flower", "blossom"), Colour("cloth"), Colour("lamp")];
        float clear = line.Number("clear", 0.55f);
        for (int i = 0; i < line.Number("plants", 0); i++)
        {
            Vector3 root = outline.At(chance.NextSingle() * MathF.Tau) * float.Lerp(clear, 1, MathF.Sqrt(chance.NextSingle()));
            float size = 0.7f + chance.NextSingle() * 0.5f;
            if (i % 3 > 0) Tuft(plants, root, size, blade.Tone(chance.NextSingle() * 0.25f - 0.12f));
            for (int j = 0; j < 4 && i % 3 == 0; j++)
                Flower(plants, root + Toward(j * 97 + i * 40, 0) * (0.12f + j * 0.11f), size * (1 - j * 0.1f),
                    flowers[i / 3 % flowers.Length]);
        }
        Model piece = Piece(Surface.Plain);
        int first = piece.Vertices.Count;
        plants.AddTo(piece);

        // They are lit as the ground is, from whichever side.
        for (int i = first; i < piece.Vertices.Count; i++) piece.Vertices[i] = piece.Vertices[i] with { Normal = Vector3.UnitY };
    }

    private static void Tuft(Part part, Vector3 root, float size, Paint paint)
    {
        for (int i = 0; i < 3; i++)
        {
            Vector3 way = Toward(i * 120 + root.X * 90, 0) * size, across = Vector3.Cross(way, Vector3.UnitY) * 0.07f;
            part.Leaf(root + way * 0.04f - across, root + way * 0.04f + across,
                root + way * 0.2f + Vector3.UnitY * (0.24f + i * 0.04f) * size, paint);
        }
    }

    private static void Flower(Part part, Vector3 root, float size, Paint paint)
    {
        const int Petals = 5;
        Vector3 head = root + Vector3.UnitY * 0.08f * size;
        part.Grid(Petals, 1, true, (c, r) => head + (r == 0 ? Toward(c * 360f / Petals, 15) * 0.11f * size : default), (_, _) => paint,
            upward: true);
    }

    /// <summary>Steps from one height to another along Z; heroes walk on a ramp.</summary>
    private void BlockStairs(RecipeLine line)
    {
        float from = line.Number("top", 0), to = line.Number("to", 1), run = line.Number("run", 4), width = line.Number("width", 6) / 2;
        Paint stone = line.Paint("colour", "stone:0.2");
        int steps = (int)MathF.Ceiling(MathF.Abs(to - from) / 0.24f);
        Part part = At(line, 0, 30);
        for (int i = 0; i < steps; i++)
        {
            float height = float.Lerp(from, to, (i + (to > from ? 1 : 0)) / (float)steps), middle = -run / 2 + run * (i + 0.5f) / steps,
                half = run / steps / 2;
            part.Loft(4, 1, 0, 0, Box(new(0, height - 1.2f, middle), width, half, stone.Tone(-0.1f)), Box(new(0, height - 0.05f, middle),
                width, half, stone.Tone(i % 2 * 0.14f + 0.2f)), Box(new(0, height, middle), width - 0.05f, half - 0.03f, stone));
        }
        Matrix4x4 place = PlaceOf(line, 0);
        Solids.AddFloor(1.2f, true,
            [.. new Vector3[] { new(-width, from, -run / 2), new(width, from, -run / 2), new(width, to, run / 2), new(-width, to, run / 2) }
            .Select(corner => Vector3.Transform(corner, place))]);
        foreach (float s in (ReadOnlySpan<float>)[1, -1])
        {
            const float Half = 0.26f;
            float side = s * (width + 0.25f);
            Ring Rail(float y, float z) => new(new(side, y + 0.35f, z), new(Half, 0, 0), new(0, Half * 1.6f, 0), stone.Tone(0.2f), 5);
            part.Loft(8, 1, 0, 0, Rail(from, -run / 2 - 0.2f), Rail(to, run / 2 + 0.2f));
            Solids.AddFloor(1.2f, false, [.. new Vector3[] { new(side - Half, from + 0.77f, -run / 2 - 0.2f),
                new(side + Half, from + 0.77f, -run / 2 - 0.2f), new(side + Half, to + 0.77f, run / 2 + 0.2f),
                new(side - Half, to + 0.77f, run / 2 + 0.2f) }.Select(corner => Vector3.Transform(corner, place))]);
        }
        part.AddTo(Things);
    }

    private void BlockPlanks(RecipeLine line)
    {
        float[] size = line.Numbers("size", 6, 12);
        float floor = line.Number("top", 0), half = size[0] / 2, end = size[1] / 2;
        Paint wood = line.Paint("colour", "wood"), post = wood.Tone(-0.15f);
        Part part = At(line, floor + line.Number("over", 0), 30);
        Random chance = ChanceOf(line);
        Brick(part, new(0, -0.4f, 0), half - 0.1f, 0.385f, end, wood.Tone(-0.35f));
        for (int i = 0; i < size[1] * 2; i++)
        {
            float z = -end + i / 2f + 0.25f, joint = (i % 3 - 1) * half * 0.45f, reach = half + chance.NextSingle() * 0.12f;
            foreach (float side in (ReadOnlySpan<float>)[reach, -reach])
            {
                Paint plank = wood.Tone(chance.NextSingle() * 0.2f + 0.04f);
                float inner = joint + MathF.Sign(side) * 0.02f;
                part.Grid(1, 1, false, (c, r) => new(c == 0 ? inner : side, 0, z + (r - 0.5f) * 0.46f), (_, _) => plank, upward: true);
            }
            if (i % 10 != 4) continue;
            foreach (float side in (ReadOnlySpan<float>)[half - 0.4f, 0.4f - half]) Pole(part, new(side, -6, z), 5.8f, 0.3f, 0.3f, post);
        }
        part.AddTo(Piece(Surface.Plain));
        Matrix4x4 place = PlaceOf(line, floor);
        Solids.AddFloor(0.5f, true, [.. new Vector3[] { new(-half, 0, -end), new(half, 0, -end), new(half, 0, end),
            new(-half, 0, end) }.Select(corner => Vector3.Transform(corner, place))]);
    }
}

namespace Vandrix.ContentTool;

// "top" is the height on which heroes stand. "over" lifts what is seen a little above it, so that overlapping grounds do not flicker.
public sealed partial class Arena
{
    private void BlockSlab(RecipeLine line)
    {
        float[] size = line.Numbers("size", 10, 10);
        Ground(line, size[0] / 2, size[1] / 2, 9);
    }

    private void BlockRound(RecipeLine line) => Ground(line, line.Number("size", 10), line.Number("size", 10), 2);

    /// <summary>Terrace, stone rim and rock below; the top is laid with squares that show distance.</summary>
    private void Ground(RecipeLine line, float x, float z, float square)
    {
        const int Sides = 32;
        float floor = line.Number("top", 0), top = floor + line.Number("over", 0), low = line.Number("low", -9);
        Paint ground = line.Paint("colour", "grass"), stone = line.Paint("stone", "stone"), rock = line.Paint("rock", "rock"), rim = stone.Tone(0.25f);
        Part body = At(line, 0, 30);
        body.Tint = p => -0.45f * Smooth(top - 0.8f, top - 7, p.Y);
        body.Loft(Sides, 1, -1, 0, Flat(low, x * 0.80f, z * 0.80f, rock, square), Flat(top - 3.2f, x * 0.93f, z * 0.93f, rock, square),
            Flat(top - 1.0f, x * 0.975f, z * 0.975f, stone, square), Flat(top - 0.42f, x * 0.985f, z * 0.985f, rim, square),
            Flat(top - 0.40f, x + 0.12f, z + 0.12f, rim, square), Flat(top - 0.06f, x + 0.12f, z + 0.12f, rim, square), Flat(top, x, z, rim, square),
            Flat(top, x - 0.55f, z - 0.55f, ground.Tone(-0.10f), square), Flat(top, x * 0.5f, z * 0.5f, ground.Tone(-0.10f), square)).AddTo(_piece);
        Matrix4x4 place = PlaceOf(line, floor);
        Ring edge = Flat(0, x, z, ground, square);
        Solids.AddFloor(MathF.Min(floor - low, 2.5f), true, [.. Enumerable.Range(0, Sides).Select(i => Vector3.Transform(edge.At(i * MathF.Tau / Sides), place))]);
        Squares(line, top + 0.015f, x, z, square, ground);
        Plants(line, top, x, z);
    }

    private void Squares(RecipeLine line, float top, float x, float z, float square, Paint ground)
    {
        const float Cell = 3, Gap = 0.05f;
        bool IsInside(float px, float pz) => MathF.Pow(MathF.Abs(px) / (x - 0.6f), square) + MathF.Pow(MathF.Abs(pz) / (z - 0.6f), square) <= 1;
        Part squares = At(line, top);
        for (int i = -(int)(x / Cell) - 1; i <= x / Cell; i++)
            for (int j = -(int)(z / Cell) - 1; j <= z / Cell; j++)
            {
                float left = i * Cell, near = j * Cell;
                if (!IsInside(left, near) || !IsInside(left + Cell, near) || !IsInside(left, near + Cell) || !IsInside(left + Cell, near + Cell)) continue;
                Paint tone = ground.Tone(((i * 7 + j * 13) & 3) * 0.035f - 0.03f);
                squares.Grid(1, 1, false, (c, r) => new(left + Gap + c * (Cell - 2 * Gap), 0, near + Gap + r * (Cell - 2 * Gap)), (_, _) => tone, upward: true);
            }
        squares.AddTo(_piece);
    }

    /// <summary>Tufts and flowers, thicker toward the edge, give the eye a measure for speed.</summary>
    private void Plants(RecipeLine line, float top, float x, float z)
    {
        (Part plants, Random random) = (At(line, top, 70), new Random(11));
        Paint blade = line.Paint("blade", "leaf2"), flower = line.Paint("flower", "blossom");
        for (int i = 0; i < line.Number("plants", 0); i++)
        {
            float angle = random.NextSingle() * MathF.Tau, far = 0.92f * MathF.Sqrt(0.15f + 0.85f * random.NextSingle()), size = 0.7f + random.NextSingle() * 0.6f;
            float px = Math.Clamp(MathF.Sin(angle) * far * 1.3f, -0.93f, 0.93f) * x, pz = Math.Clamp(MathF.Cos(angle) * far * 1.3f, -0.93f, 0.93f) * z;
            for (int j = 0; j < 3; j++)
            {
                (float s, float c) = MathF.SinCos(j * 2.1f + i);
                Vector3 root = new(px + s * 0.06f, 0, pz + c * 0.06f), tip = root + new Vector3(s * 0.16f, 0.42f, c * 0.16f) * size;
                plants.Loft(4, 1, -1, -1, new Ring(root, new(0.05f * size, 0, 0), new(0, 0, 0.05f * size), blade), new Ring(tip, new(0.004f, 0, 0), new(0, 0, 0.004f), blade));
            }
            if (i % 4 == 0) plants.Loft(6, 1, 0.4f, 0.4f, Flat(0.36f * size, 0.07f, 0.07f, flower, 2, px, pz), Flat(0.46f * size, 0.10f, 0.10f, flower, 2, px, pz));
        }
        plants.AddTo(_piece);
    }

    /// <summary>Steps from one height to another along Z; heroes walk on a ramp.</summary>
    private void BlockStairs(RecipeLine line)
    {
        float from = line.Number("top", 0), to = line.Number("to", 1), run = line.Number("run", 4), width = line.Number("width", 6) / 2;
        Paint stone = line.Paint("colour", "stone");
        int steps = (int)MathF.Ceiling(MathF.Abs(to - from) / 0.24f);
        Part part = At(line, 0, 30);
        for (int i = 0; i < steps; i++)
        {
            float height = float.Lerp(from, to, (i + (to > from ? 1 : 0)) / (float)steps), middle = -run / 2 + run * (i + 0.5f) / steps, half = run / steps / 2;
            part.Loft(4, 1, 0, 0, Box(new(0, height - 1.2f, middle), width, half, stone.Tone(-0.1f)),
                Box(new(0, height - 0.05f, middle), width, half, stone.Tone(i % 2 * 0.12f + 0.1f)), Box(new(0, height, middle), width - 0.05f, half - 0.03f, stone));
        }
        Matrix4x4 place = PlaceOf(line, 0);
        Solids.AddFloor(1.2f, true, [.. new Vector3[] { new(-width, from, -run / 2), new(width, from, -run / 2), new(width, to, run / 2), new(-width, to, run / 2) }
            .Select(corner => Vector3.Transform(corner, place))]);
        foreach (float s in (ReadOnlySpan<float>)[1, -1])
        {
            const float Half = 0.26f;
            float side = s * (width + 0.25f);
            Ring Rail(float y, float z) => new(new(side, y + 0.35f, z), new(Half, 0, 0), new(0, Half * 1.6f, 0), stone.Tone(0.2f), 5);
            part.Loft(8, 1, 0, 0, Rail(from, -run / 2 - 0.2f), Rail(to, run / 2 + 0.2f));
            Solids.AddFloor(1.2f, false, [.. new Vector3[] { new(side - Half, from + 0.77f, -run / 2 - 0.2f), new(side + Half, from + 0.77f, -run / 2 - 0.2f),
                new(side + Half, to + 0.77f, run / 2 + 0.2f), new(side - Half, to + 0.77f, run / 2 + 0.2f) }.Select(corner => Vector3.Transform(corner, place))]);
        }
        part.AddTo(_piece);
    }

    private void BlockPlanks(RecipeLine line)
    {
        float[] size = line.Numbers("size", 6, 12);
        float floor = line.Number("top", 0), half = size[0] / 2, end = size[1] / 2;
        Paint wood = line.Paint("colour", "wood"), post = wood.Tone(-0.15f);
        Part part = At(line, floor + line.Number("over", 0), 30);
        for (int i = 0; i < (int)size[1]; i++)
        {
            float z = -end + i + 0.5f;
            part.Loft(4, 1, 0, 0, Box(new(0, -0.25f, z), half, 0.46f, wood), Box(new(0, 0, z), half - i % 3 * 0.12f, 0.44f, wood.Tone(i % 3 * 0.06f - 0.05f)));
            if (i % 5 != 2) continue;
            foreach (float side in (ReadOnlySpan<float>)[half, -half])
            {
                part.Loft(8, 1, 0, 0.4f, Flat(-9, 0.32f, 0.32f, wood.Tone(-0.4f), 2, side, z), Flat(0.7f, 0.30f, 0.30f, post, 2, side, z));
                Block(line, new(side, 0, z), 0.26f, 0.26f, 0.8f);
            }
        }
        part.AddTo(_piece);
        Matrix4x4 place = PlaceOf(line, floor);
        Solids.AddFloor(0.5f, true, [.. new Vector3[] { new(-half, 0, -end), new(half, 0, -end), new(half, 0, end), new(-half, 0, end) }.Select(corner => Vector3.Transform(corner, place))]);
    }
}

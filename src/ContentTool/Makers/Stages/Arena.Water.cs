namespace Vandrix.ContentTool;

// Water that stands, and water that carries whoever wades in it.
public sealed partial class Arena
{
    /// <summary>What turns, runs or swings by itself: seen only, and told from its own place.</summary>
    /// <param name="Words">its components</param>
    public sealed record Mover(Model Model, Surface Surface, Vector3 Place, float Yaw, string Words)
    {
        public float Size { get; init; } = 1;
    }

    /// <summary>Ground that carries heroes toward its own +Z.</summary>
    /// <param name="Size">its width, height and length</param>
    /// <param name="Speed">metres a second</param>
    public sealed record Belt(Vector3 Place, float Yaw, Vector3 Size, float Speed);

    public List<Mover> Movers { get; } = [];
    public List<Belt> Belts { get; } = [];

    private float YawOf(RecipeLine line) => line.Number("turn", 0) + (IsTwin ? 180 : 0);
    private Vector3 PointOf(RecipeLine line, float height) => PlaceOf(line, height).Translation;

    /// <summary>A wooden channel that leads along Z, with its water up to the ankles.</summary>
    private void BeltWater(RecipeLine line)
    {
        const float Depth = 0.1f, Board = 0.16f;
        float[] size = line.Numbers("size", 5, 20);
        float top = line.Number("top", 0), half = size[0] / 2, end = size[1] / 2, speed = line.Number("speed", 3.5f);
        Paint wood = line.Paint("wood", "wood"), water = line.Paint("colour", "water");
        Part channel = At(line, top, 30);
        Brick(channel, new(0, -0.7f, 0), half, 0.72f, end, wood.Tone(-0.3f));
        foreach (float side in s_sides)
        {
            Brick(channel, new(side * (half - Board / 2), -0.5f, 0), Board, 0.82f, end, wood.Tone(0.12f));
            for (float z = 1 - end; z < end; z += 3)
            {
                Brick(channel, new(side * (half + 0.05f), -0.9f, z), 0.14f, 1.34f, 0.17f, wood);
                Pole(channel, new(side * (half - 0.3f), -7, z), 6.4f, 0.26f, 0.26f, wood.Tone(-0.2f));
            }
        }
        channel.AddTo(Things);
        Model strip = Strip(half - Board, end, Depth, water);
        Vector3 place = PointOf(line, top);
        Movers.Add(new Mover(strip, Surface.Stream, place, YawOf(line), $" | KyBeltConveyorUV m_BeltConveyor=/Belts/{Belts.Count + 1}"));
        Belts.Add(new Belt(place, YawOf(line), new Vector3(size[0], 3, size[1]), speed));
        Matrix4x4 floor = PlaceOf(line, top);
        Solids.AddFloor(0.5f, true, [.. new Vector3[] { new(-half, 0, -end), new(half, 0, -end), new(half, 0, end),
            new(-half, 0, end) }.Select(corner => Vector3.Transform(corner, floor))]);
    }

    /// <summary>A level plate whose picture runs along Z.</summary>
    private static Model Strip(float half, float end, float height, Paint paint)
    {
        var strip = new Part(s_fixed) { Crease = 80 };
        int rows = (int)MathF.Ceiling(end);
        strip.Grid(1, rows, false, (c, r) => new(c == 0 ? -half : half, height, float.Lerp(-end, end, r / (float)rows)), (_, _) => paint,
            upward: true);
        var model = new Model();
        strip.AddTo(model);
        for (int i = 0; i < model.Vertices.Count; i++)
            model.Vertices[i] =
                model.Vertices[i] with { Uv = new Vector2(model.Vertices[i].Position.X, -model.Vertices[i].Position.Z) / 8 };
        return model;
    }

    /// <summary>A lake as far as "reach", below the field's edge.</summary>
    private void SeaLake(RecipeLine line)
    {
        const int Sides = 24, Rows = 6;
        float top = line.Number("top", -2), reach = line.Number("reach", 500);
        Paint water = line.Paint("colour", "water"), far = line.Paint("away", "water");
        // The water near the field shows its waves; beyond it is a plain colour that ends in the fog.
        Part near = At(line, top), rest = At(line, top - 0.05f);
        near.Grid(Sides, Rows, true, (c, r) => Toward(c * 360f / Sides, 0) * (95 * (1 - r / (float)Rows)), (_, _) => water, upward: true)
            .AddTo(Piece(Surface.Water));
        rest.Grid(Sides, Rows, true, (c, r) => Toward(c * 360f / Sides, 0) * float.Lerp(reach, 92, r / (float)Rows),
            (_, r) => far.Mix(water, r / (float)Rows), upward: true).AddTo(Piece(Surface.Far));
    }

    /// <summary>A mill's wheel, half in the water, which turns about its X.</summary>
    private void WheelWater(RecipeLine line)
    {
        float radius = line.Number("size", 5), top = line.Number("top", 2), half = line.Number("width", 2.2f) / 2;
        Paint wood = line.Paint("colour", "wood"), board = wood.Tone(0.25f), iron = Colour("shutter");
        var wheel = new Part(s_fixed) { Crease = 30 };
        const int Spokes = 12;
        foreach (float side in s_sides)
            for (int i = 0; i < Spokes; i++)
            {
                Vector3 Rim(float step, float share) => Upright(i + step, Spokes) * radius * share + Vector3.UnitX * side * half;
                Rod(wheel, Rim(0, 0.97f), Rim(1, 0.97f), 0.16f, wood);
                Rod(wheel, Rim(0, 0.72f), Rim(1, 0.72f), 0.11f, wood.Tone(-0.1f));
                if (i % 2 == 0) Rod(wheel, Rim(0, 0.05f), Rim(0, 0.97f), 0.14f, wood.Tone(0.1f));
            }
        for (int i = 0; i < Spokes; i++)
        {
            Vector3 outer = Upright(i, Spokes) * radius * 1.06f, inner = Upright(i - 0.25f, Spokes) * radius * 0.74f;
            Sail(wheel, outer - Vector3.UnitX * half, outer + Vector3.UnitX * half, inner + Vector3.UnitX * half,
                inner - Vector3.UnitX * half, 0, (_, _) => board);
        }
        Rod(wheel, Vector3.UnitX * (-half - 0.9f), Vector3.UnitX * (half + 0.9f), 0.4f, iron);
        var model = new Model();
        wheel.AddTo(model);
        Movers.Add(new Mover(model, Surface.Things, PointOf(line, top), YawOf(line),
            $" | KyRotateThis m_rotSpeedX={line.Number("speed", 24)}"));
        Part stand = At(line, top);
        foreach (float side in s_sides)
        {
            Vector3 hub = Vector3.UnitX * side * (half + 0.7f);
            foreach (float foot in s_sides)
                Rod(stand, hub, hub + new Vector3(side * 0.2f, -top - 4, foot * 2.4f), 0.28f, wood.Tone(-0.15f));
        }
        stand.AddTo(Things);
    }

    private static Vector3 Upright(float step, int of)
    {
        (float s, float c) = MathF.SinCos(step * MathF.Tau / of);
        return new Vector3(0, c, s);
    }
}

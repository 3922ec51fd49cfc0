namespace Vandrix.ContentTool;

// Floors that fall away and come back.
public sealed partial class Arena
{
    /// <summary>So many pieces has each; its clips move them.</summary>
    public const int FloorPieces = 4;

    /// <summary>A falling floor: a side near blue, and its twin near red. The piece at the side's own +Z end falls first.</summary>
    /// <param name="Model">one piece, told from its middle</param>
    public sealed record LooseFloor(RecipeLine Line, float Width, float Length, Model Model)
    {
        public List<(Vector3 Place, float Yaw)> Sides { get; } = [];
    }

    public List<LooseFloor> Floors { get; } = [];

    /// <summary>
    /// A sheet of ice. Times are in seconds: until it breaks "first", how long it stays "open", and "closed" from then on.
    /// </summary>
    private void FloorIce(RecipeLine line)
    {
        float[] size = line.Numbers("size", 8, 10);
        float top = line.Number("top", 0);
        LooseFloor? floor = Floors.Find(made => made.Line == line);
        if (floor is null) Floors.Add(floor = new LooseFloor(line, size[0], size[1], Floe(size[0] / 2, size[1] / FloorPieces / 2)));
        floor.Sides.Add((PointOf(line, top), YawOf(line)));
        foreach (string time in (ReadOnlySpan<string>)["first", "open", "closed"]) line.Number(time, 0);
        Matrix4x4 place = PlaceOf(line, top);
        Solids.AddLooseFloor([.. new Vector3[] { new(-size[0] / 2, 0, -size[1] / 2), new(size[0] / 2, 0, -size[1] / 2),
            new(size[0] / 2, 0, size[1] / 2), new(-size[0] / 2, 0, size[1] / 2) }.Select(corner => Vector3.Transform(corner, place))]);
    }

    private Model Floe(float x, float z)
    {
        Paint ice = Colour("ice"), pale = ice.Tone(0.5f);
        var floe = new Part(s_fixed) { Crease = 30 };
        floe.Loft(16, 1, -1, 0, Flat(-0.7f, x * 0.92f, z * 0.84f, ice.Tone(-0.15f), 5), Flat(-0.12f, x * 0.985f, z * 0.96f, pale, 7),
            Flat(0.02f, x * 0.97f, z * 0.92f, ice, 7));
        // Cracks and a drift of snow, so that it does not look like a board.
        foreach ((float from, float to, float bend) in (ReadOnlySpan<(float, float, float)>)[(-0.8f, -0.1f, 0.5f), (0.05f, 0.75f, -0.4f)])
            floe.Leaf(new(x * from, 0.03f, z * bend), new(x * from, 0.03f, z * bend + 0.12f), new(x * to, 0.03f, -z * bend), pale);
        var model = new Model();
        floe.AddTo(model);
        return model;
    }

    /// <summary>The foot of a signal, and its disc: one side says that the way is free, the other that it is not.</summary>
    private void SignalPost(RecipeLine line)
    {
        Paint wood = Colour("wood"), snow = Colour("cloth");
        Part part = At(line, 0, 30);
        Lathe(part, default, 8, (0, 0.34f, Colour("stone")), (0.3f, 0.3f, wood), (0.32f, 0.12f, wood), (2.3f, 0.1f, wood));
        Ball(part, new(0, 0.34f, 0), 0.32f, snow, 0.6f);
        part.AddTo(Things);
    }

    private void SignalDisc(RecipeLine line)
    {
        const int Sides = 16;
        Part part = At(line, 0, 30);
        Vector3 Rim(float radius, float z, int i)
        {
            (float s, float c) = MathF.SinCos(i * MathF.Tau / Sides);
            return new Vector3(c * radius, s * radius, z);
        }
        foreach (float side in s_sides)
        {
            Paint face = side > 0 ? Colour("leaf2") : Colour("fruit");
            part.Grid(Sides, 1, true, (c, r) => Rim(r * 0.62f, side * 0.07f, c), (_, _) => face);
            part.Grid(Sides, 1, true, (c, r) => Rim(0.62f + r * 0.12f, side * 0.07f, c), (_, _) => Colour("cloth"));
            part.Grid(Sides, 1, true, (c, r) => Rim(r * 0.22f, side * 0.09f, c), (_, _) => Colour("cloth"));
        }
        part.Grid(Sides, 1, true, (c, r) => Rim(0.74f, r * 0.14f - 0.07f, c), (_, _) => Colour("wood"));
        part.AddTo(Things);
    }
}

namespace Vandrix.ContentTool;

// Five outlines that nobody confuses: sails, vanes, a great lantern, an arch with a bell, a bent arm. All face +Z.
public sealed partial class Arena
{
    private const float LegReach = 5.2f;
    private static readonly Vector3[] s_legs = [new(1, 0, 1), new(1, 0, -1), new(-1, 0, -1), new(-1, 0, 1)];

    private void Ship(Part part)
    {
        Paint wood = Colour("wood"), cloth = Colour("cloth"), owner = Colour("team");
        Hull(part, 9, wood, Colour("shutter"));
        Brick(part, new(-5.2f, -0.2f, 0), 1.7f, 2.1f, 1.6f, cloth);
        Gable(part, new(-5.2f, 1.8f, 0), 2, 2, 0.9f, Colour("roof"));
        Pole(part, new(0, -1, 0), 18, 0.42f, 0.18f, wood);
        foreach ((float y, float half) in (ReadOnlySpan<(float, float)>)[(14.3f, 3.1f), (9, 4.5f)])
        {
            Rod(part, new(-half, y, 0.4f), new(half, y, 0.4f), 0.14f, wood);
            Sail(part, new(-half * 0.92f, y, 0.5f), new(half * 0.92f, y, 0.5f), new(half * 1.05f, y - 4.4f, 0.7f),
                new(-half * 1.05f, y - 4.4f, 0.7f), 1.1f, (u, _) => (int)(u * 5) % 2 == 1 ? owner : cloth);
        }
        foreach (float side in s_sides) Rod(part, new(0, 16, 0), new(side * 9, 1.6f, 0), 0.04f, wood.Tone(-0.4f));
        part.Leaf(new(1.2f, 13.4f, 0), new(4.9f, 2.6f, 0), new(8.4f, 2.4f, 0), cloth);
        Pennant(part, new(0, 17, 0), 3, owner);
    }

    /// <summary>A boat that lies along X, with its deck at height 0.</summary>
    private void Hull(Part part, float half, Paint wood, Paint stripe)
    {
        const int Sides = 16;
        (float Y, float Width, Paint Paint)[] strakes =
        [
            (-0.36f, 0.05f, wood.Tone(-0.2f)), (-0.27f, 0.66f, wood.Tone(-0.05f)), (-0.14f, 0.9f, wood.Tone(0.1f)), (-0.04f, 0.98f, stripe),
            (0.04f, 1, Colour("cloth")), (0.06f, 0.98f, Colour("cloth")), (0.06f, 0.92f, wood), (-0.02f, 0.9f, wood.Tone(0.25f)),
            (-0.02f, 0, wood),
        ];
        Vector3 At(int side, int row)
        {
            Vector3 way = Toward(side * 360f / Sides, 0) * strakes[row].Width;
            return new Vector3(way.X, strakes[row].Y + MathF.Pow(way.X, 4) * 0.14f, way.Z * (0.32f - 0.12f * way.X * way.X)) * half;
        }
        part.Grid(Sides, strakes.Length - 1, true, At, (_, row) => strakes[row].Paint);
    }

    private void Mill(Part part, Land land)
    {
        Paint wood = Colour("wood"), wall = Colour("cloth"), roof = Colour("roof"), stone = Colour("stone"), owner = Colour("team");
        Lathe(part, default, 10, (-1, 3.3f, stone), (1.6f, 3.1f, wall), (1.62f, 2.9f, wall), (4.6f, 2.6f, wood), (4.62f, 3.4f, wood),
            (4.9f, 3.4f, wood), (4.92f, 2.5f, wall), (8.6f, 2.1f, owner), (9.6f, 2, roof), (9.62f, 2.6f, roof),
            (11.2f, 1.8f, roof.Tone(0.1f)), (12.8f, 0.1f, roof));
        Brick(part, new(0, 0, 3), 0.7f, 2.5f, 0.25f, Colour("shutter"));
        Brick(part, new(0, 6.2f, 2.2f), 0.4f, 1.1f, 0.2f, Colour("lamp"));
        Pole(part, new(0, 12.5f, 0), 2.4f, 0.08f, 0.06f, wood);
        Pennant(part, new(0, 14.9f, 0), 2.4f, owner);
        Rod(part, new(0, 10, 1.5f), new(0, 10, 3.9f), 0.3f, wood);

        land.Hub = Vector3.Transform(new Vector3(0, 10, 3.7f), part.Place);
        var wheel = new Part(s_fixed) { Crease = 40 };
        for (int i = 0; i < 4; i++)
        {
            (float s, float c) = MathF.SinCos(i * 90 * Degree);
            Vector3 way = new(s, c, 0), side = new(c, -s, 0);
            Rod(wheel, default, way * 7.4f, 0.14f, wood);
            Sail(wheel, way * 1.5f, way * 7.2f, way * 7.2f + side * 2.1f, way * 1.5f + side * 1.5f, 0, (u, _) => u > 0.8f ? roof : wall);
        }
        wheel.AddTo(land.Wheel);
    }

    private void GreatLamp(Part part)
    {
        Paint wood = Colour("wood"), stone = Colour("stone").Tone(0.4f), roof = Colour("roof"), brass = Colour("lamp"),
            owner = Colour("team");
        Paint iron = Colour("shutter");
        foreach ((int i, Vector3 leg) in s_legs.Index())
        {
            Vector3 foot = leg * LegReach, next = s_legs[(i + 1) % s_legs.Length];
            Ring Leg(float y, float reach, float radius) => Round(leg * reach + Vector3.UnitY * y, radius, iron);
            Lathe(part, foot, 8, (0, 0.78f, stone), (0.3f, 0.76f, stone), (0.34f, 0.58f, stone.Tone(-0.08f)), (1.5f, 0.52f, stone),
                (1.54f, 0.66f, stone), (1.8f, 0.66f, brass), (1.82f, 0.4f, brass), (2.1f, 0.36f, brass));
            part.Loft(6, 3, -1, -1, Leg(1.8f, LegReach, 0.3f), Leg(6, 4.9f, 0.26f), Leg(9.2f, 3.5f, 0.22f), Leg(11.2f, 1.3f, 0.2f));
            Ball(part, leg * 4.75f + Vector3.UnitY * 6.6f, 0.42f, brass);
            Flags(part, leg * 4.75f + Vector3.UnitY * 6.6f, next * 4.75f + Vector3.UnitY * 6.6f, 0.7f, [owner, Colour("cloth")]);
        }
        Lathe(part, default, 12, (10.6f, 1.2f, iron), (11.1f, 2.3f, brass), (11.5f, 2.45f, iron), (11.55f, 1.7f, owner), (13, 2.15f, owner),
            (14.3f, 2.1f, brass), (14.35f, 3.2f, roof), (14.7f, 3.1f, roof), (15.6f, 1.7f, roof.Tone(0.12f)), (17.2f, 0.3f, brass),
            (17.6f, 0.5f, brass), (18.4f, 0.02f, brass));
        for (int i = 0; i < 6; i++)
        {
            Vector3 way = Toward(i * 60 + 30, 0);
            Rod(part, way * 1.9f + Vector3.UnitY * 11.5f, way * 2.3f + Vector3.UnitY * 14.35f, 0.11f, wood);
            Lantern(part, way * 3 + Vector3.UnitY * 13.6f, 1.2f);
        }
    }

    private void BellGate(Part part)
    {
        Paint wood = Colour("wood"), stone = Colour("stone"), wall = Colour("cloth"), brass = Colour("lamp"), owner = Colour("team");
        foreach (float side in s_sides)
        {
            Brick(part, new(side * 3, -1, 0), 1.2f, 3, 1.4f, stone);
            Brick(part, new(side * 3, 2, 0), 0.9f, 9, 1.1f, wall);
            Brick(part, new(side * 3, 5.6f, 0), 1.05f, 0.4f, 1.25f, stone);
            Rod(part, new(side * 2.4f, 8.6f, 0), new(side * 0.9f, 10.6f, 0), 0.22f, wood);
            Sail(part, new(side * 3 - 0.65f, 10.3f, 1.2f), new(side * 3 + 0.65f, 10.3f, 1.2f), new(side * 3 + 0.65f, 6.4f, 1.3f),
                new(side * 3 - 0.65f, 6.4f, 1.3f), 0, (_, _) => owner);
        }
        Brick(part, new(0, 10.5f, 0), 4.2f, 0.9f, 1.3f, wood);
        part.Loft(4, 1, 0, 0, Box(new(0, 11.4f, 0), 3.9f, 1.7f, wall), Box(new(0, 13.6f, 0), 3.9f, 0.02f, wall));
        Gable(part, new(0, 11.1f, 0), 4.8f, 2.4f, 2.7f, Colour("roof"));
        Lathe(part, default, 12, (6, 1.9f, brass.Tone(-0.1f)), (6.4f, 1.7f, brass), (7.2f, 1.3f, brass), (8.8f, 1.05f, brass),
            (9.4f, 0.6f, brass), (9.5f, 0.2f, wood), (10.6f, 0.2f, wood));
        Ball(part, new(0, 5.7f, 0), 0.45f, wood);
        Pole(part, new(0, 13.8f, 0), 2.2f, 0.08f, 0.06f, wood);
        Pennant(part, new(0, 16, 0), 2.4f, owner);
    }

    private void Crane(Part part)
    {
        Paint wood = Colour("wood"), stone = Colour("stone"), roof = Colour("roof"), owner = Colour("team");
        Lathe(part, default, 8, (-1, 3.2f, stone), (1.4f, 3, Colour("cloth")), (1.42f, 2.6f, Colour("cloth")), (4.6f, 2.5f, roof),
            (4.62f, 3.3f, roof), (6.6f, 0.7f, roof));
        Brick(part, new(0, 0, 2.7f), 0.7f, 2.8f, 0.3f, Colour("shutter"));
        Pole(part, new(0, 6, 0), 10.5f, 0.6f, 0.35f, wood);
        Rod(part, new(-3.8f, 11.6f, 0), new(7.6f, 15.2f, 0), 0.34f, wood);
        Rod(part, new(0, 8.4f, 0), new(4.6f, 14.1f, 0), 0.22f, wood);
        Rod(part, new(0, 16.3f, 0), new(7.4f, 15.4f, 0), 0.05f, wood.Tone(-0.4f));
        Rod(part, new(7.2f, 11, 0), new(7.2f, 15, 0), 0.06f, wood.Tone(-0.4f));
        Lathe(part, new(7.2f, 7.6f, 0), 8, (0, 0.9f, roof), (0.3f, 1.1f, owner), (2.3f, 1.55f, roof), (2.35f, 2, roof), (3.5f, 0.1f, roof));
        Brick(part, new(-3.6f, 9.4f, 0), 1.1f, 2.1f, 0.9f, stone);
        Pennant(part, new(0, 18.4f, 0), 3, owner);
        Pole(part, new(0, 16.4f, 0), 2, 0.08f, 0.06f, wood);
    }
}

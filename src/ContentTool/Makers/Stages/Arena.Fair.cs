namespace Vandrix.ContentTool;

// A fair's great things: fountain, wheel, roundabout and gates.
public sealed partial class Arena
{
    /// <summary>
    /// A basin that one can wade in, with a nozzle in its middle and eight around. Its water is a template of battle/lounge.
    /// </summary>
    private void FairFountain(RecipeLine line)
    {
        const int Sides = 32, Nozzles = 8;
        float radius = line.Number("size", 6.4f), top = line.Number("top", 0);
        Paint stone = line.Paint("colour", "stone"), pale = stone.Tone(0.55f), water = Colour("water"), brass = Colour("lamp"),
            dark = stone.Tone(-0.3f);
        Part part = At(line, top, 30);
        Lathe(part, default, Sides, (0.02f, radius + 1.3f, stone), (0.1f, radius + 1.2f, pale), (0.12f, radius + 0.5f, stone.Tone(0.3f)),
            (0.24f, radius + 0.42f, pale), (0.25f, radius, pale), (0.04f, radius - 0.05f, stone));
        Lathe(part, default, 16, (0, 1.75f, stone), (0.2f, 1.7f, pale), (0.21f, 1.3f, stone.Tone(0.2f)), (0.3f, 1.2f, brass),
            (0.31f, 0.5f, brass), (0.2f, 0.4f, dark), (0.2f, 0, dark));
        for (int i = 0; i < Nozzles; i++)
        {
            Vector3 foot = Toward((i + 0.5f) * 360f / Nozzles, 0) * (radius * 0.66f);
            Lathe(part, foot, 8, (0, 0.5f, stone), (0.12f, 0.46f, pale), (0.13f, 0.3f, brass), (0.2f, 0.22f, brass), (0.2f, 0, dark));
            Lampion(part, Toward(i * 360f / Nozzles, 0) * (radius + 0.85f) + Vector3.UnitY * 0.32f, 0.2f, brass, 0.8f);
        }
        part.AddTo(Things);
        Part pool = At(line, top + 0.1f);
        pool.Grid(Sides, 4, true, (c, r) => Toward(c * 360f / Sides, 0) * (radius * (1 - r / 4f)),
            (_, r) => water.Tone(0.16f - r * 0.05f), upward: true);
        pool.AddTo(Piece(Surface.Water));
    }

    /// <summary>It turns about its Z, and every cabin is a lampion.</summary>
    private void FairWheel(RecipeLine line)
    {
        const int Cabins = 12;
        float radius = line.Number("size", 16), top = line.Number("top", 0), hub = radius + 4;
        Paint wood = line.Paint("colour", "cloth"), dark = Colour("shutter"), brass = Colour("lamp");
        Paint[] papers = [Colour("fruit"), Colour("lamp"), Colour("blossom"), Colour("cloth")];
        var wheel = new Part(s_fixed) { Crease = 40 };
        var lit = new Part(s_fixed);
        foreach (float side in s_sides)
            for (int i = 0; i < Cabins * 2; i++)
            {
                Vector3 On(float step, float share, float z) =>
                    Vector3.Transform(Upright(step, Cabins * 2), s_toFront) * radius * share + Vector3.UnitZ * z;
                Rod(wheel, On(i, 1, side * 1.2f), On(i + 1, 1, side * 1.2f), 0.22f, wood);
                Rod(wheel, On(i, 0.72f, side * 1.1f), On(i + 1, 0.72f, side * 1.1f), 0.12f, dark);
                if (i % 2 == 0) Rod(wheel, On(i, 0.05f, side * 0.8f), On(i, 1, side * 1.2f), 0.13f, wood.Tone(-0.1f));
                else Rod(wheel, On(i, 0.72f, side * 1.1f), On(i, 1, side * 1.2f), 0.09f, dark);
                Ball(lit, On(i + 0.5f, 1.03f, side * 1.45f), 0.26f, brass.Tone(0.25f), 1, 6, 2);
                if (side < 0 || i % 2 > 0) continue;
                Rod(wheel, On(i, 1, -1.2f), On(i, 1, 1.2f), 0.15f, dark);
                Ball(lit, On(i, 1, 0), radius * 0.115f, papers[i / 2 % papers.Length].Tone(0.1f), 0.95f, 12, 5);
            }
        foreach (float side in s_sides)
        {
            Disc(wheel, Vector3.UnitZ * (side * 1.3f), 1.7f, 0.3f, dark);
            Disc(lit, Vector3.UnitZ * (side * 1.7f), 1.1f, 0.12f, brass);
        }
        AddMover(line, wheel, Surface.Things, top + hub, "m_rotSpeedZ=-5");
        AddMover(line, lit, _isEvening ? Surface.Lamps : Surface.Things, top + hub, "m_rotSpeedZ=-5");

        Part stand = At(line, top);
        foreach (float side in s_sides)
            foreach (float foot in s_sides)
                Rod(stand, new(0, hub, side * 2.4f), new(foot * radius * 0.55f, -2, side * 4.4f), 0.5f, wood.Tone(-0.18f));
        Brick(stand, new(0, -0.4f, 0), radius * 0.72f, 1, 5, Colour("roof"));
        Brick(stand, new(0, 0.6f, 0), radius * 0.75f, 0.25f, 5.3f, wood);
        stand.AddTo(Things);
    }

    /// <summary>Geese in place of horses.</summary>
    private void FairRoundabout(RecipeLine line)
    {
        const int Geese = 7, Gores = 14;
        float top = line.Number("top", 0);
        Paint roof = line.Paint("colour", "roof"), cloth = Colour("cloth"), brass = Colour("lamp"), wood = Colour("wood");
        var part = new Part(s_fixed) { Crease = 45 };
        var lit = new Part(s_fixed);
        Lathe(part, default, 20, (0.3f, 4.3f, wood), (0.5f, 4.3f, wood.Tone(0.25f)), (0.5f, 0, wood.Tone(0.2f)));
        Lathe(part, default, 12, (0.5f, 1.2f, cloth), (1.2f, 1.2f, roof), (1.5f, 1.05f, cloth), (3.9f, 1.05f, roof),
            (4.3f, 1.3f, brass), (4.6f, 1.3f, brass));
        (float Y, float Radius)[] outline = [(4.2f, 4.7f), (4.9f, 4.75f), (5.7f, 3), (6.7f, 1.2f), (7.6f, 0.2f)];
        Vector3 Canopy(int c, int r) =>
            Toward(c * 360f / Gores, 0) * outline[r].Radius + Vector3.UnitY * (outline[r].Y - (r == 0 ? c % 2 * 0.35f : 0));
        part.Grid(Gores, outline.Length - 1, true, Canopy, (c, r) => r == 0 ? Colour("shutter") : c % 2 == 0 ? roof : cloth);
        Ball(part, Vector3.UnitY * 7.8f, 0.35f, brass);
        for (int i = 0; i < Geese; i++)
        {
            float yaw = i * 360f / Geese;
            Vector3 seat = Toward(yaw, 0) * 3.1f + Vector3.UnitY * (1.5f + i % 2 * 0.45f), ahead = Toward(yaw + 90, 0);
            Rod(part, seat with { Y = 0.5f }, seat with { Y = 5 }, 0.06f, brass);
            Ball(part, seat, 0.55f, cloth, 0.8f, 10, 4);
            Rod(part, seat + ahead * 0.4f, seat + ahead * 0.62f + Vector3.UnitY * 0.85f, 0.13f, cloth);
            Ball(part, seat + ahead * 0.66f + Vector3.UnitY * 0.9f, 0.22f, cloth, 1, 8, 3);
            Rod(part, seat + ahead * 0.82f + Vector3.UnitY * 0.88f, seat + ahead * 1.1f + Vector3.UnitY * 0.82f, 0.07f, Colour("fruit"));
            Ball(part, seat + Vector3.UnitY * 0.42f, 0.3f, i % 2 == 0 ? roof : Colour("shutter"), 0.4f, 8, 2);
        }
        for (int i = 0; i < Geese * 2; i++)
            Ball(lit, Toward(i * 180f / Geese, 0) * 4.75f + Vector3.UnitY * 4.15f, 0.16f, brass.Tone(0.2f), 1, 6, 2);
        AddMover(line, part, Surface.Things, top, "m_rotSpeedY=18");
        AddMover(line, lit, _isEvening ? Surface.Lamps : Surface.Things, top, "m_rotSpeedY=18");
        Part foot = At(line, top);
        Lathe(foot, default, 20, (0, 4.6f, Colour("stone")), (0.3f, 4.5f, Colour("stone").Tone(0.4f)), (0.3f, 0, wood));
        foot.AddTo(Things);
        for (int i = 0; i < 3; i++)
            Solids.Boxes.Add(new Solids.Box(PointOf(line, top + 2.5f), new Vector3(8.2f, 5, 3.2f), YawOf(line) + i * 60));
    }

    /// <summary>A gate: its ring on the ground, and an arch behind that. It opens toward +Z.</summary>
    private void GateArch(RecipeLine line)
    {
        GateRing(line);
        const float Half = 3.5f, Back = -3.5f, High = 5.4f;
        float top = line.Number("top", 0);
        Paint stone = Colour("stone"), brass = Colour("lamp"), cream = Colour("cloth");
        Paint wood = line.Paint("wood", "roof"), cloth = line.Paint("colour", "fruit");
        Rosette(At(line, top + line.Number("over", 0.03f)), stone);
        Part part = At(line, top, 35);
        foreach (float side in s_sides)
        {
            var foot = new Vector3(side * Half, 0, Back);
            Lathe(part, foot, 8, (0, 0.62f, stone), (0.5f, 0.56f, stone.Tone(0.4f)), (0.55f, 0.34f, wood),
                (High, 0.27f, wood), (High, 0, wood));
            Brick(part, foot + Vector3.UnitY * 3.9f, 0.36f, 0.22f, 0.36f, brass);
            Sail(part, foot + new Vector3(-0.5f, 3.8f, 0.36f), foot + new Vector3(0.5f, 3.8f, 0.36f), foot + new Vector3(0.5f, 1.2f, 0.44f),
                foot + new Vector3(-0.5f, 1.2f, 0.44f), 0, (u, _) => u is > 0.3f and < 0.7f ? cream : cloth);
            Lampion(part, new(side * (Half + 1.25f), High - 0.55f, Back), 0.42f, brass, 1.15f);
            Rod(part, new(side * (Half + 1.25f), High - 0.1f, Back), new(side * (Half + 1.25f), High + 0.5f, Back), 0.03f, wood);
            Block(line, foot, 0.45f, 0.45f, High);
        }
        // Two beams; the upper one swings up at its ends.
        const int Steps = 10;
        Ring Beam(int i)
        {
            float x = (i * 2f / Steps - 1) * (Half + 2.1f);
            float swing = MathF.Pow(MathF.Abs(x) / (Half + 2.1f), 3);
            return new(new(x, High + 0.75f + swing * 0.75f, Back), new(0, 0.3f, 0), new(0, 0, 0.5f), cloth, 6);
        }
        part.Loft(8, 1, 0, 0, [.. Enumerable.Range(0, Steps + 1).Select(Beam)]);
        Brick(part, new(0, High - 0.85f, Back), Half + 0.7f, 0.34f, 0.24f, wood.Tone(0.1f));
        Disc(part, new(0, High - 0.1f, Back + 0.3f), 1.15f, 0.16f, brass, sides: 16);
        Disc(part, new(0, High - 0.1f, Back + 0.4f), 0.92f, 0.16f, cream, sides: 16);
        KeySign(part, new(0, High - 0.1f, Back + 0.6f), cloth);
        Flags(part, new(-Half, High - 0.9f, Back + 0.3f), new(Half, High - 0.9f, Back + 0.3f), 0.7f, [cloth, cream]);
        part.AddTo(Things);
        Fixtures.Add(("GateLights", PointOf(line, top + High - 0.1f), YawOf(line), false));
    }

    /// <summary>The key of the lands, as a sign.</summary>
    private static void KeySign(Part part, Vector3 middle, Paint paint, float size = 1)
    {
        Disc(part, middle + Vector3.UnitY * (0.34f * size), 0.3f * size, 0.06f * size, paint);
        Brick(part, middle - Vector3.UnitY * (0.62f * size), 0.08f * size, 0.75f * size, 0.07f * size, paint);
        foreach (float y in (ReadOnlySpan<float>)[-0.6f, -0.36f])
            Brick(part, middle + new Vector3(0.18f, y, 0) * size, 0.13f * size, 0.13f * size, 0.07f * size, paint);
    }

    /// <summary>
    /// A board on two posts for a picture 3.2 metres wide and 1.8 high, which is a template of battle/lounge: "of=Score" shows how the
    /// football stands.
    /// </summary>
    private void FairBoard(RecipeLine line)
    {
        float top = line.Number("top", 0);
        Paint stone = Colour("stone"), wood = Colour("wood"), frame = line.Paint("colour", "roof"), brass = Colour("lamp");
        Part part = At(line, top, 30);
        foreach (float side in s_sides)
        {
            Lathe(part, new(side * 2.05f, 0, 0), 8, (0, 0.3f, stone), (0.3f, 0.26f, stone), (0.32f, 0.14f, wood), (4.2f, 0.12f, wood),
                (4.2f, 0, wood));
            Lampion(part, new(side * 2.05f, 4.45f, 0), 0.26f, brass);
        }
        Brick(part, new(0, 1.35f, 0), 1.95f, 2.3f, 0.1f, frame);
        Gable(part, new(0, 3.62f, 0), 2.35f, 0.6f, 0.5f, frame.Tone(-0.12f));
        part.AddTo(Things);
        Block(line, default, 2.2f, 0.3f, 4);
        Fixtures.Add((line.Text("of", "Board"), Vector3.Transform(new Vector3(0, 2.5f, 0.13f), PlaceOf(line, top)), YawOf(line), false));
    }

    private void AddMover(RecipeLine line, Part part, Surface surface, float height, string turning)
    {
        var model = new Model();
        part.AddTo(model);
        Movers.Add(new Mover(model, surface, PointOf(line, height), YawOf(line), " | KyRotateThis " + turning));
    }
}

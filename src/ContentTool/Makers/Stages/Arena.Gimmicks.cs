namespace Vandrix.ContentTool;

// Walls that rise for a land's owner, roofs of cloth, and chimneys that lead to each other.
public sealed partial class Arena
{
    private const int BothEnds = 26;

    /// <summary>A clothes-horse that stands while its team holds the land.</summary>
    public sealed record RisingWall(Vector3 Place, float Yaw, int LandId, bool IsRed);

    /// <summary>A warp, by its own number and that of where it leads.</summary>
    public sealed record Chimney(Vector3 Place, float Yaw, int Id, int To);

    /// <summary>What hides those below it from above.</summary>
    public sealed record ClothRoof(Model Model, Vector3 Place, float Yaw, Vector3 Size);

    /// <summary>Where straw giants have the middle of their walk. A second one is always across from the first.</summary>
    public List<Vector3> Titans { get; } = [];

    public List<RisingWall> Walls { get; } = [];
    public List<Chimney> Chimneys { get; } = [];
    public List<ClothRoof> Roofs { get; } = [];
    public bool HasLandLamps { get; private set; }

    private void TitanStraw(RecipeLine line) => Titans.Add(PointOf(line, line.Number("top", 0)));

    /// <summary>"team" says for whom it rises; its twin rises for the other team, at the land across the field.</summary>
    private void WallWash(RecipeLine line)
    {
        int land = (int)line.Number("land", 13);
        bool isRed = line.Choice("team", "blue", "blue", "red") == "red";
        Vector3 place = PointOf(line, line.Number("top", 0));
        Walls.Add(new RisingWall(place, YawOf(line), IsTwin ? BothEnds - land : land, isRed != IsTwin));
        Part slot = At(line, line.Number("top", 0) + 0.012f, 30);
        slot.Grid(1, 1, false, (c, r) => new(c * 5.4f - 2.7f, 0, r * 0.9f - 0.45f), (_, _) => Colour("wood").Tone(-0.1f), upward: true);
        slot.AddTo(Piece(Surface.Plain));
    }

    /// <summary>Sheets sewn together, on four posts, "top" metres above the middle of the world.</summary>
    private void RoofCloth(RecipeLine line)
    {
        float[] size = line.Numbers("size", 8, 8);
        float top = line.Number("top", 6), half = size[0] / 2, end = size[1] / 2;
        Paint[] sheets = [line.Paint("colour", "roof"), Colour("cloth"), line.Paint("second", "shutter"), Colour("cloth")];
        var roof = new Part(s_fixed) { Crease = 50 };
        const int Strips = 6;
        for (int i = 0; i < Strips; i++)
        {
            float from = float.Lerp(-half, half, i / (float)Strips), to = float.Lerp(-half, half, (i + 1f) / Strips);
            Paint paint = sheets[i % sheets.Length];
            float Sag(float x, float z) => -1.1f * (1 - x * x / (half * half)) * (1 - z * z / (end * end));
            roof.Slab(1, 6, 0.06f, (u, v) =>
                {
                    (float x, float z) = (float.Lerp(from, to, u), float.Lerp(-end, end, v));
                    return new Vector3(x, Sag(x, z), z);
                }, static (_, _) => Vector3.UnitY, (_, _) => paint, paint.Tone(-0.12f));
        }
        var model = new Model();
        roof.AddTo(model);
        Roofs.Add(new ClothRoof(model, PointOf(line, top), YawOf(line), new Vector3(size[0], 0.4f, size[1])));
        Part posts = At(line, 0, 40);
        float foot = line.Number("foot", 0);
        foreach (Vector3 corner in s_legs)
            Pole(posts, new(corner.X * half, foot, corner.Z * end), top + 0.4f - foot, 0.16f, 0.1f, Colour("wood"));
        posts.AddTo(Things);
    }

    /// <summary>A small kiln with an open door, behind which one comes out of the kiln "to".</summary>
    private void WarpKiln(RecipeLine line)
    {
        float top = line.Number("top", 0);
        int id = (int)line.Number("id", 1), to = (int)line.Number("to", 2);
        // The twin has the numbers after those of the first, so that each pair stays on its own side of the field.
        int pairs = IsTwin ? 10 : 0;
        bool isAcross = line.Number("across", 0) > 0;
        Chimneys.Add(new Chimney(PointOf(line, top), YawOf(line), id + pairs, isAcross ? to + 10 - pairs : to + pairs));
        Paint brick = Colour("clay"), dark = brick.Tone(-0.25f), glow = line.Paint("colour", "lamp");
        Part part = At(line, top, 40);
        for (int i = 0; i < 5; i++)
        {
            // A horseshoe of bricks, open toward +Z.
            Brick(part, Toward(60 + i * 60, 0) * 1.75f, 0.62f, 2.5f, 0.62f, i % 2 == 0 ? brick : brick.Tone(-0.08f));
        }
        Lathe(part, default, 12, (2.4f, 2.6f, dark), (2.9f, 2.6f, brick), (4, 2.1f, brick.Tone(0.06f)), (5, 1.2f, brick), (5.6f, 0.75f, dark),
            (7.4f, 0.6f, brick), (7.5f, 0.8f, dark), (7.9f, 0.8f, glow), (7.95f, 0.4f, glow));
        part.AddTo(Things);
        Part floor = At(line, top + 0.03f);
        floor.Grid(16, 2, true, (c, r) => Toward(c * 22.5f, 0) * (1.5f - r * 0.75f), (_, r) => r == 0 ? glow : glow.Tone(0.5f),
            upward: true);
        floor.AddTo(Piece(Surface.Plain));
        Block(line, new(0, 0, -1.9f), 1.9f, 0.5f, 3);
        foreach (float side in s_sides) Block(line, new(side * 1.9f, 0, -0.4f), 0.45f, 1.2f, 3);
    }

    /// <summary>Lanterns round each land, which burn in its owner's colour.</summary>
    private void LightsLands(RecipeLine line) => HasLandLamps = true;

    /// <summary>A cord with washing that swings in the wind.</summary>
    private void LightsWash(RecipeLine line)
    {
        Vector3 from = line.Vector("from", new(0, 4, 0)), to = line.Vector("to", new(10, 4, 0)), middle = (from + to) / 2;
        float length = line.Number("length", 1.7f);
        Paint[] wash = [Colour("cloth"), line.Paint("colour", "fruit"), Colour("blossom"), Colour("cloth"), Colour("shutter").Tone(0.25f),
            Colour("leaf2")];
        var frame = new Part(s_fixed) { Crease = 70, Place = _turn };
        foreach (Vector3 end in (ReadOnlySpan<Vector3>)[from, to])
            Pole(frame, end with { Y = end.Y - 6.4f }, 7, 0.15f, 0.1f, Colour("wood"));
        Cord(frame, from, to, 0.5f);
        frame.AddTo(Things);

        // Told along X, so that it swings about its cord.
        float half = (to - from).Length() / 2, yaw = MathF.Atan2(from.Z - to.Z, to.X - from.X) / Degree;
        var cloths = new Part(s_fixed) { Crease = 60 };
        int count = Math.Max(1, (int)(half * 2 / 1.5f)), first = (int)MathF.Abs(middle.X + middle.Z);
        for (int i = 0; i < count; i++)
        {
            float width = i % 3 == 1 ? 0.62f : 0.86f;
            Vector3 On(float share) => Hang(new(-half, 0, 0), new(half, 0, 0), 0.5f, share);
            Vector3 a = On((i + 0.5f - width / 2) / count), b = On((i + 0.5f + width / 2) / count),
                down = -Vector3.UnitY * length * (0.7f + (i + first) * 7 % 5 * 0.1f);
            Paint paint = wash[(i + first) % wash.Length];
            Sail(cloths, a, b, b + down, a + down, 0, (_, _) => paint);
        }
        var model = new Model();
        cloths.AddTo(model);
        float turn = yaw + (IsTwin ? 180 : 0), seconds = 1.5f + first % 5 * 0.17f;
        Movers.Add(new Mover(model, Surface.Village, Vector3.Transform(middle, _turn), turn, FormattableString.Invariant(
            $" | RotationTween From=(-9,{turn},0) To=(11,{turn},0) Duration={seconds} Style=PingPong Ease=InOutSine")));
    }

    /// <summary>The panel of a rising wall: a frame with sheets.</summary>
    private void WallPanel(RecipeLine line)
    {
        Part part = At(line, 0, 40);
        Paint wood = Colour("wood"), sheet = line.Paint("colour", "cloth");
        foreach (float side in s_sides) Brick(part, new(side * 2.45f, 0, 0), 0.12f, 2.4f, 0.2f, wood);
        foreach (float y in (ReadOnlySpan<float>)[0.3f, 2.2f]) Brick(part, new(0, y, 0), 2.5f, 0.13f, 0.13f, wood);
        for (int i = 0; i < 4; i++)
        {
            float x = -2.3f + i * 1.16f;
            Paint paint = i % 2 == 0 ? sheet : Colour("cloth");
            Brick(part, new(x + 0.56f, 0.5f, 0), 0.54f, 1.72f, 0.1f, paint);
        }
        part.AddTo(Things);
    }
}

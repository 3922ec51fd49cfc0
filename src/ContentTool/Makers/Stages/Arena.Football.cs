namespace Vandrix.ContentTool;

// The lounge's football.
public sealed partial class Arena
{
    private const float HalfGoal = 3.2f;

    /// <summary>Turns what was told in the plane of Y and Z into that of X and Y.</summary>
    private static readonly Quaternion s_toFront = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2);

    /// <summary>Boxes that only hold the ball.</summary>
    public List<Solids.Box> BallCage { get; } = [];

    /// <summary>
    /// Lawn with its lines, a goal at each end of Z, and low boards around; "gaps" of them are left open in the middle of each long side.
    /// </summary>
    private void PitchField(RecipeLine line)
    {
        float[] size = line.Numbers("size", 20, 32);
        float half = size[0] / 2, end = size[1] / 2, gap = line.Number("gaps", 5) / 2;
        float top = line.Number("top", 0), over = line.Number("over", 0.03f);
        Lay(line, top + over, Flat(0, half + 0.9f, end + 0.9f, line.Paint("colour", "grass"), 20), 24);
        ChalkPitch(At(line, top + over + 0.012f), half, end);
        FencePitch(line, top, half + 0.7f, end + 0.7f, gap);
        foreach (float side in s_sides)
        {
            float yaw = YawOf(line) + (side > 0 ? 180 : 0);
            Fixtures.Add((side > 0 ? "GoalRed" : "GoalBlue", Vector3.Transform(new Vector3(0, 0, side * end), PlaceOf(line, top)), yaw,
                true));
        }
        Fixtures.Add(("Ball", Vector3.Transform(new Vector3(0, 0.6f, 0), PlaceOf(line, top)), YawOf(line), false));
    }

    private void ChalkPitch(Part marks, float half, float end)
    {
        const float Line = 0.11f;
        Paint chalk = Colour("cloth").Tone(0.3f);
        Box(half, -end, end);
        Stripe(-half, -Line, half, Line);
        foreach (float side in s_sides) Box(HalfGoal * 1.7f, side > 0 ? end - 5 : -end, side > 0 ? end : 5 - end);
        marks.Grid(32, 1, true, (c, r) => Toward(c * 360f / 32, 0) * (3 - Line + r * 2 * Line), (_, _) => chalk, upward: true);
        marks.Grid(12, 1, true, (c, r) => Toward(c * 360f / 12, 0) * (0.25f * (1 - r)), (_, _) => chalk, upward: true);
        marks.AddTo(Piece(Surface.Plain));

        void Stripe(float x0, float z0, float x1, float z1) =>
            marks.Grid(1, 1, false, (c, r) => new(c == 0 ? x0 : x1, 0, r == 0 ? z0 : z1), (_, _) => chalk, upward: true);

        void Box(float x, float near, float far)
        {
            foreach (float z in (ReadOnlySpan<float>)[near, far]) Stripe(-x, z - Line, x, z + Line);
            foreach (float side in s_sides) Stripe(side * x - Line, near, side * x + Line, far);
        }
    }

    /// <summary>Boards that people lean on, and a cage above them that only the ball feels.</summary>
    private void FencePitch(RecipeLine line, float top, float x, float z, float gap)
    {
        const float High = 9;
        Part boards = At(line, top, 30);
        foreach (float side in s_sides)
        {
            foreach (float part in s_sides)
            {
                AddBoard(line, top, boards, new(side * x, 0, part * gap), new(side * x, 0, part * z));
                AddBoard(line, top, boards, new(part * (HalfGoal + 0.3f), 0, side * z), new(part * x, 0, side * z));
            }
            Cage(new(side * (x + 0.4f), High / 2, 0), new(0.8f, High, z * 2 + 8));
            Cage(new(0, High / 2, side * (z + 2.6f)), new(x * 2 + 2, High, 0.8f));
            foreach (float part in s_sides)
                Cage(new(part * (x + HalfGoal + 0.2f) / 2, High / 2, side * (z + 0.3f)), new(x - HalfGoal - 0.2f, High, 0.8f));
            Cage(new(0, High / 2 + 1.4f, side * (z + 0.3f)), new(HalfGoal * 2, High - 2.8f, 0.8f));
        }
        Cage(new(0, High + 0.4f, 0), new(x * 2 + 2, 0.8f, z * 2 + 7));
        boards.AddTo(Things);

        void Cage(Vector3 middle, Vector3 reach) =>
            BallCage.Add(new Solids.Box(Vector3.Transform(middle, PlaceOf(line, top)), reach, YawOf(line)));
    }

    private void AddBoard(RecipeLine line, float top, Part boards, Vector3 from, Vector3 to)
    {
        Paint[] colours = [Colour("fruit"), Colour("cloth"), Colour("shutter"), Colour("cloth")];
        int count = Math.Max(1, (int)(Vector3.Distance(from, to) / 2.4f));
        for (int i = 0; i < count; i++)
        {
            Vector3 a = Vector3.Lerp(from, to, i / (float)count), b = Vector3.Lerp(from, to, (i + 1f) / count), along = (b - a) / 2;
            Vector3 across = Vector3.Cross(Unit(along), Vector3.UnitY) * 0.09f;
            Ring At(float height) => new((a + b) / 2 + Vector3.UnitY * height, along + across, across - along, colours[i % 4]);
            boards.Loft(4, 1, 0, 0, At(0.12f), At(0.72f));
            Brick(boards, a, 0.1f, 0.85f, 0.1f, Colour("wood"));
        }
        Vector3 middle = (from + to) / 2, reach = new(MathF.Abs(to.X - from.X) + 0.3f, 0, MathF.Abs(to.Z - from.Z) + 0.3f);
        Vector3 place = Vector3.Transform(middle + Vector3.UnitY * 0.45f, PlaceOf(line, top));
        Solids.Boxes.Add(new Solids.Box(place, reach with { Y = 0.9f }, YawOf(line)));
    }

    /// <summary>A goal that opens toward +Z, 6.4 metres wide; its team's cloth hangs behind the net.</summary>
    private void FairGoal(RecipeLine line)
    {
        const float Half = HalfGoal, High = 2.7f, Deep = 1.9f;
        Paint post = Colour("cloth").Tone(0.2f), net = Colour("cloth").Tone(-0.12f);
        Part part = At(line, 0, 40);
        foreach (float side in s_sides)
        {
            Pole(part, new(side * Half, 0, 0), High, 0.13f, 0.13f, post);
            Pole(part, new(side * Half, 0, -Deep), High * 0.8f, 0.09f, 0.09f, post);
            Rod(part, new(side * Half, High, 0), new(side * Half, High * 0.8f, -Deep), 0.07f, post);
            for (float y = 0.4f; y < High; y += 0.5f)
                Rod(part, new(side * Half, y, 0), new(side * Half, MathF.Min(y, High * 0.8f), -Deep), 0.02f, net);
        }
        Rod(part, new(-Half - 0.13f, High, 0), new(Half + 0.13f, High, 0), 0.13f, post);
        Rod(part, new(-Half, High * 0.8f, -Deep), new(Half, High * 0.8f, -Deep), 0.09f, post);
        for (float x = -Half + 0.5f; x < Half; x += 0.53f)
        {
            Rod(part, new(x, High, 0), new(x, High * 0.8f, -Deep), 0.02f, net);
            Rod(part, new(x, High * 0.8f, -Deep), new(x, 0, -Deep), 0.02f, net);
        }
        for (float y = 0.3f; y < High * 0.8f; y += 0.5f) Rod(part, new(-Half, y, -Deep), new(Half, y, -Deep), 0.02f, net);
        part.AddTo(Things);

        Part cloth = At(line, 0, 60);
        Sail(cloth, new(-Half, High * 0.8f, -Deep - 0.12f), new(Half, High * 0.8f, -Deep - 0.12f), new(Half, 0.5f, -Deep - 0.3f),
            new(-Half, 0.5f, -Deep - 0.3f), -0.25f, static (_, _) => new Paint(Vector3.One));
        foreach (float side in s_sides) Pennant(cloth, new(side * Half, High + 1.2f, 0), 1.1f, new Paint(Vector3.One));
        cloth.AddTo(Piece(Surface.Cloth));
        Part poles = At(line, 0, 60);
        foreach (float side in s_sides) Pole(poles, new(side * Half, High, 0), 1.25f, 0.05f, 0.04f, Colour("wood"));
        poles.AddTo(Things);
    }

    /// <summary>Sewn of five- and six-sided patches, a metre wide.</summary>
    private void FairBall(RecipeLine line)
    {
        const int Sides = 20, Rows = 12;
        float radius = line.Number("size", 0.5f);
        Paint pale = Colour("cloth").Tone(0.3f), dark = line.Paint("colour", "shutter"), brass = Colour("lamp");
        float golden = (1 + MathF.Sqrt(5)) / 2;
        List<Vector3> spots = [];
        foreach (float a in s_sides)
            foreach (float b in s_sides)
                spots.AddRange([Unit(new(0, a, b * golden)), Unit(new(a, b * golden, 0)), Unit(new(b * golden, 0, a))]);
        Vector3 At(int c, int r)
        {
            (float s, float k) = MathF.SinCos(r * MathF.PI / Rows);
            return Toward(c * 360f / Sides, 0) * s - Vector3.UnitY * k;
        }
        Paint PaintOf(int c, int r)
        {
            float near = spots.Max(spot => Vector3.Dot(spot, Unit(At(c, r) + At(c + 1, r + 1))));
            return near > 0.93f ? dark : near > 0.88f ? brass : pale;
        }
        this.At(line, 0, 80).Grid(Sides, Rows, true, (c, r) => At(c, r) * radius, PaintOf).AddTo(Things);
    }
}

namespace Vandrix.ContentTool;

// The front door of an inn, carried as a shield.
public sealed partial class Figure
{
    private const float DoorHalf = 0.33f, DoorLow = -0.44f, DoorSpring = 0.34f, DoorFront = 0.10f;

    /// <summary>It faces where the knuckles go.</summary>
    private void PropDoor(RecipeLine line)
    {
        Paint wood = line.Paint("colour", "wood");
        Paint frame = line.Paint("frame", "dark");
        Paint iron = line.Paint("iron", "metal");
        Paint light = line.Paint("light", "lamp");
        DoorPlanks(wood);
        DoorFrame(frame);
        DoorBoards(frame);
        DoorHinges(iron);
        DoorWindow(frame, light);
        DoorKnocker(iron);
        Rod(iron, 6, 0, (-0.10f, 0.014f), (0.10f, 0.014f));
        Prop = new(0.68f, 0.05f) { Butt = 0.50f, SecondDrop = -0.02f, Girth = 0.17f };
    }

    /// <summary>The height of the arch over a place.</summary>
    private static float DoorTop(float x) => DoorSpring + 0.9f * MathF.Sqrt(MathF.Max(0, DoorHalf * DoorHalf - x * x));

    /// <summary>Six of them, cut to the arch.</summary>
    private void DoorPlanks(Paint wood)
    {
        for (int i = 0; i < 6; i++)
        {
            float from = -DoorHalf + i * DoorHalf / 3, to = from + DoorHalf / 3;
            Paint tone = wood.Tone(i % 2 * -0.10f);
            Ring Cut(float low, float high) => new(
                new((from + to) / 2, DoorFront, (low + high) / 2),
                new(DoorHalf / 6 - 0.003f, 0, (high - low) / 2),
                new(0, 0.026f, 0),
                tone,
                7);
            Add(OnWeapon(crease: 30).Loft(12, 1, 0, 0, Cut(DoorLow, DoorLow), Cut(DoorTop(from), DoorTop(to))));
        }
    }

    /// <summary>Up one side, over the arch, and back along the floor.</summary>
    private void DoorFrame(Paint paint)
    {
        List<(float X, float Z, float Nx, float Nz)> way =
            [(0, DoorLow, 0, -1), (-DoorHalf, DoorLow, -1, -1), (-DoorHalf, DoorSpring, -1, 0)];
        for (int i = 1; i < 8; i++)
        {
            float sin = MathF.Sin(i * MathF.PI / 8), cos = MathF.Cos(i * MathF.PI / 8);
            way.Add((-DoorHalf * cos, DoorTop(DoorHalf * cos), -cos, sin));
        }
        way.AddRange([(DoorHalf, DoorSpring, 1, 0), (DoorHalf, DoorLow, 1, -1), (0, DoorLow, 0, -1)]);
        Ring[] rings =
            [.. way.Select(w => new Ring(new(w.X, DoorFront, w.Z), new Vector3(w.Nx, 0, w.Nz) * 0.036f, new(0, 0.044f, 0), paint, 2))];
        Add(OnWeapon(crease: 40).Loft(4, 1, 0, 0, rings));
    }

    /// <summary>Behind: they hold the planks. It is the side that the player sees.</summary>
    private void DoorBoards(Paint paint)
    {
        Board(-0.29f, -0.30f, 0.29f, -0.30f, 0.042f);
        Board(-0.29f, 0.21f, 0.29f, 0.21f, 0.038f);
        Board(-0.24f, -0.26f, 0.24f, 0.16f, 0.034f);

        void Board(float x, float z, float toX, float toZ, float half)
        {
            Vector3 along = Unit(new(toX - x, 0, toZ - z));
            Vector3 across = new Vector3(-along.Z, 0, along.X) * half;
            Ring End(float atX, float atZ) => new(new(atX, DoorFront - 0.034f, atZ), across, new(0, 0.014f, 0), paint.Tone(0.15f), 5);
            Add(OnWeapon().Loft(8, 1, 0.1f, 0.1f, End(x, z), End(toX, toZ)));
        }
    }

    private void DoorHinges(Paint iron)
    {
        foreach (float z in new[] { -0.26f, 0.26f })
        {
            Ring At(float x, float front, float thick, float half) =>
                new(new(x, DoorFront + front, z), new(0, thick, 0), new(0, 0, half), iron, 4);
            Add(OnWeapon().Loft(4, 1, 0, 0, At(-DoorHalf - 0.03f, 0.030f, 0.010f, 0.036f), At(0.10f, 0.030f, 0.010f, 0.028f),
                At(0.19f, 0.028f, 0.004f, 0.002f)));
        }
    }

    /// <summary>Round, with a cross, and to be seen from both sides.</summary>
    private void DoorWindow(Paint frame, Paint light)
    {
        Ring Disc(float y, float r, Paint paint) => new(new(0, DoorFront + y, 0.40f), new(r, 0, 0), new(0, 0, r), paint);
        Add(OnWeapon().Loft(14, 1, 0, 0.1f, Disc(0.01f, 0.135f, frame), Disc(0.048f, 0.125f, frame), Disc(0.050f, 0.092f, light),
            Disc(0.042f, 0.088f, light)));

        Ring Upright(float z) => new(new(0, DoorFront + 0.050f, z), new(0.010f, 0, 0), new(0, 0.008f, 0), frame, 4);
        Ring Level(float x) => new(new(x, DoorFront + 0.050f, 0.40f), new(0, 0, 0.010f), new(0, 0.008f, 0), frame, 4);
        Add(OnWeapon().Loft(4, 1, 0, 0, Upright(0.30f), Upright(0.50f)));
        Add(OnWeapon().Loft(4, 1, 0, 0, Level(-0.10f), Level(0.10f)));

        Add(OnWeapon().Loft(14, 1, 0, 0.1f, Disc(-0.01f, 0.118f, frame), Disc(-0.040f, 0.112f, frame), Disc(-0.041f, 0.086f, light),
            Disc(-0.034f, 0.084f, light)));
    }

    private void DoorKnocker(Paint iron)
    {
        Vector3 middle = new(0.06f, DoorFront + 0.044f, 0.02f);
        var ring = new Ring[13];
        for (int i = 0; i < ring.Length; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 12);
            var way = new Vector3(sin, 0, cos);
            ring[i] = new Ring(middle + way * 0.062f, way * 0.013f, new(0, 0.013f, 0), iron);
        }
        Add(OnWeapon().Loft(6, 1, -1, -1, ring));

        Ring Boss(float y, float r) => new(middle + new Vector3(0, y, 0.062f), new(r, 0, 0), new(0, 0, r), iron);
        Add(OnWeapon(crease: 60).Loft(8, 1, 0, 0.6f, Boss(-0.02f, 0.026f), Boss(0.012f, 0.020f)));
    }
}

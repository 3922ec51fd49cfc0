namespace Vandrix.ContentTool;

// What one can touch in a lounge: the piano, the soldiers of a pack of cards, and the emblem that the great jet lifts.
public sealed partial class Arena
{
    /// <summary>An open grand, behind a row of keys to walk on.</summary>
    private void FairPiano(RecipeLine line)
    {
        const float Half = 6.7f;
        Paint lacquer = line.Paint("colour", "roof"), dark = lacquer.Tone(-0.25f), cloth = Colour("cloth"), brass = Colour("lamp");
        Part part = At(line, 0, 35);
        Brick(part, new(0, -0.3f, 0), Half + 0.25f, 0.36f, 2.1f, dark);
        foreach (float side in s_sides) Brick(part, new(side * (Half + 0.15f), 0, 0), 0.2f, 0.62f, 2.1f, lacquer);

        // Seen from above, the body narrows toward the high notes.
        Vector3 Rim(float u, float y)
        {
            float x = float.Lerp(-Half, Half, u);
            return new(x, y, -2.1f - 4.6f * (0.32f + 0.68f * Smooth(0.95f, 0.25f, u)));
        }
        const int Steps = 14;
        part.Grid(Steps, 1, false, (c, r) => Rim(c / (float)Steps, r == 0 ? 0 : 1.9f), (_, _) => lacquer);
        part.Grid(1, 1, false, (c, r) => new(c == 0 ? -Half : Half, r == 0 ? 0 : 1.9f, -2.1f), (_, _) => dark);
        part.Grid(1, 1, false, (c, r) => new(c == 0 ? Half : -Half, r == 0 ? 0 : 1.9f, -2.1f), (_, _) => dark);
        foreach (float side in s_sides)
            Brick(part, new(side * Half, 0, -2.1f - (side < 0 ? 2.3f : 0.74f)), 0.06f, 1.9f, side < 0 ? 2.3f : 0.74f, lacquer);
        Vector3 Deck(int c, int r) => r == 0 ? Rim(c / (float)Steps, 1.72f) : Rim(c / (float)Steps, 1.72f) with { Z = -2.1f };
        part.Grid(Steps, 1, false, Deck, (_, _) => brass, upward: true);
        for (float x = -Half + 0.5f; x < Half - 0.4f; x += 0.55f)
        {
            float far = Rim((x + Half) / Half / 2, 0).Z;
            Rod(part, new(x, 1.8f, -2.2f), new(x, 1.8f, far + 0.2f), 0.02f, cloth);
        }
        // The lid stands open on its hinge along the low notes.
        (float rise, float reach) = MathF.SinCos(36 * Degree);
        Vector3 Lid(float u, float v) => new(-Half + v * 2 * Half * reach, 2 + v * 2 * Half * rise, float.Lerp(-2.1f, Rim(v, 0).Z, u));
        part.Slab(8, 8, 0.14f, Lid, (_, _) => new Vector3(rise, -reach, 0), (_, _) => brass.Tone(-0.1f), lacquer);
        Rod(part, new(Half * 0.3f, 1.8f, -2.4f), Lid(0.1f, 0.78f), 0.08f, brass);
        Brick(part, new(0, 1.9f, -2.3f), 2.3f, 1.5f, 0.06f, Colour("shutter"));
        foreach (float side in s_sides) Brick(part, new(side * 0.85f, 2.1f, -2.22f), 0.72f, 1.1f, 0.03f, cloth);
        part.AddTo(Things);
    }

    private void FairKey(RecipeLine line)
    {
        Paint ivory = line.Paint("colour", "cloth");
        Part part = At(line, 0, 30);
        part.Loft(4, 1, 0, 0, Box(new(0, 0.02f, 0), 0.61f, 1.95f, ivory.Tone(-0.2f)), Box(new(0, 0.16f, 0), 0.61f, 1.95f, ivory.Tone(0.2f)),
            Box(new(0, 0.19f, 0), 0.57f, 1.9f, ivory.Tone(0.3f)));
        part.AddTo(Things);
    }

    /// <summary>
    /// A soldier out of a pack of cards, as high as a hero. What is cloth wears a team's colour. "hurt=1" is bent by a blow.
    /// </summary>
    private void FairSoldier(RecipeLine line)
    {
        const float Half = 0.62f, Foot = 0.55f, High = 1.75f;
        bool isHurt = line.Number("hurt", 0) > 0;
        Paint paper = Colour("cloth").Tone(0.3f), dark = Colour("ink"), skin = Colour("clay"), brass = Colour("lamp"),
            white = new(Vector3.One);
        Vector3 Bent(Vector3 p)
        {
            float up = MathF.Max(0, p.Y - Foot);
            return isHurt ? p + new Vector3(MathF.Sin(up * 2) * 0.16f, -up * up * 0.1f, -up * up * 0.3f) : p;
        }
        void Plate(Part part, float half, float low, float high, float z, Paint paint) => part.Slab(4, 8, 0.07f,
            (u, v) =>
                Bent(new(float.Lerp(half, -half, u), float.Lerp(high, low, v), z)), static (_, _) => Vector3.UnitZ, (_, _) => paint, paint);
        Part body = At(line, 0, 40), cloth = At(line, 0, 40);
        Plate(body, Half, Foot, Foot + High, 0, paper);
        Plate(cloth, Half - 0.1f, Foot + 0.1f, Foot + 0.34f, 0.06f, white);
        Plate(cloth, Half - 0.1f, Foot + High - 0.34f, Foot + High - 0.1f, 0.06f, white);
        Plate(cloth, Half - 0.02f, Foot + 0.02f, Foot + High - 0.02f, -0.08f, white);
        KeySign(cloth, Bent(new(0, Foot + High * 0.5f + 0.06f, 0.1f)), white);
        foreach (float side in s_sides)
        {
            Rod(body, new(side * 0.26f, 0.08f, 0), new(side * 0.26f, Foot + 0.05f, 0), 0.07f, dark);
            Ball(body, new(side * 0.26f, 0.1f, 0.1f), 0.15f, dark, 0.7f, 8, 2);
            Vector3 hand = Bent(new(side * (Half + 0.26f), Foot + High * (isHurt ? 0.95f : 0.45f), 0.24f));
            Rod(body, Bent(new(side * Half, Foot + High * 0.7f, 0)), hand, 0.06f, dark);
            Ball(body, hand, 0.1f, skin, 1, 6, 2);
        }
        Vector3 head = Bent(new(0, Foot + High + 0.28f, 0));
        Ball(body, head, 0.3f, skin, 1, 12, 5);
        foreach (float side in s_sides) Ball(body, head + new Vector3(side * 0.11f, 0.03f, 0.27f), 0.045f, dark, 1.4f, 6, 2);
        Lathe(cloth, head + Vector3.UnitY * 0.14f, 10, (0, 0.33f, white), (0.08f, 0.33f, white), (0.09f, 0.25f, white),
            (0.36f, 0.27f, white), (0.36f, 0, white));
        Ball(body, head + new Vector3(0, 0.58f, 0), 0.09f, brass, 1, 6, 2);
        if (!isHurt)
        {
            Rod(body, new(Half + 0.28f, 0, 0.26f), new(Half + 0.28f, 2.9f, 0.26f), 0.035f, Colour("wood"));
            Lathe(body, new(Half + 0.28f, 2.85f, 0.26f), 6, (0, 0.03f, brass), (0.12f, 0.13f, brass), (0.42f, 0.005f, brass));
        }
        body.AddTo(Things);
        cloth.AddTo(Piece(Surface.Cloth));
    }

    /// <summary>A pennant on a pole, in a team's colour.</summary>
    private void FairPennant(RecipeLine line)
    {
        float high = line.Number("size", 3.4f);
        Part pole = At(line, 0), cloth = At(line, 0, 60);
        Pole(pole, default, high, 0.06f, 0.04f, Colour("wood"));
        Ball(pole, Vector3.UnitY * high, 0.1f, Colour("lamp"), 1, 6, 2);
        Pennant(cloth, Vector3.UnitY * (high - 0.1f), 1.3f, new Paint(Vector3.One));
        pole.AddTo(Things);
        cloth.AddTo(Piece(Surface.Cloth));
    }

    /// <summary>Built of cards as large as doors.</summary>
    private void FairCastle(RecipeLine line)
    {
        const float High = 3.1f, Lean = 0.95f, Deep = 1.15f;
        int storeys = (int)line.Number("size", 3);
        float top = line.Number("top", 0);
        Part part = At(line, top, 30);
        Paint paper = Colour("cloth").Tone(0.3f);
        Paint[] backs = [Colour("shutter"), Colour("roof"), Colour("fruit")];
        void Card(Vector3 a, Vector3 b, Paint back)
        {
            Vector3 out1 = Unit(Vector3.Cross(b - a, Vector3.UnitZ)), aside = Vector3.UnitZ * Deep;
            Vector3 At(float u, float v) => Vector3.Lerp(a, b, v) + aside * (u * 2 - 1);
            part.Slab(1, 1, 0.08f, At, (_, _) => out1, (_, _) => paper, paper);
            part.Slab(1, 1, 0.02f, (u, v) => At(0.12f + u * 0.76f, 0.08f + v * 0.84f) + out1 * 0.06f, (_, _) => out1, (_, _) => back, back);
            part.Slab(1, 1, 0.02f, (u, v) => At(0.12f + u * 0.76f, 0.08f + v * 0.84f) - out1 * 0.1f, (_, _) => out1, (_, _) => back, back);
        }
        for (int floor = 0; floor < storeys; floor++)
        {
            int tents = storeys - floor;
            for (int i = 0; i < tents; i++)
            {
                float x = (i * 2 + 1 - tents) * (Lean + 0.12f), y = floor * (High + 0.12f);
                Card(new(x - Lean, y, 0), new(x - 0.06f, y + High, 0), backs[(i + floor) % 3]);
                Card(new(x + Lean, y, 0), new(x + 0.06f, y + High, 0), backs[(i + floor) % 3]);
                if (i > 0) Brick(part, new(x - Lean - 0.12f, y + High + 0.02f, 0), Lean + 0.1f, 0.08f, Deep, paper);
            }
        }
        Pole(part, Vector3.UnitY * (storeys * (High + 0.12f) - 0.2f), 1.8f, 0.05f, 0.04f, Colour("wood"));
        Pennant(part, Vector3.UnitY * (storeys * (High + 0.12f) + 1.5f), 1.4f, backs[2]);
        part.AddTo(Things);
        Block(line, default, storeys * (Lean + 0.12f), Deep, High);
    }

    /// <summary>The key in its ring of light.</summary>
    private void FairEmblem(RecipeLine line)
    {
        const int Sides = 28;
        Paint brass = Colour("lamp");
        var lit = At(line, 0, 60);
        Ring Section(int i)
        {
            (float s, float c) = MathF.SinCos(i * MathF.Tau / Sides);
            var outward = new Vector3(s, c, 0);
            return new(outward * 1.5f, outward * 0.15f, Vector3.UnitZ * 0.15f, brass.Tone(0.2f));
        }
        lit.Loft(8, 1, -1, -1, [.. Enumerable.Range(0, Sides + 1).Select(Section)]);
        KeySign(lit, default, brass, size: 1.7f);
        lit.AddTo(Piece(Surface.Lamps));
    }

    /// <summary>Rain that has stayed on the paving.</summary>
    private void FairPuddle(RecipeLine line)
    {
        float[] size = line.Numbers("size", 5, 3.4f);
        float top = line.Number("top", 0) + line.Number("over", 0.035f);
        Paint water = line.Paint("colour", "water");
        Part part = At(line, top);
        part.Grid(28, 2, true, (c, r) =>
        {
            Vector3 way = Toward(c * 360f / 28, 0) * (1 - r / 2f) * (0.86f + 0.16f * MathF.Sin(c * 1.35f) * MathF.Cos(c * 0.6f));
            return new(way.X * size[0] / 2, 0, way.Z * size[1] / 2);
        }, (_, r) => water.Tone(0.3f - r * 0.1f), upward: true);
        part.AddTo(Piece(Surface.Water));
        Fixtures.Add(("Puddle", PointOf(line, line.Number("top", 0)), YawOf(line), false));
    }
}

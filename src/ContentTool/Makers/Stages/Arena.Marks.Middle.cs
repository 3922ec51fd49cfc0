namespace Vandrix.ContentTool;

// Landmarks that stand above their land on four legs, so that heroes fight below them.
public sealed partial class Arena
{
    /// <summary>A stone foot, and a post from it up to "top" metres above the land's middle, "inner" metres from there.</summary>
    private void Leg(Part part, Vector3 leg, float top, float inner, float radius, Paint post)
    {
        Paint stone = Colour("stone").Tone(0.4f);
        Lathe(part, leg * LegReach, 8, (0, 0.78f, stone), (0.3f, 0.76f, stone), (0.34f, 0.58f, stone.Tone(-0.08f)), (1.4f, 0.52f, stone),
            (1.44f, 0.66f, stone), (1.7f, 0.64f, post));
        part.Loft(6, 1, -1, 0, Round(leg * LegReach + Vector3.UnitY * 1.7f, radius * 1.2f, post),
            Round(leg * inner + Vector3.UnitY * top, radius, post));
    }

    /// <summary>A tower of laths with a great fan, which lifts the water.</summary>
    private void WindPump(Part part, Land land)
    {
        Paint wood = Colour("wood"), cloth = Colour("cloth"), owner = Colour("team"), roof = Colour("roof");
        foreach ((int i, Vector3 leg) in s_legs.Index())
        {
            Vector3 next = s_legs[(i + 1) % s_legs.Length];
            Leg(part, leg, 14.5f, 0.7f, 0.26f, wood);
            foreach ((float low, float inner, float high, float upper) in (ReadOnlySpan<(float, float, float, float)>)
                [(5.6f, 3.85f, 8.6f, 2.8f), (8.6f, 2.8f, 11.6f, 1.72f)])
            {
                Rod(part, leg * inner + Vector3.UnitY * low, next * inner + Vector3.UnitY * low, 0.14f, wood.Tone(0.15f));
                Rod(part, leg * inner + Vector3.UnitY * low, next * upper + Vector3.UnitY * high, 0.1f, wood);
            }
            Flags(part, leg * 3.85f + Vector3.UnitY * 5.5f, next * 3.85f + Vector3.UnitY * 5.5f, 0.6f, [owner, cloth]);
        }
        Lathe(part, default, 10, (11.5f, 1.5f, roof), (11.7f, 2.5f, wood.Tone(0.2f)), (12.2f, 2.5f, wood.Tone(0.2f)), (12.22f, 1.2f, owner),
            (14.6f, 1, owner), (14.7f, 1.5f, roof), (16.4f, 0.1f, roof));
        Rod(part, new(0, 15, 0.4f), new(0, 15, 2.2f), 0.3f, wood);
        Rod(part, new(0, 15, -0.4f), new(0, 15, -4.4f), 0.16f, wood);
        Sail(part, new(0, 16.4f, -3), new(0, 16.4f, -5.8f), new(0, 13.6f, -5.8f), new(0, 13.6f, -3), 0, (_, _) => owner);

        land.Hub = Vector3.Transform(new Vector3(0, 15, 2.2f), part.Place);
        var wheel = new Part(s_fixed) { Crease = 40 };
        const int Vanes = 10;
        for (int i = 0; i < Vanes; i++)
        {
            (float s, float c) = MathF.SinCos(i * MathF.Tau / Vanes);
            Vector3 way = new(s, c, 0), side = new(c, -s, 0);
            Sail(wheel, way * 1.2f - side * 0.28f, way * 4.6f - side * 0.9f, way * 4.4f + side * 0.9f + Vector3.UnitZ * 0.5f,
                way * 1.2f + side * 0.3f + Vector3.UnitZ * 0.2f, 0, (_, _) => i % 2 == 0 ? cloth : roof);
            Rod(wheel, default, way * 4.2f, 0.08f, wood);
        }
        wheel.AddTo(land.Wheel);
    }

    /// <summary>Leaning needles of ice, which hold a star.</summary>
    private void Crystals(Part part)
    {
        Paint ice = Colour("ice"), pale = ice.Tone(0.55f), owner = Colour("team"), brass = Colour("lamp");
        void Needle(Vector3 foot, Vector3 tip, float radius)
        {
            Vector3 along = tip - foot, side = Unit(Vector3.Cross(along, Vector3.UnitY), Vector3.UnitX) * radius,
                front = Unit(Vector3.Cross(along, side)) * radius;
            Ring At(float share, float wide, Paint paint) => new(foot + along * share, side * wide, front * wide, paint);
            part.Loft(5, 1, 0, -1, At(0, 1, ice.Tone(-0.08f)), At(0.5f, 1.15f, ice), At(0.8f, 0.85f, pale), At(1, 0.02f, pale));
        }
        foreach (Vector3 leg in s_legs)
        {
            Needle(leg * LegReach - Vector3.UnitY * 0.6f, leg * 1.5f + Vector3.UnitY * 12.5f, 0.95f);
            Vector3 aside = new(leg.Z, 0, -leg.X);
            Needle(leg * 5.5f + aside * 0.7f - Vector3.UnitY * 0.4f, leg * 5.2f + aside * 1.9f + Vector3.UnitY * 5, 0.5f);
            Needle(leg * 5.5f - aside * 0.8f - Vector3.UnitY * 0.4f, leg * 5.6f - aside * 1.7f + Vector3.UnitY * 3.2f, 0.4f);
            Ball(part, leg * 2.6f + Vector3.UnitY * 8.4f, 0.5f, owner);
        }
        const int Points = 10;
        Vector3 Star(int i, float z) => new(MathF.Sin(i * MathF.Tau / Points) * (i % 2 == 0 ? 2.6f : 1.1f),
            13.4f + MathF.Cos(i * MathF.Tau / Points) * (i % 2 == 0 ? 2.6f : 1.1f), z);
        for (int i = 0; i < Points; i++)
            foreach (float z in (ReadOnlySpan<float>)[0.6f, -0.6f])
                part.Leaf(Star(i, 0), Star(i + 1, 0), new(0, 13.4f, z), i % 2 == 0 ? brass : owner);
    }

    /// <summary>A kiln whose dome has four doors.</summary>
    private void OpenKiln(Part part)
    {
        Paint brick = Colour("clay"), dark = brick.Tone(-0.25f), glow = Colour("lamp"), owner = Colour("team"), iron = Colour("shutter");
        foreach (Vector3 leg in s_legs)
        {
            Lathe(part, leg * LegReach, 8, (0, 1, dark), (0.5f, 0.95f, brick), (4.4f, 0.8f, brick), (4.5f, 1.05f, dark), (5, 1.05f, brick));
            Lantern(part, leg * 4.1f + Vector3.UnitY * 3.4f, 1.2f);
        }
        Lathe(part, default, 16, (4.9f, 7.5f, dark), (5.5f, 7.6f, owner), (6.1f, 7.5f, brick), (7.4f, 6.9f, brick.Tone(0.06f)),
            (9, 5.7f, brick), (10.6f, 4, brick.Tone(0.06f)), (12, 2.3f, brick), (13, 1.6f, iron), (13.3f, 1.6f, brick), (16.5f, 1.2f, owner),
            (17, 1.25f, brick), (17.6f, 1.1f, glow), (17.7f, 0.7f, glow));
        Lathe(part, default, 16, (4.9f, 6.4f, glow.Tone(-0.1f)), (7, 5.4f, glow), (9.5f, 3.4f, glow.Tone(0.15f)), (11, 0.4f, glow.Tone(0.3f)));
    }

    /// <summary>Tall posts with cords and cloths between them.</summary>
    private void DryingPosts(Part part)
    {
        Paint wood = Colour("wood"), owner = Colour("team"), cloth = Colour("cloth"), roof = Colour("roof");
        Paint[] wash = [owner, cloth, Colour("blossom"), owner, Colour("fruit"), cloth, Colour("leaf2")];
        foreach ((int i, Vector3 leg) in s_legs.Index())
        {
            Vector3 next = s_legs[(i + 1) % s_legs.Length];
            Leg(part, leg, 15, 4.6f, 0.24f, wood);
            Ball(part, leg * 4.6f + Vector3.UnitY * 15.3f, 0.5f, roof);
            foreach ((float y, float reach) in (ReadOnlySpan<(float, float)>)[(7.4f, 4.95f), (11, 4.8f), (14.4f, 4.65f)])
                Wash(part, leg * reach + Vector3.UnitY * y, next * reach + Vector3.UnitY * y, 0.5f, 1.9f, wash, i + (int)y);
        }
    }

    /// <summary>Square cloths on a cord, wide and narrow ones in turn.</summary>
    private void Wash(Part part, Vector3 from, Vector3 to, float sag, float length, Paint[] colours, int first)
    {
        Cord(part, from, to, sag);
        int count = Math.Max(1, (int)(Vector3.Distance(from, to) / 1.5f));
        for (int i = 0; i < count; i++)
        {
            float width = i % 3 == 1 ? 0.66f : 0.88f;
            Vector3 a = Hang(from, to, sag, (i + 0.5f - width / 2) / count), b = Hang(from, to, sag, (i + 0.5f + width / 2) / count);
            Vector3 down = -Vector3.UnitY * length * (0.7f + (i + first) * 7 % 5 * 0.1f);
            Paint paint = colours[(i + first) % colours.Length];
            Sail(part, a, b, b + down, a + down, 0, (_, _) => paint);
        }
    }

    /// <summary>Ribbons run from a garland on a pole to the posts around.</summary>
    private void Maypole(Part part)
    {
        Paint wood = Colour("wood"), straw = Colour("lamp"), owner = Colour("team"), cloth = Colour("cloth"), leaf = Colour("leaf");
        Vector3 top = Vector3.UnitY * 16;
        foreach (Vector3 leg in s_legs)
        {
            Leg(part, leg, 6.4f, LegReach, 0.2f, wood);
            Ball(part, leg * LegReach + Vector3.UnitY * 6.7f, 0.6f, straw);
            for (int i = -1; i <= 1; i++)
            {
                Vector3 end = leg * LegReach + new Vector3(leg.Z, 0, -leg.X) * i * 2.6f + Vector3.UnitY * (6.2f - MathF.Abs(i) * 0.4f);
                Sail(part, top + leg * 0.8f, top + leg * 0.8f + new Vector3(leg.Z, 0, -leg.X) * 0.5f,
                    end + new Vector3(leg.Z, 0, -leg.X) * 0.5f, end, 0, (_, _) => i == 0 ? owner : cloth);
            }
        }
        Lathe(part, default, 12, (13.6f, 0.3f, wood), (15.2f, 0.3f, wood), (15.3f, 1.7f, leaf), (15.9f, 2, straw), (16.5f, 1.7f, leaf),
            (16.6f, 0.4f, owner), (18.4f, 0.3f, wood), (18.5f, 0.9f, straw), (19.3f, 0.1f, straw));
        Pennant(part, Vector3.UnitY * 20.6f, 2.6f, owner);
        Pole(part, Vector3.UnitY * 19, 2, 0.09f, 0.06f, wood);
    }

    /// <summary>Two roofs with raised corners, one above the other.</summary>
    private void Pavilion(Part part)
    {
        const int Corners = 4;
        Paint wood = Colour("wood"), roof = Colour("roof"), owner = Colour("team"), brass = Colour("lamp"), wall = Colour("cloth");
        foreach (Vector3 leg in s_legs)
        {
            Leg(part, leg, 7, LegReach, 0.36f, wood);
            Lantern(part, leg * 4.5f + Vector3.UnitY * 5.6f, 1.3f);
        }
        void Roof(float foot, float reach, float rise)
        {
            // Seen from above, the eaves swing out and up to the corners.
            Vector3 Eaves(int i, float share, float height)
            {
                float angle = i * MathF.Tau / (Corners * 4) + MathF.PI / 4, corner = MathF.Pow(MathF.Abs(MathF.Cos(angle * 2 - MathF.PI / 2)), 3);
                float far = reach * (0.8f + 0.32f * corner) * share;
                return new Vector3(MathF.Sin(angle) * far, foot + height + corner * 0.9f * share, MathF.Cos(angle) * far);
            }
            part.Grid(Corners * 4, 3, true, (c, r) => Eaves(c, 1 - r * 0.29f, rise * r * r / 9f), (_, r) => r == 0 ? roof : roof.Tone(0.06f * r));
            part.Grid(Corners * 4, 1, true, (c, r) => Eaves(c, 1, r * 0.3f - 0.3f), (_, _) => owner);
        }
        Lathe(part, default, 8, (6.6f, 7.2f, wood), (7, 7.2f, wood.Tone(0.15f)));
        Roof(7.1f, 9.6f, 3.6f);
        Lathe(part, default, 8, (9.6f, 3, wall), (10.4f, 3, owner), (11.4f, 3, wall));
        Roof(11.5f, 5.6f, 3.2f);
        Lathe(part, default, 8, (14, 1.2f, roof), (14.6f, 0.6f, brass), (15.2f, 1, brass), (17.6f, 0.05f, brass));
    }

    /// <summary>A striped roof between four masts, with strings of lamps below it.</summary>
    private void MarketTent(Part part)
    {
        const int Gores = 16;
        Paint wood = Colour("wood"), cloth = Colour("cloth"), stripe = Colour("roof"), owner = Colour("team"), brass = Colour("lamp");
        foreach ((int i, Vector3 leg) in s_legs.Index())
        {
            Leg(part, leg, 13.5f, LegReach, 0.24f, wood);
            Pennant(part, leg * LegReach + Vector3.UnitY * 15, 1.9f, owner);
            Vector3 next = s_legs[(i + 1) % s_legs.Length];
            for (int j = 1; j < 6; j++)
                Ball(part, Hang(leg * LegReach + Vector3.UnitY * 7, next * LegReach + Vector3.UnitY * 7, 1, j / 6f), 0.42f, j % 2 == 0 ? brass : Colour("blossom"), 1.1f);
        }
        (float Y, float Radius)[] outline = [(8.2f, 7.6f), (9.2f, 7.4f), (10.6f, 5.2f), (12.4f, 3), (15, 1.3f), (17.6f, 0.3f)];
        part.Grid(Gores, outline.Length - 1, true, (c, r) => Toward(c * 360f / Gores, 0) * outline[r].Radius + Vector3.UnitY
            * (outline[r].Y - (r == 0 ? c % 2 * 0.5f : 0)), (c, r) => r == 0 ? owner : c % 2 == 0 ? stripe : cloth);
        Lathe(part, default, 8, (17.4f, 0.4f, wood), (17.9f, 0.9f, brass), (18.8f, 0.05f, brass));
    }
}

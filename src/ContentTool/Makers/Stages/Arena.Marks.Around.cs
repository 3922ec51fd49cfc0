namespace Vandrix.ContentTool;

// Further landmarks beyond the brink, each with an outline of its own. All face +Z and wear the owner's cloth.
public sealed partial class Arena
{
    private void GreatFir(Part part)
    {
        Paint leaf = Colour("leaf"), snow = Colour("cloth"), owner = Colour("team");
        Pole(part, new(0, -2, 0), 5, 0.9f, 0.7f, Colour("wood"));
        for (int i = 0; i < 5; i++)
        {
            float foot = 2.2f + i * 2.7f, wide = 5 - i * 0.9f;
            Lathe(part, default, 11, (foot, wide * 0.3f, leaf.Tone(-0.2f)), (foot + 0.1f, wide, leaf.Tone(i * 0.04f)),
                (foot + 1.5f, wide * 0.66f, snow), (foot + 3.4f, wide * 0.14f, snow));
            for (int j = 0; j < 6; j++)
                Ball(part, Toward(j * 60 + i * 33, 0) * (wide * 0.97f) + Vector3.UnitY * (foot + 0.25f), 0.42f, j % 2 == 0 ? owner : Colour("lamp"));
        }
        Ball(part, new(0, 17, 0), 0.9f, Colour("lamp"));
    }

    /// <summary>A hut on runners, which has stayed on the ice.</summary>
    private void Sledge(Part part)
    {
        Paint wood = Colour("wood"), wall = Colour("roof"), snow = Colour("cloth"), owner = Colour("team");
        foreach (float side in s_sides)
        {
            Rod(part, new(side * 2.4f, 0.2f, -4), new(side * 2.4f, 0.2f, 4), 0.3f, wood);
            Rod(part, new(side * 2.4f, 0.2f, 4), new(side * 2.4f, 1.8f, 5.6f), 0.3f, wood);
        }
        Brick(part, new(0, 0.9f, 0), 2.7f, 0.4f, 4, wood.Tone(0.2f));
        Brick(part, new(0, 1.3f, -0.4f), 2.3f, 3.4f, 3, wall);
        Brick(part, new(0, 1.3f, 2.6f), 0.8f, 2.3f, 0.15f, Colour("shutter"));
        Gable(part, new(0, 4.5f, -0.4f), 2.7f, 3.5f, 2.6f, snow);
        Brick(part, new(1.3f, 5.2f, -1.6f), 0.4f, 3.4f, 0.4f, Colour("stone"));
        Pole(part, new(-2.6f, 1.3f, 3.4f), 12, 0.2f, 0.12f, wood);
        Sail(part, new(-2.5f, 13, 3.4f), new(1.9f, 12.4f, 3.4f), new(1.9f, 9, 3.4f), new(-2.5f, 8.6f, 3.4f), 0.6f, (_, v) => v < 0.5f ? owner : snow);
    }

    private void BottleKiln(Part part)
    {
        Paint brick = Colour("clay"), dark = brick.Tone(-0.25f), glow = Colour("lamp"), owner = Colour("team");
        Lathe(part, default, 14, (-2, 4.5f, dark), (0, 4.4f, dark), (0.6f, 4.3f, brick), (4, 4.6f, brick.Tone(0.05f)), (7, 4, brick),
            (9.6f, 2.7f, owner), (10.4f, 2.4f, brick), (13, 1.6f, brick.Tone(0.05f)), (16, 1.35f, brick), (16.1f, 1.7f, dark), (16.8f, 1.7f, dark),
            (16.85f, 1.1f, glow));
        foreach (float yaw in (ReadOnlySpan<float>)[-55, 0, 55])
        {
            Vector3 way = Toward(yaw, 0);
            Ball(part, way * 4.1f + Vector3.UnitY * 1.5f, 1.15f, glow, 1.2f);
            Ball(part, way * 3.8f + Vector3.UnitY * 1.5f, 1.5f, dark, 1.25f);
        }
    }

    /// <summary>A wash-tub as large as a house, with suds and a paddle.</summary>
    private void GreatTub(Part part)
    {
        Paint wood = Colour("wood"), hoop = Colour("shutter"), suds = Colour("cloth"), owner = Colour("team");
        Lathe(part, default, 14, (-1, 3.6f, wood), (1.2f, 4, hoop), (1.8f, 4.15f, wood.Tone(0.1f)), (4.4f, 4.8f, hoop), (5, 4.9f, wood.Tone(0.1f)),
            (6.2f, 5.2f, wood.Tone(0.3f)), (6.3f, 4.7f, suds));
        for (int i = 0; i < 11; i++)
            Ball(part, Toward(i * 47, 0) * (i % 3 * 1.7f + 0.6f) + Vector3.UnitY * (6.8f + i % 4 * 0.5f), 1.3f + i % 3 * 0.35f, suds.Tone(i % 2 * 0.1f));
        Rod(part, new(-1.6f, 6, 0), new(3.4f, 17, 0), 0.32f, wood);
        Sail(part, new(-0.4f, 15.6f, 0.4f), new(4.8f, 15.6f, 0.4f), new(4.8f, 10.4f, 0.7f), new(-0.4f, 10.4f, 0.7f), 0.9f,
            (u, _) => (int)(u * 5) % 2 == 0 ? owner : suds);
        Rod(part, new(-0.8f, 15.7f, 0.3f), new(5.2f, 15.7f, 0.3f), 0.14f, wood);
    }

    private void Scarecrow(Part part)
    {
        Paint straw = Colour("lamp"), wood = Colour("wood"), hat = Colour("roof"), owner = Colour("team"), dark = Colour("ink");
        Pole(part, new(0, -2, 0), 8, 0.35f, 0.3f, wood);
        Rod(part, new(-6, 9.6f, 0), new(6, 10.2f, 0), 0.28f, wood);
        Lathe(part, default, 10, (4.6f, 2.6f, owner), (8, 1.7f, owner), (10.6f, 1.5f, owner), (11.2f, 0.6f, straw));
        foreach (float side in s_sides)
        {
            Sail(part, new(side * 1.2f, 10.8f, 0.3f), new(side * 5, 10.4f, 0.3f), new(side * 4.8f, 8.2f, 0.3f), new(side * 1.4f, 7.4f, 0.3f), 0,
                (_, _) => owner);
            for (int i = -1; i <= 1; i++) part.Leaf(new(side * 5, 10.3f, 0), new(side * 5, 9.2f, 0), new(side * 6.9f, 9.6f + i, i * 0.4f), straw);
            Ball(part, new(side * 0.75f, 12.9f, 1.55f), 0.3f, dark, 1, 6, 2);
        }
        Ball(part, new(0, 12.6f, 0), 1.9f, straw);
        Lathe(part, default, 10, (13.6f, 3.4f, hat), (13.9f, 3.3f, hat), (14, 1.7f, Colour("cloth")), (14.6f, 1.6f, hat), (16.8f, 0.3f, hat));
    }

    private void Hayrick(Part part)
    {
        Paint straw = Colour("lamp"), wood = Colour("wood"), owner = Colour("team");
        Lathe(part, default, 12, (-1, 4, straw.Tone(-0.2f)), (0.4f, 4.4f, straw.Tone(-0.1f)), (4.6f, 4.8f, straw), (5, 5.2f, owner), (5.8f, 5.1f, straw),
            (8.4f, 3.4f, straw.Tone(0.1f)), (11.4f, 0.7f, wood), (13.6f, 0.14f, wood));
        Rod(part, new(4.6f, 0, 2.4f), new(1.8f, 9.4f, 1), 0.14f, wood);
        Rod(part, new(5.6f, 0, 1.4f), new(2.8f, 9.4f, 0), 0.14f, wood);
        for (int i = 1; i < 8; i++)
            Rod(part, Vector3.Lerp(new(4.6f, 0, 2.4f), new(1.8f, 9.4f, 1), i / 8f), Vector3.Lerp(new(5.6f, 0, 1.4f), new(2.8f, 9.4f, 0), i / 8f), 0.09f, wood);
        Pennant(part, new(0, 16, 0), 3.4f, owner);
        Pole(part, new(0, 13, 0), 3.2f, 0.12f, 0.08f, wood);
    }

    private void Teapot(Part part)
    {
        Paint glaze = Colour("cloth"), stripe = Colour("shutter"), owner = Colour("team"), stone = Colour("stone");
        Lathe(part, default, 12, (-2, 3.4f, stone), (0.8f, 3, stone.Tone(0.2f)), (0.9f, 2.4f, glaze), (1.4f, 2.6f, stripe), (2, 4.1f, glaze), (4.4f, 5.2f, owner),
            (5.8f, 5.2f, glaze), (8, 4, stripe), (8.5f, 3.3f, glaze), (8.9f, 3.4f, glaze.Tone(-0.08f)), (10, 2, owner), (10.5f, 0.5f, stripe),
            (11.2f, 0.8f, stripe), (11.8f, 0.1f, stripe));
        part.Loft(8, 3, 0, 0, Round(new(4.2f, 4, 0), 1.2f, glaze), Round(new(6.4f, 5.6f, 0), 0.9f, glaze), Round(new(7.6f, 8.8f, 0), 0.6f, stripe));
        for (int i = 0; i < 6; i++)
        {
            Vector3 Handle(int step) => new(-4.6f - MathF.Sin(step * MathF.PI / 6) * 3, 7.6f - step * 0.85f, 0);
            Rod(part, Handle(i), Handle(i + 1), 0.45f, stripe);
        }
        for (int i = 0; i < 4; i++) Ball(part, new(7.9f + i * 0.5f, 10.6f + i * 1.9f, 0), 0.7f + i * 0.3f, Colour("white"));
    }

    private void Pagoda(Part part)
    {
        Paint wood = Colour("wood"), roof = Colour("roof"), wall = Colour("cloth"), owner = Colour("team");
        Lathe(part, default, 8, (-2, 4.4f, Colour("stone")), (0.6f, 4.2f, Colour("stone").Tone(0.3f)));
        for (int i = 0; i < 4; i++)
        {
            float foot = 0.6f + i * 4, wide = 3 - i * 0.5f;
            Lathe(part, default, 8, (foot, wide, wall), (foot + 0.9f, wide, owner), (foot + 1.6f, wide, wall), (foot + 2.6f, wide, wood),
                (foot + 2.65f, wide * 1.75f, roof.Tone(-0.1f)), (foot + 2.9f, wide * 1.7f, roof), (foot + 3.6f, wide * 1.05f, roof.Tone(0.1f)),
                (foot + 4, wide * 0.7f, roof));
            for (int j = 0; j < 8; j++) Lantern(part, Toward(j * 45, 0) * wide * 1.6f + Vector3.UnitY * (foot + 1.9f), 0.8f);
        }
        Lathe(part, default, 6, (16.6f, 0.5f, Colour("lamp")), (17.4f, 0.8f, Colour("lamp")), (20, 0.05f, Colour("lamp")));
    }

    /// <summary>A post with rings of paper lanterns, on a raft.</summary>
    private void LanternTree(Part part)
    {
        Paint wood = Colour("wood"), owner = Colour("team"), paper = Colour("lamp"), rose = Colour("blossom");
        Hull(part, 6, wood, Colour("roof"));
        Pole(part, new(0, -1, 0), 18, 0.4f, 0.2f, wood);
        for (int i = 0; i < 5; i++)
        {
            float y = 15.4f - i * 2.6f, reach = 1.6f + i * 0.8f;
            for (int j = 0; j < 6 + i; j++)
            {
                Vector3 end = Toward((j + i * 0.5f) * 360 / (6 + i), 0) * reach + Vector3.UnitY * y;
                Rod(part, new(0, y + 0.5f, 0), end, 0.06f, wood);
                Ball(part, end - Vector3.UnitY * 0.75f, 0.62f, (i + j) % 3 == 0 ? owner : (i + j) % 3 == 1 ? paper : rose, 1.15f);
            }
        }
        Pennant(part, new(0, 17.4f, 0), 2.6f, owner);
    }
}

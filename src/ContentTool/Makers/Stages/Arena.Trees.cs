namespace Vandrix.ContentTool;

// Trees of other climates, and what lies about below them.
public sealed partial class Arena
{
    /// <summary>With snow on its branches, if the stage's cloth is white.</summary>
    private void TreeSpruce(RecipeLine line)
    {
        float size = line.Number("size", 1);
        Paint leaf = line.Paint("leaf", "leaf"), snow = line.Paint("snow", "cloth");
        Part tree = At(line, line.Number("top", 0), 60);
        Pole(tree, new(0, -0.3f, 0), 2 * size, 0.32f * size, 0.26f * size, Colour("wood"));
        for (int i = 0; i < 4; i++)
        {
            float foot = (1.1f + i * 1.35f) * size, wide = (2.1f - i * 0.46f) * size;
            Lathe(tree, default, 9, (foot, wide * 0.25f, leaf.Tone(-0.2f)), (foot + 0.05f * size, wide, leaf.Tone(i * 0.05f)),
                (foot + 0.7f * size, wide * 0.68f, snow), (foot + 1.8f * size, wide * 0.12f, snow));
        }
        tree.AddTo(Things);
        if (line.Number("solid", 1) > 0) Block(line, default, 0.4f * size, 0.4f * size, 5 * size);
    }

    private void TreePoplar(RecipeLine line)
    {
        float size = line.Number("size", 1);
        Paint leaf = line.Paint("leaf", "leaf");
        Part tree = At(line, line.Number("top", 0), 60);
        Pole(tree, new(0, -0.3f, 0), 2.6f * size, 0.3f * size, 0.2f * size, Colour("wood"));
        for (int i = 0; i < 5; i++)
            Ball(tree, new Vector3(MathF.Sin(i * 2.4f) * 0.25f, 2.6f + i * 1.5f, MathF.Cos(i * 2.4f) * 0.25f) * size,
                (1.25f - MathF.Abs(i - 1.4f) * 0.2f) * size, leaf.Tone(i * 0.04f), 1.15f, 9, 4);
        tree.AddTo(Things);
        if (line.Number("solid", 1) > 0) Block(line, default, 0.4f * size, 0.4f * size, 5 * size);
    }

    /// <summary>Snow, hay or earth, heaped to a soft wall.</summary>
    private void CoverDrift(RecipeLine line)
    {
        float half = line.Number("width", 6) / 2;
        Paint heap = line.Paint("colour", "cloth");
        Part drift = At(line, line.Number("top", 0), 75);
        Random chance = ChanceOf(line);
        for (float x = -half + 0.6f; x <= half - 0.4f; x += 1.1f)
            Ball(drift, new(x, 0.55f, chance.NextSingle() * 0.3f - 0.15f), 1 + chance.NextSingle() * 0.25f, heap.Tone(chance.NextSingle() * 0.06f - 0.05f),
                1.1f, 10, 4);
        drift.AddTo(Things);
        Block(line, default, half, 0.7f, 1.7f);
    }

    /// <summary>Round bales, one on two others.</summary>
    private void CoverBales(RecipeLine line)
    {
        const int Sides = 12;
        Paint straw = line.Paint("colour", "lamp"), rope = Colour("wood");
        Part bales = At(line, line.Number("top", 0), 40);
        foreach ((float x, float y) in (ReadOnlySpan<(float, float)>)[(-1.05f, 1), (1.05f, 1), (0, 2.72f)])
        {
            Ring At(float z, float radius, Paint paint) => new(new(x, y, z), new(radius, 0, 0), new(0, radius, 0), paint);
            bales.Loft(Sides, 1, 0, 0, At(-0.95f, 0.94f, straw.Tone(-0.12f)), At(-0.9f, 1.02f, straw), At(-0.4f, 1.04f, rope), At(-0.32f, 1.04f, straw),
                At(0.32f, 1.04f, rope), At(0.4f, 1.04f, straw), At(0.9f, 1.02f, straw.Tone(0.2f)), At(0.95f, 0.94f, straw.Tone(0.2f)));
        }
        bales.AddTo(Things);
        Block(line, default, 2.05f, 0.95f, 2);
        Block(line, new(0, 2, 0), 1, 0.9f, 1.6f);
    }

    /// <summary>Wash-tubs with suds.</summary>
    private void CoverTubs(RecipeLine line)
    {
        Paint wood = Colour("wood"), hoop = Colour("shutter"), suds = Colour("cloth");
        Part tubs = At(line, line.Number("top", 0), 40);
        foreach ((float x, float size) in (ReadOnlySpan<(float, float)>)[(-1.2f, 1.1f), (1.15f, 0.95f)])
        {
            Lathe(tubs, new(x, 0, 0), 12, (0, 0.8f * size, wood), (0.35f * size, 0.88f * size, hoop), (0.5f * size, 0.92f * size, wood),
                (1.1f * size, 1.04f * size, hoop), (1.25f * size, 1.08f * size, wood.Tone(0.2f)), (1.4f * size, 1.1f * size, wood.Tone(0.2f)),
                (1.38f * size, 0.96f * size, suds));
            for (int i = 0; i < 5; i++)
                Ball(tubs, new Vector3(x, 1.45f * size, 0) + Toward(i * 80, 0) * (i == 0 ? 0 : 0.5f * size), (0.32f + i % 3 * 0.08f) * size, suds, 1, 8, 3);
        }
        tubs.AddTo(Things);
        Block(line, default, 2.2f, 0.95f, 1.7f);
    }

    /// <summary>Bricks stacked to dry, with a jar or two on top.</summary>
    private void CoverBricks(RecipeLine line)
    {
        const float Half = 2.1f;
        Paint brick = line.Paint("colour", "clay");
        Part stack = At(line, line.Number("top", 0), 30);
        for (int row = 0; row < 5; row++)
            for (int i = 0; i < 6; i++)
                Brick(stack, new(-Half + 0.35f + i * 0.7f, row * 0.3f, 0), 0.33f, 0.28f, 0.72f, brick.Tone((row * 3 + i) % 4 * 0.07f - 0.08f));
        foreach ((float x, float size) in (ReadOnlySpan<(float, float)>)[(-1.1f, 1), (0.2f, 0.7f), (1.2f, 0.9f)])
            Lathe(stack, new(x, 1.5f, 0), 10, (0, 0.24f * size, Colour("shutter")), (0.3f * size, 0.46f * size, Colour("shutter")), (0.5f * size, 0.44f * size,
                Colour("cloth")), (0.62f * size, 0.36f * size, Colour("shutter")), (0.8f * size, 0.2f * size, Colour("shutter")), (0.88f * size, 0.26f * size, brick));
        stack.AddTo(Things);
        Block(line, default, Half, 0.75f, 1.9f);
    }

    /// <summary>A kiln that smokes out of reach.</summary>
    private void HouseKiln(RecipeLine line)
    {
        float size = line.Number("size", 4);
        Paint brick = Colour("clay"), dark = brick.Tone(-0.25f), glow = Colour("lamp");
        Part kiln = At(line, line.Number("top", 0), 40);
        Lathe(kiln, default, 14, (-0.5f, size, dark), (0.1f * size, size, brick), (0.9f * size, 0.97f * size, brick.Tone(0.05f)), (1.5f * size, 0.7f * size, brick),
            (2 * size, 0.4f * size, dark), (2.1f * size, 0.38f * size, brick), (3.2f * size, 0.28f * size, brick), (3.25f * size, 0.36f * size, dark),
            (3.4f * size, 0.36f * size, glow));
        foreach (float yaw in (ReadOnlySpan<float>)[-60, 0, 60, 120, 180, 240])
            Ball(kiln, Toward(yaw, 0) * size * 0.88f + Vector3.UnitY * size * 0.34f, size * 0.26f, glow, 1.3f);
        kiln.AddTo(Things);
    }
}

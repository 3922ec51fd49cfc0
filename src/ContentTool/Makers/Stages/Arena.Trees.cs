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
}

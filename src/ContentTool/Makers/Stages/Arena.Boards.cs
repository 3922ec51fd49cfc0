namespace Vandrix.ContentTool;

// The world as the relief map shows it: isles of stacked boards in a painted sea.
public sealed partial class Arena
{
    private const int ShoreSides = 72;

    /// <summary>
    /// "size" and "top" are the uppermost board's. Each one below is "step" lower and about "spread" wider; the last is the beach.
    /// </summary>
    private void IsleBoards(RecipeLine line)
    {
        float[] size = line.Numbers("size", 4, 4);
        float top = line.Number("top", 0), step = line.Number("step", 0.5f), spread = line.Number("spread", 1);
        float wander = line.Number("wander", 0.1f), layers = line.Number("layers", 4);
        Paint grass = line.Paint("colour", "grass"), sand = Colour("sand"), cut = Colour("cut");
        Random chance = ChanceOf(line);
        float[] phases = [.. Enumerable.Range(0, 4).Select(_ => chance.NextSingle() * MathF.Tau)];
        Vector3 Shore(int corner, float layer, float y, float outset = 0)
        {
            float angle = corner * MathF.Tau / ShoreSides, bays = 0;
            for (int i = 0; i < phases.Length; i++) bays += MathF.Sin(angle * (i + 2) + phases[i] + layer * 0.22f * i) / (1 + i * 0.6f);
            var radius = new Vector2(size[0], size[1]) + new Vector2(layer * spread);
            radius = radius * (1 + wander * bays) + new Vector2(outset);
            return new Vector3(MathF.Sin(angle) * radius.X, y, MathF.Cos(angle) * radius.Y);
        }

        for (int layer = 0; layer < layers; layer++)
        {
            (int at, float y) = (layer, -layer * step);
            Paint face = layer == layers - 1 ? sand : grass.Tone(-0.045f * layer);
            float[] heights = [y, y - step * 0.26f, y - step * 0.66f, y - step];
            Paint[] sides = [face.Tone(-0.2f), sand, cut];
            Level(line, top, (c, r) => r == 0 ? Shore(c, at, y) : Vector3.UnitY * y, face);
            At(line, top, 60).Grid(ShoreSides, 3, true, (c, r) => Shore(c, at, heights[r]), (_, r) => sides[r]).AddTo(Piece(Surface.Far));
        }
        float sea = -(layers - 0.5f) * step;
        foreach ((float outset, float lift, Paint water) in (ReadOnlySpan<(float, float, Paint)>)
            [(0.22f, 0.04f, Colour("foam")), (1.1f, 0, Colour("sea").Mix(Colour("foam"), 0.3f))])
            Level(line, top, (c, r) => Shore(c, layers - 1, sea + lift, r == 0 ? outset * spread : -0.1f), water);
    }

    private void Level(RecipeLine line, float top, Func<int, int, Vector3> at, Paint paint) =>
        At(line, top).Grid(ShoreSides, 1, true, at, (_, _) => paint, upward: true).AddTo(Piece(Surface.Far));

    /// <summary>Water as far as "reach", with pale strokes for waves as far as "near".</summary>
    private void SeaFlat(RecipeLine line)
    {
        float top = line.Number("top", 0), reach = line.Number("reach", 600), near = line.Number("near", 100);
        Paint water = Colour("sea"), crest = water.Mix(Colour("foam"), 0.45f);
        Level(line, top, (c, r) => Toward(c * 360f / ShoreSides, 0) * reach * (1 - r), water);
        Part waves = At(line, top + 0.03f);
        Random chance = ChanceOf(line);
        for (int i = 0; i < line.Number("waves", 0); i++)
        {
            Vector3 middle = Toward(chance.NextSingle() * 360, 0) * near * MathF.Pow(chance.NextSingle(), 0.7f);
            Ring outline = Flat(0, 0.3f + chance.NextSingle() * 0.6f, 0.13f, crest, 2, middle.X, middle.Z);
            waves.Grid(8, 1, true, (c, r) => r == 0 ? outline.At(c * MathF.Tau / 8) : middle, (_, _) => crest, upward: true);
        }
        waves.AddTo(Piece(Surface.Far));
    }

    /// <summary>A pale round place with a broken border.</summary>
    private void PatchRing(RecipeLine line)
    {
        const int Dashes = 16, Steps = 4;
        float top = line.Number("top", 0) + 0.004f, size = line.Number("size", 1);
        Paint dash = Colour("cloth");
        Level(line, top, (c, r) => Toward(c * 360f / ShoreSides, 0) * size * 0.86f * (1 - r), line.Paint("colour", "grass:0.2"));
        Part border = At(line, top);
        foreach (int i in Enumerable.Range(0, Dashes))
            border.Grid(Steps, 1, false, (c, r) => Toward((i + 0.55f * c / Steps) * 360 / Dashes, 0) * size * (1 + r * 0.08f),
                (_, _) => dash, upward: true);
        border.AddTo(Piece(Surface.Far));
    }

    /// <summary>Tufts and flowers without ground of their own.</summary>
    private void PatchPlants(RecipeLine line) =>
        Plants(line, line.Number("top", 0), Flat(0, line.Number("size", 4), line.Number("size", 4), Colour("grass"), 2));

    /// <summary>One metre high at the scale 1; "count" of them stand within "spread" of the place.</summary>
    private void TreeFir(RecipeLine line)
    {
        Paint leaf = line.Paint("leaf", "leaf");
        Part part = At(line, line.Number("top", 0), 30);
        Random chance = ChanceOf(line);
        float spread = line.Number("spread", 0) / _scale, count = line.Number("count", 1);
        for (int i = 0; i < count; i++)
        {
            Vector3 foot = Toward(i * 137.5f, 0) * spread * MathF.Sqrt(i / count);
            float height = i == 0 ? 1 : 0.65f + chance.NextSingle() * 0.35f;
            Pole(part, foot, 0.25f * height, 0.05f, 0.04f, Colour("wood"));
            for (int tier = 0; tier < 3; tier++)
            {
                Paint green = leaf.Tone(tier * 0.09f - 0.06f);
                Lathe(part, foot, 8, ((0.14f + tier * 0.24f) * height, (0.36f - tier * 0.085f) * height, green),
                    ((0.58f + tier * 0.21f) * height, 0.004f, green));
            }
        }
        part.AddTo(Things);
    }

    /// <summary>Without its cloth, which moves.</summary>
    private void FlagPole(RecipeLine line)
    {
        float height = line.Number("height", 3);
        Part part = At(line, line.Number("top", 0), 70);
        Pole(part, default, height, 0.045f, 0.036f, Colour("cloth"), 10);
        Lathe(part, default, 10, (0, 0.13f, Colour("cut")), (0.08f, 0.12f, Colour("sand")), (0.14f, 0.06f, Colour("sand")));
        Ball(part, Vector3.UnitY * (height + 0.07f), 0.095f, Colour("flag"), 1, 12, 5);
        part.AddTo(Things);
    }

    /// <summary>One strip of a cloth that blows toward -X and narrows by "taper". The next is smaller by as much.</summary>
    private void FlagStrip(RecipeLine line)
    {
        float[] size = line.Numbers("size", 0.2f, 0.8f);
        float half = size[1] / 2, end = half * line.Number("taper", 0.9f);
        Paint cloth = line.Paint("colour", "flag");
        At(line, 0).Leaf(new(0, half, 0), new(0, -half, 0), new(-size[0], -end, 0), cloth)
            .Leaf(new(0, half, 0), new(-size[0], -end, 0), new(-size[0], end, 0), cloth).AddTo(Piece(Surface.Far));
    }
}

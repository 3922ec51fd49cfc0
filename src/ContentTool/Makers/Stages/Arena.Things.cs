namespace Vandrix.ContentTool;

// Things to hide behind and to steer by.
public sealed partial class Arena
{
    private void CoverCrates(RecipeLine line)
    {
        Paint wood = line.Paint("colour", "wood"), edge = wood.Tone(-0.25f);
        Part part = At(line, line.Number("top", 0), 30);
        foreach ((float x, float y, float z, float half) in new[] { (0f, 0f, 0f, 0.9f), (1.9f, 0f, 0.3f, 0.8f), (0.8f, 1.8f, 0.1f, 0.7f) })
        {
            part.Loft(4, 1, 0, 0, Box(new(x, y, z), half, half, wood), Box(new(x, y + half * 2, z), half, half, wood));
            foreach (float share in (ReadOnlySpan<float>)[0.12f, 1.88f])
                part.Loft(4, 1, 0, 0, Box(new(x, y + half * share - 0.1f, z), half + 0.06f, half + 0.06f, edge), Box(new(x, y + half * share + 0.1f, z), half + 0.06f, half + 0.06f, edge));
            Block(line, new(x, y, z), half, half, half * 2);
        }
        part.AddTo(_piece);
    }

    private void CoverWall(RecipeLine line)
    {
        Paint stone = line.Paint("colour", "stone");
        float half = line.Number("width", 6) / 2;
        At(line, line.Number("top", 0), 30).Loft(4, 1, 0, 0, Box(default, half, 0.55f, stone.Tone(-0.08f)), Box(new(0, 1.5f, 0), half, 0.5f, stone.Tone(0.1f)),
            Box(new(0, 1.52f, 0), half + 0.15f, 0.68f, stone.Tone(0.35f)), Box(new(0, 1.85f, 0), half + 0.12f, 0.62f, stone.Tone(0.35f))).AddTo(_piece);
        Block(line, default, half, 0.55f, 1.85f);
    }

    private void TreeRound(RecipeLine line)
    {
        (Paint leaf, Paint wood, float size, float top) = (line.Paint("leaf", "leaf"), line.Paint("wood", "wood:-0.2"), line.Number("size", 1), line.Number("top", 0));
        Part part = At(line, top, 60);
        part.Loft(8, 2, -1, 0, Flat(-0.5f, 0.75f * size, 0.75f * size, wood, 2), Flat(1.2f * size, 0.36f * size, 0.36f * size, wood, 2), Flat(3.6f * size, 0.34f * size, 0.34f * size, wood, 2));
        part.AddTo(_piece);
        Block(line, default, 0.4f * size, 0.4f * size, 5 * size);
        Part crown = At(line, top, 70);
        crown.Tint = p => Smooth(top + 2 * size, top + 8 * size, p.Y) * 0.28f - 0.12f;
        foreach ((float x, float y, float z, float r) in new[] { (0f, 5.2f, 0f, 2.3f), (1.5f, 4.3f, 0.6f, 1.5f), (-1.5f, 4.5f, -0.3f, 1.6f), (0.2f, 4.1f, 1.5f, 1.4f), (-0.2f, 4.2f, -1.5f, 1.4f) })
            crown.Loft(12, 1, 0.3f, 0.3f, [.. Enumerable.Range(1, 5).Select(i => MathF.SinCos(i * MathF.PI / 6))
                .Select(t => Flat((y - t.Cos * r * 0.86f) * size, t.Sin * r * size, t.Sin * r * size, leaf, 2, x * size, z * size))]);
        crown.AddTo(_piece);
    }

    /// <summary>Houses stand on rocks of their own, out of reach.</summary>
    private void HouseGable(RecipeLine line)
    {
        Paint wall = line.Paint("colour", "cloth"), roof = line.Paint("roof", "roof"), wood = line.Paint("wood", "wood"), lamp = line.Paint("lamp", "lamp"),
            stone = line.Paint("stone", "stone"), rock = line.Paint("rock", "rock");
        float s = line.Number("size", 6) / 2;
        Part part = At(line, line.Number("low", 0), 30);
        part.Loft(4, 1, 0, 0, Box(new(0, -7, 0), s * 1.15f, s * 0.95f, rock), Box(default, s * 1.1f, s * 0.9f, stone),
            Box(new(0, 0.4f, 0), s, s * 0.8f, wall), Box(new(0, s * 1.5f, 0), s, s * 0.8f, wall));
        part.Loft(4, 1, 0, 0, Box(new(0, s * 1.45f, 0), s * 1.2f, s * 1.05f, roof), Box(new(0, s * 1.6f, 0), s * 1.2f, s * 1.05f, roof), Box(new(0, s * 2.7f, 0), s * 1.05f, 0.05f, roof));
        foreach (float x in (ReadOnlySpan<float>)[-s / 2, s / 2])
            part.Loft(4, 1, 0, 0, Box(new(x, s * 0.65f, s * 0.80f), s * 0.2f, 0.12f, wood), Box(new(x, s * 1.15f, s * 0.80f), s * 0.2f, 0.12f, lamp));
        part.AddTo(_piece);
    }

    /// <summary>Lamps on a cord between two posts.</summary>
    private void LightsString(RecipeLine line)
    {
        const int Lamps = 9;
        Vector3 from = line.Vector("from", new(0, 4, 0)), to = line.Vector("to", new(10, 4, 0)), side = Unit(Vector3.Cross(to - from, Vector3.UnitY)) * 0.035f;
        Paint wood = line.Paint("wood", "wood"), lamp = line.Paint("lamp", "lamp");
        var part = new Part(s_fixed) { Crease = 60, Place = _turn };
        Vector3 Hang(float t) => Vector3.Lerp(from, to, t) - new Vector3(0, 1.3f * 4 * t * (1 - t), 0);
        foreach (Vector3 end in (ReadOnlySpan<Vector3>)[from, to])
            part.Loft(8, 1, 0, 0.3f, Flat(-3, 0.2f, 0.2f, wood, 2, end.X, end.Z), Flat(end.Y + 0.3f, 0.13f, 0.13f, wood, 2, end.X, end.Z));
        part.Loft(4, 1, 0, 0, [.. Enumerable.Range(0, Lamps + 2).Select(i => new Ring(Hang(i / (Lamps + 1f)), new(0, 0.035f, 0), side, wood.Tone(-0.4f)))]);
        for (int i = 1; i <= Lamps; i++)
        {
            Vector3 at = Hang(i / (Lamps + 1f)) - new Vector3(0, 0.35f, 0);
            Ring Round(float y, float r) => Flat(at.Y + y, r, r, lamp, 2, at.X, at.Z);
            part.Loft(8, 1, 0.4f, 0.4f, Round(-0.18f, 0.16f), Round(0, 0.24f), Round(0.18f, 0.16f));
        }
        part.AddTo(_piece);
    }
}

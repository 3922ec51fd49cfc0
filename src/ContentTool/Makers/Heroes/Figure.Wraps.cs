namespace Vandrix.ContentTool;

// Cloth that is wrapped, tied or slung round a figure.
public sealed partial class Figure
{
    /// <summary>From the waist down to "low", in pleats if told; bars run down it, a band runs round it above the hem.</summary>
    private void Skirt(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "main"), hem = line.Paint("hem", "trim");
        Paint band = line.PaintIfTold("band") ?? cloth, bars = line.PaintIfTold("bars") ?? cloth;
        float top = line.Number("at", 0.36f), low = line.Number("low", -0.7f), flare = line.Number("flare", 0.12f);
        float pleats = line.Number("pleats", 0), round = line.Number("round", 0.7f), grow = line.Number("grow", 0.016f);
        const int Columns = 20;
        float[] shares = [1, 0.92f, 0.82f, 0.68f, 0.46f, 0.22f, 0];
        Add(Piece(OnBody(), pleats > 0 ? 30 : 52).Grid(Columns, shares.Length + 1, true, (c, r) =>
        {
            float yaw = c * 360f / Columns, down = shares[Math.Max(0, r - 2)];
            float wide = grow + flare * MathF.Pow(down, round) + pleats * down * (c % 2);
            if (r == 0) return _trunk.Hang(yaw, low + 0.14f, 0) * new Vector3(0.05f, 1, 0.05f);
            return r == 1 ? _trunk.Hang(yaw, low + 0.02f, wide * 0.85f - 0.01f) : _trunk.Hang(yaw, float.Lerp(top, low, down), wide);
        }, (c, r) => r == 0 ? cloth.Tone(-0.3f) : r < 3 ? hem : r == 4 && band != cloth ? band : c % 2 == 0 ? cloth : bars));
    }

    /// <summary>A three-cornered cloth on the shoulders, its point on the back; a short one is a neckerchief.</summary>
    private void TopShawl(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "team"), hem = line.Paint("hem", "trim");
        float point = line.Number("low", 0.34f), front = line.Number("front", 0.74f), grow = line.Number("grow", 0.030f);
        const int Columns = 20;
        (float Share, float Out)[] rows =
            [(1, -0.03f), (1, 0.004f), (0.86f, 0.004f), (0.55f, 0.002f), (0.25f, 0), (0, -0.008f), (0, -0.03f)];
        Add(Piece(_trunk.Skin).Grid(Columns, rows.Length - 1, true, (c, r) =>
        {
            float yaw = c * 360f / Columns, fromBack = MathF.Abs(yaw - 180);
            float edge = fromBack < 90 ? float.Lerp(point, 0.88f, fromBack / 90) : float.Lerp(0.88f, front, (fromBack - 90) / 90);
            return _trunk.At(yaw, float.Lerp(1.04f, edge, rows[r].Share), grow + rows[r].Out);
        }, (_, r) => r < 2 ? hem : cloth));
    }

    /// <summary>Two straps over the shoulders that cross on the back.</summary>
    private void TopBraces(RecipeLine line)
    {
        Paint strap = line.Paint("colour", "team");
        float width = line.Number("width", 0.026f), grow = line.Number("grow", 0.018f);
        foreach ((string _, float s) in Rig.Sides)
            Ribbon(
                strap, width, grow, (s * 28f, 0.22f), (s * 28f, 0.45f), (s * 28f, 0.68f), (s * 40f, 0.90f), (s * 92f, 0.98f),
                (s * 145f, 0.90f), (s * 172f, 0.68f), (s * 196f, 0.44f), (s * 212f, 0.20f));
    }

    /// <summary>A broad band from the right shoulder to the left hip.</summary>
    private void SashAcross(RecipeLine line)
    {
        (float, float)[] way =
            [(92, 0.20f), (46, 0.36f), (4, 0.60f), (-36, 0.85f), (-90, 0.96f), (-144, 0.85f), (-184, 0.60f), (-226, 0.36f), (-268, 0.20f)];
        float width = line.Number("width", 0.045f), grow = line.Number("grow", 0.026f);
        Ribbon(line.Paint("hem", "trim"), width * 1.3f, grow - 0.004f, way);
        Ribbon(line.Paint("colour", "team"), width, grow + 0.003f, way);
    }

    /// <summary>A scarf or a hood over all the hair; "side" and "back" tell how far down it comes.</summary>
    private void HatHood(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "team"), edge = line.Paint("edge", "trim");
        float front = line.Number("front", 0.80f), side = line.Number("side", 0.46f), back = line.Number("back", 0.26f);
        float grow = line.Number("grow", 0.10f), roll = line.Number("roll", 0.02f);
        const int Columns = 20;
        float[] shares = [0, 0, 0.03f, 0.14f, 0.16f, 0.42f, 0.68f, 0.88f, 1];
        Add(Piece(_skull.Skin).Grid(Columns, shares.Length - 1, true, (c, r) =>
        {
            float yaw = c * 360f / Columns, ahead = MathF.Cos(yaw * Degree);
            float low = ahead > 0 ? float.Lerp(side, front, Smooth(0.2f, 0.85f, ahead)) : float.Lerp(side, back, Smooth(0, 0.8f, -ahead));
            float height = float.Lerp(low, 1, shares[r]);
            return r == 0 ? _skull.At(yaw, height + 0.02f, -0.03f) : _skull.HairAt(yaw, height, r is 2 or 3 ? grow + roll : grow);
        }, (_, r) => r < 4 ? edge : cloth));
    }

    /// <summary>Sleeves in rings of two colours.</summary>
    private void ArmsRinged(RecipeLine line)
    {
        foreach ((string side, float s) in SidesOf(line))
            Arm(side, s, 0, Ringed(line, -0.12f, line.Number("to", 0.96f), static at => at < -0.1f ? 0.8f : float.Lerp(1.28f, 0.92f, at)));
    }

    /// <summary>Stockings in rings of two colours.</summary>
    private void LegsRinged(RecipeLine line)
    {
        foreach ((string side, float s) in SidesOf(line))
            Leg(side, s, 0, Ringed(line, line.Number("from", 0.3f), 1.04f, static at => float.Lerp(0.9f, 0.56f, at)));
    }

    private static (float At, float Girth, Paint Paint)[] Ringed(RecipeLine line, float from, float to, Func<float, float> girth)
    {
        Paint[] paints = [line.Paint("colour", "main"), line.Paint("other", "trim")];
        const int Rings = 7;
        IEnumerable<float> places = Enumerable.Range(0, Rings + 1).Select(i => float.Lerp(from, to, (float)i / Rings));
        return [.. places.Select((at, i) => (at, girth(at), paints[i % 2]))];
    }

    /// <summary>A round puff of cloth on each shoulder.</summary>
    private void ArmsPuff(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "main"), cuff = line.Paint("cuff", "trim");
        float size = line.Number("size", 1.8f);
        foreach ((string side, float s) in SidesOf(line))
            Arm(side, s, 0, (-0.14f, 0.8f, cloth), (0, size * 0.9f, cloth), (0.2f, size, cloth), (0.35f, 1.3f, cuff), (0.42f, 1.25f, cuff));
    }
}

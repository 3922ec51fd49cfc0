namespace Vandrix.ContentTool;

public sealed partial class Figure
{
    /// <summary>Round defenders over both ears, joined by a band.</summary>
    private void HatMuffs(RecipeLine line)
    {
        Paint shell = line.Paint("colour", "main"), rim = line.Paint("rim", "trim"), band = line.Paint("band", "metal");
        float size = line.Number("size", 0.17f) * _skull.Size;
        foreach ((string _, float s) in Rig.Sides)
        {
            Vector3 at = _skull.At(s * 94, 0.44f, 0.03f);
            Vector3 way = Unit(new(s, 0.05f, -0.08f));
            Vector3 up = Vector3.UnitY;
            Vector3 ahead = Vector3.Cross(way, up);
            Ring Disc(float d, float r, Paint p) => new(at + way * d * _skull.Size, up * r * size, ahead * r * size, p);
            Add(
                Piece(_skull.Skin).Loft(
                    14, 1, -1, 0.16f, Disc(-0.03f, 0.86f, rim), Disc(0.02f, 1.0f, rim), Disc(0.06f, 0.98f, rim), Disc(0.07f, 0.90f, shell),
                        Disc(0.13f, 0.84f, shell), Disc(0.15f, 0.52f, band)));
        }
        Arc(band, line.Number("tilt", -4), 0.088f, 0.050f, 0.024f);
    }

    /// <summary>A flat band over the head from ear to ear.</summary>
    private void Arc(Paint paint, float tilt, float grow, float width, float thick)
    {
        Ring[] rings = Enumerable.Range(0, 13).Select(i =>
        {
            float angle = (i / 12f * 2 - 1) * 96 * Degree;
            var flat = new Vector3(MathF.Sin(angle) * 0.455f, 0.56f + MathF.Cos(angle) * 0.455f, -0.02f);
            Vector3 outward = Unit(new(MathF.Sin(angle), MathF.Cos(angle), 0));
            return new Ring(
                _skull.Place(0, 0, 0) + Vector3.Transform((flat - new Vector3(0, 0.5f, 0) + outward * grow) * _skull.Size, Turn(0, tilt))
                    + new Vector3(0, 0.5f * _skull.Size, 0),
                new Vector3(0, 0, width) * _skull.Size, outward * thick * _skull.Size, paint, 4);
        }).ToArray();
        Add(Piece(_skull.Skin).Loft(4, 1, 0, 0, rings));
    }

    /// <summary>A broad kerchief around the head, knotted behind; the crown stays free.</summary>
    private void HatKerchief(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "team"), edge = line.Paint("edge", "trim");
        float top = line.Number("top", 0.90f);
        const int Columns = 20;
        (float Share, float Grow)[] rows =
        [
            (0, 0.02f), (0, 0.122f), (0.16f, 0.130f), (0.5f, 0.132f), (0.85f, 0.124f), (1, 0.108f), (1, 0.02f),
        ];
        Add(Piece(_skull.Skin).Grid(Columns, rows.Length - 1, true, (c, r) =>
        {
            float yaw = c * 360f / Columns, ahead = MathF.Cos(yaw * Degree), low = float.Lerp(0.46f, 0.76f, Smooth(-1, 0.9f, ahead)),
                high = top - 0.12f * Smooth(0.2f, -1, ahead);
            return _skull.HairAt(yaw, float.Lerp(low, high, rows[r].Share), rows[r].Grow);
        }, (_, r) => r <= 1 ? edge : cloth));
        Vector3 knot = _skull.At(180, 0.54f, 0.13f);
        foreach (float s in (ReadOnlySpan<float>)[1, -1])
        {
            Vector3 way = Unit(new(s * 0.55f, -0.75f, -0.42f));
            Vector3 side = Unit(Vector3.Cross(way, Vector3.UnitZ));
            Vector3 up = Vector3.Cross(side, way);
            Add(
                Piece(_skull.Skin).Loft(
                    4,
                    1,
                    0,
                    0,
                    new Ring(knot, side * 0.014f, up * 0.012f, cloth),
                    new Ring(knot + way * 0.09f, side * 0.038f, up * 0.008f, cloth),
                        new Ring(knot + way * 0.17f, side * 0.004f, up * 0.004f, cloth)));
        }
        Add(
            Piece(_skull.Skin, crease: 60).Loft(
                8, 1, 0.5f, 0.5f, new Ring(knot - new Vector3(0.018f, 0, 0), new(0, 0.020f, 0), new(0, 0, 0.018f), cloth),
                    new Ring(knot + new Vector3(0.018f, 0, 0), new(0, 0.020f, 0), new(0, 0, 0.018f), cloth)));
    }

    /// <summary>A hat with a broad brim and a cut veil behind.</summary>
    private void HatBrim(RecipeLine line)
    {
        Paint felt = line.Paint("colour", "main");
        Paint ribbon = line.Paint("ribbon", "team");
        Paint under = line.Paint("under", line.Text("colour", "main") + ":-0.25");
        float wide = line.Number("wide", 0.92f), crown = line.Number("crown", 0.30f), tilt = line.Number("tilt", -9);
        Matrix4x4 place = Matrix4x4.CreateRotationX(tilt * Degree)
            * Matrix4x4.CreateTranslation(_skull.Place(0, line.Number("at", 0.80f), -0.03f));
        Vector3 At(float yaw, float r, float y) => new Vector3(MathF.Sin(yaw) * r, y, MathF.Cos(yaw) * r) * _skull.Size;
        const int Columns = 24;
        (float R, float Y)[] rows =
            [(0.40f, -0.02f), (wide * 0.72f, 0.015f), (wide * 0.985f, -0.075f), (wide, -0.085f), (wide * 0.985f, -0.055f),
                (wide * 0.72f, 0.045f), (0.475f, 0.035f), (0.462f, 0.14f), (0.44f, crown * 0.86f), (0.33f, crown * 1.08f),
                (0.001f, crown * 1.12f)];
        Add(Piece(_skull.Skin, place: place, crease: 46).Grid(Columns, rows.Length - 1, true, (c, r) =>
        {
            float yaw = c * MathF.Tau / Columns;
            // The brim waves a little, and is shorter in front, so that the face stays free.
            float wave = rows[r].R > 0.6f ? 0.035f * MathF.Cos(yaw * 2) + 0.02f * MathF.Sin(yaw * 3) : 0;
            float front = rows[r].R > 0.6f ? 1 - 0.12f * MathF.Max(0, MathF.Cos(yaw)) : 1;
            return At(yaw, rows[r].R * front, rows[r].Y + wave);
        }, (_, r) => r < 2 ? under : r == 6 ? ribbon : felt));
        if (line.Number("veil", 1) <= 0) return;
        Paint veil = line.Paint("cloth", "trim");
        Add(Piece(_skull.Skin, place: place).Slab(10, 4, 0.010f, (u, v) =>
        {
            float yaw = float.Lerp(78, 282, u) * Degree;
            float scallop = v > 0.99f ? 0.03f * MathF.Abs(MathF.Sin(u * MathF.PI * 5)) : 0;
            return At(yaw, wide * float.Lerp(0.70f, 0.62f + 0.10f * v, v), float.Lerp(0, -0.74f, v) + scallop);
        }, (u, _) => Unit(At(float.Lerp(78, 282, u) * Degree, 1, 0)), (_, v) => v > 0.8f ? ribbon : veil, veil.Tone(-0.2f)));
    }

    /// <summary>Goggles pushed up onto the hair.</summary>
    private void HatGoggles(RecipeLine line)
    {
        Paint strap = line.Paint("strap", "dark"), frame = line.Paint("colour", "metal"), glass = line.Paint("glass", "lamp");
        const int Columns = 20;
        (float, float)[] rows = [(-0.028f, 0.04f), (-0.028f, 0.082f), (0.028f, 0.082f), (0.028f, 0.04f)];
        Add(Piece(_skull.Skin).Grid(Columns, 3, true, (c, r) =>
        {
            float yaw = c * 360f / Columns;
            return _skull.At(yaw, 0.66f + 0.06f * MathF.Cos(yaw * Degree) + rows[r].Item1, rows[r].Item2);
        }, (_, _) => strap));
        foreach ((string _, float s) in Rig.Sides)
        {
            Vector3 at = _skull.At(s * 24, 0.73f, 0.085f), way = Unit(_skull.Outward(s * 20, 0.70f) + new Vector3(0, 0.1f, 0)),
                side = Unit(Vector3.Cross(Vector3.UnitY, way)), up = Vector3.Cross(way, side);
            Ring Disc(float d, float r, Paint p) =>
                new(at + way * d * _skull.Size, side * r * _skull.Size, up * r * 0.92f * _skull.Size, p);
            Add(
                Piece(_skull.Skin).Loft(
                    12,
                    1,
                    -1,
                    0.12f,
                    Disc(-0.03f, 0.135f, frame),
                    Disc(0.06f, 0.130f, frame),
                    Disc(0.065f, 0.100f, glass),
                    Disc(0.05f, 0.096f, glass)));
        }
    }
}

namespace Vandrix.ContentTool;

public sealed partial class Figure
{
    /// <summary>A part in the weapon's own space: Z where it points, Y ahead of the knuckles, X toward the back of the hand.</summary>
    private Part OnWeapon(float crease = 40, bool bell = false) =>
        new(Rig.On("weapon1")) { Crease = crease, Bell = bell, Detail = _detail, Place = WeaponPlace };

    private Matrix4x4 WeaponPlace => new(-Up, Up, 0, 0, -Up, -Up, 0, 0, 0, 0, 1, 0, Rig.Grip.X, Rig.Grip.Y, Rig.Grip.Z, 1);

    /// <summary>A rod, a cone or a bead chain along the weapon: places and radii.</summary>
    private void Rod(
        Paint paint, int sides, float y, params ReadOnlySpan<(float Z, float Radius)> places) => Rod(paint, sides, y, 0.1f, places);

    private void Rod(Paint paint, int sides, float y, float capEnd, ReadOnlySpan<(float Z, float Radius)> places)
    {
        var rings = new Ring[places.Length];
        for (int i = 0; i < places.Length; i++)
            rings[i] = new(new(0, y, places[i].Z), new(places[i].Radius, 0, 0), new(0, places[i].Radius, 0), paint);
        Add(OnWeapon(bell: capEnd < 0).Loft(sides, 1, 0.1f, capEnd, rings));
    }

    /// <summary>A flat blade with a ridge: places along it, its two edges, its half thickness.</summary>
    private void Blade(Paint paint, params ReadOnlySpan<(float Z, float From, float To, float Thick)> places)
    {
        var rings = new Ring[places.Length];
        for (int i = 0; i < places.Length; i++)
            rings[i] = new(
                new(0, (places[i].From + places[i].To) / 2, places[i].Z),
                new(places[i].Thick, 0, 0),
                new(0, (places[i].To - places[i].From) / 2, 0),
                paint);
        Add(OnWeapon(crease: 12).Loft(4, 1, 0, 0, rings));
    }

    /// <summary>A weathervane torn from its roof: an arrow as long as its bearer, with the cross of winds as its guard.</summary>
    private void PropVane(RecipeLine line)
    {
        Paint iron = line.Paint("colour", "metal"), edge = line.Paint("edge", "trim"), grip = line.Paint("grip", "dark");
        Rod(iron, 8, 0, (-0.30f, 0.016f), (0.66f, 0.019f));
        Rod(grip, 8, 0, (-0.13f, 0.020f), (-0.12f, 0.025f), (0.09f, 0.025f), (0.10f, 0.020f));
        // The arrow's head, with barbs.
        Blade(
            edge,
            (0.60f, -0.03f, 0.03f, 0.004f),
            (0.53f, -0.200f, 0.200f, 0.026f),
            (0.64f, -0.185f, 0.185f, 0.056f),
            (1.08f, -0.002f, 0.002f, 0.012f));
        Blade(iron, (0.60f, -0.03f, 0.03f, 0.050f), (0.66f, -0.085f, 0.085f, 0.066f), (0.92f, -0.002f, 0.002f, 0.034f));
        // The swallow tail behind the hand.
        foreach (float s in (ReadOnlySpan<float>)[1, -1])
        {
            Blade(
                iron,
                (-0.11f, -0.004f * s, 0.016f * s, 0.020f),
                (-0.18f, -0.006f * s, 0.105f * s, 0.026f),
                (-0.30f, -0.004f * s, 0.138f * s, 0.024f));
            Blade(
                edge,
                (-0.29f, -0.004f * s, 0.140f * s, 0.025f),
                (-0.37f, 0.062f * s, 0.166f * s, 0.020f),
                (-0.45f, 0.150f * s, 0.186f * s, 0.010f));
        }
        foreach ((float x, float y) in new[] { (1f, 0f), (-1f, 0f), (0f, 1f), (0f, -1f) })
        {
            var way = new Vector3(x, y, 0);
            Vector3 u = new(0, 0, 1), v = Vector3.Cross(way, u), at = new(0, 0, 0.155f);
            Add(
                OnWeapon().Loft(
                    6, 1, 0, 0, new Ring(at, u * 0.011f, v * 0.011f, iron), new Ring(at + way * 0.105f, u * 0.009f, v * 0.009f, iron)));
            Add(
                OnWeapon(crease: 60).Loft(
                    6,
                    1,
                    0.6f,
                    0.6f,
                    new Ring(at + way * 0.100f, u * 0.018f, v * 0.018f, edge),
                    new Ring(at + way * 0.125f, u * 0.018f, v * 0.018f, edge)));
        }
        Rod(edge, 8, 0, (0.13f, 0.020f), (0.14f, 0.034f), (0.17f, 0.034f), (0.18f, 0.020f));
        Prop = new(1.08f, -0.16f) { Butt = 0.45f, Girth = 0.10f };
    }

    /// <summary>A harbour's fog horn on a carrying handle; it throws rings of sound.</summary>
    private void PropHorn(RecipeLine line)
    {
        Paint brass = line.Paint("colour", "metal"), inside = line.Paint("inside", "dark"), band = line.Paint("band", "trim");
        const float Y = 0.115f;
        Rod(
            brass,
            20,
            Y,
            -1,
            [(-0.50f, 0.030f), (-0.46f, 0.052f), (-0.42f, 0.050f), (-0.40f, 0.034f), (0.06f, 0.052f), (0.28f, 0.078f), (0.42f, 0.120f),
                (0.52f, 0.178f), (0.575f, 0.240f), (0.59f, 0.262f)]);
        // The bell's lip, and its inside down to the dark throat.
        Ring Bell(float z, float r, Paint paint) => new(new(0, Y, z), new(r, 0, 0), new(0, r, 0), paint);
        Add(
            OnWeapon(bell: true).Loft(
                20,
                1,
                -1,
                0,
                Bell(0.578f, 0.262f, band),
                Bell(0.596f, 0.272f, band),
                Bell(0.608f, 0.250f, brass),
                Bell(0.54f, 0.172f, brass.Tone(-0.25f)),
                    Bell(0.44f, 0.105f, inside), Bell(0.40f, 0.090f, inside)));
        foreach ((float z, float r) in new[] { (-0.24f, 0.052f), (0.14f, 0.068f), (0.33f, 0.100f) })
            Rod(band, 12, Y, (z, r - 0.012f), (z + 0.004f, r), (z + 0.034f, r + 0.002f),
                (z + 0.038f, r - 0.012f));
        // Carrying handle and the round bellows that feeds it.
        foreach (float z in new[] { -0.085f, 0.085f })
            Add(OnWeapon().Loft(6, 1, 0, 0, new Ring(new(0, -0.012f, z), new(0.011f, 0, 0), new(0, 0, 0.014f), brass),
                new Ring(new(0, Y - 0.02f, z * 1.15f), new(0.013f, 0, 0), new(0, 0, 0.018f), brass)));
        Rod(inside, 8, 0, (-0.10f, 0.012f), (-0.09f, 0.018f), (0.09f, 0.018f), (0.10f, 0.012f));
        Ring Fold(float y, float r, Paint paint) => new(new(0, y, -0.30f), new(r, 0, 0), new(0, 0, r), paint);
        Add(
            OnWeapon(crease: 20).Loft(
                10, 1, 0.1f, 0.2f, Fold(Y + 0.02f, 0.070f, inside), Fold(Y + 0.05f, 0.100f, band), Fold(Y + 0.08f, 0.074f, inside),
                    Fold(Y + 0.11f, 0.104f, band),
                    Fold(Y + 0.14f, 0.078f, inside),
                    Fold(Y + 0.17f, 0.100f, brass),
                    Fold(Y + 0.185f, 0.090f, brass)));
        Prop = new(0.60f, 0.20f) { Butt = 0.5f, SecondDrop = 0.045f, Girth = 0.34f };
    }

    /// <summary>A child's pinwheel, grown as large as a cart wheel. Its vanes hang on a bone that turns.</summary>
    private void PropPinwheel(RecipeLine line)
    {
        Paint stick = line.Paint("stick", "trim"), knob = line.Paint("knob", "metal");
        string[] vanes = ["one", "two"];
        var hub = new Vector3(0, 0.045f, 0.56f);
        Rig.MoveSpin(Vector3.Transform(hub, WeaponPlace), Vector3.TransformNormal(Vector3.UnitY, WeaponPlace));
        Rod(stick, 8, 0, (-0.20f, 0.012f), (-0.18f, 0.020f), (0.10f, 0.017f), (0.60f, 0.014f), (0.61f, 0.010f));
        Rod(line.Paint("grip", "dark"), 8, 0, (-0.10f, 0.016f), (-0.09f, 0.023f), (0.08f, 0.022f), (0.09f, 0.016f));
        float size = line.Number("size", 0.34f);
        for (int i = 0; i < 4; i++)
        {
            Paint paint = line.Paint(vanes[i % 2], i % 2 == 0 ? "main" : "trim");
            (float s, float c) = MathF.SinCos(i * MathF.PI / 2);
            Vector3 Spin(float x, float y, float z) => hub + new Vector3(x * c - z * s, y, x * s + z * c) * size;
            // A folded sail: one corner lies at the hub, the belly stands out.
            Vector3 Sail(float u, float v) =>
                Spin(
                    float.Lerp(0.02f, 1.0f, v) - u * v * 0.18f,
                    0.05f + 0.34f * MathF.Sin(u * 2.2f) * MathF.Sin(v * 2.6f),
                    u * (0.25f + 0.72f * v) - 0.02f);
            Vector3 Outward(float u, float v) =>
                Unit(Vector3.Cross(Sail(u, v + 0.02f) - Sail(u, v - 0.02f), Sail(u + 0.02f, v) - Sail(u - 0.02f, v)));
            Add(
                Piece(Rig.On("weapon1spin"), crease: 25, place: WeaponPlace)
                    .Slab(4, 4, 0.024f, Sail, Outward, (u, _) => u > 0.5f ? paint : paint.Tone(-0.06f), paint.Tone(-0.28f)));
        }
        Ring Disc(float y, float r) => new(hub + new Vector3(0, y, 0), new(r, 0, 0), new(0, 0, r), knob);
        Add(OnWeapon(crease: 60).Loft(10, 1, 0, 0.6f, Disc(-0.05f, 0.016f), Disc(0.02f, 0.018f), Disc(0.03f, 0.044f), Disc(0.05f, 0.040f)));
        Prop = new(0.60f, -0.12f) { Butt = 0.2f, Girth = 0.36f };
    }

    /// <summary>A honey dipper as tall as its bearer; the honey never stops.</summary>
    private void PropDipper(RecipeLine line)
    {
        Paint wood = line.Paint("colour", "wood"), honey = line.Paint("honey", "lamp"), band = line.Paint("band", "trim");
        Rod(wood, 8, 0, (-0.56f, 0.012f), (-0.54f, 0.024f), (-0.50f, 0.018f), (0.10f, 0.018f), (0.44f, 0.022f), (0.48f, 0.030f));
        Rod(band, 8, 0, (-0.10f, 0.016f), (-0.09f, 0.024f), (0.09f, 0.024f), (0.10f, 0.016f));
        float[] ribs = [0.070f, 0.108f, 0.126f, 0.126f, 0.106f, 0.068f];
        Rod(honey, 10, 0, (0.47f, 0.03f), (0.52f, 0.070f), (0.64f, 0.086f), (0.74f, 0.060f), (0.79f, 0.02f));
        for (int i = 0; i < ribs.Length; i++)
            Rod(wood, 14, 0, (0.480f + i * 0.054f, ribs[i] - 0.020f), (0.486f + i * 0.054f, ribs[i]), (0.506f + i * 0.054f, ribs[i]),
                (0.512f + i * 0.054f, ribs[i] - 0.020f));
        Rod(wood, 8, 0, (0.79f, 0.03f), (0.82f, 0.036f), (0.85f, 0.012f));
        // Drops run down one side.
        foreach ((float x, float y, float z, float r) in new[]
        {
            (0.085f, 0.05f, 0.47f, 0.030f),
            (-0.06f, 0.09f, 0.42f, 0.024f),
            (0.02f, -0.10f, 0.50f, 0.026f),
        })
        {
            Ring Drop(float dz, float k) => new(new(x, y, z + dz), new(r * k, 0, 0), new(0, r * k, 0), honey);
            Add(OnWeapon(crease: 80).Loft(8, 2, 0.9f, 0, Drop(0, 1), Drop(0.05f, 0.62f), Drop(0.14f, 0.36f)));
        }
        Prop = new(0.86f, -0.20f) { Butt = 0.56f, Girth = 0.12f };
    }

    /// <summary>A training club: a roll of straw in ticking, tied with cord.</summary>
    private void PropClub(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "main"), stripe = line.Paint("stripe", "trim"), wood = line.Paint("wood", "wood");
        Rod(wood, 8, 0, (-0.15f, 0.014f), (-0.14f, 0.026f), (-0.11f, 0.024f), (-0.09f, 0.018f), (0.14f, 0.020f));
        (float, float)[] body =
        [
            (0.12f, 0.030f), (0.16f, 0.062f), (0.30f, 0.080f), (0.44f, 0.092f), (0.58f, 0.098f), (0.70f, 0.088f), (0.76f, 0.060f),
            (0.78f, 0.02f),
        ];
        for (int i = 0; i + 1 < body.Length; i++) Rod(i % 2 == 0 ? cloth : stripe, 12, 0, body[i], body[i + 1]);
        foreach (float z in new[] { 0.205f, 0.63f })
            Rod(wood, 12, 0, (z, 0.062f), (z + 0.005f, z < 0.4f ? 0.078f : 0.102f), (z + 0.022f, z < 0.4f ? 0.080f : 0.102f),
                (z + 0.027f, 0.062f));
        Prop = new(0.76f, -0.10f) { Butt = 0.15f, Girth = 0.10f };
    }
}

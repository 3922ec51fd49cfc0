namespace Vandrix.ContentTool;

public sealed partial class Arena
{
    private static readonly string[] s_owners = ["blue", "red", "free"], s_marks = ["mast", "mill", "lamp", "bell", "crane"];

    private void LandHome(RecipeLine line) => MakeLand(line, 14);

    private void LandFree(RecipeLine line) => MakeLand(line, 5);

    /// <summary>A round place with a lamp that is lit by its owner, a line around the land as it is now, and a landmark behind it.</summary>
    private void MakeLand(RecipeLine line, float radius)
    {
        float[] at = line.Numbers("at", 0, 0);
        float top = line.Number("top", 0), over = line.Number("over", 0);
        Paint owner = _recipe.Colours["team"], stone = line.Paint("stone", "stone"), pale = stone.Tone(0.4f);
        var land = new Land((int)line.Number("id", 11), new Vector3(at[0], top, at[1]), line.Choice("owner", "free", s_owners), radius);
        if (land.Letter is < 'A' or > 'E') line.Mistake("id", "lands have the ids 11 to 15");
        else if (Lands.Exists(other => other.Id == land.Id)) line.Mistake("id", $"there is a land {land.Id} already");
        Lands.Add(land);
        _onGround.Add((line, land.Place));
        var paving = new Part(s_fixed) { Crease = 30, Place = Matrix4x4.CreateTranslation(0, over, 0) };
        paving.Loft(32, 1, -1, 0, Flat(0, 5.1f, 5.1f, pale, 2), Flat(0.025f, 5.0f, 5.0f, pale, 2), Flat(0.03f, 4.5f, 4.5f, owner, 2),
            Flat(0.03f, 4.1f, 4.1f, stone.Tone(0.15f), 2), Flat(0.03f, 2.3f, 2.3f, pale, 2), Flat(0.035f, 1.9f, 1.9f, stone, 2));
        paving.AddTo(land.Model);
        AddBorder(land, line.Number("reach", 99), owner);
        AddLamp(land, stone, owner);
        Block(line, default, 0.5f, 0.5f, 2.4f);
        // Landmarks stand on the outer side, so that one runs toward them. All have the same foot, so that no side is narrower.
        string kind = line.Choice("mark", "mast", s_marks);
        Vector2 outward = new Vector2(at[0], at[1]).Normalized() * line.Number("apart", 8.5f);
        Matrix4x4 place = Matrix4x4.CreateRotationY(MathF.Atan2(-at[0], -at[1])) * Matrix4x4.CreateTranslation(outward.X, 0, outward.Y);
        var mark = new Part(s_fixed) { Crease = 40, Place = place };
        if (outward != default)
        {
            mark.Loft(8, 1, -1, 0, Foot(-0.2f, Plinth, stone), Foot(0.7f, Plinth - 0.1f, stone), Foot(0.72f, Plinth + 0.1f, pale), Foot(0.95f, Plinth, pale));
            foreach (float yaw in (ReadOnlySpan<float>)[0, 45])
                Solids.Boxes.Add(new Solids.Box(land.Place + place.Translation + new Vector3(0, 6, 0), new Vector3(Plinth * 1.54f, 12, Plinth * 1.54f), MathF.Atan2(-at[0], -at[1]) / Degree + yaw));
        }
        else
            foreach ((float x, float z) in s_legs) Block(line, new(x * 5.1f, 0, z * 5.1f), 0.6f, 0.6f, 6);
        Mark(mark, kind, owner);
        mark.AddTo(land.Model);
    }

    private const float Plinth = 3.5f;
    private static readonly (float X, float Z)[] s_legs = [(1, 1), (1, -1), (-1, 1), (-1, -1)];

    private static Ring Foot(float y, float radius, Paint paint) => Flat(y, radius, radius, paint, 2);

    /// <summary>The line lies on the ground, as far as the terrace reaches.</summary>
    private static void AddBorder(Land land, float reach, Paint owner)
    {
        const int Dashes = 48;
        var line = new Part(s_fixed) { Place = Matrix4x4.CreateTranslation(0, 0.04f, 0) };
        for (int i = 0; i < Dashes && land.Radius > 5; i++)
        {
            float from = i * MathF.Tau / Dashes, to = from + MathF.Tau / Dashes * 0.72f;
            if (MathF.Abs(MathF.Cos(from) * land.Radius) > reach) continue;
            line.Grid(1, 1, false, (c, r) => new(MathF.Sin(c == 0 ? from : to) * (land.Radius + r * 0.4f), 0, MathF.Cos(c == 0 ? from : to) * (land.Radius + r * 0.4f)),
                (_, _) => owner, upward: true);
        }
        line.AddTo(land.Border);
    }

    /// <summary>The lamp with its key.</summary>
    private static void AddLamp(Land land, Paint stone, Paint owner)
    {
        Paint light = stone.Tone(0.3f);
        var lamp = new Part(s_fixed) { Crease = 60 };
        lamp.Loft(10, 1, 0, 0, Foot(0, 0.75f, light), Foot(0.5f, 0.62f, stone), Foot(0.55f, 0.30f, stone), Foot(1.3f, 0.24f, light), Foot(1.35f, 0.5f, light), Foot(1.5f, 0.52f, stone));
        lamp.Loft(10, 1, 0.3f, 0.3f, Foot(1.5f, 0.26f, owner), Foot(1.8f, 0.46f, owner), Foot(2.15f, 0.40f, owner), Foot(2.4f, 0.18f, owner));
        lamp.AddTo(land.Model);
    }

    /// <summary>Five outlines that nobody confuses: sails, vanes, a great lantern, an arch with a bell, a bent arm.</summary>
    private void Mark(Part part, string kind, Paint owner)
    {
        Paint wood = _recipe.Colours["wood"], stone = _recipe.Colours["stone"].Tone(0.3f), cloth = _recipe.Colours["cloth"], roof = _recipe.Colours["roof"],
            lamp = _recipe.Colours["lamp"];
        void Pole(float x, float z, float from, float to, float r, float tip, Paint paint, int sides = 8)
            => part.Loft(sides, 1, 0, 0.1f, Flat(from, r, r, paint, 2, x, z), Flat(to, tip, tip, paint, 2, x, z));
        void Beam(Vector3 from, Vector3 to, float r, Paint paint)
        {
            Vector3 side = Unit(Vector3.Cross(to - from, Vector3.UnitZ)); part.Loft(4, 1, 0, 0,
            new Ring(from, side * r, Vector3.UnitZ * r, paint, 3), new Ring(to, side * r, Vector3.UnitZ * r, paint, 3));
        }
        void Sail(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Paint paint) => part.Slab(4, 3, 0.12f,
            (u, v) => Vector3.Lerp(Vector3.Lerp(a, b, u), Vector3.Lerp(d, c, u), v) + Vector3.UnitZ * 0.9f * MathF.Sin(u * MathF.PI) * MathF.Sin(v * MathF.PI),
            (_, _) => Vector3.UnitZ, (_, v) => v > 0.7f ? owner : paint, paint.Tone(-0.1f));
        switch (kind)
        {
            case "mast":
                Pole(0, 0, -1, 17, 0.5f, 0.25f, wood);
                foreach ((float y, float w) in new[] { (14.5f, 3.2f), (9.2f, 4.4f) })
                {
                    Beam(new(-w, y, 0.4f), new(w, y, 0.4f), 0.18f, wood);
                    Sail(new(-w * 0.92f, y, 0.5f), new(w * 0.92f, y, 0.5f), new(w * 1.05f, y - 4.2f, 0.9f), new(-w * 1.05f, y - 4.2f, 0.9f), cloth);
                }
                Sail(new(0, 17, 0), new(2.6f, 16.6f, 0), new(2.4f, 16.0f, 0), new(0, 15.8f, 0), owner);
                break;
            case "mill":
                Pole(0, 0, -1, 9, 2.9f, 1.9f, stone, 10);
                Pole(0, 0, 9, 11.6f, 2.3f, 0.1f, roof, 10);
                for (int i = 0; i < 4; i++)
                {
                    (float s, float c) = MathF.SinCos((i * 90 + 22) * Degree);
                    Vector3 hub = new(0, 8.6f, 2.6f), way = new(s, c, 0), side = new(c, -s, 0);
                    Beam(hub, hub + way * 7, 0.16f, wood);
                    Sail(hub + way * 1.6f, hub + way * 7, hub + way * 7 + side * 1.9f, hub + way * 1.6f + side * 1.5f, cloth);
                }
                part.Loft(10, 1, 0, 0.4f, new Ring(new(0, 8.6f, 1.6f), new(0.6f, 0, 0), new(0, 0.6f, 0), wood),
                    new Ring(new(0, 8.6f, 3.0f), new(0.5f, 0, 0), new(0, 0.5f, 0), wood));
                break;
            case "lamp":
                foreach ((float x, float z) in new[] { (1f, 1f), (1f, -1f), (-1f, 1f), (-1f, -1f) }) part.Loft(6, 2, 0, 0, Flat(0, 0.5f, 0.5f, stone, 2, x * 5.4f, z * 5.4f),
                    Flat(7, 0.36f, 0.36f, stone, 2, x * 4.4f, z * 4.4f), Flat(12, 0.30f, 0.30f, stone, 2, x * 1.6f, z * 1.6f));
                part.Loft(12, 1, 0.2f, 0, Flat(12, 2.5f, 2.5f, roof, 2), Flat(12.5f, 2.7f, 2.7f, roof, 2), Flat(12.6f, 1.9f, 1.9f, lamp, 2),
                    Flat(15.4f, 2.3f, 2.3f, lamp, 2), Flat(15.5f, 3.1f, 3.1f, roof, 2), Flat(16.0f, 3.0f, 3.0f, roof, 2), Flat(18.4f, 0.1f, 0.1f, roof, 2));
                foreach ((float s, float c) in Enumerable.Range(0, 6).Select(i => MathF.SinCos(i * MathF.Tau / 6))) Pole(s * 2.2f, c * 2.2f, 12.5f, 15.6f, 0.14f, 0.14f, wood, 6);
                break;
            case "bell":
                foreach (float x in (ReadOnlySpan<float>)[-2.9f, 2.9f]) part.Loft(4, 1, 0, 0, Box(new(x, -1, 0), 1.0f, 1.2f, stone), Box(new(x, 11, 0), 0.8f, 1.0f, stone));
                part.Loft(4, 1, 0, 0, Box(new(0, 10.8f, 0), 4.6f, 1.7f, roof), Box(new(0, 11.5f, 0), 4.6f, 1.7f, roof), Box(new(0, 14.4f, 0), 0.4f, 0.2f, roof));
                part.Loft(14, 1, 0.3f, 0.4f, Flat(5.6f, 1.9f, 1.9f, lamp, 2), Flat(6.0f, 1.75f, 1.75f, lamp, 2), Flat(7.6f, 1.25f, 1.25f, lamp, 2),
                    Flat(8.8f, 1.0f, 1.0f, lamp, 2));
                Pole(0, 0, 8.8f, 11, 0.2f, 0.2f, wood);
                break;
            case "crane":
                Pole(0, 0, -1, 13, 0.9f, 0.6f, wood);
                Beam(new(-3.5f, 12.2f, 0), new(7.6f, 15.2f, 0), 0.42f, wood);
                Beam(new(0, 8.4f, 0), new(4.6f, 13.8f, 0), 0.28f, wood);
                Pole(7.2f, 0, 10.6f, 15, 0.07f, 0.07f, wood, 6);
                part.Loft(10, 1, 0.3f, 0.3f, Flat(8.0f, 0.9f, 0.9f, lamp, 2, 7.2f), Flat(9.4f, 1.5f, 1.5f, lamp, 2, 7.2f), Flat(10.6f, 0.8f, 0.8f, lamp, 2, 7.2f));
                part.Loft(4, 1, 0, 0, Box(new(-3.6f, 10.2f, 0), 1.3f, 1.1f, stone), Box(new(-3.6f, 12.2f, 0), 1.3f, 1.1f, stone));
                Sail(new(0, 13.2f, 0.7f), new(0, 13.2f, -0.7f), new(0, 10, -0.7f), new(0, 10, 0.7f), owner);
                break;
        }
    }
}

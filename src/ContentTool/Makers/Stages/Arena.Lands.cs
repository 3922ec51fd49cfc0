namespace Vandrix.ContentTool;

public sealed partial class Arena
{
    private static readonly string[] s_owners = ["blue", "red", "free"],
        s_marks = ["mast", "mill", "lamp", "bell", "crane", "pump", "crystals", "fir", "sledge", "kiln", "chimney", "posts", "tub", "maypole",
            "scarecrow", "hayrick", "teapot", "pagoda", "lanterns",
            "pavilion", "tent"];

    /// <summary>The one land that is there while lessons teach capturing.</summary>
    public Land? PracticeLand { get; private set; }

    /// <summary>A round place with the stone above which its key floats, and a landmark.</summary>
    private void LandPlace(RecipeLine line)
    {
        Vector3 place = Middle(line) with { Y = line.Number("top", 0) };
        var land = new Land((int)line.Number("id", 11), place, line.Choice("owner", "free", s_owners), line.Number("reach", 12));
        if (land.Letter is < 'A' or > 'E') line.Mistake("id", "lands have the ids 11 to 15");
        else if (Lands.Exists(other => other.Id == land.Id)) line.Mistake("id", $"there is a land {land.Id} already");
        Lands.Add(land);
        if (line.Number("practice", 0) != 0) PracticeLand = land;
        _onGround.Add((line, land.Place));

        Paint stone = line.Paint("stone", "stone"), pale = stone.Tone(0.55f), owner = Colour("team");
        Rosette(At(line, place.Y + line.Number("over", 0) + 0.03f), stone);
        var lamp = new Part(s_fixed) { Crease = 35 };
        Lathe(lamp, default, 8, (0, 0.74f, pale), (0.22f, 0.72f, stone), (0.26f, 0.5f, stone), (0.62f, 0.38f, owner), (0.8f, 0.4f, pale),
            (0.84f, 0.56f, pale), (1.02f, 0.62f, owner), (1.02f, 0.46f, owner));
        lamp.AddTo(land.Model);
        Block(line, default, 0.45f, 0.45f, 2.4f);
        AddMark(line, land);
    }

    /// <summary>Rings of wedges, with a star where heroes work at the key.</summary>
    private void Rosette(Part part, Paint stone)
    {
        const int Wedges = 24;
        float[] radii = [4.1f, 3.85f, 3.1f, 2.42f, 2.25f, 0];
        Paint pale = stone.Tone(0.6f), warm = Colour("roof").Tone(0.45f);
        Paint PaintOf(int wedge, int ring) => ring switch
        {
            0 or 3 => warm,
            4 => wedge / 2 % 2 == 0 ? pale.Tone(0.3f) : Colour("lamp").Mix(pale, 0.5f),
            _ => pale.Mix(stone, (wedge + ring) % 2 * 0.3f + wedge % 3 * 0.06f),
        };
        part.Grid(Wedges, radii.Length - 1, true, (c, r) => Toward(c * 360f / Wedges, 0) * radii[r], PaintOf, upward: true);
        part.AddTo(Piece(Surface.Plain));
    }

    /// <summary>
    /// Landmarks stand beyond the brink, so that one runs toward them and no side is narrower. Only the great lamp stands on its land.
    /// </summary>
    private void AddMark(RecipeLine line, Land land)
    {
        Vector3 outward = Middle(line).Normalized() * line.Number("apart", 18);
        land.Facing = MathF.Atan2(-outward.X, -outward.Z) / Degree;
        Matrix4x4 place = Matrix4x4.CreateScale(line.Number("size", 1)) * Matrix4x4.CreateRotationY(land.Facing * Degree)
            * Matrix4x4.CreateTranslation(outward);
        var mark = new Part(s_fixed) { Crease = 40, Place = place };
        switch (line.Choice("mark", "mast", s_marks))
        {
            case "mast": Ship(mark); break;
            case "mill": Mill(mark, land); break;
            case "bell": BellGate(mark); break;
            case "crane": Crane(mark); break;
            case "fir": GreatFir(mark); break;
            case "sledge": Sledge(mark); break;
            case "chimney": BottleKiln(mark); break;
            case "tub": GreatTub(mark); break;
            case "scarecrow": Scarecrow(mark); break;
            case "hayrick": Hayrick(mark); break;
            case "teapot": Teapot(mark); break;
            case "pagoda": Pagoda(mark); break;
            case "lanterns": LanternTree(mark); break;

            // These stand on their lands, with a leg at each corner.
            case "lamp": GreatLamp(mark); Legs(line); break;
            case "pump": WindPump(mark, land); Legs(line); break;
            case "crystals": Crystals(mark); Legs(line); break;
            case "kiln": OpenKiln(mark); Legs(line); break;
            case "posts": DryingPosts(mark); Legs(line); break;
            case "maypole": Maypole(mark); Legs(line); break;
            case "pavilion": Pavilion(mark); Legs(line); break;
            case "tent": MarketTent(mark); Legs(line); break;
        }
        mark.AddTo(land.Model);
    }
    private void Legs(RecipeLine line)
    {
        foreach (Vector3 leg in s_legs) Block(line, leg * LegReach, 0.55f, 0.55f, 6);
    }
}

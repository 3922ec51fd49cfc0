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
        AddPost(line, land.Place);
        AddMark(line, land);
    }

    /// <summary>
    /// Whoever runs out of the home ends up at this stone, and must slide round it. Exactly in the middle it would stop him all the same.
    /// </summary>
    private void AddPost(RecipeLine line, Vector3 foot)
    {
        const float Radius = 0.45f, Height = 2.4f, Aside = 0.12f;
        Vector3 outward = Middle(line).Normalized(), aside = new Vector3(outward.Z, 0, -outward.X) * Aside;
        Solids.Boxes.Add(new Solids.Box(foot + aside + new Vector3(0, Height / 2, 0), new Vector3(Radius * 2, Height, Radius * 2), 0, IsRound: true));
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
        if (DrawMark(mark, line.Choice("mark", "mast", s_marks), land)) Legs(line);
        mark.AddTo(land.Model);
    }

    /// <returns>whether it stands on its land, with a leg at each corner</returns>
    private bool DrawMark(Part mark, string kind, Land land)
    {
        switch (kind)
        {
            case "mast": Ship(mark); return false;
            case "mill": Mill(mark, land); return false;
            case "bell": BellGate(mark); return false;
            case "crane": Crane(mark); return false;
            case "fir": GreatFir(mark); return false;
            case "sledge": Sledge(mark); return false;
            case "chimney": BottleKiln(mark); return false;
            case "tub": GreatTub(mark); return false;
            case "scarecrow": Scarecrow(mark); return false;
            case "hayrick": Hayrick(mark); return false;
            case "teapot": Teapot(mark); return false;
            case "pagoda": Pagoda(mark); return false;
            case "lanterns": LanternTree(mark); return false;
            case "lamp": GreatLamp(mark); return true;
            case "pump": WindPump(mark, land); return true;
            case "crystals": Crystals(mark); return true;
            case "kiln": OpenKiln(mark); return true;
            case "posts": DryingPosts(mark); return true;
            case "maypole": Maypole(mark); return true;
            case "pavilion": Pavilion(mark); return true;
            default: MarketTent(mark); return true;
        }
    }

    /// <summary>A landmark that belongs to no land. "cloth" takes the place of its owner's colour.</summary>
    private void MarkPlace(RecipeLine line)
    {
        float size = line.Number("size", 1), top = line.Number("top", 0);
        Vector3 cloth = line.Paint("cloth", "cloth").Rgb;
        var land = new Land(0, default, "free", 1);
        var mark = new Part(s_fixed) { Crease = 40, Place = Matrix4x4.CreateScale(size) * PlaceOf(line, top) };
        bool hasLegs = DrawMark(mark, line.Choice("kind", "tent", s_marks), land);
        mark.AddTo(land.Model);
        Model Dyed(Model model) => model.Dyed(paint => new Paint(paint.On(cloth)));
        Things.Add(Dyed(land.Model));
        if (land.Wheel.Count > 0)
            Movers.Add(new Mover(Dyed(land.Wheel), Surface.Things, land.Hub, YawOf(line), " | KyRotateThis m_rotSpeedZ=-22") { Size = size });
        if (line.Number("solid", hasLegs ? 1 : 0) == 0) return;
        foreach (Vector3 leg in hasLegs ? s_legs : [Vector3.Zero]) Block(line, leg * LegReach * size, 0.55f * size, 0.55f * size, 6 * size);
    }

    private void Legs(RecipeLine line)
    {
        foreach (Vector3 leg in s_legs) Block(line, leg * LegReach, 0.55f, 0.55f, 6);
    }
}

namespace Vandrix.ContentTool;

// What lies around the field, out of reach: isles with their houses, boats, mist and clouds.
public sealed partial class Arena
{
    private static readonly string[] s_roofs = ["roof", "shutter", "roof", "fruit"], s_leaves = ["leaf", "leaf2", "blossom", "leaf"];

    /// <summary>
    /// A rock that drifts, with grass on it. Houses and trees stand in a ring, which leaves the middle to a landmark or a tower.
    /// </summary>
    private void IsleRock(RecipeLine line)
    {
        const int Sides = 12;
        float radius = line.Number("size", 8), top = line.Number("top", 0);
        Paint grass = line.Paint("colour", "grass"), rock = line.Paint("rock", "rock"), earth = Colour("stone");
        Random chance = ChanceOf(line);
        (float Y, float Width, Paint Paint)[] layers =
        [
            (0, 0, grass), (0, 0.96f, grass), (-0.05f, 1.02f, grass.Tone(-0.12f)), (-0.11f, 1, earth), (-0.3f, 0.93f, rock.Tone(0.2f)),
            (-0.62f, 0.68f, rock), (-0.95f, 0.36f, rock.Tone(-0.12f)), (-1.3f, 0, rock),
        ];
        float[] bays = [.. Enumerable.Range(0, Sides * layers.Length).Select(_ => 0.92f + chance.NextSingle() * 0.16f)];
        Vector3 Point(int c, int r) =>
            (Toward(c * 360f / Sides, 0) * layers[r].Width * bays[c + (r > 3 ? r * Sides : 0)] + Vector3.UnitY * layers[r].Y) * radius;
        At(line, top, 15).Grid(Sides, layers.Length - 1, true, Point, (_, r) => layers[r].Paint).AddTo(Things);

        int houses = (int)line.Number("houses", 0), all = houses + (int)line.Number("trees", 0);
        for (int i = 0; i < all; i++)
        {
            float yaw = (i + chance.NextSingle() * 0.3f) * 360 / all;
            bool isHouse = (i + 1) * houses / all > i * houses / all;
            Matrix4x4 spot = Matrix4x4.CreateTranslation(0, 0, radius * (isHouse ? 0.55f : 0.72f)) * Matrix4x4.CreateRotationY(yaw * Degree)
                * PlaceOf(line, top);
            if (isHouse) House(spot, 2.1f + chance.NextSingle() * 0.6f, 1 + chance.Next(2), Colour(s_roofs[chance.Next(s_roofs.Length)]));
            else Tree(spot, 0.7f + chance.NextSingle() * 0.45f, Colour(s_leaves[chance.Next(s_leaves.Length)]));
        }
        if (line.Number("tower", 0) is > 0 and var height) Tower(At(line, top), height);
    }

    private void HouseGable(RecipeLine line) =>
        House(PlaceOf(line, line.Number("top", 0)), line.Number("size", 6) / 2, (int)line.Number("floors", 1), line.Paint("roof", "roof"));

    /// <summary>Half-timbered, with its door toward +Z.</summary>
    private void House(Matrix4x4 place, float half, int floors, Paint roof)
    {
        const float Storey = 2.7f;
        Paint wall = Colour("cloth"), wood = Colour("wood");
        float depth = half * 0.8f, eaves = 0.4f + floors * Storey, rise = half * 0.95f;
        var part = new Part(s_fixed) { Crease = 25, Place = place };
        Brick(part, new(0, -0.6f, 0), half + 0.1f, 1.2f, depth + 0.1f, Colour("stone"));
        part.Loft(4, 1, -1, 0, Box(default, half, depth, wall), Box(new(0, eaves, 0), half, depth, wall),
            Box(new(0, eaves + rise - 0.2f, 0), half, 0.02f, wall));
        Gable(part, new(0, eaves - 0.4f, 0), half + 0.4f, depth + 0.5f, rise + 0.3f, roof);
        Brick(part, new(half * 0.5f, eaves, -depth * 0.3f), 0.34f, rise + 0.7f, 0.34f, Colour("stone"));
        Brick(part, new(0, 0.3f, depth), 0.5f, 2, 0.14f, wood.Tone(-0.1f));
        for (int floor = 0; floor < floors; floor++)
        {
            float sill = 1.4f + floor * Storey;
            foreach (float side in s_sides)
            {
                Window(part, new(side * half * 0.58f, sill, 0), Vector3.UnitZ, depth);
                if (side > 0) Window(part, new(0, sill, 0), Vector3.UnitX, half);
            }
            if (!_isFar) Brick(part, new(0, sill + 1.5f, 0), half + 0.05f, 0.18f, depth + 0.05f, wood);
        }
        foreach (Vector3 corner in _isFar ? [] : s_legs)
            Brick(part, corner * new Vector3(half - 0.06f, 0, depth - 0.06f), 0.12f, eaves, 0.12f, wood);
        part.AddTo(Things);
    }

    /// <summary>One block that shows in two opposite walls.</summary>
    private void Window(Part part, Vector3 sill, Vector3 through, float wall)
    {
        void Pane(Part on, float half, float proud, Paint paint) =>
            Brick(on, sill, through.X > 0 ? wall + proud : half, 0.95f + proud, through.X > 0 ? half : wall + proud, paint);
        if (!_isFar) Pane(part, 0.62f, 0.04f, Colour("shutter"));
        if (_isEvening) Shine(part, lit => Pane(lit, 0.32f, 0.1f, Colour("lamp").Tone(0.1f)));
        else Pane(part, 0.32f, 0.08f, _isFar ? Colour("shutter") : Colour("lamp"));
    }

    private void Tower(Part part, float height)
    {
        Paint wall = Colour("cloth"), roof = Colour("roof"), glass = Colour("lamp");
        (float, float, Paint) Ring(float share, float radius, Paint paint) => (share * height, radius * height, paint);
        Lathe(part, default, 8, Ring(0, 0.15f, wall), Ring(0.22f, 0.135f, roof), Ring(0.36f, 0.125f, wall), Ring(0.55f, 0.11f, roof),
            Ring(0.69f, 0.1f, wall), Ring(0.7f, 0.14f, wall), Ring(0.73f, 0.14f, wall), Ring(0.735f, 0.08f, glass),
            Ring(0.85f, 0.085f, roof), Ring(0.855f, 0.13f, roof), Ring(1, 0.002f, roof));
        part.AddTo(Things);
    }

    /// <summary>It lies along X and floats on the mist.</summary>
    private void BoatSail(RecipeLine line)
    {
        float half = line.Number("size", 8) / 2;
        Paint wood = Colour("wood"), stripe = line.Paint("colour", "shutter");
        Part part = At(line, line.Number("top", -1));
        Hull(part, half, wood, stripe);
        Vector3 head = Vector3.UnitY * half * 2.1f;
        Pole(part, default, head.Y + 0.5f, 0.035f * half, 0.02f * half, wood);
        part.Leaf(head, new(-0.1f, half * 0.35f, 0), new(-half * 0.95f, half * 0.4f, half * 0.2f), Colour("cloth"));
        part.Leaf(head * 0.88f, new(half * 0.15f, half * 0.35f, half * 0.15f), new(half * 0.95f, half * 0.25f, 0), stripe.Tone(0.25f));
        Pennant(part, head + Vector3.UnitY * 0.5f, half * 0.3f, Colour("fruit"));
        part.AddTo(Things);
    }

    private void BoatBalloon(RecipeLine line)
    {
        const int Gores = 12;
        float size = line.Number("size", 5);
        Paint stripe = line.Paint("colour", "fruit"), cloth = Colour("cloth"), wood = Colour("wood");
        (float Y, float Width)[] outline = [(0.55f, 0), (0.55f, 0.22f), (1.1f, 0.72f), (1.6f, 1), (2.1f, 0.92f), (2.45f, 0.58f), (2.6f, 0)];
        Part part = At(line, line.Number("top", 20), 70);
        part.Grid(Gores, outline.Length - 1, true, (c, r) =>
            (Toward(c * 360f / Gores, 0) * outline[r].Width + Vector3.UnitY * outline[r].Y) * size, (c, _) => c % 2 == 0 ? stripe : cloth);
        Brick(part, default, size * 0.15f, size * 0.2f, size * 0.15f, wood);
        foreach (Vector3 corner in s_legs)
            Rod(part, corner * size * 0.13f, (corner * 0.16f + Vector3.UnitY * 0.6f) * size, size * 0.012f, wood);
        part.AddTo(Things);
    }

    /// <summary>Banks of mist below the isles, between two distances from the middle.</summary>
    private void SkyMist(RecipeLine line)
    {
        float[] reach = line.Numbers("reach", 20, 200);
        float top = line.Number("top", -12), count = line.Number("count", 20);
        Paint mist = line.Paint("colour", "cloth");
        var chance = new Random(IsTwin ? 4 : 9);
        for (int i = 0; i < count; i++)
        {
            float distance = float.Lerp(reach[0], reach[1], MathF.Pow(chance.NextSingle(), 1.6f)), size = 3 + distance * 0.045f;
            Vector3 middle = Vector3.Transform(Toward((i + chance.NextSingle()) * 180 / count, 0) * distance + Vector3.UnitY * top, _turn);
            Enter(middle);
            var part = new Part(s_fixed) { Crease = 80 };
            for (int j = 0; j < 3; j++)
            {
                float radius = size * (1.3f - j * 0.28f);
                Vector3 foot = middle + Toward(chance.Next(360), 0) * (size * 1.25f * MathF.Sqrt(j));
                part.Loft(10, 1, -1, 0.2f, Round(foot, radius, mist), Round(foot + Vector3.UnitY * radius * 0.3f, radius * 0.68f, mist));
            }
            part.AddTo(Piece(Surface.Far));
        }
    }

    /// <summary>
    /// Clouds cut out of paper, in a ring that faces the middle. Those of a later line lie before those of an earlier one.
    /// </summary>
    private void SkyClouds(RecipeLine line)
    {
        float[] heights = line.Numbers("heights", 20, 120);
        float distance = line.Number("reach", 420), count = line.Number("count", 8), size = line.Number("size", 30);
        Paint crown = line.Paint("colour", "white"), belly = line.Paint("below", "cloth");
        var chance = new Random((int)size + (IsTwin ? 1 : 0));
        for (int i = 0; i < count; i++)
        {
            float yaw = (i + chance.NextSingle() * 0.6f) * 180 / count + (IsTwin ? 180 : 0),
                scale = size * (0.7f + chance.NextSingle() * 0.6f);
            Vector3 foot = Toward(yaw, 0) * distance + Vector3.UnitY * float.Lerp(heights[0], heights[1], i * 0.382f % 1),
                along = Toward(yaw + 90, 0);
            for (int lobe = -3; lobe <= 3; lobe++)
            {
                float radius = scale * (0.62f - Math.Abs(lobe) * 0.14f) * (0.85f + chance.NextSingle() * 0.3f);
                Lobe(foot + along * (MathF.Sin(lobe * 0.4f) * scale * 1.15f), along, radius,
                    y => belly.Mix(crown, MathF.Min(y / scale * 2.2f, 1)));
            }
        }
    }

    /// <summary>The upper part of a disc.</summary>
    private void Lobe(Vector3 foot, Vector3 along, float radius, Func<float, Paint> paintAt)
    {
        const int Steps = 12;
        const float Lift = 0.4f;
        Model clouds = Piece(Surface.Clouds);
        int first = clouds.Vertices.Count;
        for (int i = 0; i <= Steps; i++)
        {
            (float up, float aside) = MathF.SinCos(float.Lerp(-MathF.Asin(Lift), MathF.PI + MathF.Asin(Lift), i / (float)Steps));
            float y = (up + Lift) * radius * 0.8f;
            clouds.Vertices.Add(new Vertex
            {
                Position = foot + along * (aside * radius) + Vector3.UnitY * y,
                Paint = paintAt(y),
                Shade = 1
            });
            if (i >= 2) clouds.Triangles.AddRange([first, first + i - 1, first + i]);
        }
    }
}

namespace Vandrix.ContentTool;

// Things to hide behind and to steer by.
public sealed partial class Arena
{
    private void CoverCrates(RecipeLine line)
    {
        Paint wood = line.Paint("colour", "wood");
        Part part = At(line, line.Number("top", 0), 30);
        foreach ((Vector3 foot, float half, float tone) in new[] { (Vector3.Zero, 0.85f, 0.25f), (new(1.65f, 0, 0.1f), 0.72f, 0.1f),
            (new(0.3f, 1.7f, 0), 0.5f, 0.35f) })
            Crate(part, foot, half, wood.Tone(tone));
        for (int i = 0; i < 7; i++)
            Ball(part, new Vector3(1.65f, 1.55f, 0.1f) + Toward(i * 60, 0) * (i < 6 ? 0.4f : 0), 0.21f, Colour("fruit"), 1, 6, 2);
        Barrel(part, new(-1.42f, 0, 0.1f));
        Block(line, new(0.22f, 0, 0), 2.15f, 0.8f, 1.7f);
        part.AddTo(Things);
    }

    private static void Crate(Part part, Vector3 foot, float half, Paint wood)
    {
        Paint frame = wood.Tone(-0.2f);
        Brick(part, foot, half - 0.05f, half * 2 - 0.02f, half - 0.05f, wood);
        foreach (float y in (ReadOnlySpan<float>)[0, half * 2 - 0.24f]) Brick(part, foot + Vector3.UnitY * y, half, 0.2f, half, frame);
        foreach (Vector3 corner in s_legs) Brick(part, foot + corner * (half - 0.09f), 0.1f, half * 2, 0.1f, frame);
        foreach (float side in s_sides)
            Rod(part, foot + new Vector3(-half + 0.15f, 0.2f, side * (half - 0.1f)),
                foot + new Vector3(half - 0.15f, half * 2 - 0.25f, side * (half - 0.1f)), 0.08f, frame);
    }

    private void Barrel(Part part, Vector3 foot)
    {
        Paint wood = Colour("wood"), hoop = Colour("shutter").Tone(-0.2f);
        Lathe(part, foot, 10, (0, 0.42f, wood), (0.22f, 0.5f, hoop), (0.32f, 0.52f, wood), (0.62f, 0.55f, wood), (0.92f, 0.52f, hoop),
            (1.02f, 0.5f, wood.Tone(0.15f)), (1.24f, 0.42f, wood));
    }

    /// <summary>A low wall with flowers on it.</summary>
    private void CoverWall(RecipeLine line)
    {
        const float Height = 1.15f;
        Paint stone = line.Paint("colour", "stone");
        float half = line.Number("width", 6) / 2, top = line.Number("top", 0);
        Part wall = At(line, top, 1), coping = At(line, top, 30), plants = At(line, top, 70);
        Brick(wall, default, half, Height, 0.52f, stone.Tone(0.1f));
        Brick(coping, Vector3.UnitY * Height, half + 0.08f, 0.18f, 0.6f, stone.Tone(0.45f));
        Random chance = ChanceOf(line);
        for (float x = 0.55f - half; x < half - 0.3f; x += 0.82f)
            Shrub(plants, new(x, Height + 0.1f, 0), 0.46f + chance.NextSingle() * 0.14f, chance);
        wall.AddTo(Piece(Surface.Masonry));
        coping.AddTo(Things);
        plants.AddTo(Things);
        Block(line, default, half, 0.55f, 1.85f);
    }

    /// <summary>A counter with fruit under a striped awning.</summary>
    private void CoverStall(RecipeLine line)
    {
        const float Half = 1.7f, Depth = 0.9f;
        Paint wood = line.Paint("wood", "wood"), stripe = line.Paint("colour", "roof"), cloth = Colour("cloth");
        Part part = At(line, line.Number("top", 0), 40);
        Brick(part, default, Half - 0.1f, 0.9f, Depth - 0.1f, stripe.Tone(0.2f));
        Brick(part, Vector3.UnitY * 0.9f, Half, 0.1f, Depth, wood.Tone(0.3f));
        foreach (Vector3 corner in s_legs) Brick(part, corner * new Vector3(Half - 0.08f, 0, Depth - 0.08f), 0.07f, 2.6f, 0.07f, wood);
        Paint[] wares = [Colour("fruit"), Colour("lamp"), Colour("leaf2")];
        for (int i = 0; i < 12; i++)
            Ball(part, new((i / 4 - 1) * 1.05f + i % 2 * 0.36f - 0.18f, 1.16f, i / 2 % 2 * 0.4f), 0.2f, wares[i / 4], 1, 6, 2);
        const int Stripes = 7;
        for (int i = 0; i < Stripes; i++)
        {
            float width = (Half + 0.25f) / Stripes, x = (2 * i + 1 - Stripes) * width;
            Paint paint = i % 2 == 0 ? stripe : cloth;
            Ring Across(float y, float z) => new(new(x, y, z), new(width, 0.04f, 0), new(-width, 0.04f, 0), paint);
            part.Loft(4, 1, 0, 0, Across(2.5f, -Depth - 0.4f), Across(3.25f, 0), Across(2.5f, Depth + 0.4f));
            foreach (float side in s_sides)
                part.Leaf(new(x - width, 2.5f, side * (Depth + 0.4f)), new(x + width, 2.5f, side * (Depth + 0.4f)),
                    new(x, 2.15f, side * (Depth + 0.4f)), paint);
        }
        part.AddTo(Things);
        if (line.Number("solid", 1) > 0) Block(line, default, Half, Depth, 2.6f);
    }

    /// <summary>"solid=0" is for those that nobody can reach.</summary>
    private void TreeRound(RecipeLine line)
    {
        float size = line.Number("size", 1), top = line.Number("top", 0);
        Tree(PlaceOf(line, top), size, line.Paint("leaf", "leaf"));
        if (line.Number("solid", 1) > 0) Block(line, default, 0.4f * size, 0.4f * size, 5 * size);
    }

    private void Tree(Matrix4x4 place, float size, Paint leaf)
    {
        Paint bark = Colour("wood").Tone(-0.2f);
        Matrix4x4 grown = Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(place.M41) * place;
        var tree = new Part(s_fixed) { Crease = 75, Place = grown };
        tree.Loft(6, _isFar ? 1 : 2, -1, -1, Round(new(0, -0.3f, 0), 0.7f, bark), Round(new(0.08f, 1.2f, 0), 0.34f, bark),
            Round(new(-0.1f, 4.4f, 0), 0.28f, bark));
        if (!_isFar) Rod(tree, new(0, 2.7f, 0), new(1.3f, 4.3f, 0.4f), 0.13f, bark);
        Ball(tree, new(0, 5.9f, 0), _isFar ? 2.5f : 2.05f, leaf.Tone(0.14f), sides: _isFar ? 8 : 12, rows: _isFar ? 3 : 5);
        for (int i = 0; i < (_isFar ? 3 : 6); i++)
        {
            Vector3 at = Toward(i * (_isFar ? 120 : 60), 0) * 1.6f + Vector3.UnitY * (4.6f + i % 2 * 0.5f);
            Ball(tree, at, 1.25f + i % 3 * 0.12f, leaf.Tone(i % 2 * 0.08f - 0.02f), sides: _isFar ? 6 : 10, rows: _isFar ? 2 : 4);
        }
        tree.AddTo(Things);
    }

    private void Shrub(Part part, Vector3 foot, float radius, Random chance)
    {
        Vector3 middle = foot + Vector3.UnitY * radius * 0.5f;
        Ball(part, middle, radius, Colour(chance.Next(2) == 0 ? "leaf" : "leaf2").Tone(0.05f));
        Paint bloom = Colour(chance.Next(3) switch { 0 => "blossom", 1 => "cloth", _ => "fruit" });
        for (int i = 0; i < 5; i++)
        {
            Vector3 at = middle + Toward(i * 75 + chance.Next(40), 12 + chance.Next(50)) * new Vector3(1, 0.86f, 1) * radius * 0.95f;
            part.Loft(4, 1, -1, -1, Round(at - Vector3.UnitY * 0.08f, 0.01f, bloom), Round(at, 0.11f, bloom),
                Round(at + Vector3.UnitY * 0.08f, 0.01f, bloom));
        }
    }

    /// <summary>The team's banner on a pole.</summary>
    private void FlagTeam(RecipeLine line)
    {
        Part part = At(line, line.Number("top", 0));
        Paint wood = Colour("wood"), cloth = TeamCloth;
        Pole(part, default, 6.4f, 0.13f, 0.08f, wood);
        Ball(part, new(0, 6.5f, 0), 0.2f, Colour("lamp"), 1, 6, 2);
        Rod(part, new(-0.8f, 6, 0.12f), new(0.8f, 6, 0.12f), 0.05f, wood);
        foreach (float side in s_sides)
        {
            part.Leaf(new(0, 6, 0.16f), new(side * 0.7f, 6, 0.16f), new(side * 0.7f, 3.2f, 0.25f), cloth);
            part.Leaf(new(0, 6, 0.16f), new(side * 0.7f, 3.2f, 0.25f), new(0, 3.8f, 0.23f), cloth);
        }
        Disc(part, new(0, 5, 0.19f), 0.36f, 0.06f, Colour("cloth"), sides: 8);
        part.AddTo(Things);
    }

    /// <summary>Lamps on a cord between two posts, which stand at the brink.</summary>
    private void LightsString(RecipeLine line) => Between(line, (part, from, to) =>
    {
        int count = (int)(Vector3.Distance(from, to) / 1.9f);
        Cord(part, from, to, 1.2f);
        Paint[] papers = [Colour("lamp"), Colour("fruit"), Colour("cloth")];
        for (int i = 1; i <= count; i++)
            Lampion(part, Hang(from, to, 1.2f, i / (count + 1f)) - Vector3.UnitY * 0.3f, 0.27f, papers[i % 3].Tone(0.15f));
    });

    /// <summary>The same with small flags.</summary>
    private void LightsFlags(RecipeLine line) => Between(line, (part, from, to) =>
        Flags(part, from, to, 1.3f, [Colour("fruit"), Colour("cloth"), Colour("shutter").Tone(0.15f), Colour("lamp"), Colour("blossom")]));

    private void Between(RecipeLine line, Action<Part, Vector3, Vector3> hang)
    {
        Vector3 from = line.Vector("from", new(0, 4, 0)), to = line.Vector("to", new(10, 4, 0));
        var part = new Part(s_fixed) { Crease = 70, Place = _turn };
        foreach (Vector3 end in (ReadOnlySpan<Vector3>)[from, to])
            Pole(part, end with { Y = -2 }, end.Y + 2.3f, 0.17f, 0.1f, Colour("wood"));
        hang(part, from, to);
        part.AddTo(Things);
    }

    private void Flags(Part part, Vector3 from, Vector3 to, float sag, Paint[] colours)
    {
        int count = (int)(Vector3.Distance(from, to) / 0.8f);
        Cord(part, from, to, sag);
        for (int i = 0; i < count; i++)
        {
            Vector3 At(float share) => Hang(from, to, sag, (i + share) / count);
            part.Leaf(At(0.12f), At(0.88f), At(0.5f) - Vector3.UnitY * 0.7f, colours[i % colours.Length]);
        }
    }

    private void Cord(Part part, Vector3 from, Vector3 to, float sag)
    {
        const int Steps = 8;
        Vector3 side = Unit(Vector3.Cross(to - from, Vector3.UnitY)) * 0.02f;
        Paint rope = Colour("wood").Tone(-0.3f);
        Ring Section(int i) => new(Hang(from, to, sag, i / (float)Steps), new(0, 0.02f, 0), side, rope);

        // Its shadow would be thinner than a dot of the shadows' picture, and fall into teeth.
        new Part(s_fixed) { Place = part.Place }.Loft(3, 1, -1, -1, [.. Enumerable.Range(0, Steps + 1).Select(Section)])
            .AddTo(Piece(Surface.Village));
    }

    private static Vector3 Hang(Vector3 from, Vector3 to, float sag, float share) =>
        Vector3.Lerp(from, to, share) - Vector3.UnitY * (sag * 4 * share * (1 - share));

    /// <summary>Shows where the fence is: posts and rails along every brink, with a lantern or flowers now and then.</summary>
    private void AddRails(RecipeLine line)
    {
        const float Span = 2.6f;
        Paint wood = line.Paint("colour", "trim");
        bool isPlain = line.Number("plain", 0) > 0;
        line.CheckAllAsked();
        var posts = new List<Vector3>();
        var chance = new Random(3);
        _isFar = _isBeyondBrink = false;
        foreach ((Vector3 a, Vector3 b) in Solids.Brinks())
        {
            Enter((a + b) / 2);
            var part = new Part(s_fixed) { Crease = 50 };
            foreach (float height in (ReadOnlySpan<float>)[0.42f, 0.84f])
                Rod(part, a + Vector3.UnitY * height, b + Vector3.UnitY * height, 0.045f, wood);
            int spans = (int)MathF.Ceiling(Vector3.Distance(a, b) / Span);
            for (int i = 0; i <= spans; i++)
            {
                Vector3 foot = Vector3.Lerp(a, b, i / (float)spans);
                if (posts.Exists(other => Vector3.Distance(other, foot) < Span / 2)) continue;
                posts.Add(foot);
                Post(part, foot, isPlain || IsBeforeCamera(foot) ? 1 : posts.Count % 6, wood, chance);
            }
            part.AddTo(Things);
        }
    }

    /// <summary>Between a hero who appears and the camera behind it.</summary>
    private bool IsBeforeCamera(Vector3 foot) =>
        _starts.Exists(start => IsBehind(foot, start.Place, start.Yaw, Vector3.Zero))
        || Pops.Exists(pop => IsBehind(foot, pop.Place, pop.Yaw, pop.Size));

    /// <param name="size">of the area in which the hero may stand</param>
    private static bool IsBehind(Vector3 foot, Vector3 place, float yaw, Vector3 size)
    {
        Vector3 seen = Vector3.Transform(foot - place, Matrix4x4.CreateRotationY(-yaw * Degree));
        return seen.Z < size.Z / 2 && seen.Z > -size.Z / 2 - 8 && MathF.Abs(seen.X) < size.X / 2 + 1.5f;
    }

    private void Post(Part part, Vector3 foot, int kind, Paint wood, Random chance)
    {
        if (kind == 0)
        {
            Lathe(part, foot, 6, (0, 0.17f, Colour("shutter")), (1, 0.14f, Colour("shutter")), (1.1f, 0.07f, Colour("shutter")),
                (2.5f, 0.06f, wood));
            Lantern(part, foot + Vector3.UnitY * 2.5f, 1.15f);
        }
        else if (kind == 3)
        {
            Lathe(part, foot, 6, (0, 0.26f, Colour("roof").Tone(0.2f)), (0.75f, 0.42f, wood));
            Shrub(part, foot + Vector3.UnitY * 0.8f, 0.48f, chance);
        }
        else part.Loft(4, 1, -1, 0.2f, Box(foot, 0.1f, 0.1f, wood), Box(foot + Vector3.UnitY * 1.05f, 0.1f, 0.1f, wood));
    }
}

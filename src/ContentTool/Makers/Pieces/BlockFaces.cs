namespace Vandrix.ContentTool;

/// <summary>
/// The six faces of a block, of which the game leaves out those that neighbours hide. A side ends above in a rim that stands out a little, so that
/// each layer reads as a board of its own.
/// </summary>
internal static class BlockFaces
{
    private const float RimHeight = 0.2f, RimReach = 0.055f, Slant = 0.035f;

    /// <summary>In the order of the game's directions.</summary>
    private static readonly (string Name, Vector3 Way)[] s_sides =
        [("_Front", Vector3.UnitZ), ("_Left", -Vector3.UnitX), ("_Back", -Vector3.UnitZ), ("_Right", Vector3.UnitX)];

    /// <summary>The way to the block that hides the face.</summary>
    public static GridPos Toward(string face)
    {
        Vector3 way = face switch { "_Top" => Vector3.UnitY, "_Bottom" => -Vector3.UnitY, _ => Array.Find(s_sides, side => side.Name == face).Way };
        return new GridPos((int)way.X, (int)way.Y, (int)way.Z);
    }

    public static IEnumerable<(string Name, Surface Surface, Model Model)> Of(Piece piece)
    {
        RecipeLine line = piece.Head;
        Paint top = line.Paint("top", "grass"), rim = line.Paint("rim", "grass:-0.1"), side = line.Paint("side", "soil");
        bool hasPicture = line.Number("pictured", 0) > 0, hasRim = line.Number("plain", 0) == 0;
        string letter = line.Text("letter", "");
        Paint ink = line.Paint("ink", "cloth");
        if (letter.Length > 0 && !LetterShape.Known.Contains(letter[0])) line.Mistake("letter", "letters are A to Z and 0 to 9");
        foreach ((string name, Vector3 way) in s_sides)
        {
            Model face = Side(piece.Size, way, rim, side, hasRim, hasPicture);
            Matrix4x4 place = Matrix4x4.CreateScale(0.62f) * Matrix4x4.CreateRotationY(MathF.Atan2(way.X, way.Z))
                * Matrix4x4.CreateTranslation(way / 2 + new Vector3(0, 0.4f, 0));
            if (letter.Length > 0) LetterShape.Add(face, letter[0], place, ink);
            yield return (name, Surface.Things, face);
        }
        yield return ("_Top", Surface.Things, Level(piece.Size, piece.Size.Y, top));
        yield return ("_Bottom", Surface.Things, Level(piece.Size, 0, side.Tone(-0.2f)));
    }

    /// <summary>Faces above 0 look up, the one at 0 down.</summary>
    private static Model Level(Vector3 size, float height, Paint paint)
    {
        var model = new Model();
        (float x, float z) = (size.X / 2, size.Z / 2);
        if (height > 0)
            Quad(model, new(-x, height, -z), new(-x, height, z), new(x, height, z), new(x, height, -z), paint, paint, hasPicture: true);
        else Quad(model, new(-x, 0, -z), new(x, 0, -z), new(x, 0, z), new(-x, 0, z), paint, paint, hasPicture: false);
        return model;
    }

    private static Model Side(Vector3 size, Vector3 way, Paint rim, Paint body, bool hasRim, bool hasPicture)
    {
        var model = new Model();
        bool isAlongX = way.X == 0;
        float depth = (isAlongX ? size.Z : size.X) / 2, half = (isAlongX ? size.X : size.Z) / 2;
        Vector3 along = Vector3.Cross(Vector3.UnitY, way);
        Vector3 At(float side, float height, float reach) => way * (depth + reach) + along * side + Vector3.UnitY * height;

        // From below up, each with its height, how far it stands out, and its colour up to the next.
        for (int layer = 0; layer < size.Y; layer++)
        {
            float low = layer, edge = low + 1 - RimHeight;
            if (!hasRim)
            {
                Strip(low, 0, low + 1, 0, body, body, hasPicture);
                continue;
            }
            Strip(low, 0, edge - 0.12f, 0, body.Tone(0.05f), body, hasPicture);
            Strip(edge - 0.12f, 0, edge, 0, body, body.Tone(-0.22f), hasPicture);
            Strip(edge, 0, edge, RimReach, rim.Tone(-0.3f), rim.Tone(-0.3f), false);
            Strip(edge, RimReach, low + 1 - Slant, RimReach, rim.Tone(-0.08f), rim, false);
            Strip(low + 1 - Slant, RimReach, low + 1, 0, rim.Tone(0.25f), rim.Tone(0.25f), false);
        }
        return model;

        void Strip(float from, float fromReach, float to, float toReach, Paint lower, Paint upper, bool isPictured) =>
            Quad(model, At(-half - fromReach, from, fromReach), At(half + fromReach, from, fromReach),
                At(half + toReach, to, toReach), At(-half - toReach, to, toReach), lower, upper, isPictured);
    }

    /// <summary>Its corners run from below to the right, up and back; its colour may change on the way up.</summary>
    private static void Quad(Model model, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Paint lower, Paint upper, bool hasPicture)
    {
        int first = model.Vertices.Count;
        Vector3 normal = Unit(Vector3.Cross(b - a, c - a));
        foreach ((Vector3 place, Paint paint) in (ReadOnlySpan<(Vector3, Paint)>)[(a, lower), (b, lower), (c, upper), (d, upper)])
            model.Vertices.Add(new Vertex { Position = place, Normal = normal, Paint = paint, Shade = 1, Uv = new Vector2(hasPicture ? 0 : 1, 0) });
        model.Triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }
}

namespace Vandrix.ContentTool;

/// <summary>
/// Makes the general shapes of which props, hats and companions are put together: "ball wood at=0,.5,0 size=.1" is one line each.
/// </summary>
/// <param name="detail">how fine round shapes are</param>
public sealed partial class Joiner(Model model, float detail)
{
    public static readonly string[] Kinds = ["ball", "box", "lathe", "rod", "hoop", "plate"];

    public void Make(RecipeLine line, Mount mount)
    {
        Paint[] paints = [.. line.Style.Split(',').Select(line.PaintOf)];
        Matrix4x4 own = PlaceOf(line);
        foreach ((int index, Matrix4x4 copy) in CopiesOf(line))
        {
            var part = new Part(mount.Skin)
            {
                Crease = line.Number("crease", line.Part is "box" or "plate" ? 40 : line.Part == "lathe" ? 62 : 75),
                Place = own * copy * mount.Place,
                IsKept = true,
            };
            Shape(line, part, paints[index % paints.Length]);
            part.AddTo(model);
        }
        line.CheckAllAsked();
    }

    /// <summary>Sized, laid along its axis, turned, moved: in this order.</summary>
    public static Matrix4x4 PlaceOf(RecipeLine line)
    {
        float[] size = line.List("size", 1);
        if (size.Length is not (1 or 3)) line.Mistake("size", "a size is one number, or three");
        Vector3 turn = line.Vector("turn", default);
        Quaternion laid = line.Choice("axis", "y", "x", "y", "z") switch
        {
            "x" => Turn(0, 0, -90),
            "z" => Turn(0, 90),
            _ => Quaternion.Identity,
        };
        return Matrix4x4.CreateScale(size.Length == 3 ? new Vector3(size) : new Vector3(size[0]))
            * Matrix4x4.CreateFromQuaternion(Turn(turn.X, turn.Y, turn.Z) * laid)
            * Matrix4x4.CreateTranslation(line.Vector("at", default));
    }

    public static Vector3 Axis(string name) => name == "x" ? Vector3.UnitX : name == "y" ? Vector3.UnitY : Vector3.UnitZ;

    /// <summary>A row of copies, that row all round a hub, and the mirror image of it all.</summary>
    private static IEnumerable<(int Index, Matrix4x4 Place)> CopiesOf(RecipeLine line)
    {
        int times = (int)line.Number("times", 1), round = (int)line.Number("round", 1);
        Vector3 step = line.Vector("step", default), hub = line.Vector("hub", default);
        Vector3 about = Axis(line.Choice("about", "y", "x", "y", "z"));
        float apart = line.Number("apart", 360f / Math.Max(1, round)) * Degree;
        string mirror = line.Choice("mirror", "", "", "x", "y", "z");
        for (int i = 0; i < times * round; i++)
        {
            Matrix4x4 place = Matrix4x4.CreateTranslation(step * (i % times))
                * Matrix4x4.CreateFromAxisAngle(about, i / times * apart)
                * Matrix4x4.CreateTranslation(hub);
            yield return (i, place);
            if (mirror != "") yield return (i, place * Matrix4x4.CreateScale(Vector3.One - 2 * Axis(mirror)));
        }
    }

    private void Shape(RecipeLine line, Part part, Paint paint)
    {
        switch (line.Part)
        {
            case "ball": Ball(line, part, paint); break;
            case "box": Box(line, part, paint); break;
            case "lathe": Lathe(line, part, paint); break;
            case "rod": Rod(line, part, paint); break;
            case "hoop": Hoop(line, part, paint); break;
            default: Plate(line, part, paint); break;
        }
    }

    /// <summary>So many that a circle of this radius looks round.</summary>
    private int Sides(Part part, float radius)
    {
        float scale = MathF.Max(
            Vector3.TransformNormal(Vector3.UnitX, part.Place).Length(), Vector3.TransformNormal(Vector3.UnitZ, part.Place).Length());
        return Math.Clamp(2 * (int)MathF.Round((4 + radius * scale * 30) * detail), 6, 26);
    }
}

namespace Vandrix.ContentTool;

/// <summary>Builds a figure from a recipe. Every method with one line of it is a part of the library.</summary>
public sealed partial class Figure : Workshop
{
    /// <summary>The lines of a recipe that make no part of the figure.</summary>
    private static readonly string[] s_linesOfOthers =
        ["name", "build", "role", "voice", "stand", "pose", "costume", "second"];

    private readonly Skull _skull;
    private readonly Trunk _trunk;
    private readonly float _detail;
    private readonly Lazy<byte[]> _faces;
    private HashSet<int> _hidden = [];

    /// <param name="detail">how fine the surfaces are: 1 for menus, 0.6 for battles</param>
    /// <param name="isShaded">false for those who only move it: the shade takes most of the time</param>
    public Figure(Recipe recipe, float detail = 1, bool isShaded = true)
    {
        (Recipe, _detail) = (recipe, detail);
        RecipeLine name = recipe.Of("name");
        Manner = Manner.Of(recipe);
        (English, Chinese) = (name.Text("en", recipe.Name), name.Text("zh", ""));
        name.CheckAllAsked();
        Rig = new Rig(Build.Of(recipe.Of("build")));
        _skull = new Skull(Rig, recipe.Of("head"));
        _trunk = new Trunk(Rig);
        _faces = new Lazy<byte[]>(() =>
        {
            using SKBitmap sheet = FaceSheet.Draw(Face);
            return sheet.Bytes;
        });
        AddMounts();
        foreach (RecipeLine line in recipe.Lines.Where(line => !s_linesOfOthers.Contains(line.Part)))
        {
            // The body throws no lasting shade on what it carries, nor does anything that can come off.
            if (isShaded && (line.Part == "prop" || (line.Part == "on" && line.Names.Contains("bone")))) Model.BakeShade();
            if (line.Part == "on") MountOn(line);
            else if (Joiner.Kinds.Contains(line.Part)) MakeShape(line);
            else Make(line);
        }
        if (isShaded) Model.BakeShade();
        if (isShaded && detail < 1) Model.DropHidden();
        Prop = Prop.With(HeldPoints());
        Rig.Load = Prop.OutlineOf(_load);
    }

    public Recipe Recipe { get; }
    public Rig Rig { get; }
    public Model Model { get; private set; } = new();
    public string English { get; }
    public string Chinese { get; }
    public FaceStyle Face { get; private set; } = new();
    public Prop Prop { get; private set; } = new();
    public Manner Manner { get; }

    /// <summary>The face sheet, four bytes a pixel.</summary>
    public byte[] FacePixels => _faces.Value;

    /// <summary>The bones that have no size until the game gives them one.</summary>
    public IReadOnlySet<int> Hidden => _hidden;

    public bool Shows(int bone) => !_hidden.Any(hidden => Rig.Hangs(bone, hidden));

    /// <summary>The same figure in other colours.</summary>
    public Figure In(Costume costume)
    {
        var dressed = (Figure)MemberwiseClone();
        dressed.Model = Model.Dyed(costume.Dye);
        return dressed;
    }

    /// <summary>The same figure with what a bone carries taken off, or shown if it was hidden.</summary>
    public Figure Switched(int bone)
    {
        var other = (Figure)MemberwiseClone();
        other._hidden = [.. _hidden];
        if (!other._hidden.Remove(bone)) other._hidden.Add(bone);
        return other;
    }

    /// <summary>What carries each bone's points into a stance; hidden ones shrink to nothing.</summary>
    public Matrix4x4[] Matrices(Stance stance) => [.. stance.Matrices().Select((matrix, bone) => Shows(bone) ? matrix : default)];

    /// <summary>All points of what the right hand holds; what spins is taken in twelve turns.</summary>
    private HashSet<Vector3> HeldPoints()
    {
        int spinning = Rig["weapon1spin"];
        Vector3 grip = Rig.At("weapon1"), hub = Rig.At("weapon1spin");
        bool[] isHeld = [.. Rig.Bones.Select((_, bone) => Rig.IsHeld(bone) && Shows(bone))];
        var points = new HashSet<Vector3>();
        foreach (Vertex v in Model.Vertices)
            if (v.Skin.A == spinning)
                for (int i = 0; i < 12; i++)
                    points.Add(
                        hub - grip + Vector3.Transform(v.Position - hub, Quaternion.CreateFromAxisAngle(Rig.SpinAxis, i * MathF.Tau / 12)));
            else if (isHeld[v.Skin.A]) points.Add(v.Position - grip);
        return points;
    }

    private void Add(Part part) => part.AddTo(Model);

    /// <summary>A part of the body. Colours grow darker toward the feet, so that the eye goes to the face.</summary>
    private Part Piece(Func<Vector3, Skin> skin, float crease = 52, Matrix4x4? place = null) =>
        new(skin)
        {
            Crease = crease,
            Place = place ?? Matrix4x4.Identity,
            Detail = _detail,
            Tint = p => -0.16f * Smooth(0.85f, 0.05f, p.Y),
        };
}

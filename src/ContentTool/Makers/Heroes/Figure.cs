using System.Reflection;

namespace Vandrix.ContentTool;

/// <summary>Builds a figure from a recipe. Every method with one line of it is a part of the library.</summary>
public sealed partial class Figure : Workshop
{
    /// <summary>The lines of a recipe that make no part of the figure.</summary>
    private static readonly string[] s_linesOfOthers = ["name", "build", "role", "voice", "stand", "pose"];

    private readonly Skull _skull;
    private readonly Trunk _trunk;
    private readonly float _detail;

    /// <param name="detail">how fine the surfaces are: 1 for menus, 0.6 for battles</param>
    /// <param name="isShaded">false for those who only move it: the shade takes most of the time</param>
    public Figure(Recipe recipe, float detail = 1, bool isShaded = true)
    {
        (Recipe, _detail) = (recipe, detail);
        RecipeLine name = recipe.Of("name"), build = recipe.Of("build"), head = recipe.Of("head");
        Manner = Manner.Of(recipe);
        (English, Chinese) = (name.Text("en", recipe.Name), name.Text("zh", ""));
        var measures = new Build();
        foreach (PropertyInfo property in typeof(Build).GetProperties())
            property.SetValue(measures, build.Number(property.Name.ToLowerInvariant(), (float)property.GetValue(measures)!));
        Rig = new Rig(measures);
        _skull = new Skull(Rig, head.Number("jaw", 1), head.Number("cheek", 1), head.Number("nose", 1), head.Number("ball", 0));
        _trunk = new Trunk(Rig);
        name.CheckAllAsked();
        build.CheckAllAsked();
        foreach (RecipeLine line in recipe.Lines.Where(line => !s_linesOfOthers.Contains(line.Part)))
        {
            if (isShaded && line.Part == "prop") Model.BakeShade(); // the body throws no lasting shade on what it carries
            Make(line);
        }
        if (isShaded) Model.BakeShade();
        if (isShaded && detail < 1) Model.DropHidden();
        Prop = Prop.With(HeldPoints());
    }

    public Recipe Recipe { get; }
    public Rig Rig { get; }
    public Model Model { get; } = new();
    public string English { get; }
    public string Chinese { get; }
    public FaceStyle Face { get; private set; } = new();
    public Prop Prop { get; private set; } = new();
    public Manner Manner { get; }
    public SKBitmap FacePicture => field ??= FaceSheet.Draw(Face, 256);

    /// <summary>All points of what the right hand holds; what spins is taken in twelve turns.</summary>
    private HashSet<Vector3> HeldPoints()
    {
        int held = Rig["weapon1"], spinning = Rig["weapon1spin"];
        Vector3 grip = Rig.At("weapon1"), hub = Rig.At("weapon1spin");
        var points = new HashSet<Vector3>();
        foreach (Vertex v in Model.Vertices)
            if (v.Skin.A == held) points.Add(v.Position - grip);
            else if (v.Skin.A == spinning)
                for (int i = 0; i < 12; i++)
                    points.Add(
                        hub - grip + Vector3.Transform(v.Position - hub, Quaternion.CreateFromAxisAngle(Rig.SpinAxis, i * MathF.Tau / 12)));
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

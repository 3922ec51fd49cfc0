namespace Vandrix.ContentTool;

public sealed partial class Figure
{
    private readonly Dictionary<string, Mount> _mounts = [];
    private readonly HashSet<Vector3> _load = [];

    /// <summary>The back, and the bones of what it carries.</summary>
    private readonly HashSet<string> _backMounts = ["back"];
    private Mount? _mount;
    private bool _isOnBack;

    /// <summary>The body's places for shapes: X is left, Y up and Z ahead. Those on the head count in head heights.</summary>
    private void AddMounts()
    {
        Matrix4x4 head = Matrix4x4.CreateScale(_skull.Size * new Vector3(_skull.Wide, 1, 1)) * Moved(_skull.Place(0, 0, 0));
        Matrix4x4 crown = Matrix4x4.CreateRotationX(-8 * Degree) * Moved(new Vector3(0, 0.76f, -0.02f)) * head;
        _mounts["head"] = new Mount(head, Rig["Head"]);
        _mounts["crown"] = new Mount(crown, Rig["Head"]);
        _mounts["neck"] = new Mount(Moved(Rig.At("Neck")), Rig["Spine2"]);
        _mounts["chest"] = new Mount(Moved(_trunk.At(0, 0.62f, 0.012f)), Rig["Spine2"]);
        _mounts["back"] = new Mount(Moved(_trunk.At(180, 0.66f, 0.012f)), Rig["Spine2"]);
        _mounts["hip"] = new Mount(Moved(_trunk.At(90, 0.16f, 0.03f)), Rig["Hips"]);
        _mounts["trunk"] = new Mount(Moved(new Vector3(0, Rig.Build.Leg, 0)), Rig["Hips"], OnBody());
        _mounts["ground"] = new Mount(Matrix4x4.Identity, Rig["Reference"]);
        _mounts["left"] = new Mount(Moved(Rig.At("weapon2")), Rig["weapon2"]);
        _mounts["prop"] = new Mount(HeldPlace, Rig["weapon1"]);

        static Matrix4x4 Moved(Vector3 to) => Matrix4x4.CreateTranslation(to);
    }

    /// <summary>A prop is told as it is carried, from the fist: level by those who hold it like a horn, upright by all others.</summary>
    private Matrix4x4 HeldPlace =>
        (Manner.Hold == "horn" ? Matrix4x4.CreateRotationZ(MathF.PI) : Matrix4x4.CreateFromQuaternion(Turn(180, -90))) * WeaponPlace;

    /// <summary>The shapes below this line are what the right hand holds.</summary>
    private void PropShapes(RecipeLine line)
    {
        string hold = line.Choice("hold", "club", Manner.Holds);
        Prop = new Prop(SecondGrip: line.Number("second", hold == "horn" ? 0.14f : -0.12f)) { IsMeasured = true };
        _mount = _mounts["prop"] = _mounts["prop"].Moved(line);
        _isOnBack = false;
    }

    /// <summary>"on back at=0,.1,0 bone=pack": the shapes below this line sit there, on a bone of their own if one is named.</summary>
    private void MountOn(RecipeLine line)
    {
        if (!_mounts.TryGetValue(line.Style, out Mount? mount))
        {
            line.Mistake($"no place \"{line.Style}\"{NearestName.Hint(line.Style, _mounts.Keys)}");
            return;
        }
        _mount = mount.Moved(line);
        _isOnBack = _backMounts.Contains(line.Style);
        if (line.Choice("spin", "", "", "x", "y", "z") is { Length: > 0 } axis)
        {
            if (line.Style != "prop") line.Mistake("spin", "only what is on the prop spins");
            Rig.MoveSpin(_mount.Place.Translation, Unit(Vector3.TransformNormal(Joiner.Axis(axis), _mount.Place)));
            _mount = new Mount(_mount.Place, Rig["weapon1spin"]);
        }
        if (line.Text("bone", "") is { Length: > 0 } name)
        {
            if (Rig.Has(name) || _mounts.ContainsKey(name)) line.Mistake("bone", $"there is a \"{name}\" already");
            else _mount = _mounts[name] = new Mount(_mount.Place, Rig.AddOwn(name, _mount.Bone, _mount.Place.Translation));
            if (_isOnBack) _backMounts.Add(name);
            if (line.Number("hidden", 0) > 0) _hidden.Add(_mount.Bone);
        }
        line.CheckAllAsked();
    }

    private void MakeShape(RecipeLine line)
    {
        if (_mount == null)
        {
            line.Mistake("a shape needs an \"on\" or a \"prop shapes\" above it");
            return;
        }
        int made = Model.Vertices.Count;
        new Joiner(Model, _detail).Make(line, _mount);
        if (_isOnBack) _load.UnionWith(Model.Vertices.Skip(made).Select(vertex => vertex.Position - Rig.At("Spine2")));
    }
}

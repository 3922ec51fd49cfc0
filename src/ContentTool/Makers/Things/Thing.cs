namespace Vandrix.ContentTool;

/// <summary>Something with bones that is no hero: a goose, a kite, a turret. It is put together from the general shapes.</summary>
public sealed class Thing
{
    private const string Root = "Root";
    private readonly Dictionary<string, Mount> _mounts = new() { [Root] = new Mount(Matrix4x4.Identity, 0) };

    public Thing(Recipe recipe, float detail)
    {
        Name = recipe.Name;
        var joiner = new Joiner(Model, detail);
        Mount mount = _mounts[Root];
        foreach (RecipeLine line in recipe.Lines)
        {
            if (Joiner.Kinds.Contains(line.Part)) joiner.Make(line, mount);
            else if (line.Part == "on") mount = MountOn(line);
            else if (line.Part == "clip") Clips.Add(new ThingClip(line, Bones));
            else if (line.Part is not ("key" or "event")) line.Mistake($"no \"{line.Part}\": a thing has shapes, on, clip, key and event");
            else if (Clips.Count == 0) line.Mistake("a clip comes first");
            else Clips[^1].Add(line);
            line.CheckAllAsked();
        }
        Model.BakeShade();
    }

    public string Name { get; }
    public Model Model { get; } = new();

    /// <summary>Parents stand before their children.</summary>
    public List<Bone> Bones { get; } = [new Bone(Root, -1, default)];
    public List<ThingClip> Clips { get; } = [];

    private Mount MountOn(RecipeLine line)
    {
        if (!_mounts.TryGetValue(line.Style, out Mount? parent))
            line.Mistake($"no bone \"{line.Style}\"{NearestName.Hint(line.Style, _mounts.Keys)}");
        Mount mount = (parent ?? _mounts[Root]).Moved(line);
        if (line.Text("bone", "") is not { Length: > 0 } name) return mount;
        if (_mounts.ContainsKey(name)) line.Mistake("bone", $"there is a \"{name}\" already");
        else if (Clips.Count > 0) line.Mistake("bone", "bones stand before the clips");
        else
        {
            Bones.Add(new Bone(name, mount.Bone, mount.Place.Translation));
            mount = _mounts[name] = new Mount(mount.Place, Bones.Count - 1);
        }
        return mount;
    }
}

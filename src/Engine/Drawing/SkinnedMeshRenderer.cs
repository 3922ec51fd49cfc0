namespace Engine;

/// <summary>Shows a mesh whose corners follow bones.</summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    private static readonly Matrix4x4[] s_matrices = new Matrix4x4[RenderList.MaxBones];
    private Transform?[] _bones = [];
    private Mesh? _mesh;
    private bool _isLookedUp;

    [TemplateField]
    public Mesh? SharedMesh
    {
        get => _mesh;
        set
        {
            if (ReferenceEquals(_mesh, value)) return;
            _mesh = value;
            _isLookedUp = false;
        }
    }

    /// <summary>
    /// What moves the mesh, in the order of its bones. Left empty, they are found by their names beside and below this object.
    /// </summary>
    [TemplateField]
    public Transform?[] Bones
    {
        get
        {
            if (_bones.Length == 0 && !_isLookedUp) FindBones();
            return _bones;
        }
        set
        {
            _bones = [.. value];
            _isLookedUp = false;
        }
    }

    /// <summary>Animators move its bones although no camera sees it.</summary>
    [TemplateField] public bool UpdateWhenOffscreen { get; set; }

    /// <summary>1, 2 or 4: fewer make stiffer joints.</summary>
    [TemplateField] public int BonesPerCorner { get; set; } = 4;

    public override Bounds Bounds =>
        SharedMesh is { IsDestroyed: false } mesh && Pose(mesh) > 0 ? BoundsOf(mesh) : new Bounds(Transform.Position, default);

    public override void AddTo(RenderList list)
    {
        if (SharedMesh is not { IsDestroyed: false } mesh) return;
        int count = Pose(mesh);
        if (count == 0) AddParts(list, mesh, Transform.LocalToWorld, mesh.Bounds.Transform(Transform.LocalToWorld));
        else AddParts(list, mesh, Matrix4x4.Identity, BoundsOf(mesh), list.AddBones(s_matrices.AsSpan(0, count)), BonesPerCorner);
    }

    /// <summary>Puts the way of each bone, from the mesh at rest into the world, into the shared list.</summary>
    private int Pose(Mesh mesh)
    {
        Transform?[] bones = Bones;
        Matrix4x4[] rest = mesh.BindPoses;
        int count = Math.Min(rest.Length, RenderList.MaxBones);
        for (int i = 0; i < count; i++)
        {
            Transform bone = i < bones.Length && bones[i] is { IsDestroyed: false } found ? found : Transform;
            s_matrices[i] = rest[i] * bone.LocalToWorld;
        }
        return count;
    }

    private static Bounds BoundsOf(Mesh mesh)
    {
        ReadOnlySpan<Bounds> parts = mesh.BoneBounds;
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < parts.Length; i++)
        {
            if (parts[i].Size.X < 0) continue;          // moves nothing
            Bounds moved = parts[i].Transform(s_matrices[i]);
            (min, max) = (Vector3.Min(min, moved.Min), Vector3.Max(max, moved.Max));
        }
        return min.X <= max.X ? Bounds.FromMinMax(min, max) : default;
    }

    private void FindBones()
    {
        _isLookedUp = true;
        if (SharedMesh is not { IsDestroyed: false } mesh || mesh.BoneNames.Length == 0) return;
        Transform root = Transform.Parent ?? Transform;
        var found = new Transform?[mesh.BoneNames.Length];
        for (int i = 0; i < found.Length; i++)
        {
            found[i] = FindBelow(root, mesh.BoneNames[i]);
            if (found[i] is null) Log.Warning($"\"{Name}\" has no bone \"{mesh.BoneNames[i]}\" for the mesh \"{mesh.Name}\".");
        }
        _bones = found;
    }

    private static Transform? FindBelow(Transform parent, string name)
    {
        if (parent.SceneObject.Name == name) return parent;
        for (int i = 0; i < parent.ChildCount; i++)
            if (FindBelow(parent.GetChild(i), name) is { } found) return found;
        return null;
    }
}

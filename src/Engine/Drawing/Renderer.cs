namespace Engine;

/// <summary>Shows its object with one or more materials.</summary>
/// <remarks>
/// Materials are shared assets. Reading <see cref="Material"/> or <see cref="Materials"/> makes copies for this renderer on
/// first use, called "NAME (Instance)"; whoever caused them destroys them.
/// </remarks>
public abstract class Renderer : Component, IDrawn
{
    private Material?[] _materials = [];
    private int _seenAfter = int.MinValue;

    /// <summary>The materials as they are, own copies included; null where there is none.</summary>
    [TemplateField]
    public Material?[] SharedMaterials
    {
        get => _materials;
        set => _materials = [.. value];                 // lists are not shared, materials are
    }

    public Material? SharedMaterial
    {
        get => _materials.Length == 0 || _materials[0] is not { IsDestroyed: false } first ? null : first;
        set
        {
            if (_materials.Length == 0) _materials = [value];
            else _materials[0] = value;
        }
    }

    /// <summary>The first of <see cref="Materials"/>.</summary>
    public Material? Material
    {
        get => _materials.Length == 0 ? null : MakeOwn(0);
        set
        {
            Claim(value);
            SharedMaterial = value;
        }
    }

    public Material?[] Materials
    {
        get
        {
            for (int i = 0; i < _materials.Length; i++) MakeOwn(i);
            return _materials;
        }
        set
        {
            foreach (Material? material in value) Claim(material);
            SharedMaterials = value;
        }
    }

    /// <summary>The team's colour, where the mesh wants it; for effects the colour of the whole.</summary>
    [TemplateField] public Color Tint { get; set; } = Color.White;

    /// <summary>Whether a camera saw it in the picture before.</summary>
    public bool IsVisible => _seenAfter >= Pictures.Count - 1;

    /// <summary>The upright box around it in the world.</summary>
    public abstract Bounds Bounds { get; }

    public abstract void AddTo(RenderList list);

    /// <summary>Ends the copies that were made for this renderer; it draws nothing by them any more.</summary>
    public virtual void DestroyOwnMaterials()
    {
        foreach (Material? material in _materials) DestroyOwn(material);
    }

    internal void MarkSeen() => _seenAfter = Pictures.Count;

    /// <summary>An item for each material; those beyond the mesh's parts draw its last part once more.</summary>
    private protected void AddParts(RenderList list, Mesh mesh, in Matrix4x4 world, in Bounds bounds, int bones = -1,
        int bonesPerCorner = 4)
    {
        if (mesh.Parts.Length == 0) return;
        int layer = SceneObject.Layer;
        uint tint = Tint.ToBytes();
        for (int i = 0; i < _materials.Length; i++)
            if (_materials[i] is { IsDestroyed: false } material)
                list.AddMesh(this, mesh, Math.Min(i, mesh.Parts.Length - 1), material, world, bounds, layer, tint, bones, bonesPerCorner);
    }

    // A copy that code made and gave to this renderer is its own already.
    private void Claim(Material? material)
    {
        if (material is { IsCopy: true, Owner: null }) material.Owner = this;
    }

    private Material? MakeOwn(int index) => MakeOwn(ref _materials[index]);

    private protected Material? MakeOwn(ref Material? material)
    {
        if (material is null || material.IsDestroyed) return null;
        if (!ReferenceEquals(material.Owner, this))
            material = new Material(material) { Name = material.Name + " (Instance)", Owner = this };
        return material;
    }

    private protected void DestroyOwn(Material? material)
    {
        if (ReferenceEquals(material?.Owner, this)) DestroyNow(material);
    }
}

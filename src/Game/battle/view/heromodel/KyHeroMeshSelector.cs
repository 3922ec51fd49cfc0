namespace Vandrix;

/// <summary>Gives a hero other meshes on the same bones. Only the first set has a face that moves.</summary>
public sealed class KyHeroMeshSelector : Component
{
    public MeshSet[] meshSets = [];

    /// <summary>Gets the name of the new set.</summary>
    [NotInTemplate] public Action<string>? OnChangeMesh;

    private LodSwitcher? lodSwitcher;
    private KyHeroFaceTextureController? faceTextureController;

    public void ChangeMesh(string name) => ChangeMesh(Array.FindIndex(meshSets, set => set.Name == name));

    public void ChangeMesh(int index)
    {
        if (lodSwitcher == null || index < 0 || index >= meshSets.Length) return;
        MeshSet set = meshSets[index];
        if (set.meshes.Length != lodSwitcher.Meshes.Length) return;
        lodSwitcher.Meshes = set.meshes;
        lodSwitcher.ComputeLevel();
        if (faceTextureController != null)
        {
            if (index != 0) faceTextureController.SetId(1, 0);
            faceTextureController.IsIgnoreFace = index != 0;
        }
        OnChangeMesh?.Invoke(set.Name);
    }

    protected override void StartStep()
    {
        lodSwitcher = GetComponent<LodSwitcher>();
        faceTextureController = GetComponent<KyHeroFaceTextureController>();
    }

    /// <summary>A mesh for each level of detail.</summary>
    [TemplateRecord]
    public sealed class MeshSet
    {
        public string Name = "";
        public Mesh[] meshes = [];
    }
}

namespace Vandrix;

/// <summary>Tells a hero's <see cref="KyHeroMeshSelector"/> between which meshes it chooses: those of the costume that is worn.</summary>
public sealed class HeroOutfits : Component
{
    private const int SetsOfCostume = 2;

    /// <summary>For each costume its usual mesh, then the other one.</summary>
    public KyHeroMeshSelector.MeshSet[] Sets = [];

    /// <summary>A model that wears none of the usual meshes, such as the finer one of the home, keeps what it has.</summary>
    protected override void CreationStep()
    {
        Mesh? worn = GetComponentInChildren<SkinnedMeshRenderer>()!.SharedMesh;
        KyHeroMeshSelector.MeshSet[]? own = Sets.Chunk(SetsOfCostume).FirstOrDefault(sets => sets[0].meshes[0] == worn);
        if (own is null) return;
        GetComponent<KyHeroMeshSelector>()!.meshSets = own;
        GetComponent<LodSwitcher>()!.Meshes = own[0].meshes;
    }
}

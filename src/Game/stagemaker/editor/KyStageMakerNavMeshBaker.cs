namespace Vandrix;

/// <summary>Makes the navigation of a player-made stage out of what stands below it.</summary>
public sealed class KyStageMakerNavMeshBaker : Singleton<KyStageMakerNavMeshBaker>
{
    [TemplateField(Required = true)] public NavSurface m_surface = null!;
    [TemplateField(Required = true)] public NavLinkPlacer m_linkAutoPlacer = null!;

    public void BuildNavMesh() => m_surface.Build();
    public void RemoveNavMesh() => m_surface.Clear();
    public void GenerateNavMeshLink() => m_linkAutoPlacer.Generate();
    public void RemoveNavMeshLink() => m_linkAutoPlacer.Clear();
    public int GetAgentTypeId() => m_surface.AgentTypeId;
}

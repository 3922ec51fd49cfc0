namespace Vandrix;

/// <summary>Makes the navigation of what stands below it, and clears it.</summary>
public abstract class NavMeshBaker<T> : Singleton<T> where T : NavMeshBaker<T>
{
    [TemplateField(Required = true)] public NavSurface m_surface = null!;
    [TemplateField(Required = true)] public NavLinkPlacer m_linkAutoPlacer = null!;

    public void BuildNavMesh() => m_surface.Build();
    public void RemoveNavMesh() => m_surface.Clear();
    public void GenerateNavMeshLink() => m_linkAutoPlacer.Generate();
    public void RemoveNavMeshLink() => m_linkAutoPlacer.Clear();
}

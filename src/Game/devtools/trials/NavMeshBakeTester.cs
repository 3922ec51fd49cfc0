namespace Vandrix;

/// <summary>Makes and clears the navigation of a test stage, for four buttons.</summary>
public sealed class NavMeshBakeTester : Singleton<NavMeshBakeTester>
{
    [TemplateField(Required = true)] public NavSurface m_surface = null!;
    [TemplateField(Required = true)] public NavLinkPlacer m_linkAutoPlacer = null!;

    public void BuildNavMesh() => m_surface.Build();
    public void RemoveNavMesh() => m_surface.Clear();
    public void GenerateNavMeshLink() => m_linkAutoPlacer.Generate();
    public void RemoveNavMeshLink() => m_linkAutoPlacer.Clear();
}

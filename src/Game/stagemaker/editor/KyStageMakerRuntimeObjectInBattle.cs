/*
 * Copies the two templates into the scene and keeps the wanted component of each copy, so both
 * links stay null until Initialize has run, and a second call would make a second pair.
 */
namespace Vandrix;

/// <summary>Brings what builds a player-made stage into the battle scene.</summary>
public sealed class KyStageMakerRuntimeObjectInBattle : Component
{
    [TemplateField(Required = true)] public SceneObject m_templateBuildManager = null!, m_templateNavMeshBaker = null!;

    public KyStageMakerBuildManager BuildManagerLink { get; set; } = null!;
    public KyStageMakerNavMeshBaker NavMeshBakerLink { get; set; } = null!;

    public void Initialize()
    {
        BuildManagerLink = Copy(m_templateBuildManager).GetComponent<KyStageMakerBuildManager>()!;
        NavMeshBakerLink = Copy(m_templateNavMeshBaker).GetComponent<KyStageMakerNavMeshBaker>()!;
    }
}

namespace Vandrix;

/// <summary>Makes the navigation of a player-made stage.</summary>
public sealed class KyStageMakerNavMeshBaker : NavMeshBaker<KyStageMakerNavMeshBaker>
{
    public int GetAgentTypeId() => m_surface.AgentTypeId;
}

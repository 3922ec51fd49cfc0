namespace Vandrix;

/// <summary>Makes the navigation of a player-made stage out of what stands below it.</summary>
public sealed class KyStageMakerNavMeshBaker : Singleton<KyStageMakerNavMeshBaker>
{
    public void BuildNavMesh() => throw new NotSupportedException();
    public void GenerateNavMeshLink() => throw new NotSupportedException();
    public int GetAgentTypeId() => throw new NotSupportedException();
}

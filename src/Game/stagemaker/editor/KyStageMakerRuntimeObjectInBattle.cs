namespace Vandrix;

/// <summary>Brings what builds a player-made stage into the battle scene.</summary>
public sealed class KyStageMakerRuntimeObjectInBattle : Component
{
    public KyStageMakerBuildManager BuildManagerLink => throw new NotSupportedException();
    public KyStageMakerNavMeshBaker NavMeshBakerLink => throw new NotSupportedException();

    public void Initialize() => throw new NotSupportedException();
}

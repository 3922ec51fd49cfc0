namespace Vandrix;

/// <summary>Takes its hero through one door and out of another beside a friend.</summary>
public sealed class KyBattleSkillTeleportDoor : Component
{
    [NotInTemplate] public bool ishasTarget;
    [NotInTemplate] public Vector3 doorPos;
    public void Setup(KyBattleHeroControl heroControl, KySkillParamGrowth skill) => throw new NotSupportedException();
    public void CreateTeleportDoor(Vector3 position, bool isTowardsTarget) => throw new NotSupportedException();
    public void ExecuteTeleport() => throw new NotSupportedException();
}

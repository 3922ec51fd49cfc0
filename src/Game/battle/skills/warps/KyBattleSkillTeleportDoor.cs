namespace Vandrix;

/// <summary>Takes its hero through one door and out of another beside a friend.</summary>
public sealed class KyBattleSkillTeleportDoor : Component
{
    [NotInTemplate] public bool ishasTarget;
    [NotInTemplate] public Vector3 doorPos;
}

namespace Vandrix;

/// <summary>Hides its hero and drops it on an enemy.</summary>
public sealed class KyBattleSkillWarpJumpAttack : Component
{
    public Vector3 TargetPosition => throw new NotSupportedException();
}

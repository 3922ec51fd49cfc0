namespace Vandrix;

/// <summary>Hides its hero and drops it on an enemy.</summary>
public sealed class KyBattleSkillWarpJumpAttack : Component
{
    public Vector3 TargetPosition { get; set; }
    public void Setup(KySkillParamGrowth skill, KyBattleHeroControl heroControl) => throw new NotSupportedException();
    public void Excute(bool isLocal, bool isFindTarget) => throw new NotSupportedException();
}

namespace Vandrix;

/// <summary>Rolls a dashing hero into a ball that hits the harder the longer it rolls.</summary>
public sealed class KyBattleSkillDashRollingAttack : Component
{
    public float m_dashDuration => throw new NotSupportedException();
    public void ResetDuration() => throw new NotSupportedException();
    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth) => throw new NotSupportedException();
}

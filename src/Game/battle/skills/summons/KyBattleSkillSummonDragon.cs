namespace Vandrix;

/// <summary>A long body that flies from land to land.</summary>
public sealed class KyBattleSkillSummonDragon : Component
{
    public void Initialize(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth) => throw new NotSupportedException();
}

namespace Vandrix;

/// <summary>A warning, and then a shot that takes its hero along.</summary>
public sealed class KyBattleSkillSelfDestructMissile : Component
{
    public void Setup(KyBattleHeroControl owner, ref KySkillParamGrowth.Parameter skillParam) => throw new NotSupportedException();
}

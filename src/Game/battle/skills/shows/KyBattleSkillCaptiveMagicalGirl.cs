namespace Vandrix;

/// <summary>A captive that the hero carries along.</summary>
public sealed class KyBattleSkillCaptiveMagicalGirl : Component
{
    public void Setup(KyBattleHeroControl owner, ref KySkillParamGrowth.Parameter skillParam) => throw new NotSupportedException();
}

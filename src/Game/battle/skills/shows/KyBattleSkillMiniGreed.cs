namespace Vandrix;

/// <summary>A small creature that the hero lets loose.</summary>
public sealed class KyBattleSkillMiniGreed : Component
{
    public void StartSkill(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam) =>
        throw new NotSupportedException();
}

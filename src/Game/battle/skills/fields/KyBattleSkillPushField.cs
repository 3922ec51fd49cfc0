namespace Vandrix;

/// <summary>A field that drives enemies away from its hero.</summary>
public sealed class KyBattleSkillPushField : Component
{
    public void Setup(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth,
        KySkillParamGrowth.Parameter skillParam, AttackParam attackParam) =>
        throw new NotSupportedException();
}

namespace Vandrix;

/// <summary>A field around a companion that hurts again and again.</summary>
public sealed class KyBattleSkillTrunkDamageField : Component
{
    public void Setup(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth,
        KySkillParamGrowth.Parameter skillParam, AttackParam attackParam) =>
        throw new NotSupportedException();
}

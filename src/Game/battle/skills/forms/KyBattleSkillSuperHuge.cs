namespace Vandrix;

/// <summary>Makes one hero a giant for a moment.</summary>
public sealed class KyBattleSkillSuperHuge : Component
{
    public void Init(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth, KySkillParamGrowth.Parameter skillParam) =>
        throw new NotSupportedException();
}

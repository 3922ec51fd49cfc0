namespace Vandrix;

/// <summary>Slides ahead the farther, the longer it is held.</summary>
public sealed class KyHeroActionEndMove : UnbuiltHeroAction
{
    public KyHeroActionEndMove(KySkillParamGrowth growth, KySkillParamGrowth.Parameter actionParameter) =>
        throw new NotSupportedException();
}

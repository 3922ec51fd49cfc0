namespace Vandrix;

/// <summary>Heals while it is held and throws an item now and then.</summary>
public sealed class KyHeroActionAlchemyItem : UnbuiltHeroAction
{
    public KyHeroActionAlchemyItem(KySkillParamGrowth growth) => throw new NotSupportedException();
}

/*
 * Its constructor throws NotSupportedException, so new never yields an instance, and whoever sets
 * up a hero's actions must expect that exception.
 */
namespace Vandrix;

/// <summary>Sends out and calls back the hero's flyer.</summary>
public sealed class KyHeroActionEagleControl : UnbuiltHeroAction
{
    public KyHeroActionEagleControl(KyBattleHeroControl owner, KySkillParamGrowth growth) => throw new NotSupportedException();
    public KyHeroActionEagle Eagle => throw new NotSupportedException();
    public Transform? EagleTransform => throw new NotSupportedException();
    public bool IsHunting(KyBattleObject target) => throw new NotSupportedException();
}

/*
 * Constructing it throws NotSupportedException, so no caller gets as far as its ratio or methods
 * by way of new.
 */
namespace Vandrix;

/// <summary>Sends out the hero's six flyers.</summary>
public sealed class KyHeroActionFunnelControl : UnbuiltHeroAction
{
    public KyHeroActionFunnelControl(KyBattleHeroControl owner, KySkillParamGrowth growth) => throw new NotSupportedException();
    public float heroDefDownRatio => throw new NotSupportedException();
    public void SpecialSkill() => throw new NotSupportedException();
    public void ForceHide() => throw new NotSupportedException();
}

namespace Vandrix;

/// <summary>While the gauge is full, a camera of its own shows the hero's stronger strikes.</summary>
public sealed class WellRestedRule : HeroRule
{
    public override MASTER_HERO_ID? Camera(bool isFinish) =>
        Hero.IsAttacking() && Hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_HERO_CUSTOM_LEVEL_SKILL_GUAGE)
            ? MASTER_HERO_ID.CAM_HERO_PASSIVE_ATTACK_FN00
            : null;
}

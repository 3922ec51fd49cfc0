namespace Vandrix;

/// <summary>Frozen on the way through the ice, the hero is seen again.</summary>
public sealed class IceHoleRule : HeroRule
{
    public override void AfterBuffs(ref int level)
    {
        if (Hero.IsHeroActionAfter() && Hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_FREEZE))
            Hero.HeroAnimation.SetBoneScale("Character1_Hips", Vector3.One);
    }
}

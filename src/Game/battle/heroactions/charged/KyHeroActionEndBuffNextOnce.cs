namespace Vandrix;

/// <summary>Gives the hero its buffs only when those of the last use are gone.</summary>
public sealed class KyHeroActionEndBuffNextOnce(float chargeTime) : KyHeroActionEndBuffOnce(chargeTime)
{
    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        if (!Hero.HasBuffDebuffBySkillId(Record.id)) base.SendSkillInternal(attackRate, attribute);
    }
}

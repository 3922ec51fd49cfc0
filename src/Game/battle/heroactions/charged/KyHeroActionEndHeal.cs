namespace Vandrix;

/// <summary>Heals all in range and in sight by a share of their own life.</summary>
public sealed class KyHeroActionEndHeal(float chargeTime, float ratio) : ChargedHeroAction(chargeTime)
{
    private List<float> parameterBuffer = [];

    public override void Initialize()
    {
        base.Initialize();
        parameterBuffer = EffectList.Of(MASTER_CARD_ID.SKILL_LIFE_RATIO, Record.id, ratio);
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        foreach (KyBattleObject target in GetAffectObjects())
            if (CanSee(target)) Send(target, NewAttackAhead(target, ATK_ATTR.HERO_ACTION, parameterBuffer));
    }
}

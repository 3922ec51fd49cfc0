namespace Vandrix;

/// <summary>A charged rush: the clip carries the hero ahead, and strikes at each of its skill events.</summary>
public abstract class BlitzAction(float chargeTime, float blitzRange) : ChargedHeroAction(chargeTime)
{
    protected List<float> paramsBuffer = [];

    protected override bool HasChargeFx => false;

    protected override void ShowChargedRange() => ShowActionRangeByOverride(blitzRange);

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        foreach (KyBattleObject target in GetAffectObjects())
            if (target is KyBattleHero hero && CanSee(hero)) ExecuteHeroAction(attackRate, attribute, hero);
    }

    protected abstract void ExecuteHeroAction(float attackRate, int attribute, KyBattleHero targetObject);

    /// <summary>Strikes with a multiple of the hero's attack.</summary>
    protected void Strike(KyBattleHero target, float ratio, int attribute)
    {
        AttackParam attack = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, paramsBuffer);
        attack.SetAndClampPower(AttackRatioPower(ratio, attack.attr));
        Send(target, attack);
    }
}

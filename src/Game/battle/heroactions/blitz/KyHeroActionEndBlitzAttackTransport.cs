namespace Vandrix;

/// <summary>A rush that carries its targets along.</summary>
public sealed class KyHeroActionEndBlitzAttackTransport(float attackRatio, float chargeTime, float blitzRange)
    : BlitzAction(chargeTime, blitzRange)
{
    /// <summary>Without values, the first effect gives the target the attacker's own velocity.</summary>
    public override void Initialize()
    {
        base.Initialize();
        paramsBuffer.AddEffect(MASTER_CARD_ID.SKILL_PUSH_OVER_WRITE);
        paramsBuffer.AddEffect(MASTER_CARD_ID.SKILL_LARGE_DAMAGE);
        paramsBuffer.Add(Record.id);
    }

    protected override void ExecuteHeroAction(float attackRate, int attribute, KyBattleHero targetObject) =>
        Strike(targetObject, attackRate * attackRatio, attribute);
}

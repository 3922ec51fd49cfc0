namespace Vandrix;

/// <summary>A wound-up swing that throws its targets into the air.</summary>
public sealed class KyHeroActionEndAttackUpper(float chargeTime, float forceUpper, float forceSide) : ChargedStrike(chargeTime)
{
    public override void Initialize()
    {
        base.Initialize();
        parameterBuffer = EffectList.Of(MASTER_CARD_ID.SKILL_UPPER_DAMAGE, Record.id, p2: forceUpper, p3: forceSide);
    }

    protected override void ShowChargedRange()
    {
        if (!IsShowRangeDisable()) ShowActionRange();
    }
}

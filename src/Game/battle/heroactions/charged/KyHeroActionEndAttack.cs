/*
 * Joins the stagger or knock-down and the effects of the later slots into one list, which the base
 * sends to each target on the skill event. The hero LR00 departs from the rest: its blow skips the
 * sight check and shows an effect ahead of it. The hero that IsShowRangeDisable names shows no
 * range here.
 */
namespace Vandrix;

/// <summary>A wound-up swing that staggers or knocks down, and brings along the effects of the slots after its own.</summary>
public sealed class KyHeroActionEndAttack(float chargeTime, float force, float rangeForUi, bool isLargeDamage) : ChargedStrike(chargeTime)
{
    public override void Initialize()
    {
        base.Initialize();
        parameterBuffer.AddEffect(isLargeDamage ? MASTER_CARD_ID.SKILL_LARGE_DAMAGE : MASTER_CARD_ID.SKILL_MID_DAMAGE, p2: force);
        // Action numbers count from 1 and slots from 0, so action 1 starts at index 1, just past
        // its own slot.
        for (int index = ActionTypeNumber; index < KyGameDefine.SKILL_TYPE_MAX; index++) parameterBuffer.AddEffect(Growth.EffectAt(index));
        parameterBuffer.Add(Record.id);
    }

    protected override bool RaycastEnabled() => !heroControl.Is(MASTER_HERO_ID.LR00);

    protected override void ShowChargedRange()
    {
        if (!IsShowRangeDisable()) ShowActionRangeByOverride(rangeForUi);
    }

    protected override void RunAttack(Vector3 fromPosition, Vector3 targetPosition)
    {
        base.RunAttack(fromPosition, targetPosition);
        Hero.SetIgnoreModifyCheckDistanceOnRise(true);
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        base.SendSkillInternal(attackRate, attribute);
        if (!heroControl.Is(MASTER_HERO_ID.LR00)) return;
        string effect = heroControl.CustomLevel == 1 ? "fx_lr00_HA_attackR" : "fx_lr00_HA_attack";
        SkillFx.At(Position + Hero.Transform.Forward * Record.area_param3, Hero.Transform.Rotation, effect);
    }
}

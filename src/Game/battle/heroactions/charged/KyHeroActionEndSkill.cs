/*
 * On release, walks through the objects that the charged range affects, skips those out of sight,
 * and sends each of the others an attack of its own. The effect list is filled once in Initialize
 * and shared by all these attacks, so nothing may change it per target.
 */
namespace Vandrix;

/// <summary>Strikes all in range and in sight with the effect of the slot after its own.</summary>
public sealed class KyHeroActionEndSkill(float chargeTime, float areaRangeOverride, float areaParam2Override, float areaParam3Override)
    : ChargedHeroAction(chargeTime)
{
    private readonly List<float> parameterBuffer = [];

    public override void Initialize()
    {
        base.Initialize();
        parameterBuffer.AddEffect(Growth.EffectAt(ActionTypeNumber));
        parameterBuffer.Add(Record.id);
    }

    protected override void ShowChargedRange() => ShowActionRangeByOverride(areaRangeOverride, areaParam2Override, areaParam3Override);

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        foreach (KyBattleObject target in GetAffectObjects())
        {
            if (!CanSee(target)) continue;
            // The release's attribute is combined with StrikeAttr, while the power below is worked
            // out from the release's attribute alone.
            AttackParam attack = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, parameterBuffer);
            attack.power = SkillPower(attackRate, attribute);
            attack.to_pos = target.Transform.Position;
            Send(target, attack);
        }
    }
}

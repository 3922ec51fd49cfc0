/*
 * Strikes when the clip sends a skill event with this action's number, whether or not the action
 * was started, and gives heroes in sight within the scaled range the knock-down list that
 * Initialize builds once from the row.
 */
namespace Vandrix;

/// <summary>The last blow of another action's rush. It has no charge, and strikes whenever the clip says so.</summary>
public sealed class KyHeroActionEndBlitzAttackFinish(float attackRatio, float force, float rangeScale) : KyHeroAction
{
    private List<float> paramsBuffer = [];

    public override bool IsChargeComplete => true;

    public override void Initialize() => paramsBuffer = EffectList.Of(MASTER_CARD_ID.SKILL_LARGE_DAMAGE, Record.id, p2: force);

    protected override void StartInternal() { }
    protected override void UpdateInternal(float elapsedTime) { }
    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition) { }
    protected override void CancelInternal() { }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        foreach (KyBattleObject target in GetAffectObjects(rangeScale))
        {
            if (target is not KyBattleHero || !CanSee(target)) continue;
            AttackParam attack = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, paramsBuffer);
            // The event's rate multiplies the action's ratio: a rate of 0.5 with a ratio of 3 asks
            // for 1.5 before the clamp.
            attack.SetAndClampPower(AttackRatioPower(attackRate * attackRatio, attack.attr));
            Send(target, attack);
        }
    }
}

/*
 * Charges like its base; on the skill event the owner's client deals the blow and remembers the
 * nearest target it struck. A routine started in Initialize then waits warpDelay seconds and moves
 * the hero beside that target. Blow and warp reach the copies as separate messages, which
 * SendSkillForSync carries out without choosing anew. Dispose has to stop the routine, whose loop
 * has no end of its own.
 */
using System.Collections;

namespace Vandrix;

/// <summary>
/// A blow that pushes its targets off; a moment later the hero stands beside the nearest of them. The owner decides both.
/// </summary>
public sealed class KyHeroActionEndAttackWarp(float chargeTime, float force, float warpDelay) : ChargedHeroAction(chargeTime)
{
    private List<float> paramsBuffer = [];
    private bool warpTimerEnabled;
    private float elapsedTimeForWarp;
    private KyBattleObject? targetForWarp;
    private Routine? m_routine;

    public override void Initialize()
    {
        // The wait needs its own routine: the release clears the owner's started state, and from
        // then on UpdateInternal is not called.
        m_routine = heroControl.StartRoutine(UpdateCoroutine());
        base.Initialize();
        paramsBuffer = EffectList.Of(MASTER_CARD_ID.SKILL_MID_DAMAGE, Record.id, p2: force);
    }

    public override void Dispose()
    {
        heroControl.StopRoutine(m_routine);
        base.Dispose();
    }

    /// <summary>With a target it is the blow, and <paramref name="to"/> its push; without one the hero's new place and facing.</summary>
    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        if (targetId != 0 || targetType != 0) TrySendDamage(targetType, targetId, to, attackRate, attribute);
        else WarpAndShowEffect(position, to);
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        if (!heroControl.IsLocalPlayer) return;
        elapsedTimeForWarp = 0;
        warpTimerEnabled = true;
        targetForWarp = null;
        Vector3 push = Hero.Transform.Forward * force;
        float nearest = float.MaxValue;
        foreach (KyBattleObject target in GetAffectObjects())
        {
            if (!CanSee(target)) continue;
            KyBattleObject? found = TrySendDamage((int)target.m_Type, target.m_Id, push, attackRate, attribute);
            if (found == null || found.Hp < 0 || found.IsHide()) continue;
            float distance = Vector3.Distance(found.Transform.Position, Position);
            // Of equal distances the later target wins: at 3, 2 and 2 the third is kept.
            if (distance > nearest) continue;
            targetForWarp = found;
            nearest = distance;
        }
    }

    private KyBattleObject? TrySendDamage(int targetType, int targetId, Vector3 pushVector, float attackRate, int attribute)
    {
        // Only the owner sends the message. A copy comes here from SendSkillForSync and just
        // strikes, so nothing is echoed.
        if (heroControl.IsLocalPlayer) TellCopies(Vector3.Zero, pushVector, attackRate, attribute, targetId, targetType);
        KyBattleObject? target = KyBattleController.GetTargetObject(targetType, targetId);
        if (target == null) return null;
        AttackParam attack = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, paramsBuffer);
        attack.power = SkillPower(attackRate, attribute);
        attack.to_pos = Position + pushVector;
        Send(target, attack);
        return target;
    }

    private IEnumerator UpdateCoroutine()
    {
        while (true)
        {
            if (heroControl.IsLocalPlayer) UpdateWarpTimer();
            yield return null;
        }
    }

    private void UpdateWarpTimer()
    {
        // A hero that dies during the wait loses its warp, even if it is back before the delay has
        // passed.
        if (Hero.Hp < 1 || Hero.IsDeading() || Hero.IsDeadWaiting()) warpTimerEnabled = false;
        if (!warpTimerEnabled) return;
        elapsedTimeForWarp += Hero.deltaTime;
        if (targetForWarp == null || elapsedTimeForWarp < warpDelay) return;
        WarpToTarget(targetForWarp);
        warpTimerEnabled = false;
    }

    private void WarpToTarget(KyBattleObject target)
    {
        // The flat direction from target to hero keeps the hero on the side where it stood: 3 to
        // the east of the target, it lands on the east side and faces west.
        Vector3 side = ((Position - target.Transform.Position) with { Y = 0 }).Normalized();
        // Straight above or below the target there is no such direction. The side is then behind
        // the hero, which so keeps its facing.
        if (side == Vector3.Zero) side = -Hero.Transform.Forward;
        WarpAndShowEffect(PlaceBeside(target, side), -side);
    }

    private void WarpAndShowEffect(Vector3 position, Vector3 direction)
    {
        if (heroControl.IsLocalPlayer) TellCopies(position, direction, 0, 0);
        Teleport(position, Maths.LookRotation(direction));
        SkillFx.Under(SkillFx.BodyOf(Hero), "fx_nt00_action_01", selfManage: false);
    }
}

/*
 * Ends a dash in a strike at the target or in a leap whose skill hits what its range covers.
 * DashAttack, SpecialDashAttack and DashSkillJump put the body into the state and raise a flag
 * against a second start; the Check methods judge the moment, and dashSkillJumpEnabled lets just
 * one of them say yes. When TrigChangeStateTag reports the new state, the Action methods do their
 * opening work and the owner tells the other clients. ActionDashAttack then turns the entries of
 * m_atkRateList into hits, while ActionDashSkillJump waits for m_trigSkillJumpAttack.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// What a sprinter's dash ends in: a strike, or a jump.
public partial class KyBattleHeroControl
{
    private KySkillParamGrowth ActionSkill => HeroReal.HeroActionParamGrowth;

    /// <summary>
    /// BeginDashAttack lowers the flag. While it is up, further calls do not start the state again,
    /// SpecialDashAttack included, and IsFreeToAct refuses a special skill.
    /// </summary>
    public void DashAttack()
    {
        if (KyBattleController.IsGameResultCutting) return;
        if (!m_trgDashAttaking) m_hero.DashAttack();
        m_trgDashAttaking = true;
    }

    public void SpecialDashAttack()
    {
        if (KyBattleController.IsGameResultCutting) return;
        if (!m_trgDashAttaking) m_hero.SpecialDashAttack();
        m_trgDashAttaking = true;
    }

    /// <summary>Place, direction and speed count only when they come from the owner.</summary>
    public void DashSkillJump(bool fromRemote, Vector3 from, Vector3 to, Vector3 speed)
    {
        // One NaN or infinite part makes the sum non-finite, so a single test covers all three
        // vectors.
        if (KyBattleController.IsGameResultCutting || !IsFinite(from + to + speed)) return;
        if (fromRemote)
        {
            m_hero.SetMove(speed);
            Face(to - from);
            ResetRemoteRotYDelta();
        }
        // A repeated call from the owner still corrects speed and facing above, but does not push
        // the hero up a second time.
        if (m_trgDashSkillJump) return;
        m_hero.DashSkillJump();
        Push(Vector3.UnitY * dashSkillJumpForce, 0, aIsIgnoreState: true, aIsIgnorePushGuardBuff: true);
        m_trgDashSkillJump = true;
    }

    /// <summary>
    /// The jump comes when the dash input has been let go while the body still dashes. A special, a
    /// requested card, a taunt or a land that can be captured goes first.
    /// </summary>
    private bool CheckDashSkillJump()
    {
        if (!dashSkillJumpEnabled || !IsLocalPlayer || !m_hero.IsDashing() || IsInputDash) return false;
        if (m_trgSpecialAttack || m_requestCardSlot >= 0 || m_trgTaunt) return false;
        if (Areas.CapturingLand is { } land && CanLandCapture(land, dashCheck: false)) return false;
        return Dash.CheckDashSkillJumpThreshold() && m_hero.HasBuffDebuffByEffectId(SKILL_DASH_JUMP);
    }

    /// <summary>
    /// A strike needs a living enemy within reach and a free line to it. With dash_at_length 5 and
    /// a GiantAttackRangeRatio of 2 the reach is 10.
    /// </summary>
    private bool CheckDashAttack()
    {
        if (dashSkillJumpEnabled || !IsLivingEnemy(TargetObj) || !m_hero.IsDashing()) return false;
        if (m_trgSpecialAttack || m_requestCardSlot >= 0 || !CheckDashAttackThreshhold()) return false;
        float distance = DistanceTo(TargetObj);
        if (distance > HeroRecord.dash_at_length * GiantAttackRangeRatio + float.Epsilon) return false;
        // The ray runs from the head to half the target's height, so an obstacle that stays below
        // this line does not prevent the strike.
        Vector3 head = HeadPosition, chest = TargetObj.Transform.Position + Vector3.UnitY * (TargetObj.Height / 2);
        return !Physics.RayCast(head, (chest - head).Normalized(), out _, distance, LayerFlag.Default, TriggerHits.Ignore);
    }

    /// <summary>
    /// The target is fixed when the state begins. A freeze clears it, and the strikes that follow
    /// find nothing to hit.
    /// </summary>
    private void ActionDashAttack(float dt)
    {
        if (m_hero.TrigChangeStateTag()) BeginDashAttack();
        if (IsFrozenByDebuff) m_attackTarget = null;
        foreach (AttackRate strike in m_atkRateList)
            if (m_attackTarget != null) DashStrike(m_attackTarget, strike);
    }

    private void BeginDashAttack()
    {
        ResetStateFlag();
        m_trgDashAttaking = false;
        m_attackTarget = TargetObj;
        m_dashAttackCount++;
        Track.SyncAfterState();
        if (!IsLocalPlayer) return;
        m_TargetGenerateCount = GenerateCountOf(TargetObj);
        var (type, id) = (TypeOf(TargetObj), IdOf(TargetObj));
        // Without a target the message carries a point straight ahead, so the others still get a
        // direction.
        Vector3 to = TargetObj != null ? TargetObj.Transform.Position : Position + Transform.Forward;
        if (m_hero.IsSpecialDashAttackBuff)
            KyNetworkController.SendActionSpecialDashAttack(type, id, m_TargetGenerateCount, m_dashAttackCount, Position, to, UserId);
        else KyNetworkController.SendActionDashAttack(type, id, m_TargetGenerateCount, m_dashAttackCount, Position, to, UserId);
    }

    /// <summary>
    /// Makes one hit of one strike. The order matters: the reactions add attributes that are passed
    /// to AttackPower, the special buff then replaces the power, and the action skill works on
    /// whatever power results.
    /// </summary>
    private void DashStrike(KyBattleObject target, AttackRate strike)
    {
        AttackParam attack = CreateHit(target, m_TargetGenerateCount, CardAttributes | ATK_ATTR.DASH | (ATK_ATTR)strike._attr);
        if (attack.HasAttr(ATK_ATTR.DAMAGE_LARGE)) AddDashPush(ref attack, SKILL_LARGE_DAMAGE);
        if (attack.HasAttr(ATK_ATTR.DAMAGE_MIDIUM)) AddDashPush(ref attack, SKILL_MID_DAMAGE);
        attack.SetSkillRecordId(ActionSkill.SkillParamLink?.id ?? 0);
        float power = AttackPower(HeroRecord.dash_attack_ratio * strike._rate, attack.attr);
        if (m_hero.IsSpecialDashAttackBuff)
        {
            // The strike's own rate no longer counts here: a param2 sum of 1.5 and a TotalAttack
            // of 400 give 600.
            power = SumOfEffects(Special, SKILL_DASH_ATTACK_NODEFENCE_BUFF).param2 * HeroReal.TotalAttack;
            attack.attr |= ATK_ATTR.PENETRATION | ATK_ATTR.SPECIAL;
            // Counted before a copy returns, so owner and copies both count the hit.
            AddDashAttackNoDefenceBuffCount();

            // This hit reaches the other clients by its message; their copy would land it a second time.
            if (!IsLocalPlayer) return;
            SendForceAttack(new ForceAttackInfo(target, target.GenerateCount, power, attack.attr));
        }
        power = AddActionSkill(ref attack, power);
        attack.SetAndClampPower(power);
        KyBattleController.NotifyAttack(this, target, ref attack, null);
        HitStop(power, ref attack);
        if (PassiveSkillId == (int)HR_PASSIVE17) StrikeWithPassive(target);
    }

    private void AddDashPush(ref AttackParam attack, MASTER_CARD_ID reaction)
    {
        attack.AddParam(reaction, 0, HeroReal.TotalDashAttackPush, HeroRecord.at_push_time, 0);
        attack.attr |= ATK_ATTR.DAMAGE_SKILL;
    }

    /// <summary>A sprinter's action row changes its dash attack.</summary>
    /// <returns>the power that the hit has now</returns>
    private float AddActionSkill(ref AttackParam attack, float power)
    {
        var row = (MASTER_CARD_ID)(ActionSkill.SkillParamLink?.id ?? 0);
        if (row is HR_ACTION38 or HR_ACTION50 or HR_ACTION56 || Is(PJ00)) attack.attr |= ATK_ATTR.HERO_ACTION;
        if (row == HR_ACTION38) AddGuardBreak(ref attack, power);
        // Reading the rolling time also resets it, so it is read once, ahead of the loop, rather
        // than for each effect.
        float rolled = row == HR_ACTION50 ? TakeRollingTime() : 0;
        for (int i = 0; i < KyGameDefine.SKILL_TYPE_MAX; i++)
        {
            KySkillParamGrowth.Parameter effect = EffectAt(ActionSkill, i);
            bool isRoll = row == HR_ACTION50 && effect.skillType == (int)SKILL_UP_DASH_DASHATTACK;
            if (isRoll || (row == HR_ACTION56 && effect.skillType == (int)SKILL_HS_GUAGE_DECREASE)) attack.AddParam(effect);
            if (isRoll) power *= RollingFactor(effect, rolled);
        }
        return power;
    }

    /// <summary>The hit is stronger when it finds something to break.</summary>
    private void AddGuardBreak(ref AttackParam attack, float power)
    {
        AddAllEffects(ref attack, ActionSkill);
        List<float>? unused = [];
        // The success power is the skill's own power plus a share of the hit: with power 200 and a
        // param1 sum of 0.5, 100 is added to breaking. The failure power is the plain hit.
        int breaking = KyBattleUtility.CalcSkillPower(m_battlePlayer, ActionSkill.SkillParamLink, ActionSkill, 1, ref unused, attack.attr);
        float bonus = power * SumOfEffects(ActionSkill, SKILL_DASH_ATTACK_BREAK_UP).param1;
        attack.powerSuccess = KyBattleUtility.FixOverflow(breaking + MathF.Truncate(bonus));
        attack.SetAndClampPowerFailure(power);
    }

    /// <summary>
    /// Gives 0 when the hero has no rolling component. As an example for RollingFactor, param1 1,
    /// param2 3 and param3 2 turn a time of 2 seconds into a factor of 1.5.
    /// </summary>
    private float TakeRollingTime()
    {
        if (!SceneObject.TryGetComponent(out KyBattleSkillDashRollingAttack? rolling)) return 0;
        float seconds = rolling.DashDuration;
        rolling.ResetDuration();
        return seconds;
    }

    /// <summary>Grows from 1 after param1 seconds of dashing to param3 after param2 seconds.</summary>
    internal static float RollingFactor(KySkillParamGrowth.Parameter effect, float seconds) =>
        effect.param2 - effect.param1 <= float.Epsilon
            ? effect.param3
            : Maths.Lerp(1, effect.param3, Maths.InverseLerp(effect.param1, effect.param2, seconds));

    /// <summary>
    /// A second, separate hit on the same target, made after each strike that gets this far rather
    /// than once for the dash.
    /// </summary>
    private void StrikeWithPassive(KyBattleObject target)
    {
        KySkillParamGrowth passive = HeroReal.HeroPassiveParamGrowth;
        AttackParam attack = AimAt(target) with { attr2 = ATK_ATTR_2.HERO_PASSIVE };
        attack.SetSkillRecordId(PassiveSkillId);
        AddAllEffects(ref attack, passive);
        KyBattleController.NotifySkillAttack(this, ref attack, passive, [target], target);
    }

    private static void AddAllEffects(ref AttackParam attack, KySkillParamGrowth skill)
    {
        for (int i = 0; i < KyGameDefine.SKILL_TYPE_MAX; i++) attack.AddParam(EffectAt(skill, i));
    }

    /// <summary>
    /// Adds up both parameters over the slots of this kind, so split effects count together. A
    /// skill without the kind gives zeros, which makes the bonus in AddGuardBreak 0.
    /// </summary>
    private static (float param1, float param2) SumOfEffects(KySkillParamGrowth skill, MASTER_CARD_ID kind)
    {
        float first = 0, second = 0;
        for (int i = 0; i < KyGameDefine.SKILL_TYPE_MAX; i++)
        {
            KySkillParamGrowth.Parameter effect = EffectAt(skill, i);
            if (effect.skillType != (int)kind) continue;
            first += effect.param1;
            second += effect.param2;
        }
        return (first, second);
    }

    private void ActionDashSkillJump(float dt)
    {
        if (m_hero.TrigChangeStateTag())
        {
            ResetStateFlag();
            if (IsLocalPlayer)
                KyNetworkControllerHub.SendActionDashSkillJump(UserId, Position, Position + Transform.Forward, Flat(m_hero.Speed));
        }
        // SetExecSkillJumpAttack raises the flag. It is lowered before striking, so one raise
        // gives one round of hits.
        if (!m_trigSkillJumpAttack || ActionSkill.SkillParamLink is not { } record) return;
        m_trigSkillJumpAttack = false;
        List<float>? effects = paramsBufferForDashSkillJumpAttack;
        effects.Clear();
        int power = KyBattleUtility.CalcSkillPower(m_battlePlayer, record, ActionSkill, 1, ref effects, 0);
        foreach (KyBattleObject target in Search.GetSkillAttackRangeObject(ActionSkill, Transform.Forward, record.target))
        {
            if (!CheckSkillTargetMatching(target, ActionSkill)) continue;
            AttackParam attack = AimAt(target) with { power = power, attr = ATK_ATTR.DAMAGE_SKILL | ATK_ATTR.HERO_ACTION };
            // The attack gets a list of its own, because the buffer is emptied and filled anew at
            // the next jump attack.
            attack.param = [.. paramsBufferForDashSkillJumpAttack];
            KyBattleController.NotifyAttack(this, target, ref attack, null);
        }
    }
}

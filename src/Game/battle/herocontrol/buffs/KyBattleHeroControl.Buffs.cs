/*
 * Recomputes on each call of ApplyBuffDebuff what the hero's current entries do to it. The pass
 * first resets its results, then gathers the effective entries and sends them through ApplyEntry,
 * which hands effects it does not treat itself to ApplyHindrance and ApplyMode. Requests are
 * collected in a BuffPass and in fields such as m_customLevel, then corrected by the rules of
 * single heroes and finally passed on to hero, voice, AI and IK. m_tmpBuffDebuffList is filled
 * only for the length of the pass.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What the hero's buffs and debuffs do to it in every frame, on every client.
public partial class KyBattleHeroControl
{
    private const float DeadWaitTimeScale = 0.01f;

    /// <summary>What the entries of one frame have asked for.</summary>
    private struct BuffPass
    {
        /// <summary>
        /// Life before any entry of the pass has acted, against which HealOverTime sees whether
        /// life has really risen.
        /// </summary>
        public int HpBefore;
        /// <summary>
        /// Entries may raise these flags but do not lower them, so one request is enough whatever
        /// the order. They take effect after the loop.
        /// </summary>
        public bool IsInvisible, IsCarriedOff, IsBerserk, MovesInFrozenTime, IsMute;
    }

    /// <summary>
    /// Scratch space kept between passes to spare an allocation; it is empty again when
    /// CollectEffectiveBuffs returns.
    /// </summary>
    private readonly List<KyBattleObjectBuffDebuff> m_tmpUnscaledBuffDebuffList = [];

    /// <summary>
    /// True for a hero that is dying or marked to die. Both healing methods stop on it, so that a
    /// tick cannot add life to such a hero.
    /// </summary>
    private bool IsFalling => m_hero.IsDeading() || m_hero.IsDeadReserve();

    public static bool AppliesCustomLevelToAnimator(int heroId) => (MASTER_HERO_ID)heroId is MASTER_HERO_ID.LR00 or MASTER_HERO_ID.FM00;

    protected void ApplyBuffDebuff()
    {
        paramsBufferForAttackBuffDebuff.Clear();
        // Entries only ever set these to true. Clearing them here is what ends a hindrance once
        // its entry has gone, without any undo step.
        m_isForcedIdle = m_isInvalidMove = dashSkillJumpEnabled = false;
        Agent.SetAvailable(true);
        dashSkillJumpForce = 0;
        ResetCustomLevel();
        CollectEffectiveBuffs();

        var pass = new BuffPass { HpBefore = m_hero.Hp };
        // Running backwards takes the non-scaling entries first, as they were appended last, and
        // where several set m_customLevel the lowest index has the final word. IsEnable is asked
        // again because an entry applied earlier in the pass may have changed it.
        for (int i = m_tmpBuffDebuffList.Count - 1; i >= 0; i--)
            if (m_tmpBuffDebuffList[i].IsEnable) ApplyEntry(m_tmpBuffDebuffList[i], ref pass);
        // Has to follow the loop, because it overrides levels set by entries, and precede the next
        // step, which gives the level to the animator.
        ApplyRulesOfSingleHeroes();

        if (AppliesCustomLevelToAnimator(HeroId)) m_hero.int_hero_custom_level = m_customLevel;
        // Set after the loop because UpdateLaughter turns the voice on to start the laugh; with
        // IsMute raised, this line turns it off again.
        m_effect.voiceEnable = !pass.IsMute;
        ApplySpeeds();
        ApplyInvisibility(pass.IsInvisible);
        m_hero.SetVuvudiruStun(pass.IsCarriedOff);
        // Added once, behind the effects that the loop has put into the buffer; an AddEffect after
        // this point would land behind the closing 0.
        paramsBufferForAttackBuffDebuff.Add(0);
        Computer.SetNonControllableAI(pass.IsBerserk);
        isIKEnabledOverrideForFreezeTime = !pass.MovesInFrozenTime;
        UpdateIKEnabled();
        m_tmpBuffDebuffList.Clear();
    }

    /// <summary>
    /// PJ00 and DB00 take their level from the animator's value, where other heroes start from 0.
    /// LR00 is reset only while the game runs, so the level and win animation it had at the end
    /// last into the result.
    /// </summary>
    private void ResetCustomLevel()
    {
        bool isInAnimator = Is(MASTER_HERO_ID.PJ00) || Is(MASTER_HERO_ID.DB00);
        if (!Is(MASTER_HERO_ID.LR00)) m_customLevel = isInAnimator ? m_hero.int_hero_custom_level : 0;
        else if (KyBattleController.IsGameRunning)
        {
            m_customLevel = 0;
            otherWinAnimation = false;
        }
    }

    /// <summary>Of each category the strongest; those that scale a value and the others are weighed apart.</summary>
    private void CollectEffectiveBuffs()
    {
        List<KyBattleObjectBuffDebuff> scaling = m_tmpBuffDebuffList, others = m_tmpUnscaledBuffDebuffList;
        scaling.Clear();
        foreach (KyBattleObjectBuffDebuff entry in m_hero.GetBuffDebuffList())
        {
            // Disabled entries are dropped before the weighing, so a strong one that is switched
            // off cannot displace a weaker one that is on.
            if (!entry.IsEnable) continue;
            if (KyBattleUtility.IsBuffDebuffAffectScale(entry.EffectId)) KyBattleUtility.AddParamListIgnoreSourceType(entry, ref scaling);
            else KyBattleUtility.AddParamListIgnoreSourceType(entry, ref others);
        }
        scaling.AddRange(others);
        others.Clear();
    }

    /// <summary>
    /// An entry whose when condition fails, such as one whose tick is not yet due, drops to the
    /// default branch and finds no matching case there, so nothing happens on this pass.
    /// </summary>
    private void ApplyEntry(KyBattleObjectBuffDebuff entry, ref BuffPass pass)
    {
        switch (entry.Effect)
        {
            case SKILL_LIFE or SKILL_SET_LIFE or SKILL_AROUND_PARMANENT_HEAL or SKILL_REMOTE_HEAL_OVER_TIME:
                HealOverTime(entry, pass.HpBefore);
                break;
            case SKILL_AROUND_FRIEND_SELF_HEAL:
                HealAmongFriends(entry);
                break;
            case SKILL_DAMAGE_OVER_TIME or SKILL_SET_DAMAGE_OVER_TIME or SKILL_SELF_PARMANENT_DAMAGE or SKILL_DAMAGE_OVER_TIME_SUICIDE
                or SKILL_FREELAND_DAMAGE_OVER_TIME or SKILL_REMOTE_DAMAGE_OVER_TIME or SKILL_REMOTE_SILENT_OVER_TIME:
                DamageOverTime(entry);
                break;
            case SKILL_HERO_LATE_HP_SET when KyBattleUtility.IsContinuityBuffDebuffApplyTiming(entry, entry.Param1):
                SendStoredAttack(entry);
                m_hero.RemoveBuffDebuff(entry.SkillId, entry.EffectId, entry.UserId);
                break;
            case SKILL_ADD_SKILLPOW when m_battlePlayer.CanAddSkillGauge():
                m_battlePlayer.m_externalSkillGuageIncreasingRatio = entry.Param1;
                break;
            case SKILL_DASH_JUMP:
                // Several jump entries do not add up; the strongest counts, so 3 and 5 give 5.
                dashSkillJumpForce = MathF.Max(dashSkillJumpForce, entry.Param2);
                dashSkillJumpEnabled = true;
                break;
            case SKILL_INVISIBILITY_WHEN_DASHING:
                pass.IsInvisible = true;
                break;
            case SKILL_GAME_TIME_UP_DEFANCE or SKILL_GAME_TIME_SKILLPOW_UP_RATE when KyBattleController.GameTimer < entry.Param4:
                // Slides from Param2 to Param3 as the timer falls from Param4 to 0. With 0.1, 0.5
                // and 60, a timer at 15 gives 0.1 + 45 / 60 * 0.4 = 0.4. While the timer is not
                // negative, a Param4 of 0 fails the condition, so there is no division by zero.
                entry.param = entry.Param2 + (entry.Param4 - KyBattleController.GameTimer) / entry.Param4 * (entry.Param3 - entry.Param2);
                break;
            case SKILL_NORMAL_DAMAGE_PENETRATE:
                // During the chainsaw ride the effect is still added, but with a rate of 0.
                float rate = m_hero.HasBuffDebuffBySkillId(CS_RUN_CHAIN_SAW) ? 0 : entry.Param2;
                paramsBufferForAttackBuffDebuff.AddEffect(SKILL_NORMAL_DAMAGE_PENETRATE_CALC, HeroReal.TotalAttack, rate);
                break;
            default:
                ApplyHindrance(entry, ref pass);
                ApplyMode(entry, ref pass);
                break;
        }
    }

    /// <summary>The entries that keep the hero from moving.</summary>
    private void ApplyHindrance(KyBattleObjectBuffDebuff entry, ref BuffPass pass)
    {
        switch (entry.Effect)
        {
            case SKILL_FREEZE when Is(MASTER_HERO_ID.DK00) && m_hero.IsHeroActionAfter():
                m_hero.m_heroAnim.SetBoneScale("Character1_Hips", Vector3.One);
                break;
            case SKILL_VUVUDIRU_STUN:
                m_isForcedIdle = VuvudiruSpecialKill = pass.IsCarriedOff = true;
                if (m_battlePlayer.m_heroFaceTextureController != null) m_battlePlayer.m_heroFaceTextureController.EmitDamage(0);
                break;
            case SKILL_MOVE_INVALID_DEBUFF:
                StopAllMotion();
                break;
            case SKILL_BALLOON_FLY_DEAD:
                if (!m_hero.IsStanDebuff) m_isForcedIdle = true;
                // The stored attack goes out with the hero's whole maximum life as its power, in
                // place of its own figure.
                if (Transform.Position.Y > entry.Param2) SendStoredAttack(entry, m_hero.MaxHp);
                break;
            case SKILL_FALL_DEATH_DEBUFF:
                SinkToFallDeath(entry);
                break;
            case SKILL_INCAPACITATED_DEBUF:
                Stick.Release();
                Agent.SetAvailable(false);
                break;
        }
    }

    private void HealOverTime(KyBattleObjectBuffDebuff entry, int hpBefore)
    {
        bool isOwn = entry.UserId == UserId;
        float interval = SkillInterval.Usual;
        // This effect ticks at one pace for the hero who gave it, Param4, and at another for those
        // around, Param3.
        if (entry.Effect == SKILL_AROUND_PARMANENT_HEAL) interval = isOwn ? entry.Param4 : entry.Param3;
        if (IsFalling || !KyBattleUtility.IsContinuityBuffDebuffApplyTiming(entry, interval)) return;

        KyBattlePlayer? giver = Heal(entry, isSilentWhenFull: isOwn && entry.SkillId == (int)HR_PASSIVE15);
        // The first tick alone decides about the card's heal count. If it raises no life, later
        // ticks of the same entry do not count either.
        if (entry.IsApplied) return;
        entry.IsApplied = true;
        bool isOfPlacedCard = entry.BuffArea is EBuffDebuffArea.Land or EBuffDebuffArea.Obj
            && entry.ParamLink?.SkillType == KySkillParamGrowth.Type.Card;
        if (isOfPlacedCard && m_hero.Hp > hpBefore) giver?.m_battlePlayerScore.AddCardHealCount(1);
    }

    private void HealAmongFriends(KyBattleObjectBuffDebuff entry)
    {
        // Works only on the giver's own copy of the entry; on other heroes it is passed over.
        if (entry.UserId != UserId || IsFalling || !KyBattleUtility.IsContinuityBuffDebuffApplyTiming(entry, entry.Param3)) return;
        if (entry.param > 0)
        {
            // The voice marks the step from nothing to something: params of 0, 0.02, 0.02 on
            // successive ticks speak once, at the second. After a tick with 0 it may speak again.
            if (lastSkillAroundFriendSelfHealParam == 0) SendVoice((int)MASTER_SOUND_ID.VO_PASSIVE);
            Heal(entry, isSilentWhenFull: entry.SkillId == (int)HR_PASSIVE51);
        }
        lastSkillAroundFriendSelfHealParam = entry.param;
    }

    /// <summary>One tick. Every client adds it to its own copy; nothing is sent.</summary>
    /// <returns>the player who has given the entry</returns>
    private KyBattlePlayer? Heal(KyBattleObjectBuffDebuff entry, bool isSilentWhenFull)
    {
        // May be null when the player is not found. The heal then has no owner and nobody is
        // credited, but the hero still gains the life.
        KyBattlePlayer? giver = KyBattlePlayerManager.GetBattlePlayerByUserId(entry.UserId);
        var heal = new AttackParam { owner = giver?.m_heroLink, attr = ATK_ATTR.HEAL };
        // The param is a share of maximum life: 0.05 of 2000 heals 100.
        heal.SetAndFixOverflowPower(entry.param * m_hero.MaxHp);
        if (isSilentWhenFull && m_hero.Hp >= m_hero.MaxHp) heal.attr |= ATK_ATTR.NO_DAMAGE_EFFECT;
        int added = m_hero.AddHp(heal.power);
        m_battlePlayer.OnDamage(heal, heal.power, false, m_hero.Hp);
        // The score gets what AddHp reports, whereas OnDamage above is given the full power of the
        // heal.
        giver?.m_battlePlayerScore.AddHeal(added);
        return giver;
    }

    private void DamageOverTime(KyBattleObjectBuffDebuff entry)
    {
        if (entry.Effect == SKILL_SELF_PARMANENT_DAMAGE && IsSoaking()) return;
        float interval = entry.Effect == SKILL_REMOTE_SILENT_OVER_TIME ? entry.Param3 : SkillInterval.Usual;
        if (!KyBattleUtility.IsContinuityBuffDebuffApplyTiming(entry, interval)) return;
        // A hero that is carried off or sinking to its death takes no damage from these ticks.
        if (!m_hero.IsVuvudiruStun() && !m_hero.IsFallDeathDebuff) SendStoredAttack(entry);
    }

    /// <summary>Whether the hero holds the action that stops its own steady loss of life.</summary>
    private bool IsSoaking()
    {
        if (HeroActions is null) return false;
        foreach (KyHeroAction action in HeroActions)
            if (action is KyHeroActionContinueDamageAndHeal { IsStarted: true }) return true;
        return false;
    }

    /// <param name="power">in place of the attack's own</param>
    private void SendStoredAttack(KyBattleObjectBuffDebuff entry, int? power = null)
    {
        AttackParam attack = entry.additionalAttackParam;
        // The position is worked out when the attack is sent, since both sides may have moved
        // since the entry was made.
        attack.hit_pos = KyBattleUtility.CalcAttackHitPosition(attack.sender, m_hero);
        attack.power = power ?? attack.power;
        m_hero.SendAttack(ref attack);
    }

    private void StopAllMotion()
    {
        Pushes.Stop();
        Belts.Cancel();
        Stick.Release();
        m_isInvalidMove = true;
    }

    /// <summary>
    /// Hold and the floor flag are not reset at the start of a pass as m_isForcedIdle is, so they
    /// outlast the entry until something clears them explicitly.
    /// </summary>
    private void SinkToFallDeath(KyBattleObjectBuffDebuff entry)
    {
        m_hero.m_MutekiTimer = entry.LastTime;
        Hold.SetInvalid(true);
        if (!m_hero.IsFreezeTimeBuff) m_isForcedIdle = true;
        KyBattleController.LeaveEnteredBattleObjectArea(this);
        SetFallsThroughFloor(true);
    }

    /// <summary>
    /// Only the flag of this one reason is changed, so colliders disabled for another reason stay
    /// so when this one is lifted.
    /// </summary>
    private void SetFallsThroughFloor(bool falls)
    {
        m_disabeleColliderReason.SetFlag(DISABLE_COLLIDER_REASON.TYPE_FALL_DEATH_DEBUFF, falls);
        if (VarideControl != null) VarideControl.DisableColliderReason.SetFlag(DISABLE_COLLIDER_REASON.TYPE_FALL_DEATH_DEBUFF, falls);
    }

    private void ApplySpeeds()
    {
        // The clock is computed from the hero's full list, while attack speed below uses the
        // entries gathered for this pass. Both start from 1 and are passed on only when they
        // differ from the current value.
        float timeScale = KyBattleUtility.CalcBuffDebuffParam(1, m_hero.GetBuffDebuffList(), EBuffDebuffPotencyType.Clock);
        // A hero without life in the waiting state runs at a hundredth of its speed, so a scale of
        // 1 becomes 0.01.
        if (m_deadWait && m_hero.Hp < 1) timeScale *= DeadWaitTimeScale;
        if (timeScale != m_hero.localTimeScale) m_hero.ChangeLocalTimeScale(timeScale);
        float attackSpeed = KyBattleUtility.CalcBuffDebuffParam(1, m_tmpBuffDebuffList, EBuffDebuffPotencyType.AttackSpeed);
        if (attackSpeed != m_hero.AttackSpeed) m_hero.SetAttackSpeed(attackSpeed);
    }

    private void ApplyInvisibility(bool isAskedFor)
    {
        // During freeze time the local flag is not recomputed and keeps its last value. Otherwise
        // a freeze debuff or an arriving agent makes the hero visible despite the buff.
        if (IsLocalPlayer && !KyBattleTimeScaleManager.IsFreezeTime())
            IsLocalInvisible = isAskedFor && !m_hero.IsFreezeDebuff(false) && !Agent.IsArriving;
        if (KyBattleController.IsGameEnded) IsLocalInvisible = IsRemoteInvisible = false;
        m_hero.SetInvisible(IsLocalPlayer ? IsLocalInvisible : IsRemoteInvisible);
    }
}

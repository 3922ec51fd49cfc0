/*
 * Applies the hero's buffs and debuffs in one pass, ApplyBuffDebuff, which builds its results anew
 * each time. It clears the flags and lists, collects the enabled entries, lets ApplyEntry act on
 * them and then hands speeds, invisibility and the other results on. Others read the outcome
 * through properties such as TurnsDashIntoJump and AttackEffects until the next pass. Healing and
 * damage over time ask a timing check first, so not every pass brings a tick. The event handlers
 * of the class share SendStoredAttack.
 */
using System.Runtime.InteropServices;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>What the hero's buffs and debuffs do to it, on every client: as they come, in every frame, and as they end.</summary>
public sealed partial class HeroBuffs(KyBattleHeroControl control) : HeroTopic(control)
{
    private const float DeadWaitTimeScale = 0.01f;

    /// <summary>
    /// Work lists of a pass, kept as fields so that they can be filled again without new ones.
    /// CollectEffectiveBuffs empties the second, the end of ApplyBuffDebuff the first.
    /// </summary>
    private readonly List<KyBattleObjectBuffDebuff> m_tmpBuffDebuffList = [], m_tmpUnscaledBuffDebuffList = [];
    /// <summary>
    /// AttackEffects is a view into this list's memory, so a span must not be kept across a pass,
    /// which clears and refills the list.
    /// </summary>
    private readonly List<float> paramsBufferForAttackBuffDebuff = [];
    private bool dashSkillJumpEnabled, m_isInvisible, m_isBerserk, m_movesInFrozenTime;
    private float dashSkillJumpForce, lastSkillAroundFriendSelfHealParam;

    /// <summary>A dash ends in a jump, and not in a strike.</summary>
    public bool TurnsDashIntoJump => dashSkillJumpEnabled;
    public float JumpForce => dashSkillJumpForce;

    /// <summary>The effects that they add to each normal hit.</summary>
    public ReadOnlySpan<float> AttackEffects => CollectionsMarshal.AsSpan(paramsBufferForAttackBuffDebuff);

    /// <summary>A dash has hidden the hero: as its own client finds, and as the copies are told.</summary>
    public bool IsLocalInvisible { get; private set; }

    /// <inheritdoc cref="IsLocalInvisible"/>
    public bool IsRemoteInvisible { get; private set; }

    private HeroHindrances Hindrances => Control.Hindrances;

    public void SyncInvisible(bool isInvisible) => IsRemoteInvisible = isInvisible;

    public void ApplyBuffDebuff()
    {
        // Everything that entries add up or switch on starts from nothing here. Without this, the
        // result of a buff that has ended would stay.
        paramsBufferForAttackBuffDebuff.Clear();
        dashSkillJumpEnabled = m_isInvisible = m_isBerserk = m_movesInFrozenTime = false;
        dashSkillJumpForce = 0;
        Hindrances.Clear();
        Control.Form.ResetCustomLevel();
        CollectEffectiveBuffs();

        // Life before any entry has acted, so that HealOverTime can tell whether this pass has
        // raised it.
        int hpBefore = Hero.Hp;
        // Runs from the end of the list, so the entries that do not scale a value come first.
        // IsEnable is asked again because an entry applied before may have changed it.
        for (int i = m_tmpBuffDebuffList.Count - 1; i >= 0; i--)
            if (m_tmpBuffDebuffList[i].IsEnable) ApplyEntry(m_tmpBuffDebuffList[i], hpBefore);
        Effect.voiceEnable = true;
        if (Rule.AnnouncesPassive) Control.Passive.Announce();
        Control.Form.Settle();

        // Has to come before the list is cleared below, because the attack speed is calculated
        // from it.
        ApplySpeeds();
        ApplyInvisibility();
        Hero.SetVuvudiruStun(Hindrances.IsCarriedOff);
        // Closes the list with a 0, also when no entry has added anything.
        paramsBufferForAttackBuffDebuff.Add(0);
        Control.Computer.SetNonControllableAI(m_isBerserk);
        Control.Gaze.AllowIK(!m_movesInFrozenTime);
        m_tmpBuffDebuffList.Clear();
    }

    /// <summary>Of each category the strongest; those that scale a value and the others are weighed apart.</summary>
    private void CollectEffectiveBuffs()
    {
        // The first list is also the result: scaling entries A and B and another one C end up as
        // A, B, C.
        List<KyBattleObjectBuffDebuff> scaling = m_tmpBuffDebuffList, others = m_tmpUnscaledBuffDebuffList;
        scaling.Clear();
        foreach (KyBattleObjectBuffDebuff entry in Hero.GetBuffDebuffList())
        {
            if (!entry.IsEnable) continue;
            if (KyBattleUtility.IsBuffDebuffAffectScale(entry.EffectId)) KyBattleUtility.AddParamListIgnoreSourceType(entry, ref scaling);
            else KyBattleUtility.AddParamListIgnoreSourceType(entry, ref others);
        }
        scaling.AddRange(others);
        others.Clear();
    }

    private void ApplyEntry(KyBattleObjectBuffDebuff entry, int hpBefore)
    {
        // A case whose condition fails goes on to the default, so a late life set that is not yet
        // due is still offered to Hindrances and Form.
        switch (entry.Effect)
        {
            case SKILL_LIFE or SKILL_SET_LIFE or SKILL_AROUND_PARMANENT_HEAL or SKILL_REMOTE_HEAL_OVER_TIME:
                HealOverTime(entry, hpBefore);
                break;
            case SKILL_AROUND_FRIEND_SELF_HEAL:
                HealAmongFriends(entry);
                break;
            case SKILL_DAMAGE_OVER_TIME or SKILL_SET_DAMAGE_OVER_TIME or SKILL_SELF_PARMANENT_DAMAGE or SKILL_DAMAGE_OVER_TIME_SUICIDE
                or SKILL_FREELAND_DAMAGE_OVER_TIME or SKILL_REMOTE_DAMAGE_OVER_TIME or SKILL_REMOTE_SILENT_OVER_TIME:
                DamageOverTime(entry);
                break;
            case SKILL_HERO_LATE_HP_SET when KyBattleUtility.IsContinuityBuffDebuffApplyTiming(entry, entry.Param1):
                // The attack goes out before the entry is removed, so this happens once per entry.
                SendStoredAttack(entry);
                Hero.RemoveBuffDebuff(entry.SkillId, entry.EffectId, entry.UserId);
                break;
            case SKILL_ADD_SKILLPOW when Player.CanAddSkillGauge():
                Player.m_externalSkillGuageIncreasingRatio = entry.Param1;
                break;
            case SKILL_DASH_JUMP:
                // The strongest jump wins and the forces are not added: 3 and 5 give 5.
                dashSkillJumpForce = MathF.Max(dashSkillJumpForce, entry.Param2);
                dashSkillJumpEnabled = true;
                break;
            case SKILL_INVISIBILITY_WHEN_DASHING:
                m_isInvisible = true;
                break;
            case SKILL_GAME_TIME_UP_DEFANCE or SKILL_GAME_TIME_SKILLPOW_UP_RATE when KyBattleController.GameTimer < entry.Param4:
                // Moves from Param2 to Param3 as the timer falls from Param4 to 0. With 10, 30 and
                // 60, a timer of 15 gives 10 + 45 / 60 * 20 = 25. The condition above keeps a
                // Param4 of 0 from being divided by while the timer is not negative.
                entry.param = entry.Param2 + (entry.Param4 - KyBattleController.GameTimer) / entry.Param4 * (entry.Param3 - entry.Param2);
                break;
            case SKILL_NORMAL_DAMAGE_PENETRATE:
                // During the chain saw run the effect is still added, but with a rate of 0.
                float rate = Hero.HasBuffDebuffBySkillId(CS_RUN_CHAIN_SAW) ? 0 : entry.Param2;
                paramsBufferForAttackBuffDebuff.AddEffect(SKILL_NORMAL_DAMAGE_PENETRATE_CALC, Control.HeroReal.TotalAttack, rate);
                break;
            case SKILL_HERO_FREEZE_TIME:
                EndSpecialWithFreezeTime();
                entry.param = 1;
                break;
            case SKILL_HERO_FREEZE_TIME_MOVE:
                entry.param = SpeedAgainstFrozenTime();
                m_movesInFrozenTime = true;
                break;
            case SKILL_HERO_MODE_CHANGE_ONI or SKILL_HERO_MODE_CHANGE_ONI_RA:
                paramsBufferForAttackBuffDebuff.AddEffect(SKILL_DESTROY_BUFF, p2: entry.Param4);
                // Both modes add their hit effect on every client, but only the first one drives
                // the hero, and only for a living local player.
                if (entry.Effect != SKILL_HERO_MODE_CHANGE_ONI || !Control.IsLocalPlayer || Hero.Hp < 1) break;
                Control.Computer.UpdateBerserk(searchInterval: entry.Param3);
                m_isBerserk = true;
                break;
            case SKILL_DETERIORATION_DEFENCE_BY_USING_FUNNELS when Control.FindHeroAction<KyHeroActionFunnelControl>() is { } flyers:
                entry.param = flyers.heroDefDownRatio;
                break;
            default:
                Hindrances.Apply(entry);
                Control.Form.Apply(entry);
                break;
        }
    }

    private void HealOverTime(KyBattleObjectBuffDebuff entry, int hpBefore)
    {
        bool isOwn = entry.UserId == Control.UserId;
        float interval = SkillInterval.Usual;
        // For this effect the giver heals at the interval in Param4, everybody else at the one in
        // Param3.
        if (entry.Effect == SKILL_AROUND_PARMANENT_HEAL) interval = isOwn ? entry.Param4 : entry.Param3;
        if (Control.IsFalling || !KyBattleUtility.IsContinuityBuffDebuffApplyTiming(entry, interval)) return;

        KyBattlePlayer? giver = Heal(entry, isSilentWhenFull: isOwn && entry.SkillId == (int)HR_PASSIVE15);
        // The first tick marks the entry, so a placed card scores at most once per entry. If life
        // has not risen above hpBefore by then, later ticks no longer count.
        if (entry.IsApplied) return;
        entry.IsApplied = true;
        bool isOfPlacedCard = entry.BuffArea is EBuffDebuffArea.Land or EBuffDebuffArea.Obj
            && entry.ParamLink?.SkillType == KySkillParamGrowth.Type.Card;
        if (isOfPlacedCard && Hero.Hp > hpBefore) giver?.m_battlePlayerScore.AddCardHealCount(1);
    }

    private void HealAmongFriends(KyBattleObjectBuffDebuff entry)
    {
        if (entry.UserId != Control.UserId || Control.IsFalling) return;
        if (!KyBattleUtility.IsContinuityBuffDebuffApplyTiming(entry, entry.Param3)) return;
        if (entry.param > 0)
        {
            // The voice comes only when the value rises from 0, not at each tick: 0, 2, 3 speaks
            // once, and 0, 2, 0, 2 twice.
            if (lastSkillAroundFriendSelfHealParam == 0) Control.SendVoice((int)MASTER_SOUND_ID.VO_PASSIVE);
            Heal(entry, isSilentWhenFull: entry.SkillId == (int)HR_PASSIVE51);
        }
        lastSkillAroundFriendSelfHealParam = entry.param;
    }

    /// <summary>One tick. Every client adds it to its own copy; nothing is sent.</summary>
    /// <returns>the player who has given the entry</returns>
    private KyBattlePlayer? Heal(KyBattleObjectBuffDebuff entry, bool isSilentWhenFull)
    {
        KyBattlePlayer? giver = KyBattlePlayerManager.GetBattlePlayerByUserId(entry.UserId);
        var heal = new AttackParam { owner = giver?.m_heroLink, attr = ATK_ATTR.HEAL };
        // The param is a share of the full life: 0.05 of 2000 is a heal of 100.
        heal.SetAndFixOverflowPower(entry.param * Hero.MaxHp);
        if (isSilentWhenFull && Hero.Hp >= Hero.MaxHp) heal.attr |= ATK_ATTR.NO_DAMAGE_EFFECT;
        int added = Hero.AddHp(heal.power);
        Player.OnDamage(heal, heal.power, false, Hero.Hp);
        // The score gets what AddHp reports, while OnDamage above is told the full power of the
        // heal.
        giver?.m_battlePlayerScore.AddHeal(added);
        return giver;
    }

    private void DamageOverTime(KyBattleObjectBuffDebuff entry)
    {
        if (entry.Effect == SKILL_SELF_PARMANENT_DAMAGE && IsSoaking()) return;
        // Only the silent effect brings its own interval; the others share the usual one.
        float interval = entry.Effect == SKILL_REMOTE_SILENT_OVER_TIME ? entry.Param3 : SkillInterval.Usual;
        if (!KyBattleUtility.IsContinuityBuffDebuffApplyTiming(entry, interval)) return;
        if (!Hero.IsVuvudiruStun() && !Hero.IsFallDeathDebuff) SendStoredAttack(entry);
    }

    /// <summary>Whether the hero holds the action that stops its own steady loss of life.</summary>
    private bool IsSoaking() => Control.FindHeroAction<KyHeroActionContinueDamageAndHeal>() is { IsStarted: true };

    /// <param name="power">in place of the attack's own</param>
    internal void SendStoredAttack(KyBattleObjectBuffDebuff entry, int? power = null)
    {
        AttackParam attack = entry.additionalAttackParam;
        // Worked out at each tick, since the sender and the hero may have moved since the entry
        // was made.
        attack.hit_pos = KyBattleUtility.CalcAttackHitPosition(attack.sender, Hero);
        attack.power = power ?? attack.power;
        Hero.SendAttack(ref attack);
    }

    private void EndSpecialWithFreezeTime()
    {
        // The special goes on while the frozen time is being acted in and the game runs, or when
        // it is already ending. Otherwise it is cut short.
        bool isActing = KyBattleTimeScaleManager.IsInFreezeActionTime() && KyBattleController.IsGameRunning;
        if (isActing || Hero.IsSpecialAttackEnding()) return;
        Control.SpecialSkill.EndAtOnce();
    }

    private static float SpeedAgainstFrozenTime()
    {
        if (!KyBattleTimeScaleManager.IsValid) return 1;
        KyBattleTimeScaleManager time = KyBattleTimeScaleManager.Instance;
        // A scale of 0 would be divided by below. Otherwise the slowed time is balanced out: 0.5 *
        // 1 / 0.1 gives a speed of 5.
        if (time.m_currentTimeScale == 0) return 0;
        return KyBattleTimeScaleManager.CustomSpeedRatio * time.m_replayTimeScale / time.m_currentTimeScale;
    }

    private void ApplySpeeds()
    {
        // The clock is calculated from all the hero's entries, the attack speed below only from
        // the collected ones. Both setters are called only when the value has changed.
        float timeScale = KyBattleUtility.CalcBuffDebuffParam(1, Hero.GetBuffDebuffList(), EBuffDebuffPotencyType.Clock);
        // A hero without life in its dead wait nearly stands still: a scale of 1 becomes 0.01.
        if (Control.GetDeadWait() && Hero.Hp < 1) timeScale *= DeadWaitTimeScale;
        if (timeScale != Hero.localTimeScale) Hero.ChangeLocalTimeScale(timeScale);
        float attackSpeed = KyBattleUtility.CalcBuffDebuffParam(1, m_tmpBuffDebuffList, EBuffDebuffPotencyType.AttackSpeed);
        if (attackSpeed != Hero.AttackSpeed) Hero.SetAttackSpeed(attackSpeed);
    }

    private void ApplyInvisibility()
    {
        // While time is frozen, the local value stays as it was before. A freeze debuff or an
        // arriving agent makes the hero visible even during a hiding dash.
        if (Control.IsLocalPlayer && !KyBattleTimeScaleManager.IsFreezeTime())
            IsLocalInvisible = m_isInvisible && !Hero.IsFreezeDebuff(false) && !Control.Agent.IsArriving;
        // Comes after the update above, so that the end of the game shows the hero on every
        // client.
        if (KyBattleController.IsGameEnded) IsLocalInvisible = IsRemoteInvisible = false;
        Hero.SetInvisible(Control.IsLocalPlayer ? IsLocalInvisible : IsRemoteInvisible);
    }
}

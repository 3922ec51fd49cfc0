/*
 * Carries a card from the request to its hits. SkillAttack puts the slot into m_requestCardSlot,
 * or into the queue while another card is requested or playing, and the local player announces it
 * with its random value. StartCard starts the clip but leaves the slot where it is; BeginCard, on
 * entering the state, moves it to m_execCardSlot. From then on ActionSkillAttack waits for
 * m_trigSkills, finds the targets and notifies the controller.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// A card is aimed, requested or queued, started by the decision, and takes effect at the events of its clip.
public partial class KyBattleHeroControl
{
    /// <summary>Slots from here on stand for the slot that is so much lower; each use of a card counts so much.</summary>
    private const int SlotStride = 100;

    private const float ChainedCardTransition = 0.1f;

    public bool CanSkillAttack() => CanSkillAttack(out _);

    public bool CanSkillAttack(out string reason)
    {
        reason = WhyNoCard(ignoreSilent: false);
        return reason.Length == 0;
    }

    /// <summary>Plays a card now, or after those that are waiting. A copy refuses none that its deck has.</summary>
    public virtual bool SkillAttack(int aSlotNo, float remoteRandomValue = 0, bool ignoreSilent = false)
    {
        if (KyBattleController.IsGameResultCutting) return false;
        Aim.Abort();
        // A card without a skill record is refused on copies too.
        if (m_battlePlayer.GetCardReal(aSlotNo) is not { MdCardSkillRecordLink: not null } card) return false;
        // Only the local player is held to the rules; a copy has to follow what was already
        // played.
        if (IsLocalPlayer && WhyNoCard(ignoreSilent).Length > 0) return false;
        // The owner draws the number and sends it along, so a copy that is given it works with the
        // same value. It must be set before AnnounceCard reads it.
        syncedRandomValue = IsLocalPlayer ? Randoms.Range(0f, 1f) : remoteRandomValue;
        if (IsInputSkillAttack() || m_hero.IsSkillAttacking())
        {
            // Each slot in the queue has one card in the stock effect; BeginCard takes both away
            // together, and CancelSkill clears both.
            m_reservedExecCardSlotQueue.Enqueue(aSlotNo);
            m_effect.PushCardStock();
        }
        else m_requestCardSlot = aSlotNo;
        if (IsLocalPlayer) AnnounceCard(aSlotNo);
        // Runs when the card is accepted, so for a queued card this is before its clip starts.
        card.BattleCardSystem?.ExecSkill(this, HeroReal.TotalCoolTimeRatio);
        return true;
    }

    /// <summary>Drops every card that has not begun.</summary>
    public void CancelSkill()
    {
        m_hero.CancelSkill();
        m_requestCardSlot = NoSlot;
        m_reservedExecCardSlotQueue.Clear();
        m_effect.ClearCardStock();
    }

    public void EnableCancelSkill(bool canCancel) => m_canSkillCancel = canCancel;
    /// <summary>
    /// The higher number wins, so an index that arrives late cannot set the count back.
    /// </summary>
    public void SyncSkillIndex(int index) => m_skillIndex = Math.Max(m_skillIndex, index);
    public void SetRemoteSkillIndex(int index) => m_remoteSkillIndex = index;
    /// <summary>
    /// A slot outside the deck gives 0, and SetLastSkillIndex ignores it.
    /// </summary>
    public int GetLastSkillIndex(int slot) => DeckSlotOf(slot) is { } place ? m_lastSkillIndex[place] : 0;

    public void SetLastSkillIndex(int slot, int index)
    {
        if (DeckSlotOf(slot) is { } place) m_lastSkillIndex[place] = index;
    }

    /// <summary>For a short while after the change, hits are stronger.</summary>
    public void ChangeEquipCard(EAttributeType attribute)
    {
        // Only a real change counts for the score, but the timer below starts anew even for the
        // same attribute.
        if (attribute != m_prevAttribute) m_battlePlayer.m_battlePlayerScore.AddChangeAttrCount(1);
        m_prevAttribute = attribute;
        m_UnleashTimer = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_JUSTHIT).param1;
    }

    public virtual void SendCustom(string aCommand, string[] aStringParams, int[] aIntParams, float[] aFloatParams) =>
        m_custom.SendCustom(this, aCommand, aStringParams, aIntParams, aFloatParams);

    public int AddDamageFieldCount() => ++m_damageFieldCount;
    public int GetDamageFieldCount() => m_damageFieldCount;
    public void SetDamageFieldCount(int count) => m_damageFieldCount = count;
    public int GetDamageFieldTotalDamage() => m_damageFieldTotalDamage;
    public void SetDamageFieldTotalDamage(int damage) => m_damageFieldTotalDamage = damage;

    protected virtual void ActionSkillAttack(float dt)
    {
        if (m_hero.TrigChangeStateTag()) BeginCard();
        // Between entering the state and a trigger of the clip there is nothing to do.
        if (m_trigSkills.Count == 0 || m_execCardSlot == NoSlot || m_battlePlayer.GetCardReal(m_execCardSlot) is not { } card) return;
        // The life is paid before the targets are sought and the card takes effect.
        if (Is(RA00)) PayForCard();
        List<KyBattleObject> targets = FindCardTargets(card);
        KySkillParamGrowth skill = card.m_skillParamGrowth;
        // A target that suits the card is kept; otherwise the nearest one found within the angle
        // limit takes its place.
        if (TargetObj == null || !CheckSkillTargetMatching(TargetObj, skill))
            Targets.Take(GetNearestSkillRangeObject(skill, targets, BattleParam.SKILL_TARGET_ANGLE_LIMIT));
        // The search may have returned the hero itself, which must not be hit by its own teleport.
        if (IsTeleportMoment(skill)) targets.Remove(m_hero);
        // For this shape the anchor is the hero's own place and the list goes out empty, so the
        // controller gets only TargetObj, or null if that one is gone for traps.
        if (skill.SkillParamLink!.area_shape == (int)AREA_ENEMY_ONE_SET_CIRCLE)
        {
            SkillRangeAnchorPoint = Position;
            targets.Clear();
            if (TargetObj != null && SkillAim.IsGoneForTraps(TargetObj)) Targets.Take(null);
        }
        KyBattleController.NotifySkillAttack(this, card, IncreaseAttackCount(), targets, TargetObj, m_trigSkills, true);
    }

    private int? DeckSlotOf(int slot)
    {
        // Takes the stride off once: 102 becomes 2, while 205 becomes 105 and gives null unless
        // the deck is that large.
        if (slot >= SlotStride) slot -= SlotStride;
        return slot >= 0 && slot < m_lastSkillIndex.Length ? slot : null;
    }

    /// <summary>Empty when nothing stands against a card. One can be chained to a card that is being played.</summary>
    private string WhyNoCard(bool ignoreSilent)
    {
        // The first reason found is returned, so the order decides which one the caller sees.
        if (m_curState is null) return "curState is null";
        // A state that forbids cards is no hindrance while a card is playing, for the new one then
        // waits in the queue.
        if (!m_curState.can_skill && !m_hero.IsSkillAttacking()) return "curState can not skill";
        if (m_trgSpecialAttack || m_trgSpecialAttackEnd) return "trgSpecialAttack";
        if (m_hero.IsSkillDisabledDebuff_IgnoreSilent) return "IsSkillDisabledDebuff";
        if (m_hero.IsSilentDebuff && !ignoreSilent) return "IsSilentDebuff";
        if (m_hero.IsStanDebuff) return "IsStanDebuff";
        if (IsFrozenByDebuff) return "IsFreezeDebuff";
        if (IsPrepareCapturing) return "trgLandCapture";
        if (m_trgDashAttaking) return "trgDashAttaking";
        if (m_trgDashSkillJump) return "trgDashSkillJump";
        if (m_hero.IsFreezeTimeBuff) return "IsFreezeTimeBuff";
        if (m_hero.IsRestraintDebuff) return "IsRestraintDebuff";
        if (m_hero.IsFallDeathDebuff) return "IsFallDeathDebuff";
        return m_trgTaunt || m_hero.IsTaunting() ? "IsTaunting" : "";
    }

    private void AnnounceCard(int slot)
    {
        // A use raises the index from 200 to 300, say. The new value is stored for the slot and
        // sent with the card.
        m_skillIndex += SlotStride;
        SetLastSkillIndex(slot, m_skillIndex);
        KyNetworkController.SendActionSkillAttack(
            slot, TypeOf(TargetObj), IdOf(TargetObj), Position, PositionOf(TargetObj), UserId, 0, syncedRandomValue, m_skillIndex);
    }

    /// <summary>A card that has waited in the queue skips its preparation.</summary>
    private void StartCard()
    {
        bool isChained = m_requestCardSlot < 0;
        // Peek leaves the slot for BeginCard to remove. It throws on an empty queue, so a card
        // must be requested or waiting before this is called.
        int slot = isChained ? m_reservedExecCardSlotQueue.Peek() : m_requestCardSlot;
        if (m_battlePlayer.GetCardReal(slot)?.MdCardSkillRecordLink is not { } record) return;
        bool isTransformed = m_hero.int_hero_custom_level == 1;
        if (isChained) m_hero.ForceSkill(record.skill_state, ChainedCardTransition, Is(DB00) && isTransformed, Is(PJ00) && isTransformed);
        else m_hero.Skill(record.skill_state, StartStateOf(record));
    }

    private int StartStateOf(KyMasterDataCardSkillRecord record)
    {
        if (Is(OA00)) return (int)STATE_SKILL_EVENT_NONE;
        int start = record.start_state;
        foreach (KyBattleObjectBuffDebuff buff in m_hero.GetBuffDebuffList())
        {
            if (buff.Effect != SKILL_CARD_MODIFY_START_STATE) continue;
            // There is no break, so the last buff that matches wins: Param2 of 2 and then 3 gives
            // 3.
            if (record.IsMatchSkillState((int)buff.Param3) || record.IsMatchSkillFilterType((int)buff.Param4)) start = (int)buff.Param2;
        }
        return start;
    }

    private void BeginCard()
    {
        // A direct request goes before the queue. With neither, m_execCardSlot keeps its former
        // slot.
        if (m_requestCardSlot >= 0) m_execCardSlot = m_requestCardSlot;
        else if (m_reservedExecCardSlotQueue.TryDequeue(out int slot))
        {
            m_execCardSlot = slot;
            m_effect.PopCardStock();
        }
        // Cleared so that the next StartCard turns to the queue.
        m_requestCardSlot = NoSlot;
        ResetStateFlag();
        if (m_execCardSlot == NoSlot || m_battlePlayer.GetCardReal(m_execCardSlot) is not { } card) return;
        // The target aimed at for the card becomes the hero's target, and the aim is then dropped
        // so that it does not serve the next card.
        if (SkillTargetObj != null && IsManual)
        {
            KyBattleController.SetVandrixTarget(this, SkillTargetObj);
            Aim.DropCardTarget();
        }
        Targets.Lock(true);
        m_effect.PlaySkill(card, m_heroParam.GetSkillCardEffectOffset(this));
        KyBattleController.NotifyExecCardSkill(this, m_execCardSlot);
        m_battlePlayer.m_battlePlayerScore.AddCardSkillCount(1);
    }

    /// <summary>The hero whose cards cost life never pays its last point.</summary>
    private void PayForCard()
    {
        if (m_hero.GetBuffDebuffByEffectId(SKILL_USING_CARD_SELF_HARM) is not { } cost) return;
        // This is reached at each trigger, but the flag lets the cost be taken only the first
        // time.
        if (cost.IsEnable && !m_firstCardExecuted)
        {
            float life = m_hero.Hp;
            // Protection raises the cap: 100 life with Param2 at 0.5 counts as 200, so up to 199
            // may be charged.
            if (m_hero.GetBuffDebuffByEffectId(SKILL_PROTECTED) is { } protection) life = MathF.Ceiling(life / (1 - protection.Param2));
            var harm = new AttackParam { owner = m_hero, sender = m_hero, attr2 = ATK_ATTR_2.DECREASE_HP };
            // With 1000 MaxHp and a cost of 0.1 the harm is 100; at 50 life without protection it
            // is 49.
            harm.SetAndFixOverflowPower(MathF.Min(MathF.Max(1, life - 1), MathF.Ceiling(cost.Param2 * m_hero.MaxHp)));
            KyBattleController.NotifyAttack(this, m_hero, ref harm, null);
            UpdateDamage();
        }
        m_firstCardExecuted = true;
    }

    /// <summary>A card that teleports within a range strikes with the area of another row.</summary>
    private List<KyBattleObject> FindCardTargets(KyCardReal card)
    {
        KySkillParamGrowth area = card.m_skillParamGrowth;
        KySkillParamGrowth.Parameter? teleport = FindEffect(area, SKILL_TELEPORT_ATTACK_IN_RANGE);
        if (teleport is { param1: var row })
        {
            // If the row gives no skill, the card's own area is used.
            area = GrowSkill((MASTER_CARD_ID)row, KySkillParamGrowth.Type.Card) ?? area;
            // Must come before the search below, which looks along Transform.Forward.
            if (TargetObj != null) Face(TargetObj.Transform.Position - Position);
        }
        // The kind of target and the scale still come from the card, even when the area is from
        // another row.
        int kind = card.MdCardSkillRecordLink!.target;
        float scale = Search.SkillRangeScale(card);
        List<KyBattleObject> targets = Search.GetSkillAttackRangeObject(area, Transform.Forward, kind, rangeScale: scale);
        if (teleport is not null) Search.RemoveTooHighForTeleport(targets);
        return targets;
    }

    private bool IsTeleportMoment(KySkillParamGrowth skill) =>
        skill.SkillParamLink!.skill_state == (int)STATE_TELEPORT_ATTACK
        && m_trigSkills is [var trigger]
        && (MASTER_CARD_ID)skill.GetSkillId(trigger.index - 1)
            is SKILL_TELEPORT_ATTACK or SKILL_TELEPORT_ATTACK_REVENGE or SKILL_COUNTER_TELEPORT_ATTACK or SKILL_TELEPORT_ATTACK_IN_RANGE;
}

using static Vandrix.KyBattleHeroControl;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>The hero's cards: each is requested or queued, started by the decision, and takes effect at the events of its clip.</summary>
public sealed class HeroCards(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>Slots from here on stand for the slot that is so much lower; each use of a card counts so much.</summary>
    private const int SlotStride = 100;

    public const int Slots = 4;
    private const float ChainedCardTransition = 0.1f;

    private readonly Queue<int> m_reservedExecCardSlotQueue = [];
    private readonly int[] m_lastSkillIndex = new int[Slots];
    private int m_requestCardSlot = NoSlot, m_execCardSlot = NoSlot;
    private int m_skillIndex, m_remoteSkillIndex;
    private EAttributeType m_prevAttribute;
    private float m_UnleashTimer;

    /// <summary>Drawn by the owner for each card and special, so that all clients see the same luck.</summary>
    private float syncedRandomValue;

    /// <summary>A card waits to be begun.</summary>
    public bool IsWaiting => IsRequested || IsQueued;
    public bool IsRequested => m_requestCardSlot >= 0;
    public bool IsQueued => m_reservedExecCardSlotQueue.Count > 0;

    /// <summary>The slot of the card that is playing, or <see cref="NoSlot"/>.</summary>
    public int PlayingSlot => m_execCardSlot;
    public KyCardReal? Playing => m_execCardSlot >= 0 ? Player.GetCardReal(m_execCardSlot) : null;

    /// <summary>Where the hero stood as it played a card that stays around that place.</summary>
    public Vector3 SkillRangeAnchorPoint { get; private set; }
    public int SkillIndex => Control.IsLocalPlayer ? m_skillIndex : m_remoteSkillIndex;

    /// <summary>The element of the cards was changed just now.</summary>
    public bool IsInUnleash => m_UnleashTimer > float.Epsilon;
    public float Luck => syncedRandomValue;

    public override void Forget(Moment moment)
    {
        if (moment == Moment.State && !Hero.IsSkillAttacking()) Release();
    }

    /// <param name="owners">what the owner of a copy has drawn</param>
    public void DrawLuck(float owners) => TakeLuck(Control.IsLocalPlayer ? Randoms.Range(0f, 1f) : owners);

    public void TakeLuck(float number) => syncedRandomValue = number;

    public void CountDown(float dt) => m_UnleashTimer = MathF.Max(0, m_UnleashTimer - dt);

    /// <summary>Another clip than the card's own plays its moves.</summary>
    public void Play(int slot) => m_execCardSlot = slot;

    public bool CanSkillAttack() => CanSkillAttack(out _);

    public bool CanSkillAttack(out string reason)
    {
        reason = WhyNoCard(ignoreSilent: false);
        return reason.Length == 0;
    }

    /// <summary>Plays a card now, or after those that are waiting. A copy refuses none that its deck has.</summary>
    public bool SkillAttack(int aSlotNo, float remoteRandomValue = 0, bool ignoreSilent = false)
    {
        if (KyBattleController.IsGameResultCutting) return false;
        Control.Aim.Abort();
        if (Player.GetCardReal(aSlotNo) is not { MdCardSkillRecordLink: not null } card) return false;
        if (Control.IsLocalPlayer && WhyNoCard(ignoreSilent).Length > 0) return false;
        DrawLuck(remoteRandomValue);
        if (IsWaiting || Hero.IsSkillAttacking())
        {
            m_reservedExecCardSlotQueue.Enqueue(aSlotNo);
            Effect.PushCardStock();
        }
        else m_requestCardSlot = aSlotNo;
        if (Control.IsLocalPlayer) AnnounceCard(aSlotNo);
        card.BattleCardSystem?.ExecSkill(Control, Control.HeroReal.TotalCoolTimeRatio);
        return true;
    }

    /// <summary>Drops every card that has not begun.</summary>
    public void CancelSkill()
    {
        Hero.CancelSkill();
        m_requestCardSlot = NoSlot;
        m_reservedExecCardSlotQueue.Clear();
        Effect.ClearCardStock();
    }

    public void SyncSkillIndex(int index) => m_skillIndex = Math.Max(m_skillIndex, index);
    public void SetRemoteSkillIndex(int index) => m_remoteSkillIndex = index;
    public int GetLastSkillIndex(int slot) => DeckSlotOf(slot) is { } place ? m_lastSkillIndex[place] : 0;

    public void SetLastSkillIndex(int slot, int index)
    {
        if (DeckSlotOf(slot) is { } place) m_lastSkillIndex[place] = index;
    }

    /// <summary>For a short while after the change, hits are stronger.</summary>
    public void ChangeEquipCard(EAttributeType attribute)
    {
        if (attribute != m_prevAttribute) Player.m_battlePlayerScore.AddChangeAttrCount(1);
        m_prevAttribute = attribute;
        m_UnleashTimer = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_JUSTHIT).param1;
    }

    public void ActionSkillAttack(float dt)
    {
        if (Hero.TrigChangeStateTag()) BeginCard();
        if (Control.Triggers.Skills.IsEmpty || Playing is not { } card) return;
        Rule.StrikeWithCard();
        List<KyBattleObject> targets = FindCardTargets(card);
        KySkillParamGrowth skill = card.m_skillParamGrowth;
        if (Control.TargetObj == null || !Control.CheckSkillTargetMatching(Control.TargetObj, skill))
            Control.Targets.Take(Control.GetNearestSkillRangeObject(skill, targets, BattleParam.SKILL_TARGET_ANGLE_LIMIT));
        if (IsTeleportMoment(skill)) targets.Remove(Hero);
        if (skill.SkillParamLink!.area_shape == (int)AREA_ENEMY_ONE_SET_CIRCLE)
        {
            SkillRangeAnchorPoint = Position;
            targets.Clear();
            if (Control.TargetObj != null && HeroAim.IsGoneForTraps(Control.TargetObj)) Control.Targets.Take(null);
        }
        KyBattleController.NotifySkillAttack(
            Control, card, Control.IncreaseAttackCount(), targets, Control.TargetObj, [.. Control.Triggers.Skills], true);
    }

    private int? DeckSlotOf(int slot)
    {
        if (slot >= SlotStride) slot -= SlotStride;
        return slot >= 0 && slot < m_lastSkillIndex.Length ? slot : null;
    }

    /// <summary>Empty when nothing stands against a card. One can be chained to a card that is being played.</summary>
    private string WhyNoCard(bool ignoreSilent)
    {
        if (Control.State.Row is null) return "curState is null";
        if (!Control.State.Row.can_skill && !Hero.IsSkillAttacking()) return "curState can not skill";
        if (Control.SpecialSkill.IsComing || Control.SpecialSkill.IsEndComing) return "trgSpecialAttack";
        if (Hero.IsSkillDisabledDebuff_IgnoreSilent) return "IsSkillDisabledDebuff";
        if (Hero.IsSilentDebuff && !ignoreSilent) return "IsSilentDebuff";
        if (Hero.IsStanDebuff) return "IsStanDebuff";
        if (Control.IsFrozenByDebuff) return "IsFreezeDebuff";
        if (Control.IsPrepareCapturing) return "trgLandCapture";
        if (Control.DashAttacks.IsAttackComing) return "trgDashAttaking";
        if (Control.DashAttacks.IsJumpComing) return "trgDashSkillJump";
        if (Hero.IsFreezeTimeBuff) return "IsFreezeTimeBuff";
        if (Hero.IsRestraintDebuff) return "IsRestraintDebuff";
        if (Hero.IsFallDeathDebuff) return "IsFallDeathDebuff";
        return Control.Taunting.IsComing || Hero.IsTaunting() ? "IsTaunting" : "";
    }

    private void AnnounceCard(int slot)
    {
        m_skillIndex += SlotStride;
        SetLastSkillIndex(slot, m_skillIndex);
        KyBattleObject? target = Control.TargetObj;
        KyNetworkController.SendActionSkillAttack(
            slot, TypeOf(target), IdOf(target), Position, Control.PositionOf(target), Control.UserId, 0, syncedRandomValue, m_skillIndex);
    }

    /// <summary>A card that has waited in the queue skips its preparation.</summary>
    public void StartCard()
    {
        bool isChained = m_requestCardSlot < 0;
        int slot = isChained ? m_reservedExecCardSlotQueue.Peek() : m_requestCardSlot;
        if (Player.GetCardReal(slot)?.MdCardSkillRecordLink is not { } record) return;
        bool isTransformed = Hero.int_hero_custom_level == 1;
        if (isChained)
            Hero.ForceSkill(
                record.skill_state, ChainedCardTransition, isTransformed && Rule.BecomesGiant, isTransformed && Rule.CallsSpirit);
        else Hero.Skill(record.skill_state, StartStateOf(record));
    }

    private int StartStateOf(KyMasterDataCardSkillRecord record)
    {
        if (Rule.SkipsCardStart) return (int)STATE_SKILL_EVENT_NONE;
        int start = record.start_state;
        foreach (KyBattleObjectBuffDebuff buff in Hero.GetBuffDebuffList())
        {
            if (buff.Effect != SKILL_CARD_MODIFY_START_STATE) continue;
            if (record.IsMatchSkillState((int)buff.Param3) || record.IsMatchSkillFilterType((int)buff.Param4)) start = (int)buff.Param2;
        }
        return start;
    }

    private void Release()
    {
        m_execCardSlot = NoSlot;
        if (!IsQueued) Control.Targets.Lock(false);
    }

    private void BeginCard()
    {
        if (m_requestCardSlot >= 0) m_execCardSlot = m_requestCardSlot;
        else if (m_reservedExecCardSlotQueue.TryDequeue(out int slot))
        {
            m_execCardSlot = slot;
            Effect.PopCardStock();
        }
        m_requestCardSlot = NoSlot;
        Control.ResetStateFlag();
        if (Playing is not { } card) return;
        if (Control.SkillTargetObj != null && Control.IsManual)
        {
            KyBattleController.SetVandrixTarget(Control, Control.SkillTargetObj);
            Control.Aim.DropCardTarget();
        }
        Control.Targets.Lock(true);
        Effect.PlaySkill(card, Control.HeroParam.GetSkillCardEffectOffset(Control));
        KyBattleController.NotifyExecCardSkill(Control, m_execCardSlot);
        Player.m_battlePlayerScore.AddCardSkillCount(1);
    }

    /// <summary>A card that teleports within a range strikes with the area of another row.</summary>
    private List<KyBattleObject> FindCardTargets(KyCardReal card)
    {
        KySkillParamGrowth area = card.m_skillParamGrowth;
        KySkillParamGrowth.Parameter? teleport = FindEffect(area, SKILL_TELEPORT_ATTACK_IN_RANGE);
        if (teleport is { param1: var row })
        {
            area = Control.GrowSkill((MASTER_CARD_ID)row, KySkillParamGrowth.Type.Card) ?? area;
            if (Control.TargetObj != null) Control.Face(Control.TargetObj.Transform.Position - Position);
        }
        int kind = card.MdCardSkillRecordLink!.target;
        float scale = Control.Search.SkillRangeScale(card);
        List<KyBattleObject> targets = Control.Search.GetSkillAttackRangeObject(area, Transform.Forward, kind, rangeScale: scale);
        if (teleport is not null) Control.Search.RemoveTooHighForTeleport(targets);
        return targets;
    }

    private bool IsTeleportMoment(KySkillParamGrowth skill) =>
        skill.SkillParamLink!.skill_state == (int)STATE_TELEPORT_ATTACK
        && Control.Triggers.Skills is [var trigger]
        && (MASTER_CARD_ID)skill.GetSkillId(trigger.index - 1)
            is SKILL_TELEPORT_ATTACK or SKILL_TELEPORT_ATTACK_REVENGE or SKILL_COUNTER_TELEPORT_ATTACK or SKILL_TELEPORT_ATTACK_IN_RANGE;
}

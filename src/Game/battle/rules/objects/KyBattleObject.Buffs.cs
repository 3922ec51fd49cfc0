using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// The object's lasting effects: their list, their timers and the news of them.
public partial class KyBattleObject
{
    /// <summary>The ids of one object's entries count from its index times this.</summary>
    private const int BuffIdsPerObject = 10000;

    /// <summary>So long an entry waits for its holder to come back into its area: a hero on the rim does not make it flicker.</summary>
    private const float SecondsOutsideArea = 0.5f;

    [NotInTemplate] public readonly Signal<KyBattleObjectBuffDebuff> onBuffDebuffAddedSubject = new();
    [NotInTemplate] public readonly Signal<KyBattleObjectBuffDebuff> onBuffDebuffEnabledSubject = new();
    [NotInTemplate] public readonly Signal<KyBattleObjectBuffDebuff> onBuffDebuffRemovedSubject = new();

    /// <summary>Entries that were broken or cured. They are not announced as removed, since some removals kill.</summary>
    [NotInTemplate] public readonly Signal<List<KyBattleObjectBuffDebuff>> onBuffDebuffDestroyedSubject = new();
    [NotInTemplate] public readonly ReactiveProperty<bool> isFreezeReactiveProperty = new();

    [NotInTemplate] public int m_buffdebuffCount;

    /// <summary>A copy's freeze has come while it is still invincible, and does not count yet.</summary>
    [NotInTemplate] public bool m_remotePendingFreeze;

    /// <summary>What moves the model besides its animator, and stands still with it in a freeze.</summary>
    [NotInTemplate] public SpringManager[] springManagers = [];
    [NotInTemplate] public LookAtIk? lookAtIk;

    private readonly List<KyBattleObjectBuffDebuff> m_buffDebuffList = [], m_updatedBuffs = [];
    private bool m_isModelFrozen;
    private MASTER_SOUND_ID? m_pendingBuffVoice;

    public EBuffDebuffFlag BuffDebuffFlag { get; private set; }
    public int BuffDebufIndex => ConvBuffDebuffIndex(m_buffdebuffCount);

    public bool IsGuardBuff => Has(EBuffDebuffFlag.GUARD);
    public bool IsFreezeTimeBuff => Has(EBuffDebuffFlag.FREEZETIME);
    public bool IsFallDeathDebuff => Has(EBuffDebuffFlag.FALL_DEATH);
    public bool IsStanDebuff => Has(EBuffDebuffFlag.STUN);
    public bool IsPenaltyStunDebuff => Has(EBuffDebuffFlag.PENALTY_STUN);
    public bool IsSilentDebuff => Has(EBuffDebuffFlag.SILENT);
    public bool IsRestraintDebuff => Has(EBuffDebuffFlag.RESTRAINT);
    public bool IsBerserkDebuff => Has(EBuffDebuffFlag.BERSERK);
    public bool IsSkillDisabledDebuff => IsSilentDebuff || IsSkillDisabledDebuff_IgnoreSilent;
    public bool IsSkillDisabledDebuff_IgnoreSilent => IsFreezeDebuff(false) || IsBerserkDebuff || Has(EBuffDebuffFlag.SKILL_DISABLED);
    public bool IsEnableRebirthBuff => GetEnabledBuffDebuff(SKILL_HERO_REBIRTH) is not null;
    public bool IsSpecialDashAttackBuff => HasBuffDebuffByEffectId(SKILL_DASH_ATTACK_NODEFENCE_BUFF);

    /// <summary>The participant whose hero this is; none for all other objects, whatever their id.</summary>
    public KyBattlePlayer? HeroPlayer => m_Type == TARGET_TYPE.PLAYER ? KyBattlePlayerManager.GetBattlePlayerByUserId(m_Id) : null;

    public bool IsFreezeDebuff(bool ignorePending) => Has(EBuffDebuffFlag.FREEZE) && (ignorePending || !m_remotePendingFreeze);
    public int ConvBuffDebuffIndex(int aCount) => m_Index * BuffIdsPerObject + aCount;

    /// <summary>Hands out the id of the next entry.</summary>
    public int GetBuffDebuffIndex() => ConvBuffDebuffIndex(m_buffdebuffCount++);

    // Look-ups

    /// <summary>The list itself, in the order of arrival.</summary>
    public virtual List<KyBattleObjectBuffDebuff> GetBuffDebuffList() => m_buffDebuffList;

    public List<KyBattleObjectBuffDebuff> GetBuffDebuffListBySkillId(int skillId) =>
        m_buffDebuffList.FindAll(entry => entry.SkillId == skillId);
    public KyBattleObjectBuffDebuff? GetBuffDebuffByEffectId(MASTER_CARD_ID id) => GetBuffDebuffByEffectId((int)id);
    public bool HasBuffDebuffByEffectId(int id) => GetBuffDebuffByEffectId(id) is not null;
    public bool HasBuffDebuffByEffectId(MASTER_CARD_ID id) => HasBuffDebuffByEffectId((int)id);
    public bool HasBuffDebuffBySkillId(MASTER_CARD_ID id) => HasBuffDebuffBySkillId((int)id);

    public KyBattleObjectBuffDebuff? GetBuffDebuffByEffectId(int id)
    {
        foreach (KyBattleObjectBuffDebuff entry in m_buffDebuffList)
            if (entry.EffectId == id) return entry;
        return null;
    }

    public KyBattleObjectBuffDebuff? GetEnabledBuffDebuff(MASTER_CARD_ID effect)
    {
        foreach (KyBattleObjectBuffDebuff entry in m_buffDebuffList)
            if (entry.IsEnable && entry.Effect == effect) return entry;
        return null;
    }

    public bool HasBuffDebuffById(int aId)
    {
        foreach (KyBattleObjectBuffDebuff entry in m_buffDebuffList)
            if (entry.Id == aId) return true;
        return false;
    }

    public bool HasBuffDebuffBySkillId(int id)
    {
        foreach (KyBattleObjectBuffDebuff entry in m_buffDebuffList)
            if (entry.SkillId == id) return true;
        return false;
    }

    /// <summary>Of the enabled entries of these effects. One without an end is the longest.</summary>
    public KyBattleObjectBuffDebuff? GetLongestBuffDebuff(params ReadOnlySpan<int> skillTypes)
    {
        KyBattleObjectBuffDebuff? longest = null;
        foreach (KyBattleObjectBuffDebuff entry in m_buffDebuffList)
        {
            if (!entry.IsEnable || !skillTypes.Contains(entry.EffectId)) continue;
            if (entry.Duration < 0) return entry;
            if (longest is null || entry.Duration > longest.Duration) longest = entry;
        }
        return longest;
    }

    // Changes

    /// <summary>
    /// Entries are never merged: of several in one category the strongest counts, and their ids stay the same on all clients.
    /// </summary>
    public virtual void AddBuffDebuff(KyBattleObjectBuffDebuff? buff)
    {
        if (buff is null) return;
        m_buffDebuffList.Add(buff);
        RecomputeFlags();
        onBuffDebuffAddedSubject.OnNext(buff);
        if (HeroPlayer is not { } player || buff.sourceType == ESkillSourceType.Passive) return;

        if (buff.BuffOrDebuff == EBuffOrDebuff.Buff) player.NoteHelpFrom(buff.UserId);
        if (IsRenewal(buff)) return;
        KyBattleGuiBuffDebuffPopupManager.Emit(m_Id, Transform, buff.AffectType);
        if (buff.PotencyType != EBuffDebuffPotencyType.None && buff.UserId != m_Id)
            m_pendingBuffVoice = buff.BuffOrDebuff == EBuffOrDebuff.Buff ? MASTER_SOUND_ID.VO_THX_BUFF : MASTER_SOUND_ID.VO_DEBUFF;
    }

    public virtual bool RemoveBuffDebuff(KyBattleObjectBuffDebuff? buff)
    {
        if (buff is null || !m_buffDebuffList.Remove(buff)) return false;
        RecomputeFlags();
        onBuffDebuffRemovedSubject.OnNext(buff);
        return true;
    }

    /// <summary>Listeners may add and remove entries meanwhile; what they add stays.</summary>
    public virtual bool RemoveBuffDebuff(Predicate<KyBattleObjectBuffDebuff> predicate)
    {
        bool isAnyRemoved = false;
        foreach (KyBattleObjectBuffDebuff entry in m_buffDebuffList.FindAll(predicate)) isAnyRemoved |= RemoveBuffDebuff(entry);
        return isAnyRemoved;
    }

    public bool RemoveBuffDebuff(int effectId) => RemoveBuffDebuff(entry => entry.EffectId == effectId);
    public bool RemoveBuffDebuff(MASTER_CARD_ID effectId) => RemoveBuffDebuff((int)effectId);
    public virtual bool RemoveBuffDebuffBySkillId(int skillId) => RemoveBuffDebuff(entry => entry.SkillId == skillId);

    public bool RemoveBuffDebuff(int skillId, int effectId, int userId) =>
        RemoveBuffDebuff(entry => entry.SkillId == skillId && entry.EffectId == effectId && entry.UserId == userId);

    /// <summary>Breaks or cures entries: they leave together, and nothing follows that their own end would bring.</summary>
    public bool DestroyBuffDebuff(Predicate<KyBattleObjectBuffDebuff> predicate)
    {
        List<KyBattleObjectBuffDebuff> broken = m_buffDebuffList.FindAll(predicate);
        if (broken.Count == 0) return false;
        m_buffDebuffList.RemoveAll(broken.Contains);
        RecomputeFlags();
        onBuffDebuffDestroyedSubject.OnNext(broken);
        return true;
    }

    /// <summary>At death. A rebirth is still needed afterwards.</summary>
    public void ClearPersonalBuffDebuff() => RemoveBuffDebuff(entry =>
        entry.BuffArea == EBuffDebuffArea.Personal
        && entry.Effect != SKILL_HERO_REBIRTH
        && !(entry.UserId == m_Id && entry.ParamLink?.SkillParamLink?.IsPermanencePassiveSkillId() == true));

    public void ClearBuffDebuff() => RemoveBuffDebuff(static _ => true);

    public void AddBuffDebuffCountint(int affectType)
    {
        if (GetBuffDebuffByEffectId(affectType) is { } counter) counter.param++;
    }

    // Each frame

    /// <summary>At the end of the object's frame.</summary>
    public void UpdateBuffDebuff()
    {
        if (m_isModelFrozen) SetModelMoving(true);

        // Listeners change the list, so the walk goes over a copy.
        m_updatedBuffs.AddRange(m_buffDebuffList);
        for (int i = m_updatedBuffs.Count - 1; i >= 0; i--) UpdateEntry(m_updatedBuffs[i]);
        m_updatedBuffs.Clear();

        RecomputeFlags();
        // Asked anew in each frame: a freeze that is pending begins to count when the copy can be hurt again.
        if (IsFreezeDebuff(ignorePending: true)) StopAnimationByFreezeDebuff();
        else m_remotePendingFreeze = false;
        bool isFrozen = IsFreezeDebuff(ignorePending: false);
        if (isFreezeReactiveProperty.Value != isFrozen) isFreezeReactiveProperty.Value = isFrozen;
    }

    public virtual void StopAnimationByFreezeDebuff()
    {
        if (animator != null) animator.Speed = 0;
        SetModelMoving(false);
    }

    private void UpdateEntry(KyBattleObjectBuffDebuff entry)
    {
        if (!m_buffDebuffList.Contains(entry)) return;

        // Whoever has fallen in time gets up again, however long that takes.
        if (entry.Effect == SKILL_HERO_REBIRTH && Hp < 1) return;
        bool wasEnabled = entry.IsEnable;
        if (entry.HasRunOut || (entry.HasLinkArea && !FollowArea(entry)))
        {
            RemoveBuffDebuff(entry);
            return;
        }
        entry.PreLastTime = entry.LastTime;
        entry.LastTime += KyGameTimer.Game.deltaTime;
        if (entry.HasRunOut && !entry.HasTicks)
        {
            RemoveBuffDebuff(entry);
            return;
        }
        UpdateCondition(entry);
        if (entry.IsEnable && !wasEnabled) onBuffDebuffEnabledSubject.OnNext(entry);
    }

    /// <returns>whether the entry stays</returns>
    private bool FollowArea(KyBattleObjectBuffDebuff entry)
    {
        if (entry.LinkArea == null) return false;
        entry.IsEnable = HeroPlayer is { } player && player.IsHeroControllerLinked() && player.m_heroControlLink.IsInArea(entry.LinkArea);
        entry.OutsideDelay = entry.IsEnable ? 0 : entry.OutsideDelay + KyGameTimer.Game.deltaTime;
        return entry.OutsideDelay < SecondsOutsideArea;
    }

    private void UpdateCondition(KyBattleObjectBuffDebuff entry)
    {
        switch (entry.Effect)
        {
            case SKILL_PINCH_UP_ATTACK:
                // The tables give the limit in per cent, or as a share.
                entry.IsEnable = GetRatioHp() <= (entry.Param3 > 1 ? entry.Param3 / 100 : entry.Param3);
                break;
            case SKILL_KILL_COUNT_UP_ATTACK when HeroPlayer is { } player:
                entry.param = 1 + (entry.Param2 - 1) * MathF.Min(player.m_continuousKillCount, entry.Param3);
                break;
            case SKILL_ATTACK_PAR_ATTACK_UP when HeroPlayer is { } player && player.IsHeroControllerLinked():
                entry.param = 1 + (entry.Param2 - 1) * MathF.Min(player.m_heroControlLink.ComboCount, entry.Param3);
                break;
            case SKILL_INVISIBILITY_WHEN_DASHING when HeroPlayer is { } player && player.IsHeroControllerLinked():
                entry.IsEnable = player.m_heroControlLink.CanHide;
                break;
            case SKILL_AROUND_FRIEND_SELF_HEAL when entry.LinkArea != null:
                entry.param = entry.Param2 * CountFriendsIn(entry.LinkArea);
                break;
        }
    }

    private int CountFriendsIn(KyBattleBuffDebuffArea area)
    {
        int count = 0;
        foreach (KyBattleHeroControl other in KyBattleController.GetAllPlayer())
            if (other.Hero != this && other.Hero.GroupId == GroupId && !other.IsDead && other.IsInArea(area)) count++;
        return count;
    }

    /// <summary>An aura gives its effects anew at every beat; they are announced only once.</summary>
    private bool IsRenewal(KyBattleObjectBuffDebuff buff)
    {
        foreach (KyBattleObjectBuffDebuff entry in m_buffDebuffList)
            if (entry != buff && entry.EffectId == buff.EffectId && entry.SkillId == buff.SkillId && entry.UserId == buff.UserId)
                return true;
        return false;
    }

    private void SetModelMoving(bool isMoving)
    {
        m_isModelFrozen = !isMoving;
        foreach (SpringManager springs in springManagers)
            if (springs != null) springs.Enabled = isMoving;
        if (lookAtIk != null) lookAtIk.Enabled = isMoving;
    }

    /// <summary>Several entries of one frame make one remark.</summary>
    private void PlayPendingBuffVoice()
    {
        if (m_pendingBuffVoice is not { } voice) return;
        m_pendingBuffVoice = null;
        if (Hp > 0 && HeroPlayer is { } player && player.IsHeroControllerLinked()) player.m_heroControlLink.SendVoice((int)voice);
    }

    private void RecomputeFlags()
    {
        BuffDebuffFlag = EBuffDebuffFlag.NONE;
        foreach (KyBattleObjectBuffDebuff entry in m_buffDebuffList)
            if (entry.IsEnable) BuffDebuffFlag |= EffectRules.FlagOf(entry.Effect);
    }

    private bool Has(EBuffDebuffFlag flag) => (BuffDebuffFlag & flag) != 0;
}

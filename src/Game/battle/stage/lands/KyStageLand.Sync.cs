/*
 * Carries the land's state from the host to the other clients. Describe fills a LandInfo from the
 * fields; SyncCapture stores one, and UpdateSync compares it with the fields once a frame.
 * AddSize, UpdateGuardingCount and RestartRecord write local changes into the stored LandInfo as
 * well, so that an older word does not undo them. Buffs are compared only once for each word,
 * under m_isSyncDirty.
 */
using structure;

namespace Vandrix;

// What the host tells of it, and how the others follow.
public sealed partial class KyStageLand
{
    /// <summary>Seconds by which the barrier's time may differ before it is nudged, and before it is taken over.</summary>
    private const float SmallDrift = 1, LargeDrift = 2, Nudge = 0.5f;
    private const float ChangeTimeDrift = 0.7f;

    private readonly List<KyBattleLandBuffDebuff> m_syncRemoveLandBuffDebuffList = [];

    /// <summary>The host's last word; none on the host.</summary>
    private LandInfo? m_syncParam;
    private bool m_isSyncDirty;

    /// <summary>
    /// Keeps the object itself and later writes to it, so the caller must not go on using it for
    /// something else.
    /// </summary>
    public void SyncCapture(LandInfo aInfo)
    {
        m_syncParam = aInfo;
        m_isSyncDirty = true;
    }

    public void Describe(LandInfo info)
    {
        info.landId = LandId;
        info.groupId = m_GroupId;
        info.isCapturing = m_isCapturing;
        info.capturingId = m_capturingGroupId;
        info.isGuarding = m_isGuarding;
        info.areaSize = m_areaSize;
        info.timer = m_countDownTimer;
        info.completeGroupId = m_completeGroupId;
        info.guardingCount = m_guardingCount;
        info.lastCapturedUserId = LastCapturedUserId;
        info.areaSizeSpreadLockTime = m_areaSizeSpreadLockTime;
        info.areaSizeChangeTime = m_areaSizeChangeTime;
        info.areaSizeChangeTarget = m_areaSizeChangeTarget;
        info.areaSizeChangeSpeed = m_areaSizeChangeSpeed;
        // Sized first, because the loop fills the entries by index and replaces none.
        info.landBuffList.Resize(m_landBuffDebuffList.Count);
        for (int i = 0; i < m_landBuffDebuffList.Count; i++) Describe(m_landBuffDebuffList[i], info.landBuffList[i]);
    }

    /// <summary>
    /// 0 stands for nobody, and FollowOwner leaves its hero alone on 0.
    /// </summary>
    private int LastCapturedUserId => m_lastCapturedHeroLink == null ? 0 : m_lastCapturedHeroLink.Hero.m_Id;

    private static void Describe(KyBattleLandBuffDebuff buff, LandBuffInfo info)
    {
        info.id = buff.Id;
        info.elapsedTime = buff.LastTime;
        info.userId = buff.UserId;
        info.skillType = buff.EffectId;
        (info.param1, info.param2, info.param3, info.param4) = (buff.Param1, buff.Param2, buff.Param3, buff.Param4);
        info.param = buff.Param;
        // Null when the buff has no skill; FindSkill then finds nothing and AddTold adds no buff.
        info.skillParam = buff.ParamLink is { } skill ? KyNetworkUtility.ConvertSkillParam(buff.UserId, skill) : null;
    }

    private void UpdateSync(float dt)
    {
        if (m_syncParam is not { } host || KyBattleController.IsHost()) return;
        m_capturingGroupId = host.capturingId;
        float drift = MathF.Abs(host.timer - m_countDownTimer);
        // host.timer stands still between two words while the own timer runs, so up to 1 second is
        // let pass. With the host at 5, an own 3.5 moves to 4, and an own 2 goes straight to 5.
        if (drift > SmallDrift) m_countDownTimer = Maths.MoveTowards(m_countDownTimer, host.timer, drift > LargeDrift ? drift : Nudge);
        // Flags come before the owner, which is why FollowFlags compares heroes with host.groupId
        // and not with m_GroupId.
        FollowFlags(host);
        FollowOwner(host);
        // One frame's growth is tolerated while the game runs, such as 0.002 m at 0.1 m a second
        // and 0.02 seconds. Otherwise any difference is taken over.
        if (MathF.Abs(host.areaSize - m_areaSize) > (KyBattleController.IsGameRunning ? MaxAreaUpSpeed * dt : 0))
        {
            m_areaSize = host.areaSize;
            UpdateAreaSize();
        }
        m_guardingCount = host.guardingCount;
        if (MathF.Abs(host.areaSizeChangeTime - m_areaSizeChangeTime) > ChangeTimeDrift) m_areaSizeChangeTime = host.areaSizeChangeTime;
        (m_areaSizeChangeTarget, m_areaSizeChangeSpeed) = (host.areaSizeChangeTarget, host.areaSizeChangeSpeed);
        if (m_isSyncDirty) FollowBuffs(host.landBuffList);
        m_isSyncDirty = false;
    }

    private void FollowFlags(LandInfo host)
    {
        if (host.isCapturing == m_isCapturing && host.isGuarding == m_isGuarding) return;
        (m_isCapturing, m_isGuarding) = (host.isCapturing, host.isGuarding);
        KyBattleController.NotifyChangeCaptureState(this);
        // Taken over whole, without the nudging, because a change of guard can start or end the
        // cooldown.
        m_countDownTimer = host.timer;
        if (!m_isGuarding) return;
        foreach (KyBattleHeroControl hero in m_enterCaptureObjectList)
            if (hero != null && hero.Hero.GroupId != host.groupId) hero.FailedCaptureLand(this);
    }

    private void FollowOwner(LandInfo host)
    {
        // After a CaptureLand on this client the record already names the new group, so the
        // trigger is not set a second time.
        if (host.groupId != m_GroupId)
        {
            m_lastGroupId = m_GroupId;
            m_GroupId = host.groupId;
            if (animator != null) trg_capture();
        }
        // Goes on only when the host's key has turned for the present owner and no animation runs
        // here. The last capturer is therefore followed only together with a new
        // m_completeGroupId.
        if (host.completeGroupId != host.groupId || host.completeGroupId == m_completeGroupId || m_isCaptureAnimationRunning) return;
        m_completeGroupId = m_GroupId;
        if (host.lastCapturedUserId == 0 || host.lastCapturedUserId == LastCapturedUserId) return;
        KyBattleHeroControl? capturer = KyBattleController.GetPlayerHero(host.lastCapturedUserId);
        // If the hero is not found, the former link stays.
        if (capturer != null) m_lastCapturedHeroLink = capturer;
    }

    /// <summary>Buffs without an id are this client's own affair.</summary>
    private void FollowBuffs(List<LandBuffInfo> hosts)
    {
        List<KyBattleLandBuffDebuff> untold = m_syncRemoveLandBuffDebuffList;
        // A copy, from which each buff that the host names is struck out. With own ids 0, 3 and 4
        // and the host naming 4 and 5, 5 is added, 3 is removed and 0 stays.
        untold.AddRange(m_landBuffDebuffList);
        foreach (LandBuffInfo info in hosts)
            if (info.id != 0 && untold.RemoveAll(buff => buff.Id == info.id) == 0) AddTold(info);
        foreach (KyBattleLandBuffDebuff buff in untold)
            if (buff.Id != 0) RemoveLandBuffDebuff(buff);
        // The next call appends to this list and needs it empty.
        untold.Clear();
    }

    private void AddTold(LandBuffInfo info)
    {
        // A buff whose skill is not found is left out, and not tried again before the next
        // SyncCapture.
        if (FindSkill(info.skillParam) is not { } skill) return;
        var effect = new KySkillParamGrowth.Parameter();
        effect.Set(info.skillType, info.param1, info.param2, info.param3, info.param4);
        AddLandBuffDebuff(KyBattleUtility.CreateBattleLandBuffDebuffFromSkill(
            info.id, info.skillLinkId, skill, effect, info.userId, (ESkillSourceType)info.sourceType, null));
    }

    private static KySkillParamGrowth? FindSkill(BattleSkillParam? told)
    {
        // The skill is looked up at the player who used it, so without that player's hero there is
        // none.
        KyBattleHeroControl? hero = told is null ? null : KyBattleController.GetPlayerHero(told.user_id);
        if (hero == null || hero.Hero.HeroPlayer is not { } player) return null;
        // Only a card or a plain skill is found by data_id; the hero's own three are taken from
        // the player as they are.
        switch (told!.type)
        {
            case BattleSkillParam.Type.Card:
                KyCardReal?[] deck = player.m_cardDeckLink?.m_cardRealList ?? [];
                // Null when the deck is missing or holds no such card; empty places in it are
                // passed over.
                return Array.Find(deck, card => card?.MdCardRecordLink?.id == told.data_id)?.m_skillParamGrowth;
            case BattleSkillParam.Type.Skill:
                var skill = new KySkillParamGrowth();
                skill.SetParam(KyMasterDataCardSkill.Instance.GetRecordById(told.data_id));
                return skill.IsValid() ? skill : null;
            case BattleSkillParam.Type.HeroSkill: return player.m_battleHeroReal.HeroSpecialParamGrowth;
            case BattleSkillParam.Type.HeroPassive: return player.m_battleHeroReal.HeroPassiveParamGrowth;
            case BattleSkillParam.Type.HeroAction: return player.m_battleHeroReal.HeroActionParamGrowth;
            default: return null;
        }
    }

    /// <summary>The host's last word is older than what has just happened, and must not undo it.</summary>
    private void RestartRecord(int group)
    {
        // Copies the flags as they are now, so callers must set them first. completeGroupId is
        // left alone: after a change of owner FollowOwner waits until the host reports that its
        // key has turned.
        if (m_syncParam is not { } host) return;
        (host.isCapturing, host.isGuarding) = (m_isCapturing, m_isGuarding);
        host.groupId = group;
        host.areaSize = m_minAreaSize;
        host.timer = 0;
    }
}

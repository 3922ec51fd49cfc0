/*
 * Sends the state of the heroes run here to the other clients, with a timer for each kind of
 * message. UpdatePlayerSync is called once a frame; through SendState it ages the timers, collects
 * the heroes' sync flags and sends heroes, then buffs, then placed objects. That order matters,
 * because the latter two set their timers from the position timer. A request in
 * m_forceSendSyncHeroUserId overrides the timers for heroes, buffs and scores. The message objects
 * are reused, so their lists have to be emptied between sends.
 */
using battle;
using structure;

namespace Vandrix;

// The state of the heroes that this client runs goes out in turns: heroes, their buffs, their placed objects; now and then the scores.
public sealed partial class KyBattleManager
{
    private const float BuffLag = 0.1f, ScoreInterval = 5, FinalScoreInterval = 0.2f;

    // PERF: a datagram that is not guaranteed is encoded at once, so the same messages serve every time.
    private readonly MltSyncHero m_heroMessage = new();
    private readonly List<MltSyncHeroBuff> m_buffMessages = [];
    private readonly MltSyncSkillObject m_objectMessage = new();

    /// <summary>
    /// Starting below zero, the buff timer falls due 0.1 s later than one that starts at zero.
    /// </summary>
    private float m_sendBuffTimer = -BuffLag, m_sendScoreSyncTimer;

    /// <param name="dt">the frame's unscaled time</param>
    public void UpdatePlayerSync(float dt)
    {
        if (m_player == null || !m_isLoadingCompleted || IsAbandoned) return;
        if (!IsGameEnded) SendState(dt);
        if (m_isIncreaseResultStep) return;

        // Kills and scores cross on their ways. Told once more after the end, they are the same on every score board.
        m_sendScoreSyncTimer += dt;
        // After the end the threshold drops from 5 s to 0.2 s, so a timer that stands at 3 is due
        // at once.
        if (m_sendScoreSyncTimer < (IsGameEnded ? FinalScoreInterval : ScoreInterval)) return;
        if (m_player.IsLocalPlayer || m_cpuPlayers.Count > 0) KyNetworkController.SendMltBattleScoreSync(m_player, m_cpuPlayers);
        m_sendScoreSyncTimer = 0;
    }

    private void SendState(float dt)
    {
        m_sendPositionTimer += dt;
        m_sendBuffTimer += dt;
        m_sendSkillObjTimer += dt;
        int objectCount = CountOwnObjects();
        (bool isFast, bool isUrgent, bool hasWarped) = TakeSyncFlags();
        float interval = isFast ? SendPositionIntervalFast : SendPositionInterval;
        bool isForced = m_forceSendSyncHeroUserId != 0;
        // UpdatePlayerSync tests this timer right after SendState, so a forced sync brings the
        // scores along in the same frame.
        if (isForced) m_sendScoreSyncTimer = ScoreInterval;
        if (isForced || (m_isEnableSyncPositionNow && isUrgent) || m_sendPositionTimer >= interval)
        {
            // The position timer goes into the hero infos as it stands, so it may be zeroed only
            // after this call.
            _sendMltSyncHero(objectCount, hasWarped);
            m_sendPositionTimer = 0;
        }
        if (isForced || m_sendBuffTimer >= interval)
        {
            SendBuffs();
            // Restores the lag behind the heroes: buffs sent 0.1 s after them restart at 0, buffs
            // forced out in the same frame at -0.1.
            m_sendBuffTimer = m_sendPositionTimer - BuffLag;
        }
        if (m_sendSkillObjTimer >= interval)
        {
            if (objectCount > 0) SendSkillObjects();
            m_sendSkillObjTimer = m_sendPositionTimer - SkillObjectLag;
        }
        // Cleared last, since _sendMltSyncHero still reads it.
        m_forceSendSyncHeroUserId = 0;
    }

    private (bool IsFast, bool IsUrgent, bool HasWarped) TakeSyncFlags()
    {
        bool isFast = false, isUrgent = false, hasWarped = false;
        foreach (KyBattleHeroControl hero in m_allPlayerList)
        {
            if (hero.IsLocalPlayer)
            {
                isFast |= hero.IsPosSyncFast;
                isUrgent |= hero.IsNeedSyncNow;
                hasWarped |= hero.IsAreaWarp;
            }
            // The flags are read before they are cleared, so the caller has to use the returned
            // values in this frame.
            hero.ResetNeedSyncNowFlag();
            hero.Track.ForgetAreaWarp();
        }
        return (isFast, isUrgent, hasWarped);
    }

    /// <summary>A hero that is asked for is among these if this client runs it at all.</summary>
    private void _sendMltSyncHero(int syncSkillObjCount, bool isAreaWarp)
    {
        // One CPU hero gives 1, hence false; with a forced sync it gives 1 + 1 = 2, hence true, as
        // do two CPU heroes without one.
        bool areBuffsApart = m_cpuPlayers.Count + (m_forceSendSyncHeroUserId != 0 ? 1 : 0) > 1;
        m_heroMessage.syncSkillObjCount = syncSkillObjCount;
        AddHero(_createSyncHeroInfo(m_player, areBuffsApart, m_sendPositionTimer, isAreaWarp));
        foreach (KyBattleHeroControl hero in m_cpuPlayers)
            AddHero(_createSyncHeroInfo(hero, areBuffsApart, m_sendPositionTimer, isAreaWarp));

        // If Split yields a first part, that goes out ahead of what m_heroMessage still holds.
        if (m_heroMessage.Split() is { } first) KyNetworkController.SendMltSyncHero(first, UserId);
        KyNetworkController.SendMltSyncHero(m_heroMessage, UserId);
        m_heroMessage.heroes.Clear();
    }

    private void AddHero(SyncHeroInfo? info)
    {
        if (info is not null) m_heroMessage.heroes.Add(info);
    }

    private void SendBuffs()
    {
        AddBuffs(m_player);
        foreach (KyBattleHeroControl hero in m_cpuPlayers) AddBuffs(hero);
        foreach (MltSyncHeroBuff message in m_buffMessages) KyNetworkController.SendMltSyncHeroBuff(message, UserId);
        m_buffMessages.Clear();
    }

    private void AddBuffs(KyBattleHeroControl? hero)
    {
        // A hero without buff info adds nothing; if none has any, SendBuffs has no message to
        // send.
        if (_createSyncHeroBuffInfo(hero) is { } info) MltSyncHeroBuff.Add(m_buffMessages, info);
    }

    private void SendSkillObjects()
    {
        MltSyncSkillObject message = m_objectMessage;
        message.ownerUserIds.Clear();
        // Local heroes are listed whether or not they have an object in this message.
        foreach (KyBattleHeroControl hero in m_allPlayerList)
            if (hero.IsLocalPlayer) message.ownerUserIds.Add(hero.UserId);
        foreach (KyBattleSkillRange placed in m_listSkillRangeObject)
            if (IsOwnObject(placed) && _createSyncSkillObjInfo(placed) is { } info) message.objs.Add(info);

        bool isCrowded = UsesCustomStage && KyStageMakerUtility.IsEnable5vs5And7Portal();
        if (isCrowded && message.Split() is { } first) KyNetworkController.SendMltSyncSkillObject(first, UserId);
        KyNetworkController.SendMltSyncSkillObject(message, UserId);
        message.objs.Clear();
    }
}

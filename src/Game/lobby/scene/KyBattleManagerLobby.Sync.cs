using common;
using lobbybattle;
using static Vandrix.KyLobbyNetworkUtility;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What this client tells the others: its hero, what that has placed, and as the relay's host the things that lie about.
public sealed partial class KyBattleManagerLobby
{
    // PERF: a datagram that is not guaranteed is encoded at once, so the same messages serve every time.
    private readonly UdpMltSyncHero m_heroMessage = new();
    private readonly UdpMltSyncSkillObject m_objectMessage = new();
    private readonly UdpMltSyncMovableObject m_movableMessage = new();

    private float m_syncMovableTimer, m_syncMovableInterval = 0.3f;

    private bool IsSending => m_player != null && m_isLoadingCompleted && !KyBattleController.IsGameLost && !m_isExitBattle && !IsGameEnded;

    public override void InitPlayerSyncParam()
    {
        base.InitPlayerSyncParam();
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.LOBBY_NETWORK_SYNC) is not { } lounge) return;
        m_syncMovableInterval = lounge.param1;
        KyLobbyParam.Instance.TIME_TO_STOP_HERO_AFTER_SYNC_STOPS = lounge.param2;
    }

    /// <summary>The things that lie about are told of a full interval later.</summary>
    public void ResetMovableObjSyncInterval() => m_syncMovableTimer = 0;

    public override bool AddSkillRangeObject(KyBattleSkillRange aObj)
    {
        if (!base.AddSkillRangeObject(aObj)) return false;
        if (m_player != null && aObj.HeroControl != null && CreateSyncSkillObjInfo(aObj) is { } info)
            KyLobbyNetworkController.SendUdpMltCreateSkillObject(new UdpMltCreateSkillObject { obj = info }, UserId);
        return true;
    }

    /// <param name="dt">the frame's unscaled time</param>
    public void UpdatePlayerSync(float dt)
    {
        if (!IsSending) return;
        m_sendPositionTimer += dt;
        m_sendSkillObjTimer += dt;
        KyBattleHeroControl own = m_player!;
        bool isWantedNow = m_isEnableSyncPositionNow && own.IsNeedSyncNow;
        own.ResetNeedSyncNowFlag();
        foreach (KyBattleHeroControl other in m_listOtherPlayer) other.ResetNeedSyncNowFlag();

        float interval = own.IsPosSyncFast ? SendPositionIntervalFast : SendPositionInterval;
        int placed = CountOwnObjects();
        if (isWantedNow || m_sendPositionTimer >= interval)
        {
            SendHero((KyLobbyHeroControl)own, placed);
            m_sendPositionTimer = 0;
        }
        if (m_sendSkillObjTimer < interval) return;
        if (placed > 0) SendSkillObjects();
        m_sendSkillObjTimer = m_sendPositionTimer - SkillObjectLag;
    }

    /// <param name="dt">the frame's unscaled time</param>
    public void UpdateMovableObject(float dt)
    {
        if (!IsSending) return;
        m_syncMovableTimer += dt;
        if (m_syncMovableTimer < m_syncMovableInterval) return;
        m_syncMovableTimer = 0;
        if (!KyLobbyNetworkController.IsHostUser()) return;
        m_movableMessage.infoList.Clear();
        KyLobbyMovableObjectManager.WriteObjects(m_movableMessage.infoList);
        KyLobbyNetworkController.SendUdpMltSyncMovableObject(m_movableMessage, UserId);
    }

    /// <summary>Of all that a hero may carry, only what changes its form or its normal attack shows in the lounge.</summary>
    protected override bool IsSynchronised(KyBattleObjectBuffDebuff buff) =>
        base.IsSynchronised(buff)
        && (MASTER_CARD_ID)buff.AffectType is SKILL_MODE_CHANGE_NH_SG or SKILL_MODE_CHANGE_NH_AS or SKILL_NORMAL_ATTACK_TYPE;

    private void SendHero(KyLobbyHeroControl own, int placed)
    {
        m_heroMessage.syncSkillObjCount = placed;
        m_heroMessage.heroInfo.Clear();
        m_heroMessage.lobbySyncHeroInfo.Clear();
        m_heroMessage.heroInfo.Add(Describe(own));
        m_heroMessage.lobbySyncHeroInfo.Add(new() { userId = own.UserId, isMoveJet = own.IsMoveJetLocal });
        KyLobbyNetworkController.SendUdpMltSyncHero(m_heroMessage, UserId);
    }

    private structure.SyncHeroInfo Describe(KyLobbyHeroControl own)
    {
        KyBattleHero hero = own.Hero;
        var info = new structure.SyncHeroInfo
        {
            userId = own.UserId,
            pos = hero.Transform.Position.ToPosition(),
            rotY = hero.Transform.EulerAngles.Y,
            target = own.TargetPos.ToPosition(),
            id = KyNetworkUtility.CreateTargetId(own.TargetObj),
            isDash = own.IsInputDash,
            isSyncDash = own.IsSyncDash,
            isHeroAction = hero.IsHeroAction(),
            isJump = hero.IsJump() || hero.IsDashJump(),
            isDead = own.IsDead,
            isInvisible = own.IsLocalInvisible,
            isCatchWall = own.IsCatchWall,
            groupColorId = hero.GroupColorId,
            skillSequenceNo = own.GetSkillSequenceNo(),
            buffDebuffCount = hero.m_buffdebuffCount,
        };
        foreach (structure.Stick input in own.StickInputBuffer) info.inputList.Add(input);
        own.ResetInputBuffer();
        DescribeBuffs(own, info.buffList);
        foreach (ISynchronizableHeroComponent? companion in own.SynchronizableHeroComponents) companion?.PrepareSync(info);
        return info;
    }

    private void SendSkillObjects()
    {
        m_objectMessage.ownerUserIds.Clear();
        m_objectMessage.objs.Clear();
        m_objectMessage.ownerUserIds.Add(UserId);
        foreach (KyBattleSkillRange placed in m_listSkillRangeObject)
            if (IsOwnObject(placed) && CreateSyncSkillObjInfo(placed) is { } info) m_objectMessage.objs.Add(info);
        KyLobbyNetworkController.SendUdpMltSyncSkillObject(m_objectMessage, UserId);
    }
}

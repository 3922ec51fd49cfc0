using System.Runtime.InteropServices;
using battle;
using lobbybattle;
using static battle.ACTION_ID;

namespace Vandrix;

// The other heroes follow what their clients tell. A peer is outside input: it has no say in the own hero.
public sealed partial class KyBattleManagerLobby
{
    private readonly List<structure.SyncSkillObjInfo> m_toldObjects = [];

    protected override void _onReceiveFirstSync(KyBattleHeroControl aHero, Vector3 aPos)
    {
        base._onReceiveFirstSync(aHero, aPos);
        ((KyLobbyHeroControl)aHero).OnReceiveFirstSync();
    }

    private void OnUdpMltSyncHero(int userId, UdpMltSyncHero message)
    {
        foreach (structure.SyncHeroInfo info in message.heroInfo)
        {
            if (info.userId != userId || GetCopy(userId) is not KyLobbyHeroControl hero) continue;
            SyncLobbyHero(hero, info, message.lobbySyncHeroInfo.Find(entry => entry.userId == userId));
            if (message.syncSkillObjCount == 0) _deleteSyncSkillObj([userId], [], []);
        }
    }

    private void SyncLobbyHero(KyLobbyHeroControl hero, structure.SyncHeroInfo info, UdpMltSyncHero.LobbySyncHeroInfo? lobbyInfo)
    {
        hero.ClearElapsedTimeSinceLastSyncHero();
        if (lobbyInfo is not null) hero.IsMoveJetRemote = lobbyInfo.isMoveJet;
        if (!IsGameEnded) hero.SetTarget(info.target.ToVector3(), GetTargetObject(info.id), info.isDash, info.isSyncDash);
        if (!IsGameEnded && !hero.Hero.IsGameStartWait())
        {
            if (!hero.IsReceivedFirstSync) _onReceiveFirstSync(hero, info.pos.ToVector3());
            hero.SetRemotePos(info.pos.ToVector3(), Vector3.Zero, -1);
            hero.SetRemoteRot(info.rotY);
            hero.MergeInput(info.inputList);
        }
        if (!hero.IsSimpleDisplay) hero.IsHeroActionEnabled = info.isHeroAction;
        Recolor(hero, info.groupColorId);
        if (!hero.TrgRespawn || !info.isDead) hero.SyncDeadState(info.isDead);
        hero.IsRemoteJump = info.isJump;
        hero.IsRemoteInvisible = info.isInvisible;
        hero.SetSyncCatchWall(info.isCatchWall);
        if (!hero.IsInitialized) return;
        if (info.buffDebuffCount >= 0) _syncHeroBuff(hero, info.buffDebuffCount, info.buffList);
        foreach (ISynchronizableHeroComponent? companion in hero.SynchronizableHeroComponents) companion?.ApplySync(info);
        if (info.skillSequenceNo > 0) hero.SyncSkillSequenceNo(info.skillSequenceNo);
    }

    private static void Recolor(KyLobbyHeroControl hero, int color)
    {
        if (color == hero.Hero.GroupColorId || !Enum.IsDefined((EGroupId)color)) return;
        hero.Hero.m_GroupColorId = color;
        KyLobbyTeamColorChanger.ChangeTeamColor((EGroupId)color, hero.UserId);
    }

    /// <summary>None while the hero cannot do anything: it is not there, not ready, or shown as a stand-in.</summary>
    private KyLobbyHeroControl? GetActor(int userId) =>
        m_isLoadingCompleted && !IsGameEnded && GetCopy(userId) is KyLobbyHeroControl { IsSimpleDisplay: false, IsInitialized: true } hero
            ? hero
            : null;

    private void OnUdpMltCreateSkillObject(int userId, UdpMltCreateSkillObject message)
    {
        if (GetActor(userId) != null && message.obj?.ownerId?.id == userId) _syncSkillObject(message.obj.ToStructure());
    }

    private void OnUdpMltSyncSkillObject(int userId, UdpMltSyncSkillObject message)
    {
        if (GetActor(userId) == null) return;
        m_toldObjects.Clear();
        foreach (common.SyncSkillObjInfo info in message.objs)
        {
            if (info.ownerId?.id != userId) continue;
            m_toldObjects.Add(info.ToStructure());
            _syncSkillObject(m_toldObjects[^1]);
        }
        _deleteSyncSkillObj([userId], CollectionsMarshal.AsSpan(m_toldObjects), []);
    }

    private void OnUdpMltSyncMovableObject(int userId, UdpMltSyncMovableObject message)
    {
        if (m_isLoadingCompleted && !IsGameEnded) KyLobbyMovableObjectManager.SyncObj(message, userId);
    }

    private void OnUdpAction(int userId, UdpAction message)
    {
        KyLobbyHeroControl? hero = GetActor(userId);
        if (hero == null) return;
        if (message.actionId == (int)LOBBY_MOTION)
        {
            hero.PlayLobbyMotion((ELobbyMotion)(message.id?.id ?? 0), (EAttributeType)(message.id?.type ?? 0));
            return;
        }
        OnMltActionCallback(userId, new MltAction
        {
            id = message.id.ToStructure(),
            actionId = message.actionId,
            subId = message.subId,
            from = message.from.ToStructure(),
            to = message.to.ToStructure(),
            actionParam1 = message.actionParam1,
            actionParam2 = message.actionParam2,
            actionParam3 = message.actionParam3,
            iActionParam1 = message.iActionParam1,
            iActionParam2 = message.iActionParam2,
            iActionParam3 = message.iActionParam3,
        });
    }

    private void OnUdpMltThrowAlchemyItem(int userId, UdpMltThrowAlchemyItem message)
    {
        if (GetActor(userId) != null)
            OnMltThrowAlchemyItemCallback(userId,
                new MltThrowAlchemyItem { itemID = message.itemID, from = message.from, to = message.to });
    }

    private void OnUdpMltPlayThrowAnimation(int userId, UdpMltPlayThrowAnimation message)
    {
        if (GetActor(userId) != null) OnMltPlayThrowAnimationCallback(userId, new MltPlayThrowAnimation());
    }
}

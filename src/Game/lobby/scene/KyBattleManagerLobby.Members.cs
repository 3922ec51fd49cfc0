using System.Collections;
using common;
using Lobby;
using static common.LobbyPlayerStatus;

namespace Vandrix;

// Whoever is in the chat room has a hero, and nobody else.
public sealed partial class KyBattleManagerLobby
{
    /// <summary>Whose heroes are being made, or wait for it. They are made one at a time, in this order.</summary>
    private readonly List<int> m_heroCreatingUserIdList = [];

    /// <summary>Those among them who have left meanwhile.</summary>
    private readonly HashSet<int> m_goneUserIds = [];

    /// <summary>Those who have left for a while: nobody announces their return.</summary>
    private readonly HashSet<int> m_awayUserIds = [];

    /// <summary>The player is not in the lounge any more: whoever makes the hero stops.</summary>
    public bool IsGone(int userId) => m_goneUserIds.Contains(userId);

    /// <summary>One after the other, all but the own.</summary>
    public IEnumerator StateCreatePlayers(List<LobbyPlayer> aMembers)
    {
        foreach (LobbyPlayer member in aMembers) yield return _createPlayer(member);
    }

    /// <param name="aCallback">called in every case; gets none for somebody who is not in the lounge, or whose hero is being made already</param>
    /// <param name="aBeforeLoading">gets the hero when it stands in the scene</param>
    public IEnumerator CreateHero(LobbyPlayer aPlayer, EUserType aUserType, Action<KyLobbyHeroControl?> aCallback,
        Action<KyLobbyHeroControl?>? aBeforeLoading)
    {
        int userId = aPlayer.userId;
        while (IsGone(userId)) yield return null;               // back before the hero of the last visit is cleared away
        if (aPlayer.statusInfo?.status != LOBBY_PLAYER_STATUS_JOIN || m_heroCreatingUserIdList.Contains(userId))
        {
            aCallback(null);
            yield break;
        }
        m_heroCreatingUserIdList.Add(userId);
        while (m_heroCreatingUserIdList[0] != userId) yield return null;

        KyLobbyHeroControl? hero = null;
        if (!IsGone(userId) && GetPlayerHero(userId) == null)
        {
            bool isAnswered = false;
            KyLobbyMain.Instance.LobbyFactoryLink.CreateHero(aPlayer, aUserType, created =>
            {
                hero = created;
                isAnswered = true;
            }, aBeforeLoading);
            while (!isAnswered) yield return null;
        }
        m_heroCreatingUserIdList.Remove(userId);
        bool isGone = m_goneUserIds.Remove(userId);
        if (hero != null && isGone)
        {
            Release(hero);
            hero = null;
        }
        if (hero != null) LetDetailFollowPlayerCamera(hero);
        aCallback(hero);
    }

    public void LeavePlayer(int aUserId)
    {
        KyLobbyNetworkController.ClearReceivedPacketIndex(aUserId);
        if (m_heroCreatingUserIdList.Contains(aUserId))
        {
            m_goneUserIds.Add(aUserId);
            return;
        }
        if (GetPlayerHero(aUserId) is KyLobbyHeroControl hero && hero != m_player) Release(hero);
    }

    /// <summary>
    /// A hero that stands already stays, unless the player has chosen another one. Who was away when the list was made may be back by now.
    /// </summary>
    private IEnumerator _createPlayer(LobbyPlayer member)
    {
        int userId = member.userId;
        if (userId == UserId || member.statusInfo?.status != LOBBY_PLAYER_STATUS_JOIN) yield break;
        KyLobbyMain.Instance.LobbyPlayerStatusManagerLink.UpdateTempLeavePlayerList(member);
        KyLobbyNetworkController.SetReceivedPacketIndex(userId, member.packetId, member.guaranteePacketId);
        if (GetPlayerHero(userId) is KyLobbyHeroControl present)
        {
            if (present.IsOf(member)) yield break;
            LeavePlayer(userId);
        }
        yield return CreateHero(member, EUserType.Other, hero =>
        {
            if (hero == null) return;
            AddRemotePlayer(hero);
            KyLobbyNetworkController.ClearReceivedPacketIndex(userId);
        }, null);
    }

    /// <summary>Once a frame: those who have come since the lounge was entered.</summary>
    private void WelcomeNewcomers()
    {
        List<LobbyPlayer> newcomers = KyLobbyMain.Instance.LobbyPushManagerLink.AddPlayerList;
        foreach (LobbyPlayer newcomer in newcomers)
        {
            bool isBack = m_awayUserIds.Remove(newcomer.userId);
            if (!isBack && IsFamous(newcomer)) Announce(newcomer);
            StartRoutine(_createPlayer(newcomer));
        }
        newcomers.Clear();
    }

    private static void Announce(LobbyPlayer famous)
    {
        string notice = $"{HighRankKey}:{famous.currentSeasonRank}:{famous.Name()}";
        if (KyLobbyGuiController.IsValid) KyLobbyGuiController.Instance.ChatLog.AddSystemMessage(notice);
        if (KyLobbyGuiSystemMessage.IsValid) KyLobbyGuiSystemMessage.Instance.SetSystemMessage(notice);
    }

    /// <summary>A player without a hero is nobody whom the status manager could send away.</summary>
    private void NoteStatuses(List<LobbyPlayerStatusInfo> statuses)
    {
        foreach (LobbyPlayerStatusInfo info in statuses)
        {
            if (info.status == LOBBY_PLAYER_STATUS_TEMP_LEAVE) m_awayUserIds.Add(info.userId);
            else if (info.status is LOBBY_PLAYER_STATUS_LEAVE or LOBBY_PLAYER_STATUS_KICKED) m_awayUserIds.Remove(info.userId);
            bool isIn = info.status is LOBBY_PLAYER_STATUS_JOIN or LOBBY_PLAYER_STATUS_RESERVE or LOBBY_PLAYER_STATUS_NONE;
            if (!isIn && m_heroCreatingUserIdList.Contains(info.userId)) m_goneUserIds.Add(info.userId);
        }
    }

    private void ListenToStatuses() => MessageBroker.Default.Receive<KyLobbyEvents.UpdatePlayerStatuses>()
        .Subscribe(message => NoteStatuses(message.Infos)).BindTo(this);

    private void Release(KyLobbyHeroControl hero)
    {
        int userId = hero.UserId;
        KyLobbyMain.Instance.LobbyFactoryLink.ReleaseHeroResources(hero);
        m_listOtherPlayer.Remove(hero);
        m_allPlayerList.Remove(hero);
        KyBattleBuffDebuffEffectManager.UnregistPlayer(hero.BattlePlayer);
        foreach (KyBattleSkillRange placed in m_listSkillRangeObject)
            if (placed != null && placed.HeroControl == hero) Destroy(placed.SceneObject);
        hero.Dispose();
        KyLobbyMain.Instance.LobbyPlayerManagerLink.LeavePlayer(userId);
        KyLobbyGuiPlayerNameManager.UnregistBattlePlayer(userId);
    }
}

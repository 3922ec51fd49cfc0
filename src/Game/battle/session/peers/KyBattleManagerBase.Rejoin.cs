/*
 * Moves the control of heroes between clients when a player is lost, the host changes or this
 * client has to reconnect. TakeOver and HandOver keep m_cpuPlayers, m_cpuCount and each hero's
 * user type in step, so changes should go through them. A returning client runs
 * StateReqPlayerReturn, which turns its own hero into a copy, waits for the host's first sync and
 * then asks until OnResPlayerReturn makes it the owner again. On the host, OnReqPlayerReturn
 * answers that request and gives the hero up.
 */
using System.Collections;
using battle;
using static battle.ResCheckRoomAlive.RoomAliveStatus;

namespace Vandrix;

/// <summary>The host plays the heroes of those who are lost, and gives them back; when the host is lost, another one takes over.</summary>
public abstract partial class KyBattleManagerBase
{
    private const float ReturnInterval = 0.5f;

    /// <summary>In seconds: a host that does not play the hero never tells where it is.</summary>
    private const float LongestWaitForOwnHero = 5;

    /// <summary>The relay repeats its notice until the host has answered, so one that is still loading can let it pass.</summary>
    public void OnPshPlayerTimeOut(PshPlayerTimeOut aPacket)
    {
        KyBattleHeroControl? hero = GetPlayerHero(aPacket.userId);
        if (!m_isLoadingCompleted || !KyNetworkController.IsHostUser() || hero == null || hero == m_player) return;
        // Sent before the test for a hero already taken over, so a repeated notice is answered
        // again.
        KyNetworkController.SendReqAltPlayer(aPacket.userId);
        hero.SyncSkillRangeObjectId(hero.GetSkillSequenceNo());
        // A repeated notice ends here; taking the hero over twice would make it forget its input
        // and break off its action again.
        if (m_cpuPlayers.Contains(hero)) return;
        TakeOver(hero);
        if (hero.Hero.IsHeroAction()) hero.Hold.BreakOff();
    }

    public void OnPshChangeHostCallback(PshChangeHost obj)
    {
        // Of two host changes in quick succession only the later one goes on.
        StopRoutine(nameof(StateChangeHost));
        StartRoutine(StateChangeHost(obj));
    }

    public IEnumerator StateChangeHost(PshChangeHost obj)
    {
        // Done before the wait, so the new host is known even while this client is still loading.
        ChangeHost(obj.hostId);
        do yield return null;
        while (!m_isLoadingCompleted);
        if (IsServerHost)
        {
            foreach (KyBattleHeroControl hero in m_listOtherPlayer)
            {
                // Only heroes that the message lists as CPU-played are taken over; the others
                // still have their players.
                if (!obj.cpuUserIds.Contains(hero.UserId)) continue;
                TakeOver(hero);
                if (KyBattleParam.Instance.BATTLE_OBJID_SYNC_FIX_ALL) hero.SyncSkillRangeObjectId(hero.GetSkillSequenceNo());
            }
        }
        // Sent by a client whether or not it is the new host, and only once its heroes are taken
        // over.
        KyNetworkController.SendReqChangeHostComplete(new ReqChangeHostComplete { userId = UserId, hostId = obj.hostId });
    }

    public void ChangeHost(int newHostId)
    {
        KyNetworkController.ChangeHostUser(newHostId);
        // With an unchanged host the CPU heroes stay as they are; only the relay client has been
        // told.
        if (newHostId == m_RoomHostId) return;
        m_RoomHostId = newHostId;
        // The host keeps its CPU heroes. Any other client gives them up from the end of the list,
        // and since HandOver removes each one, the loop ends at 0.
        if (IsServerHost) return;
        while (m_cpuPlayers.Count > 0) HandOver(m_cpuPlayers[^1]);
    }

    public void OnRelogin(int aHostId) => StartPlayerReturn(aHostId);

    public void OnPshTimeOut(PshTimeOut aPacket)
    {
        // A notice during a relogin, naming a host that IsHostUser accepts, is dropped:
        // StartPlayerReturn would stop the running return and begin it anew.
        if (KyNetworkController.IsDuringRelogin() && KyNetworkController.IsHostUser(aPacket.hostId)) return;
        KyNetworkController.OnPrepareRelogin();
        StartPlayerReturn(aPacket.hostId);
    }

    public void StartPlayerReturn(int aHostId)
    {
        StopReturn();
        StartRoutine(StateReqPlayerReturn(aHostId));
    }

    /// <summary>The own hero is a copy until it stands where the host has it; then the player asks for it until answered.</summary>
    public IEnumerator StateReqPlayerReturn(int hostId)
    {
        ChangeHost(hostId);
        TakeBackUnheardEnd();
        KyNetworkController.SetConnectionLost();
        KyNetworkController.OnStartRelogin();
        KyNetworkController.ResetResendPacketCache();
        while (KyNetworkController.IsConnectionLost() || m_player == null)
        {
            // Once the end of the game has been received there is nothing to return to.
            if (m_isReceivedGameEnd) yield break;
            yield return null;
        }
        // As a copy with both first-sync flags cleared, the hero takes its state from the host
        // instead of going on from where the connection broke.
        MakeCopy(m_player);
        AwaitFirstSync(m_player);
        BeginCatchingUp();
        StartRoutine(StateRequestSyncHero());
        // Runs beside StateRequestSyncHero and ends when the hero is placed, when this client is
        // the host, or after 5 seconds; then the return is requested even for a hero not yet
        // placed.
        yield return RelayWaits.Seconds(LongestWaitForOwnHero, unless: () => KyBattleController.IsHost() || IsPlaced(m_player));
        StopRoutine(nameof(StateRequestSyncHero));

        var request = new ReqPlayerReturn { userId = UserId };
        // Has no exit of its own: OnResPlayerReturn ends it through StopReturn.
        while (true)
        {
            KyNetworkController.SendReqPlayerReturn(request);
            yield return RelayWaits.Seconds(ReturnInterval);
        }
    }

    public IEnumerator StateRequestSyncHero()
    {
        var request = new PshRequestSyncHero { userId = UserId };
        while (m_player != null && !IsPlaced(m_player) && !IsGameEnded)
        {
            KyNetworkController.SendPshRequestSyncHero(request);
            yield return RelayWaits.Seconds(ReturnInterval);
        }
    }

    public void OnReqPlayerReturn(int aClientId, ReqPlayerReturn aPacket)
    {
        KyBattleHeroControl? hero = GetPlayerHero(aPacket.userId);
        // A client can ask only for the hero of its own user id, and only the host answers.
        if (hero != null && aPacket.userId == aClientId && KyNetworkController.IsHostUser()) _sendResPlayerReturn(hero);
    }

    public void OnResPlayerReturn(ResPlayerReturn aPacket)
    {
        // Only a hero that is still a copy is given back, so an answer that comes after the return
        // has no effect.
        if (m_player == null || aPacket.userId != UserId || m_player.IsLocalPlayer) return;
        StopReturn();
        m_player.BattlePlayer.m_userType = EUserType.Owner;
        m_player.StopInputSync();
        m_player.SetIsBattleHeroAiEnable(KyBattleController.IsActiveVandrixTargetAI());
        m_player.IsHeroActionEnabled = false;
        m_player.SyncSkillRangeObjectId(m_player.GetSkillSequenceNo());
        // Clears the flags of the own hero too, so that each hero waits for a fresh sync after the
        // gap.
        foreach (KyBattleHeroControl hero in m_allPlayerList) AwaitFirstSync(hero);
        BeginCatchingUp();
    }

    public void OnPshRequestSyncHeroCallback(PshRequestSyncHero obj)
    {
        // Only noted here. A second request before the sync goes out replaces the first one's user
        // id.
        if (KyNetworkController.IsHostUser()) m_forceSendSyncHeroUserId = obj.userId;
    }

    public void OnPshRequestSyncGameCallback(PshRequestSyncGame obj)
    {
        if (!KyNetworkController.IsHostUser()) return;
        // A client that missed the end is told the winner again, as there is no running game left
        // to sync.
        if (IsGameEnded) KyNetworkController.SendPshGameEnd(new PshGameEnd { winner = KyBattleController.WinnerGroupId });
        else m_forceSendSyncGame = true;
    }

    public void OnResCheckRoomAliveCallback(ResCheckRoomAlive obj)
    {
        // The two flags change separately: ROOM_TIMEOUT sets only the time-out, ROOM_FINISH and
        // ROOM_LOST only mark the room lost, and ROOM_ALIVE clears both.
        if (obj.status is ROOM_ALIVE or ROOM_TIMEOUT) m_isRoomAliveTimeOut = obj.status == ROOM_TIMEOUT;
        if (obj.status is ROOM_ALIVE or ROOM_FINISH or ROOM_LOST) KyNetworkController.SetGameRoomLost(obj.status != ROOM_ALIVE);
    }

    // The relay client has done all that these three call for.
    public virtual void OnResAltPlayerCallback(ResAltPlayer aPacket) { }
    public virtual void OnResChangeHostCompleteCallback(ResChangeHostComplete aPacket) { }
    public virtual void OnPshGameLostCallback(PshGameLost aPacket) { }

    private static bool IsPlaced(KyBattleHeroControl hero) => hero.IsReceivedFirstSync && hero.IsReceivedFirstSyncBuff;

    private static void AwaitFirstSync(KyBattleHeroControl hero) => hero.IsReceivedFirstSync = hero.IsReceivedFirstSyncBuff = false;

    private static void MakeCopy(KyBattleHeroControl hero)
    {
        hero.BattlePlayer.m_userType = EUserType.Other;
        hero.SetIsBattleHeroAiEnable(false);
    }

    private void TakeOver(KyBattleHeroControl hero)
    {
        // Removing first keeps the hero from being listed twice, which would make m_cpuCount too
        // high.
        m_cpuPlayers.Remove(hero);
        m_cpuPlayers.Add(hero);
        m_cpuCount = m_cpuPlayers.Count;
        hero.BattlePlayer.m_userType = EUserType.Cpu;
        hero.ForgetOwnersInput();
        hero.SetIsBattleHeroAiEnable(true);
        // This client now decides the hero's state, so there is no first sync to wait for.
        hero.IsReceivedFirstSync = hero.IsReceivedFirstSyncBuff = true;
        KyNetworkController.UnregistRealPlayer(hero.BattlePlayer.m_playerInfoLink);
    }

    private void HandOver(KyBattleHeroControl hero)
    {
        m_cpuPlayers.Remove(hero);
        m_cpuCount = m_cpuPlayers.Count;
        MakeCopy(hero);
    }

    private void _sendResPlayerReturn(KyBattleHeroControl aHero)
    {
        // What the hero has done meanwhile is the player's. From the answer on only the player tells of it.
        if (m_player != null && aHero != m_player) KyNetworkController.SendMltBattleScoreSync(m_player, [aHero]);
        KyNetworkController.SendResPlayerReturn(aHero.UserId);
        KyNetworkController.RegistRealPlayer(aHero.BattlePlayer.m_playerInfoLink);
        // The answer above goes out even for a hero already handed over, so a player whose answer
        // was lost gets another; the handover itself happens once.
        if (!m_cpuPlayers.Contains(aHero)) return;
        HandOver(aHero);
        KyNetworkController.RemoveSendPacketCacheWithFromId(aHero.UserId);
    }

    private void StopReturn()
    {
        StopRoutine(nameof(StateReqPlayerReturn));
        StopRoutine(nameof(StateRequestSyncHero));
    }
}

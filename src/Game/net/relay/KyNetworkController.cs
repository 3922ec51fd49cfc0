/*
 * Gives game code one static entry to the relay client, which a scene has to hand over through
 * SetNetwork. Most members only forward to it and throw while it is missing; IsOnline, IsServer,
 * Close and the callbacks work without it. A battle starts with BeginBattle, BeginAudience or
 * BeginReplay, each of which first ends a running ping measurement, and it ends with Close or
 * LeaveBattle. The two joining routines also install the callback for the relay's answer and send
 * the join only if the client was not closed while it was starting.
 */
using System.Collections;
using System.Net;
using System.Reactive.Linq;
using battle;
using Network.WebSocket;

namespace Vandrix;

/// <summary>
/// What the game sees of the battle's relay client, <see cref="KyNetworkManager"/>, where the members of the same names are described.
/// </summary>
public static partial class KyNetworkController
{
    /// <summary>
    /// The only state of its own besides the events. SetNetwork replaces it, and nothing here sets
    /// it back to null, so Close leaves the client in place for the next battle.
    /// </summary>
    private static KyNetworkManager? m_network;

    /// <summary>The computer plays this client's hero, and the player has to ask the named host for it.</summary>
    public static event Action<int>? ReloginCallback;

    /// <summary>
    /// No copy is made here, so treat the list as belonging to the client and do not change it.
    /// </summary>
    public static List<int> RealPlayerIds => Client.m_realPlayerUserIds;
    public static List<structure.BattleReplayData> ReplayData => Client.ReplayData;

    internal static bool HasClient => m_network != null;

    /// <summary>
    /// Turns a missing client into a clear exception at the first use. Code that may run before a
    /// scene has set the client, or after it is gone, must ask HasClient or test m_network instead.
    /// </summary>
    private static KyNetworkManager Client =>
        m_network != null ? m_network : throw new InvalidOperationException("No scene has brought the relay client.");

    public static void SetNetwork(KyNetworkManager aNetwork) => m_network = aNetwork;

    // Beginning and ending

    /// <summary>A routine that ends when the join is on its way.</summary>
    /// <param name="aCallback">gets the relay's answer; without one the client does not join</param>
    public static IEnumerator BeginBattle(
        structure.Player aPlayer, string aBattleId, int aHostId, int aBattleServerId, int aPort, common.BattleType aBattleType,
            List<structure.Player>? aBotPlayers, Action<ResJoinGame>? aCallback)
    {
        // As this is an iterator, nothing happens until the routine is run, not even this line.
        EndPing();
        // Replaces all earlier subscribers, and with a null callback removes them. It is set
        // before the connection starts, so the answer cannot come before its handler.
        ResJoinGameCallback = aCallback;
        // Remembered to notice a Close during the wait: if the count is 4 here and 5 afterwards,
        // the battle has been given up and no join may be sent.
        int timesClosed = Client.TimesClosed;
        yield return Client.Begin(aPlayer, aBattleId, aHostId, aBattleServerId, aPort, aBattleType);
        if (aCallback is not null && Client.TimesClosed == timesClosed) Client.SendJoinGame(aHostId, aBotPlayers);
    }

    /// <summary><see cref="BeginBattle"/> for a spectator.</summary>
    public static IEnumerator BeginAudience(
        structure.Profile aProfile, string aBattleId, int aHostId, int aBattleServerId, int aPort, common.BattleType aBattleType,
            Action<ResJoinGameAudience>? aCallback)
    {
        EndPing();
        // The same order as in BeginBattle: handler first, then the count, then the start, and the
        // join only if the count has not moved.
        ResJoinGameAudienceCallback = aCallback;
        int timesClosed = Client.TimesClosed;
        yield return Client.BeginAudience(aProfile, aBattleId, aHostId, aBattleServerId, aPort, aBattleType);
        if (aCallback is not null && Client.TimesClosed == timesClosed) Client.SendJoinGameAudience();
    }

    /// <summary>Also without a client.</summary>
    public static void Close()
    {
        // Callbacks go first, so that nothing the client does while closing can reach a join
        // handler or the relogin handler.
        ClearCallbacks();
        if (m_network != null) m_network.Close();
    }

    public static void Reset() => Close();

    /// <summary>Answers to a join that still come reach nobody.</summary>
    public static void ClearCallbacks() => (ResJoinGameCallback, ResJoinGameAudienceCallback, ReloginCallback) = (null, null, null);

    // What runs. The first two may be asked without a client.

    public static bool IsOnline() => m_network != null && m_network.IsOnline();
    /// <summary>
    /// Together with IsOnline this gives false without a client, while the questions below throw.
    /// </summary>
    public static bool IsServer() => m_network != null && m_network.IsServer();
    public static bool IsClient() => Client.IsClient();
    public static bool IsHost() => Client.IsHost();
    public static bool IsReplay() => Client.IsReplay();
    public static string GetRoomId() => Client.RoomId;
    public static common.BattleType GetBattleType() => Client.BattleType;
    public static bool IsCustomBattle() => Client.IsCustomBattle;
    public static bool IsEventBattle() => GetBattleType() == common.BattleType.BATTLE_TYPE_ENJOY;
    public static bool IsCompeBattle() => GetBattleType() == common.BattleType.BATTLE_TYPE_COMPETITION;
    public static void SetHeaderPlayerState(structure.HeaderPlayerState aState) => Client.SetHeaderPlayerState(aState);

    // The host and the players

    public static bool IsHostUser() => Client.IsHostUser();
    /// <summary>
    /// Asks about the given id; the overload without a parameter asks about this client.
    /// </summary>
    public static bool IsHostUser(int aHostId) => Client.IsHostUser(aHostId);
    public static void ChangeHostUser(int userId) => Client.ChangeHostUser(userId);
    public static KyNetworkManager.UserInfo RegistUser(IPEndPoint aSender, int aHeroId, int aCostumeId, bool aIsBot) =>
        Client.RegistUser(aSender, aHeroId, aCostumeId, aIsBot);
    public static KyNetworkManager.UserInfo? GetRegistedUser(IPEndPoint aSender) => Client.GetRegistedUser(aSender);
    public static void RegistRealPlayer(structure.Player? aPlayer) => Client.RegistRealPlayer(aPlayer);
    public static void UnregistRealPlayer(structure.Player? aPlayer) => Client.UnregistRealPlayer(aPlayer);

    // Losing the connection

    public static bool IsConnectionLost() => Client.IsConnectionLost();
    public static void SetConnectionLost() => Client.SetConnectionLost();
    public static bool IsGameRoomLost() => Client.m_isGameRoomLost;
    public static void SetGameRoomLost(bool isLost) => Client.m_isGameRoomLost = isLost;
    public static bool IsDuringRelogin() => Client.IsDuringRelogin();
    /// <summary>
    /// Only raises the event and does not touch the client. Nothing happens if nobody has
    /// subscribed, which is also the case after Close.
    /// </summary>
    public static void StartRelogin(int aHostUserId) => ReloginCallback?.Invoke(aHostUserId);
    public static void OnPrepareRelogin() => Client.OnPrepareRelogin();
    public static void OnStartRelogin() => Client.OnStartRelogin();
    public static int GetSuspendCount() => Client.m_suspendCount;
    public static void SelfTimeOut(PshPlayerTimeOut.TIMEOUT_REASON aReason) => Client.SelfTimeOut(aReason);

    /// <summary>For good. Nobody answers, so it is said more than once.</summary>
    public static void LeaveBattle()
    {
        // Covers a missing client as well as an offline one. In both cases Reset is skipped too,
        // so the callbacks stay.
        if (!IsOnline()) return;
        // Has to come before Reset, which closes the client that sends these messages.
        for (int i = 0; i < 3; i++) Client.SelfTimeOut(PshPlayerTimeOut.TIMEOUT_REASON.LEFT);
        Reset();
    }

    // Signs of life

    public static bool IsHeartbeatOver() => Client.IsHeartbeatOver();
    public static bool IsSilent() => Client.IsSilent();
    public static void SetHeartbeatTimeAlive(float _time) => Client.SetHeartbeatTimeAlive(_time);
    public static float GetHeartbeatTimer() => Client.m_heartbeatTimer;
    public static void ResetHeartbeatTimer() => Client.ResetHeartbeatTime();
    public static float GetUserHeartbeatTimer(int aUserId) => Client.GetUserHeartbeatTimer(aUserId);
    public static void EnableCountUserHeartbeat() => Client.EnableCountUserHeartbeat();
    public static void StopSendHeartbeat() => Client.StopSendHeartbeat();
    public static void EnableRefusalHostCheck(float time) => Client.EnableRefusalHostCheck(time);
    public static void DisableRefusalHostCheck() => Client.DisableRefusalHostCheck();

    // Guaranteed datagrams

    public static void SetPacketResendTimesLimit(int value) => Client.SetPacketResendTimesLimit(value);
    public static void SetPacketResendInterval(float value) => Client.SetPacketResendInterval(value);
    public static void SetResendOverTimesLimit(int value) => Client.SetResendOverTimesLimit(value);
    public static void SetResendOverNeedUserNum(int value) => Client.SetResendOverNeedUserNum(value);
    public static bool IsResendOver() => Client.IsResendOver();
    public static void ResetResendPacketCache() => Client.ResetResendPacketCache();
    public static void RemoveSendPacketCacheWithFromId(int aFromUserId) => Client.RemoveSendPacketCacheWithFromId(aFromUserId);

    // Replays

    public static void SetReplayData(List<structure.BattleReplayData> list, int totalNum) => Client.SetReplayData(list, totalNum);
    public static void clearReplayData() => Client.clearReplayData();
    public static bool isLoadReplay() => Client.isLoadReplay();
    public static bool IsReplayUsedUp() => Client.IsReplayUsedUp();
    public static bool canPlayReplay() => Client.canPlayReplay();
    public static int getReplayPacketTotalNum() => Client.replayPacketTotalNum;
    public static void FastForwardReplayToFirstTeamAppearance() => Client.FastForwardReplayToFirstTeamAppearance();

    /// <summary>
    /// The two overloads differ only in how the kind of battle is given, as a custom flag or as a
    /// battle type. Neither touches the join callbacks.
    /// </summary>
    public static void BeginReplay(string aBattleId, bool aIsCustom)
    {
        EndPing();
        Client.BeginReplay(aBattleId, aIsCustom);
    }

    public static void BeginReplay(string aBattleId, common.BattleType aBattleType)
    {
        EndPing();
        Client.BeginReplay(aBattleId, aBattleType);
    }

    // Measuring

    public static void BeginPing(Action<structure.PingScoreInfo> aCallback, bool useCache) => Client.BeginPing(aCallback, useCache);
    public static void EndPing() => Client.EndPing();
    public static void CloseUdpClientForPing() => Client.CloseUdpClientForPing();

    /// <summary>
    /// Gives one score and never fails. When the measurement is ended from elsewhere it stays silent; unsubscribing ends it.
    /// </summary>
    /// <param name="showLoading">from this call on, not from the subscription</param>
    public static IObservable<structure.PingScoreInfo> BeginPingAsObservable(bool useCache, bool showLoading)
    {
        // Stands outside the Create below, so it takes effect even before anyone subscribes. Only
        // an answer or the end of a subscription hides the display again, so the caller has to
        // subscribe.
        if (showLoading) ShowLoading(true);
        // Each subscription runs this body again and so starts a measurement of its own.
        return Observable.Create<structure.PingScoreInfo>(observer =>
        {
            // The display is hidden before the score is delivered, so an observer that shows
            // something of its own is not covered by it.
            BeginPing(score =>
            {
                ShowLoading(false);
                observer.OnNext(score);
                observer.OnCompleted();
            }, useCache);
            // Rx also runs this after OnCompleted, not only when somebody unsubscribes. After a
            // normal score the display is therefore hidden a second time and EndPing is called on
            // a finished measurement; both have to tolerate that.
            return () =>
            {
                ShowLoading(false);
                if (m_network != null) EndPing();        // at the program's end the client may go before its listeners
            };
        });
    }

    private static void ShowLoading(bool isShown)
    {
        // Without a valid socket UI the request is dropped, so measuring also works where no such
        // display exists.
        if (ObservableSocketUI.IsValid) ObservableSocketUI.Instance.Loading(isShown);
    }
}

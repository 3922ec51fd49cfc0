using System.Collections;
using System.Net;
using battle;

namespace Vandrix;

// Signs of life: giving them, missing them, and saying that none will come. All times are unscaled seconds.
public sealed partial class KyNetworkManager
{
    private const float HEARTBEAT_TIME_INTERVAL = 1;
    private const float CHECK_ROOM_ALIVE_INTERVAL = 5;
    private const float CHECK_REQ_SYNC_GAME_THRESHOLD = 5;
    private const float SyncRequestInterval = 1;

    /// <summary>The relay says something twice a second.</summary>
    private const float SilentAfter = 2;

    private readonly datagram.Data m_heartbeat = MakeData(new MltHeartbeat());

    /// <summary>Since the last datagram of each user.</summary>
    private readonly Dictionary<int, float> m_userHeartbeatTimer = [];

    /// <summary>Since the last datagram that was received.</summary>
    internal float m_heartbeatTimer;

    /// <summary>Since the last datagram of another user.</summary>
    private float m_hostRefusalTimer;
    private float m_heartbeatTimeAlive = 10, m_HostChangeHeartbeatTime = 3;
    private bool m_bSendHeartbeat, m_isEnableRefusalHostCheck, m_isCountUserHeartbeat;

    /// <summary>A spectator's: since it last asked for the room, and since the game's state last came.</summary>
    private float m_sendRoomAliveTimer, m_receiveSyncGameTimer;
    private Routine? m_crReqSyncGame;

    /// <summary>How often the application was paused in this battle.</summary>
    internal int m_suspendCount;

    /// <summary>Nothing has come for longer than <see cref="SetHeartbeatTimeAlive"/> allows.</summary>
    public bool IsHeartbeatOver() => m_heartbeatTimer > m_heartbeatTimeAlive;

    /// <summary>Nothing comes at the moment: the connection is interrupted, if only for a little.</summary>
    public bool IsSilent() => m_heartbeatTimer > SilentAfter;

    public void SetHeartbeatTimeAlive(float _time) => m_heartbeatTimeAlive = _time;
    public void ResetHeartbeatTime() => m_heartbeatTimer = m_hostRefusalTimer = 0;

    /// <summary>From now on <see cref="GetUserHeartbeatTimer"/> grows for the human players.</summary>
    public void EnableCountUserHeartbeat() => m_isCountUserHeartbeat = true;

    /// <returns>the largest float for a user who is not known</returns>
    public float GetUserHeartbeatTimer(int aUserId) => m_userHeartbeatTimer.GetValueOrDefault(aUserId, float.MaxValue);

    /// <summary>A host that hears no other user for so long offers to step down.</summary>
    public void EnableRefusalHostCheck(float time) => (m_isEnableRefusalHostCheck, m_HostChangeHeartbeatTime) = (true, time);
    public void DisableRefusalHostCheck() => m_isEnableRefusalHostCheck = false;

    /// <summary>At the end of the game; a spectator stops asking, too.</summary>
    public void StopSendHeartbeat() => (m_bSendHeartbeat, m_isEnableRefusalHostCheck, m_HostChangeHeartbeatTime) = (false, false, 0);

    public void SendHeartBeat() => m_relay.Send(m_heartbeat);

    /// <summary>Tells the others to go on without this client.</summary>
    public void SelfTimeOut(PshPlayerTimeOut.TIMEOUT_REASON aReason)
    {
        if (!IsOnline()) return;
        bool isHostNotice = IsHostUser() && aReason != PshPlayerTimeOut.TIMEOUT_REASON.LEFT;        // that one gives no reason
        if (isHostNotice) SendPshHostTimeOut(new PshHostTimeOut { hostId = m_relay.OwnId });
        else SendPshPlayerTimeOut(new PshPlayerTimeOut { userId = m_relay.OwnId, reason = (int)aReason });
        m_isReturnFromSuspend = true;
    }

    protected override void PauseStep(bool isPaused)
    {
        if (RoomId.Length == 0) return;
        if (IsReplay()) PauseReplay(isPaused);
        if (!isPaused || !IsOnline()) return;
        SelfTimeOut(PshPlayerTimeOut.TIMEOUT_REASON.TASK_KILL);
        m_suspendCount++;
    }

    private void CountSilence(float dt)
    {
        m_relay.CountSinceSent(dt);
        m_heartbeatTimer += dt;
        m_hostRefusalTimer += dt;
        foreach (UserInfo peer in m_peerList) peer.heartbeat_time += dt;
        if (!m_isCountUserHeartbeat) return;
        foreach (int userId in m_realPlayerUserIds) m_userHeartbeatTimer[userId] = m_userHeartbeatTimer.GetValueOrDefault(userId) + dt;
    }

    private void HearFrom(int senderId, IPEndPoint? sender)
    {
        if (sender is not null && GetRegistedUser(sender) is { } peer) peer.heartbeat_time = 0;
        m_userHeartbeatTimer[senderId] = 0;
        m_heartbeatTimer = 0;
        if (senderId != 0 && senderId != m_relay.OwnId) m_hostRefusalTimer = 0;
    }

    private void CheckHostRefusal()
    {
        if (!m_isEnableRefusalHostCheck || !IsHostUser() || m_isConnectionLost || m_realPlayerUserIds.Count == 0) return;
        if (m_HostChangeHeartbeatTime <= 0 || m_hostRefusalTimer < m_HostChangeHeartbeatTime) return;
        SendPshHostTimeOut(new PshHostTimeOut { hostId = m_relay.OwnId });
        m_hostRefusalTimer = 0;
    }

    private void KeepAlive(float dt)
    {
        if (IsReplay() || m_isGameRoomLost) return;
        if (IsSpectator) KeepWatching(dt);
        else if (m_relay.SecondsSinceSent > HEARTBEAT_TIME_INTERVAL) SendHeartBeat();
    }

    private void KeepWatching(float dt)
    {
        m_sendRoomAliveTimer += dt;
        if (m_sendRoomAliveTimer > CHECK_ROOM_ALIVE_INTERVAL)
        {
            SendReqCheckRoomAlive(new ReqCheckRoomAlive());
            m_sendRoomAliveTimer = 0;
        }
        m_receiveSyncGameTimer += dt;
        if (KyBattleController.IsGameEnded || KyBattleController.GameTimer <= 0 || m_receiveSyncGameTimer > CHECK_REQ_SYNC_GAME_THRESHOLD)
            m_crReqSyncGame ??= StartRoutine(StateRequestSyncGame());
        else
        {
            StopRoutine(m_crReqSyncGame);
            m_crReqSyncGame = null;
        }
    }

    private IEnumerator StateRequestSyncGame()
    {
        var request = new PshRequestSyncGame();
        while (m_bSendHeartbeat)
        {
            yield return RelayWaits.Seconds(SyncRequestInterval);
            SendPshRequestSyncGame(request);
        }
    }

    private void ResetHeartbeats()
    {
        StopSendHeartbeat();
        ResetHeartbeatTime();
        m_userHeartbeatTimer.Clear();
        m_sendRoomAliveTimer = m_receiveSyncGameTimer = 0;
        m_isCountUserHeartbeat = false;
        m_crReqSyncGame = null;
        m_suspendCount = 0;
    }
}

using System.Collections;
using System.Net;
using System.Net.Sockets;

namespace Vandrix;

/// <summary>
/// A lounge's one way to its relay: it sends what heroes do there as encrypted datagrams, and once a frame hands those that have come to
/// <see cref="KyLobbyNetworkController"/>, through which the rest of the game uses it.
/// </summary>
public sealed partial class KyLobbyNetworkManager : Component
{
    /// <summary>Every lounge runs in <see cref="SERVER"/>.</summary>
    public enum Mode { WAIT, CLIENT, HOST, SERVER }

    public enum State { OFFLINE, ONLINE }

    /// <summary>Read by nobody but <see cref="IsDuringRelogin"/>: who has lost the room joins it anew over the lobby's channel.</summary>
    public enum ReloginState { YET, PREPARE, REQUEST }

    private const float HEARTBEAT_TIME_INTERVAL = 1, HEARTBEAT_TIME_ALIVE = 10, RELOGIN_INTERVAL_TIME = 3;

    // Who holds the receive lock may take the send lock, never the other way round.

    /// <summary>Guards all that the socket's thread reads or writes, but for what the send lock guards.</summary>
    private readonly Lock m_receiveLockObj = new();

    /// <summary>Guards the header, the packet ids and the bytes being sent.</summary>
    private readonly Lock m_sendLockObj = new();

    private readonly lobbydatagram.Header m_LbyGameHeader = new();
    private readonly Dictionary<int, float> m_userHeartbeatTimer = [];
    private IDatagramSocket? m_udpClient;

    /// <summary>Where the relay listens.</summary>
    private IPEndPoint? m_HostPoint;
    private Mode m_mode;
    private State m_state;
    private ReloginState m_reloginState;
    private int m_playerUserId, m_HostUserId;
    private bool m_isGameRoomLost, m_isConnectionLost, m_bSendHeartbeat;

    /// <summary>Unscaled seconds: until another socket may follow, since the last datagram to the relay, and since the last one from it.</summary>
    private float m_reloginGameTimer, m_sendHeartBeatTimer, m_heartbeatTimer;

    public KyLobbyNetworkManager() => m_sendPacketChache = new ResendCache<lobbydatagram.LbyData>(ResendPacket);

    public string RoomId => m_LbyGameHeader.roomId;

    /// <summary>Nothing is sent while it is set; what comes still counts.</summary>
    public bool IsPause { get; set; }
    public bool IsCountUserHeartbeat { get; set; }

    /// <summary>Those for whom guaranteed datagrams are kept until they have arrived. A lounge waits for nobody.</summary>
    public List<int> RealPlayerIds { get; } = [];

    public bool IsOnline() => m_state == State.ONLINE;
    public void SetOnline() => m_state = State.ONLINE;
    public bool IsHost() => m_mode == Mode.HOST;
    public bool IsClient() => m_mode == Mode.CLIENT;
    public bool IsServer() => m_mode == Mode.SERVER;

    /// <summary>Whether this client moves what lies about in the lounge.</summary>
    public bool IsHostUser() => IsHostUser(m_playerUserId);
    public bool IsHostUser(int aHostId) => aHostId == m_HostUserId;
    public void ChangeHostUser(int aNewHostUserId) => m_HostUserId = aNewHostUserId;

    public bool IsGameRoomLost() => m_isGameRoomLost;
    public void SetGameRoomLost(bool isLost) => m_isGameRoomLost = isLost;
    public bool IsConnectionLost() => m_isConnectionLost;
    public void SetConnectionLost() => m_isConnectionLost = true;

    public bool IsHeartbeatOver() => m_heartbeatTimer > HEARTBEAT_TIME_ALIVE;
    public void ResetHeartbeatTime() => m_heartbeatTimer = 0;
    public void StopSendHeartbeat() => m_bSendHeartbeat = false;

    public void OnPrepareRelogin() => m_reloginState = ReloginState.PREPARE;
    public void OnStartRelogin() => (m_reloginState, m_reloginGameTimer) = (ReloginState.REQUEST, 0);
    public bool IsDuringRelogin() => m_reloginState != ReloginState.YET;

    /// <summary>Datagrams sent, their bytes, datagrams received, their bytes; since the component began.</summary>
    public long[] UdpInfo()
    {
        lock (m_receiveLockObj) lock (m_sendLockObj) return [sndCnt, sndSize, rcvCnt, rcvSize];
    }

    /// <summary>Ends when there is a socket. Until then nothing is sent.</summary>
    public IEnumerator Begin(string aRoomId, int aHostId, int aUserId, int aChatServerId)
    {
        lock (m_sendLockObj) m_LbyGameHeader.Begin(aRoomId, aChatServerId, aUserId);
        (m_playerUserId, m_HostUserId) = (aUserId, aHostId);
        (m_mode, m_state) = (Mode.SERVER, State.ONLINE);
        m_isGameRoomLost = false;
        m_bSendHeartbeat = true;
        IsPause = false;
        m_heartbeatTimer = 0;
        yield return RelayWaits.ServerAddress();

        lock (m_receiveLockObj)
        {
            KyGameStatus status = KyGameStatus.Instance;
            m_HostPoint = new IPEndPoint(IPAddress.Parse(status.ServerAddress), status.ChatServerPort);
            if (m_udpClient is not null) yield break;
            m_udpClient = Datagrams.Open(m_HostPoint.Address, this);
            (m_isConnectionLost, m_reloginState) = (false, ReloginState.YET);
        }
    }

    /// <summary>The settings and the counts of traffic stay.</summary>
    public void Close()
    {
        StopAllRoutines();
        lock (m_receiveLockObj)
        {
            CloseSocket();
            m_receivedPacketList.Clear();
            m_handedOver.Clear();
            m_filter.Clear();
            lock (m_sendLockObj)
            {
                m_LbyGameHeader.Close();
                m_sendPacketCount = m_sendGuaranteePacketCount = 0;
            }
            m_sendPacketChache.Clear();
            RealPlayerIds.Clear();
            m_userHeartbeatTimer.Clear();
            m_mode = Mode.WAIT;
            m_state = State.OFFLINE;
            m_reloginState = ReloginState.YET;
            m_HostPoint = null;
            (m_playerUserId, m_HostUserId) = (0, 0);
            m_isGameRoomLost = m_isConnectionLost = m_bSendHeartbeat = IsPause = IsCountUserHeartbeat = false;
            m_reloginGameTimer = m_sendHeartBeatTimer = m_heartbeatTimer = 0;
        }
    }

    protected override void StartStep() => KyLobbyNetworkController.SetNetwork(this);

    protected override void FrameStep()
    {
        float dt = Time.UnscaledDelta;
        lock (m_receiveLockObj)
        {
            if (IsOnline()) CountSilence(dt);
            HandOver();
            if (IsServer() && m_isConnectionLost) Reconnect(dt);
        }
        if (!IsOnline()) return;
        if (m_bSendHeartbeat && m_sendHeartBeatTimer > HEARTBEAT_TIME_INTERVAL && !KyBattleController.IsReplayOrSpectate()) SendHeartBeat();
        m_sendPacketChache.Advance(dt);
    }

    protected override void DestructionStep()
    {
        Close();
        m_sendCodec.Dispose();
        m_receiveCodec.Dispose();
    }

    private void CountSilence(float dt)
    {
        m_sendHeartBeatTimer += dt;
        m_heartbeatTimer += dt;
        if (!IsCountUserHeartbeat) return;
        foreach (int userId in RealPlayerIds) m_userHeartbeatTimer[userId] = m_userHeartbeatTimer.GetValueOrDefault(userId) + dt;
    }

    private void Reconnect(float dt)
    {
        if (m_reloginGameTimer <= 0)
        {
            CloseSocket();
            m_udpClient = Datagrams.Open(m_HostPoint!.Address, this);
            (m_isConnectionLost, m_reloginGameTimer) = (false, RELOGIN_INTERVAL_TIME);
        }
        m_reloginGameTimer -= dt;
    }

    private void CloseSocket()
    {
        m_udpClient?.Dispose();
        m_udpClient = null;
    }
}

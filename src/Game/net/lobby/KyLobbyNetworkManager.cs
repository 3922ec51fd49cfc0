using System.Collections;
using System.Net;
using Protocol;

namespace Vandrix;

/// <summary>
/// A lounge's one way to its relay: it sends what heroes do there, and once a frame hands what has come to
/// <see cref="KyLobbyNetworkController"/>, through which the rest of the game uses it.
/// </summary>
public sealed class KyLobbyNetworkManager : Component
{
    /// <summary>Every lounge runs in <see cref="SERVER"/>.</summary>
    public enum Mode { WAIT, CLIENT, HOST, SERVER }

    public enum State { OFFLINE, ONLINE }

    /// <summary>Read by nobody but <see cref="IsDuringRelogin"/>: who has lost the room joins it anew over the lobby's channel.</summary>
    public enum ReloginState { YET, PREPARE, REQUEST }

    private const float HEARTBEAT_TIME_INTERVAL = 1, HEARTBEAT_TIME_ALIVE = 10, RELOGIN_INTERVAL_TIME = 3;

    private readonly RelayClient<lobbydatagram.LbyGame, lobbydatagram.Header, lobbydatagram.LbyData> m_relay;
    private readonly lobbydatagram.LbyData m_heartbeat = MakeData(new lobbybattle.UdpHeartbeat());
    private readonly Dictionary<int, float> m_userHeartbeatTimer = [];
    private Mode m_mode;
    private State m_state;
    private ReloginState m_reloginState;
    private bool m_bSendHeartbeat;

    /// <summary>Unscaled seconds: until another socket may follow, and since the last datagram from the relay.</summary>
    private float m_reloginGameTimer, m_heartbeatTimer;

    public KyLobbyNetworkManager() => m_relay = new(new LoungeEnvelope(), Take);

    public string RoomId => m_relay.Header.roomId;

    /// <summary>Nothing is sent while it is set; what comes still counts.</summary>
    public bool IsPause
    {
        get => m_relay.IsHeld;
        set => m_relay.IsHeld = value;
    }

    public bool IsCountUserHeartbeat { get; set; }

    /// <summary>Those for whom guaranteed datagrams are kept until they have arrived. A lounge waits for nobody.</summary>
    public List<int> RealPlayerIds => m_relay.Receivers;

    public int SendPacketCount => m_relay.Counters.Normal;
    public int SendGuaranteePacketCount => m_relay.Counters.Guaranteed;

    public static lobbydatagram.LbyData MakeData(IMessage<lobbydatagram.LbyData> aData) => lobbydatagram.LbyData.Of(aData);

    public bool IsOnline() => m_state == State.ONLINE;
    public void SetOnline() => m_state = State.ONLINE;
    public bool IsHost() => m_mode == Mode.HOST;
    public bool IsClient() => m_mode == Mode.CLIENT;
    public bool IsServer() => m_mode == Mode.SERVER;

    /// <summary>Whether this client moves what lies about in the lounge.</summary>
    public bool IsHostUser() => IsHostUser(m_relay.OwnId);
    public bool IsHostUser(int aHostId) => aHostId == m_relay.HostId;
    public void ChangeHostUser(int aNewHostUserId) => m_relay.HostId = aNewHostUserId;

    public bool IsGameRoomLost() => m_relay.IsRoomLost;
    public void SetGameRoomLost(bool isLost) => m_relay.IsRoomLost = isLost;
    public bool IsConnectionLost() => m_relay.IsLost;
    public void SetConnectionLost() => m_relay.IsLost = true;

    public bool IsHeartbeatOver() => m_heartbeatTimer > HEARTBEAT_TIME_ALIVE;
    public void ResetHeartbeatTime() => m_heartbeatTimer = 0;
    public void StopSendHeartbeat() => m_bSendHeartbeat = false;

    public void OnPrepareRelogin() => m_reloginState = ReloginState.PREPARE;
    public void OnStartRelogin() => (m_reloginState, m_reloginGameTimer) = (ReloginState.REQUEST, 0);
    public bool IsDuringRelogin() => m_reloginState != ReloginState.YET;

    /// <summary>Datagrams sent, their bytes, datagrams received, their bytes; since the component began.</summary>
    public long[] UdpInfo() => m_relay.Traffic;

    // Numbers of datagrams

    /// <summary>The next datagrams count on from these ids.</summary>
    public void InitSendPacketCount(int aSendPacketCount, int aSendGuaranteePacketCount) =>
        m_relay.Counters = (aSendPacketCount, aSendGuaranteePacketCount);

    /// <summary>What this member says after these ids is new.</summary>
    public void SetReceivedPacketIndex(int aSenderId, int aReceivedPacketIndex, int aReceivedGuaranteePacketIndex) =>
        m_relay.Rewind(aSenderId, aReceivedPacketIndex, aReceivedGuaranteePacketIndex);

    public void ClearReceivedPacketIndex(int aSenderId) => m_relay.Forget(aSenderId);
    public int GetUserPacketCount(int aUserId) => m_relay.CountersOf(aUserId).Normal;
    public int GetUserGuaranteePacketCount(int aUserId) => m_relay.CountersOf(aUserId).Guaranteed;

    /// <param name="value">how often a guaranteed datagram is sent again; 0 for no end</param>
    public void SetPacketResendTimesLimit(int value) => m_relay.Unanswered.Limit = value;
    public void ResetResendPacketCache() => m_relay.Unanswered.Clear();
    public void RemoveSendPacketCacheWithFromId(int aFromUserId) => m_relay.Unanswered.RemoveSentFor(aFromUserId);

    /// <summary>Ends when there is a socket. Until then nothing is sent.</summary>
    public IEnumerator Begin(string aRoomId, int aHostId, int aUserId, int aChatServerId)
    {
        m_relay.ChangeHeader(header => header.Begin(aRoomId, aChatServerId, aUserId));
        m_relay.HostId = aHostId;
        m_relay.IsRoomLost = IsPause = false;
        (m_mode, m_state, m_reloginState) = (Mode.SERVER, State.ONLINE, ReloginState.YET);
        m_bSendHeartbeat = true;
        m_heartbeatTimer = 0;
        yield return m_relay.Connect(static status => status.ChatServerPort);
    }

    /// <summary>Does nothing without a socket, while paused, or when the room is lost.</summary>
    /// <param name="aPacket">a guaranteed one is kept for resending and must not change</param>
    /// <param name="aToId">0 for everybody</param>
    /// <param name="aUserId">on whose behalf; 0 for this client's user</param>
    public void SendPacket(lobbydatagram.LbyData aPacket, bool aIsGuarantee, int aToId, int aUserId) =>
        m_relay.Send(aPacket, aIsGuarantee, aToId, aUserId);

    public void SendHeartBeat() => m_relay.Send(m_heartbeat);

    /// <summary>The settings and the counts of traffic stay.</summary>
    public void Close()
    {
        StopAllRoutines();
        m_relay.Close();
        m_userHeartbeatTimer.Clear();
        (m_mode, m_state, m_reloginState) = (Mode.WAIT, State.OFFLINE, ReloginState.YET);
        m_bSendHeartbeat = IsCountUserHeartbeat = false;
        m_reloginGameTimer = m_heartbeatTimer = 0;
    }

    protected override void StartStep() => KyLobbyNetworkController.SetNetwork(this);

    protected override void FrameStep()
    {
        float dt = Time.UnscaledDelta;
        if (IsOnline()) CountSilence(dt);
        m_relay.HandOver();
        if (IsServer() && m_relay.IsLost) Reconnect(dt);
        if (!IsOnline()) return;
        if (m_bSendHeartbeat && m_relay.SecondsSinceSent > HEARTBEAT_TIME_INTERVAL) SendHeartBeat();
        m_relay.Unanswered.Advance(dt);
    }

    protected override void DestructionStep()
    {
        Close();
        m_relay.Dispose();
    }

    private void Take(lobbydatagram.LbyGame packet, IPEndPoint? sender)
    {
        m_userHeartbeatTimer[packet.header!.senderId] = m_heartbeatTimer = 0;
        KyLobbyNetworkController.ReceivePacket(packet, sender!);
    }

    private void CountSilence(float dt)
    {
        m_relay.CountSinceSent(dt);
        m_heartbeatTimer += dt;
        if (!IsCountUserHeartbeat) return;
        foreach (int userId in RealPlayerIds) m_userHeartbeatTimer[userId] = m_userHeartbeatTimer.GetValueOrDefault(userId) + dt;
    }

    private void Reconnect(float dt)
    {
        if (m_reloginGameTimer <= 0)
        {
            m_relay.Reopen();
            m_reloginGameTimer = RELOGIN_INTERVAL_TIME;
        }
        m_reloginGameTimer -= dt;
    }
}

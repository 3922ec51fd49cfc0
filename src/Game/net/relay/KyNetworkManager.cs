using System.Collections;
using System.Net;
using System.Net.Sockets;

namespace Vandrix;

/// <summary>
/// A battle's one way to the relay server: it sends the battle's messages as encrypted datagrams, and once a frame hands those that
/// have come to <see cref="KyNetworkController"/>, through which the rest of the game uses it.
/// </summary>
public sealed partial class KyNetworkManager : Component
{
    /// <summary>
    /// Every live battle runs in <see cref="SERVER"/>, also for its host and its spectators; nothing enters CLIENT or HOST.
    /// </summary>
    public enum Mode { WAIT, CLIENT, HOST, SERVER, REPLAY, PING }

    public enum State { OFFLINE, ONLINE }

    // Who holds the receive lock may take the send lock, never the other way round.

    /// <summary>Guards all that the sockets' threads read or write, but for what the send lock guards.</summary>
    private readonly Lock m_receiveLockObj = new();

    /// <summary>Guards the header, the packet ids and the bytes being sent.</summary>
    private readonly Lock m_sendLockObj = new();

    private readonly datagram.Header m_gameDataHeader = new();
    private IDatagramSocket? m_udpClient;

    /// <summary>Where the relay listens.</summary>
    private IPEndPoint? m_HostPoint;
    private Mode m_mode;
    private State m_state;
    private int m_playerUserId, m_HostUserId;

    // Who has begun: a player or a spectator.
    private structure.Player? m_playerInfo;
    private structure.Profile? m_audienceInfo;

    /// <summary>Nothing is sent while it is set.</summary>
    internal bool m_isGameRoomLost;

    public KyNetworkManager() => m_sendPacketChache = new ResendCache<datagram.Data>(ResendPacket, CountGivenUp);

    public string RoomId => m_gameDataHeader.battleId;
    public common.BattleType BattleType => m_gameDataHeader.battleType;
    public bool IsCustomBattle => BattleType == common.BattleType.BATTLE_TYPE_CUSTOM;

    /// <summary>Tells a routine of another component, which closing cannot stop, that its battle is over.</summary>
    internal int TimesClosed { get; private set; }

    private bool IsSpectator => m_audienceInfo is not null;

    public bool IsClient() => m_mode == Mode.CLIENT;
    public bool IsHost() => m_mode == Mode.HOST;
    public bool IsServer() => m_mode == Mode.SERVER;
    public bool IsReplay() => m_mode == Mode.REPLAY;
    public bool IsOnline() => m_state == State.ONLINE;
    public bool IsHostUser() => IsHostUser(m_playerUserId);
    public bool IsHostUser(int aHostId) => aHostId == m_HostUserId;

    /// <summary>Datagrams sent, their bytes, datagrams received, their bytes; since the component began.</summary>
    public long[] UdpInfo()
    {
        lock (m_receiveLockObj) lock (m_sendLockObj) return [sndCnt, sndSize, rcvCnt, rcvSize];
    }

    public void SetHeaderPlayerState(structure.HeaderPlayerState aState)
    {
        lock (m_sendLockObj) m_gameDataHeader.playerState = aState;
    }

    protected override void StartStep() => KyNetworkController.SetNetwork(this);

    /// <summary>Ends when there is a socket for the battle. <see cref="SendJoinGame"/> comes next.</summary>
    /// <param name="aBattleServerId">0 for the relay of the game server itself</param>
    /// <param name="aPort">0 for the usual one</param>
    public IEnumerator Begin(
        structure.Player aPlayer, string aBattleId, int aHostId, int aBattleServerId, int aPort, common.BattleType aBattleType)
    {
        lock (m_receiveLockObj)
        {
            (m_playerInfo, m_audienceInfo) = (aPlayer, null);
            GoOnline(aPlayer.user!.userId, aBattleId, aHostId, aBattleServerId, aBattleType);
            SetHeaderPlayerState(structure.HeaderPlayerState.LOADING);
        }
        (m_isResendOver, m_resendOverCount) = (false, 0);
        yield return Connect(aBattleServerId, aPort);
    }

    /// <summary><see cref="Begin"/> for a spectator. <see cref="SendJoinGameAudience"/> comes next.</summary>
    public IEnumerator BeginAudience(
        structure.Profile aProfile, string aBattleId, int aHostId, int aBattleServerId, int aPort, common.BattleType aBattleType)
    {
        lock (m_receiveLockObj)
        {
            (m_playerInfo, m_audienceInfo) = (null, aProfile);
            GoOnline(aProfile.userId, aBattleId, aHostId, aBattleServerId, aBattleType);
        }
        yield return Connect(aBattleServerId, aPort);
    }

    private void GoOnline(int ownId, string battleId, int hostId, int serverId, common.BattleType type)
    {
        lock (m_sendLockObj) m_gameDataHeader.Begin(battleId, type, serverId, ownId);
        (m_playerUserId, m_HostUserId) = (ownId, hostId);
        (m_mode, m_state) = (Mode.SERVER, State.ONLINE);
        (m_isGameRoomLost, m_suspendCount) = (false, 0);
        (m_bSendHeartbeat, m_isEnableRefusalHostCheck) = (true, false);
        ResetHeartbeatTime();
    }

    private IEnumerator Connect(int serverId, int port)
    {
        int timesClosed = TimesClosed;
        yield return RelayWaits.ServerAddress();
        if (TimesClosed != timesClosed) yield break;
        KyGameStatus status = KyGameStatus.Instance;
        Aim(serverId == 0 ? status.GameServerPort : port != 0 ? port : status.BattleServerPort);
        OpenUnlessOpen();
    }

    private void Aim(int port)
    {
        lock (m_receiveLockObj) m_HostPoint = new IPEndPoint(IPAddress.Parse(KyGameStatus.Instance.ServerAddress), port);
    }

    /// <summary>A measurement leaves its socket to the next one, and to the battle.</summary>
    private void OpenUnlessOpen()
    {
        lock (m_receiveLockObj)
        {
            if (m_udpClient is not null) return;
            m_udpClient = CreateUdpClient();
            ForgetLoss();
        }
    }

    private IDatagramSocket CreateUdpClient() => Datagrams.Open(m_HostPoint!.Address, this);

    protected override void FrameStep()
    {
        float dt = Time.UnscaledDelta;
        lock (m_receiveLockObj)
        {
            if (IsOnline()) CountSilence(dt);
            if (IsReplay()) ReplayReceivePacket(dt);
            HandOver();
            if (IsServer()) CheckHostRefusal();
            if (IsServer() && m_isConnectionLost) Relogin(dt);
        }
        if (!IsOnline()) return;
        if (m_bSendHeartbeat) KeepAlive(dt);
        if (!IsSilent() && !m_isConnectionLost) m_sendPacketChache.Advance(dt);
    }

    /// <summary>
    /// Ends whatever runs. The settings, <see cref="IsResendOver"/>, the last measurement and the counts of traffic stay.
    /// </summary>
    public void Close()
    {
        EndPing();
        StopAllRoutines();
        TimesClosed++;
        lock (m_receiveLockObj)
        {
            CloseSockets();
            m_mode = Mode.WAIT;
            m_state = State.OFFLINE;
            m_isGameRoomLost = false;
            m_HostPoint = null;
            m_playerInfo = null;
            m_audienceInfo = null;
            m_playerUserId = 0;
            m_HostUserId = 0;
            lock (m_sendLockObj)
            {
                m_gameDataHeader.Close();
                m_sendPacketCount = m_sendGuaranteePacketCount = 0;
            }
            m_receivedPacketList.Clear();
            m_handedOver.Clear();
            m_filter.Clear();
            m_sendPacketChache.Clear();
            ResetPeers();
            ResetJoin();
            ResetHeartbeats();
            ResetReplay();
        }
    }

    private void CloseSockets()
    {
        CloseSocket(ref m_udpClient);
        CloseSocket(ref m_reloginClient);
    }

    private static void CloseSocket(ref IDatagramSocket? socket)
    {
        socket?.Dispose();
        socket = null;
    }

    protected override void DestructionStep()
    {
        Close();
        m_sendCodec.Dispose();
        m_receiveCodec.Dispose();
    }
}

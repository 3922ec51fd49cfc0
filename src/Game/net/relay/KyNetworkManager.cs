using System.Collections;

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

    private readonly RelayClient<datagram.GameData, datagram.Header, datagram.Data> m_relay;
    private Mode m_mode;
    private State m_state;

    // Who has begun: a player or a spectator.
    private structure.Player? m_playerInfo;
    private structure.Profile? m_audienceInfo;

    public KyNetworkManager() => m_relay = new(new BattleEnvelope(), Take, CountGivenUp);

    public string RoomId => m_relay.Header.battleId;
    public common.BattleType BattleType => m_relay.Header.battleType;
    public bool IsCustomBattle => BattleType == common.BattleType.BATTLE_TYPE_CUSTOM;

    /// <summary>Tells a routine of another component, which closing cannot stop, that its battle is over.</summary>
    internal int TimesClosed => m_relay.TimesClosed;

    /// <summary>Nothing is sent while it is set.</summary>
    internal bool m_isGameRoomLost
    {
        get => m_relay.IsRoomLost;
        set => m_relay.IsRoomLost = value;
    }

    private bool IsSpectator => m_audienceInfo is not null;

    public bool IsClient() => m_mode == Mode.CLIENT;
    public bool IsHost() => m_mode == Mode.HOST;
    public bool IsServer() => m_mode == Mode.SERVER;
    public bool IsReplay() => m_mode == Mode.REPLAY;
    public bool IsOnline() => m_state == State.ONLINE;
    public bool IsHostUser() => IsHostUser(m_relay.OwnId);
    public bool IsHostUser(int aHostId) => aHostId == m_relay.HostId;

    /// <summary>Datagrams sent, their bytes, datagrams received, their bytes; since the component began.</summary>
    public long[] UdpInfo() => m_relay.Traffic;

    /// <summary>Datagrams received and kept from the game; since the component began.</summary>
    public long GetDropCount(DropReason reason) => m_relay.GetDropCount(reason);

    public void SetHeaderPlayerState(structure.HeaderPlayerState aState) => m_relay.ChangeHeader(header => header.playerState = aState);

    protected override void StartStep() => KyNetworkController.SetNetwork(this);

    /// <summary>Ends when there is a socket for the battle. <see cref="SendJoinGame"/> comes next.</summary>
    /// <param name="aBattleServerId">0 for the relay of the game server itself</param>
    /// <param name="aPort">0 for the usual one</param>
    public IEnumerator Begin(
        structure.Player aPlayer, string aBattleId, int aHostId, int aBattleServerId, int aPort, common.BattleType aBattleType)
    {
        (m_playerInfo, m_audienceInfo) = (aPlayer, null);
        GoOnline(aPlayer.user!.userId, aBattleId, aHostId, aBattleServerId, aBattleType);
        SetHeaderPlayerState(structure.HeaderPlayerState.LOADING);
        (m_isResendOver, m_resendOverCount) = (false, 0);
        yield return Connect(aBattleServerId, aPort);
    }

    /// <summary><see cref="Begin"/> for a spectator. <see cref="SendJoinGameAudience"/> comes next.</summary>
    public IEnumerator BeginAudience(
        structure.Profile aProfile, string aBattleId, int aHostId, int aBattleServerId, int aPort, common.BattleType aBattleType)
    {
        (m_playerInfo, m_audienceInfo) = (null, aProfile);
        GoOnline(aProfile.userId, aBattleId, aHostId, aBattleServerId, aBattleType);
        yield return Connect(aBattleServerId, aPort);
    }

    private void GoOnline(int ownId, string battleId, int hostId, int serverId, common.BattleType type)
    {
        m_relay.ChangeHeader(header => header.Begin(battleId, type, serverId, ownId));
        (m_relay.HostId, m_relay.IsSpectator) = (hostId, IsSpectator);
        (m_mode, m_state) = (Mode.SERVER, State.ONLINE);
        (m_isGameRoomLost, m_suspendCount) = (false, 0);
        (m_bSendHeartbeat, m_isEnableRefusalHostCheck) = (true, false);
        ResetHeartbeatTime();
        ForgetLoss();
    }

    private IEnumerator Connect(int serverId, int port) =>
        m_relay.Connect(status => serverId == 0 ? status.GameServerPort : port != 0 ? port : status.BattleServerPort);

    protected override void FrameStep()
    {
        float dt = Time.UnscaledDelta;
        if (IsOnline()) CountSilence(dt);
        if (IsReplay()) ReplayReceivePacket(dt);
        if (IsServer() && m_relay.IsLost) m_isConnectionLost = m_isReturnFromSuspend = true;
        m_relay.HandOver();
        if (IsServer()) CheckHostRefusal();
        if (IsServer() && m_isConnectionLost) Relogin(dt);
        if (!IsOnline()) return;
        if (m_bSendHeartbeat) KeepAlive(dt);
        if (!IsSilent() && !m_isConnectionLost) m_relay.Unanswered.Advance(dt);
    }

    /// <summary>
    /// Ends whatever runs. The settings, <see cref="IsResendOver"/>, the last measurement and the counts of traffic stay.
    /// </summary>
    public void Close()
    {
        EndPing();
        StopAllRoutines();
        m_relay.Close();
        (m_mode, m_state) = (Mode.WAIT, State.OFFLINE);
        (m_playerInfo, m_audienceInfo) = (null, null);
        ResetPeers();
        ResetJoin();
        ResetHeartbeats();
        ResetReplay();
    }

    protected override void DestructionStep()
    {
        Close();
        m_relay.Dispose();
    }
}

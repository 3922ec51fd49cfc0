using System.Collections;
using battle;

namespace Vandrix;

// Joining the battle's room, and joining it again over a new socket when the connection is lost.
public sealed partial class KyNetworkManager
{
    /// <summary>
    /// How far a player is in taking the hero back from the computer: not at all; the battle has to start it, and no requests go out
    /// until then; the battle has started it.
    /// </summary>
    public enum ReloginState { YET, PREPARE, REQUEST }

    private const float RELOGIN_INTERVAL_TIME = 1, JoinInterval = 1;

    /// <summary>Requests over one socket before another one, with another port, is tried.</summary>
    private const int RELOGIN_RECREATE_COUNT = 3;
    private const int JoinRepeatsUntilLost = 5;

    private ReqJoinGame? m_joinGamePacket;
    private ReqJoinGameAudience? m_joinGameAudiencePacket;

    /// <summary>Runs until the game has been given an answer to its join.</summary>
    private Routine? m_crSendJoinGame;

    private ReloginState m_reloginState;

    /// <summary>Seconds until the next request.</summary>
    private float m_reloginGameTimer;
    private int m_reloginCount;
    private bool m_isConnectionLost, m_isReturnFromSuspend;

    /// <summary>This frame has brought the news that the computer plays the hero.</summary>
    private bool m_isReplacedNow;

    public bool IsConnectionLost() => m_isConnectionLost;
    public bool IsDuringRelogin() => m_reloginState != ReloginState.YET;

    /// <param name="aBotPlayers">the computer players that this client runs</param>
    public void SendJoinGame(int aHostId, List<structure.Player>? aBotPlayers)
    {
        m_joinGamePacket = new ReqJoinGame { player = KyNetworkUtility.ConvertPlayerToBattleRoomPlayer(m_playerInfo!, false, aHostId) };
        foreach (structure.Player bot in aBotPlayers ?? [])
            m_joinGamePacket.botPlayer.Add(KyNetworkUtility.ConvertPlayerToBattleRoomPlayer(bot, true, aHostId));
        WriteCounters(m_joinGamePacket.player);
        Join(MakeData(m_joinGamePacket));
    }

    public void SendJoinGameAudience()
    {
        m_joinGameAudiencePacket = new ReqJoinGameAudience
        {
            audience = KyNetworkUtility.ConvertProfileToBattleRoomAudience(m_audienceInfo!),
        };
        Join(MakeData(m_joinGameAudiencePacket));
    }

    public void ChangeHostUser(int userId)
    {
        m_relay.HostId = userId;
        if (m_joinGamePacket is not null) m_joinGamePacket.player!.localHostId = userId;
    }

    /// <summary>The client leaves its socket and joins again.</summary>
    public void SetConnectionLost() => m_isConnectionLost = true;

    public void OnPrepareRelogin() => m_reloginState = ReloginState.PREPARE;

    public void OnStartRelogin() => (m_reloginState, m_reloginGameTimer, m_reloginCount) = (ReloginState.REQUEST, 0, 0);

    private void WriteCounters(structure.BattleRoomPlayer player) =>
        (player.packetId, player.guaranteePacketId) = m_relay.Counters;

    private void Join(datagram.Data request)
    {
        m_relay.Send(request);
        StopRoutine(m_crSendJoinGame);
        m_crSendJoinGame = StartRoutine(StateSendJoinGame(request));
    }

    private IEnumerator StateSendJoinGame(datagram.Data packet)
    {
        for (int repeats = 0; ;)
        {
            yield return RelayWaits.Seconds(JoinInterval);
            m_relay.Send(packet);
            if (!m_relay.IsOpen || m_relay.IsHeld || ++repeats < JoinRepeatsUntilLost) continue;
            SetConnectionLost();
            repeats = 0;
        }
    }

    /// <summary>In each frame in which the connection is lost. The new socket holds all else until it has joined.</summary>
    private void Relogin(float dt)
    {
        bool isUsedUp = m_reloginGameTimer <= 0 && m_reloginCount >= RELOGIN_RECREATE_COUNT;
        if (!m_relay.IsHeld || m_relay.IsLost || isUsedUp)
        {
            m_relay.Reopen();
            m_relay.IsHeld = true;
            (m_reloginGameTimer, m_reloginCount) = (0, 0);
        }

        bool isReplacedNow = m_isReplacedNow;
        m_isReplacedNow = false;
        if (m_reloginState == ReloginState.PREPARE)
        {
            if (isReplacedNow) KyNetworkController.StartRelogin(m_relay.HostId);
        }
        else if (m_reloginGameTimer > 0) m_reloginGameTimer -= dt;
        else
        {
            SendReloginPacket();
            m_reloginGameTimer = RELOGIN_INTERVAL_TIME;
            m_reloginCount++;
        }
    }

    private void SendReloginPacket()
    {
        if (KyBattleController.IsReceivedGameEnd) return;
        if (m_joinGamePacket is not null)
        {
            m_joinGamePacket.isReturnFromSuspend = m_isReturnFromSuspend;
            WriteCounters(m_joinGamePacket.player!);
            m_relay.Send(MakeData(m_joinGamePacket), isUrgent: true);
        }
        else if (m_joinGameAudiencePacket is not null) m_relay.Send(MakeData(m_joinGameAudiencePacket), isUrgent: true);
    }

    /// <summary>While the connection is lost.</summary>
    /// <returns>whether it was an answer to a join that the game need not hear of</returns>
    private bool TakeReloginAnswer(datagram.Data data)
    {
        switch (data.resJoinGame?.result)
        {
            case null:
                if (data.resJoinGameAudience is null) return false;
                Reconnect();
                break;
            case ResJoinGame.ResultType.SUCCESS:
                Reconnect();
                m_isReturnFromSuspend = false;
                break;
            case ResJoinGame.ResultType.ALTERNATIVE:
                if (m_reloginState == ReloginState.YET) (m_reloginState, m_isReplacedNow) = (ReloginState.PREPARE, true);
                m_isReturnFromSuspend = false;
                break;
            case ResJoinGame.ResultType.ALT_FIRST_LOGIN or ResJoinGame.ResultType.ALREADY_START_BATTLE when m_crSendJoinGame is { IsRunning: true }:
                Reconnect();        // the game still waits for this answer, and goes on as if it had come in time
                return false;
        }
        return true;
    }

    /// <summary>The answer may have reached the old socket in the last moment: then that one stays, if it is any good.</summary>
    private void Reconnect()
    {
        if (!m_relay.IsLost) EndRelogin();
    }

    private void EndRelogin()
    {
        m_relay.IsHeld = false;
        m_isConnectionLost = false;
        m_isReplacedNow = false;
        m_reloginState = ReloginState.YET;
        m_reloginGameTimer = 0;
        m_reloginCount = 0;
    }

    private void ForgetLoss()
    {
        EndRelogin();
        m_isReturnFromSuspend = false;
    }

    private void ResetJoin()
    {
        ForgetLoss();
        (m_joinGamePacket, m_joinGameAudiencePacket, m_crSendJoinGame) = (null, null, null);
    }
}

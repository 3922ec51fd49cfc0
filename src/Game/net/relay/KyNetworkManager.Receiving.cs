/*
 * Sorts each datagram that the relay client hands over, Take being the handler that the
 * constructor gives it. Take first offers the message to TakeForItself, which keeps
 * acknowledgements and, while the connection is lost, relogin answers. The others pass through
 * TakeNote and HearFrom before KyNetworkController gets them.
 */
using System.Net;

namespace Vandrix;

// What has come, on its way to the game.
public sealed partial class KyNetworkManager
{
    private void Take(datagram.GameData packet, IPEndPoint? sender)
    {
        (datagram.Header header, datagram.Data data) = (packet.header!, packet.data!);
        if (TakeForItself(header, data))
        {
            ResetHeartbeatTime();
            return;
        }
        TakeNote(data);
        HearFrom(header.senderId, sender);
        KyNetworkController.ReceivePacket(packet, sender);
    }

    /// <returns>whether the message is none of the game's business</returns>
    private bool TakeForItself(datagram.Header header, datagram.Data data)
    {
        if (m_isConnectionLost && TakeReloginAnswer(data)) return true;
        if (data.ntfReceived is not { } acknowledgement) return false;
        m_relay.Unanswered.Acknowledge(header.toId, acknowledgement.packetId, header.userId);
        return true;
    }

    /// <summary>
    /// Runs before the game sees the message, which is passed on whichever branch is taken. At most
    /// one branch acts, so a return answer that AllowReturn refuses leaves the counters as they
    /// were.
    /// </summary>
    private void TakeNote(datagram.Data data)
    {
        if (data.resJoinGame is not null || data.resJoinGameAudience is not null) StopRoutine(m_crSendJoinGame);
        else if (data.pshGameLost is not null) m_isGameRoomLost = true;
        else if (data.resPlayerReturn is { } welcome && SoundDatagrams.AllowReturn(welcome))
            m_relay.RaiseCounters(welcome.packetIndex, welcome.guaranteePacketIndex);
        else if (data.pshSyncGame is not null) m_receiveSyncGameTimer = 0;
        else if (data.pshTimeOut is not null) m_isReturnFromSuspend = false;
    }
}

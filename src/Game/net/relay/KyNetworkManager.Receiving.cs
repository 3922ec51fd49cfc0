using System.Net;
using System.Net.Sockets;

namespace Vandrix;

// From the socket to the game: its thread decodes, filters and acknowledges, the main thread hands over.
public sealed partial class KyNetworkManager : IDatagramReceiver
{
    /// <param name="sender">none in a replay</param>
    public readonly record struct ReceivePacket(datagram.GameData packet, IPEndPoint? sender);

    /// <summary>What ten players say in several seconds.</summary>
    private const int MostWaiting = 2000;

    private readonly PacketCodec m_receiveCodec = new();
    private readonly long[] m_dropped = new long[Enum.GetValues<DropReason>().Length];

    /// <summary>What waits for the next frame, and what this frame has taken.</summary>
    private List<ReceivePacket> m_receivedPacketList = [], m_handedOver = [];
    private long rcvCnt, rcvSize;

    /// <summary>Since the component began.</summary>
    public long GetDropCount(DropReason reason)
    {
        lock (m_receiveLockObj) return m_dropped[(int)reason];
    }

    void IDatagramReceiver.Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender)
    {
        lock (m_receiveLockObj)
        {
            if (socket != m_udpClient && socket != m_reloginClient) return;        // closed while this waited for the lock
            rcvCnt++;
            rcvSize += datagram.Length;
            ReceiveGameData(datagram, sender);
        }
    }

    bool IDatagramReceiver.Fail(IDatagramSocket socket, SocketError problem)
    {
        if (problem != SocketError.NotConnected) return true;
        LoseConnection(socket);
        return false;
    }

    private void ReceiveGameData(ReadOnlySpan<byte> bytes, IPEndPoint sender)
    {
        if (!sender.Equals(m_HostPoint))
        {
            Drop(DropReason.ForeignSender);
            return;
        }
        datagram.GameData? packet = m_receiveCodec.Decode<datagram.GameData>(bytes);
        if (packet is not { header: { } header, data: { } data })
        {
            Drop(DropReason.Unreadable);
            Log.Error(
                $"A datagram of the relay is dropped: {(packet is null ? m_receiveCodec.Problem : "it lacks its header or its body")}.");
        }
        else if (header.battleId != RoomId) Drop(DropReason.OtherRoom);
        else if (!SoundDatagrams.Allow(m_receiveCodec.Extent, header.packetId)) Drop(DropReason.Absurd);
        else if (m_receivedPacketList.Count >= MostWaiting) Drop(DropReason.Flood);
        else if (Passes(header, data, sender)) m_receivedPacketList.Add(new ReceivePacket(packet, sender));
    }

    private bool Passes(datagram.Header header, datagram.Data data, IPEndPoint sender)
    {
        int from = header.GetSender();
        if (from == 0 || !(IsOnline() || data.resLoginGame is not null))
        {
            if (header.isGuarantee) Acknowledge(from, header.packetId, header.toId, sender);
            return true;
        }
        if (header.isGuarantee) return !_checkReceivedGuaranteePacket(from, header.packetId, header.toId, sender);
        if (data.ntfReceived is not null || data.resPing is not null) return true;
        if (data.mltCheckArrivalTime is { } probe) probe.requestReceiveTime = PacketArrivalTimeReportManager.nowTimeMillis;
        return !_checkReceivedPacket(from, header.packetId, data.protocolId);
    }

    private void Drop(DropReason reason) => m_dropped[(int)reason]++;

    /// <summary>A handler that closes the client empties the list, and so ends the loop.</summary>
    private void HandOver()
    {
        (m_handedOver, m_receivedPacketList) = (m_receivedPacketList, m_handedOver);
        for (int i = 0; i < m_handedOver.Count; i++)
        {
            (datagram.GameData packet, IPEndPoint? sender) = m_handedOver[i];
            if (TakeForItself(packet.header!, packet.data!))
            {
                ResetHeartbeatTime();
                continue;
            }
            TakeNote(packet.data!);
            try { KyNetworkController.ReceivePacket(packet, sender); }
            catch (Exception e) { Log.Uncaught(e, this); }        // any peer can send what a handler chokes on
            if (m_handedOver.Count > 0) HearFrom(packet.header!.senderId, sender);
        }
        m_handedOver.Clear();
    }

    /// <returns>whether the message is none of the game's business</returns>
    private bool TakeForItself(datagram.Header header, datagram.Data data)
    {
        if (m_isConnectionLost && TakeReloginAnswer(data)) return true;
        if (data.ntfReceived is not { } acknowledgement) return false;
        m_sendPacketChache.Acknowledge(header.toId, acknowledgement.packetId, header.userId);
        return true;
    }

    private void TakeNote(datagram.Data data)
    {
        if (data.resJoinGame is not null || data.resJoinGameAudience is not null) StopRoutine(m_crSendJoinGame);
        else if (data.pshGameLost is not null) m_isGameRoomLost = true;
        else if (data.resPlayerReturn is { } welcome && SoundDatagrams.AllowReturn(welcome))
            RaiseCounters(welcome.packetIndex, welcome.guaranteePacketIndex);
        else if (data.pshSyncGame is not null) m_receiveSyncGameTimer = 0;
        else if (data.pshTimeOut is not null) m_isReturnFromSuspend = false;
    }
}

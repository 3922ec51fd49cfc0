using System.Net;
using System.Net.Sockets;
using lobbybattle;

namespace Vandrix;

// From the socket to the game: its thread decodes, filters and acknowledges, the main thread hands over.
public sealed partial class KyLobbyNetworkManager : IDatagramReceiver
{
    public readonly record struct ReceivePacket(lobbydatagram.LbyGame packet, IPEndPoint sender);

    /// <summary>What a full lounge says in several seconds.</summary>
    private const int MostWaiting = 4000;

    private readonly PacketCodec m_receiveCodec = new();
    private readonly DuplicateFilter m_filter = new();

    /// <summary>What waits for the next frame, and what this frame has taken.</summary>
    private List<ReceivePacket> m_receivedPacketList = [], m_handedOver = [];
    private long rcvCnt, rcvSize;

    /// <summary>What this member says after these ids is new.</summary>
    public void SetReceivedPacketIndex(int aSenderId, int aReceivedPacketIndex, int aReceivedGuaranteePacketIndex)
    {
        lock (m_receiveLockObj) m_filter.Rewind(aSenderId, aReceivedPacketIndex, aReceivedGuaranteePacketIndex);
    }

    public void ClearReceivedPacketIndex(int aSenderId)
    {
        lock (m_receiveLockObj) m_filter.Forget(aSenderId);
    }

    public int GetUserPacketCount(int aUserId)
    {
        lock (m_receiveLockObj) return m_filter.HighestNormal(aUserId);
    }

    public int GetUserGuaranteePacketCount(int aUserId)
    {
        lock (m_receiveLockObj) return m_filter.HighestGuaranteed(aUserId);
    }

    void IDatagramReceiver.Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender)
    {
        lock (m_receiveLockObj)
        {
            if (socket != m_udpClient) return;              // closed while this waited for the lock
            (rcvCnt, rcvSize) = (rcvCnt + 1, rcvSize + datagram.Length);
            if (!sender.Equals(m_HostPoint) || m_receivedPacketList.Count >= MostWaiting) return;
            lobbydatagram.LbyGame? packet = m_receiveCodec.Decode<lobbydatagram.LbyGame>(datagram);
            if (packet is not { header: { } header, data: { } data })
            {
                string problem = packet is null ? m_receiveCodec.Problem : "it lacks its header or its body";
                Log.Error($"A datagram of the lounge's relay is dropped: {problem}.");
            }
            else if (header.roomId == RoomId && SoundDatagrams.Allow(m_receiveCodec.Extent, header.packetId) && Passes(header, data))
                m_receivedPacketList.Add(new ReceivePacket(packet, sender));
        }
    }

    bool IDatagramReceiver.Fail(IDatagramSocket socket, SocketError problem)
    {
        if (problem != SocketError.NotConnected) return true;
        LoseConnection(socket);
        return false;
    }

    /// <summary>Every guaranteed datagram is acknowledged, also one that has come before or is for somebody else.</summary>
    private bool Passes(lobbydatagram.Header header, lobbydatagram.LbyData data)
    {
        int from = header.GetSender();
        if (header.isGuarantee)
            SendPacket(MakeData(new UdpReceived { packetId = header.packetId }), false, 0, header.toId);
        if (from == 0) return true;
        if (!header.isGuarantee) return m_filter.PassNormal(from, header.packetId, data.protocolId);
        bool isForUs = header.toId == 0 || header.toId == m_playerUserId || KyBattleController.IsReplayOrSpectate();
        return isForUs && m_filter.PassGuaranteed(from, header.packetId);
    }

    /// <summary>A handler that closes the client empties the list, and so ends the loop.</summary>
    private void HandOver()
    {
        (m_handedOver, m_receivedPacketList) = (m_receivedPacketList, m_handedOver);
        for (int i = 0; i < m_handedOver.Count; i++)
        {
            (lobbydatagram.LbyGame packet, IPEndPoint sender) = m_handedOver[i];
            try { KyLobbyNetworkController.ReceivePacket(packet, sender); }
            catch (Exception e) { Log.Uncaught(e, this); }        // any member can send what a handler chokes on
            m_userHeartbeatTimer[packet.header!.senderId] = m_heartbeatTimer = 0;
        }
        m_handedOver.Clear();
    }
}

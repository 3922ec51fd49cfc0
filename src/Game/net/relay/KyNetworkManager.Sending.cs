using System.Net;
using System.Net.Sockets;
using Protocol;

namespace Vandrix;

// From a message to the socket.
public sealed partial class KyNetworkManager
{
    private readonly PacketCodec m_sendCodec = new();

    // PERF: a normal datagram is encoded at once and then forgotten, so all use the same envelopes. The inner one is the main thread's.
    private readonly datagram.GameData m_outgoing = new();
    private readonly datagram.Data m_normalData = new();

    /// <summary>The last packet id used, of each kind.</summary>
    internal int m_sendPacketCount, m_sendGuaranteePacketCount;
    private long sndCnt, sndSize;

    public static datagram.Data MakeData(IMessage<datagram.Data> aData) => datagram.Data.Of(aData);

    /// <summary>Does nothing without a socket, or when the room is lost.</summary>
    /// <param name="aPacket">a guaranteed one is kept for resending and must not change</param>
    /// <param name="aToId">0 for everybody</param>
    /// <param name="aUserId">on whose behalf; 0 for this client's user</param>
    public void SendPacket(datagram.Data aPacket, bool aIsGuarantee, int aToId, int aUserId) =>
        Send(m_udpClient, aPacket, aIsGuarantee, aToId, aUserId, IsServer() ? m_HostPoint : null);

    public void SendPacket(datagram.Data aPacket, IPEndPoint aPoint, bool aIsGuarantee, int aUserId) =>
        Send(m_udpClient, aPacket, aIsGuarantee, 0, aUserId, aPoint);

    private void SendNormal(IMessage<datagram.Data> message, int toId = 0, int userId = 0)
    {
        int id = m_normalData.protocolId = message.GetMessageId();
        m_normalData.Set(id, (Record)message);
        try { SendPacket(m_normalData, false, toId, userId); }
        finally { m_normalData.Set(id, null); }
    }

    private void SendGuaranteed(IMessage<datagram.Data> message, int userId) => SendPacket(MakeData(message), true, 0, userId);

    /// <summary>What is meant for the relay itself, in any mode.</summary>
    private void SendToRelay(datagram.Data data)
    {
        if (m_HostPoint is { } relay) SendPacket(data, relay, false, 0);
    }

    /// <param name="point">none: straight to the registered peers whom it concerns</param>
    private void Send(IDatagramSocket? socket, datagram.Data data, bool isGuarantee, int toId, int userId, IPEndPoint? point)
    {
        if (socket is null || m_isGameRoomLost) return;
        SocketError result;
        lock (m_sendLockObj)
        {
            CreateGamePacket(data, isGuarantee, toId, userId);
            result = BeginSend(socket, data, point);
        }
        SendCallback(socket, result);
    }

    private void CreateGamePacket(datagram.Data data, bool isGuarantee, int toId, int userId)
    {
        int packetId = isGuarantee ? ++m_sendGuaranteePacketCount : ++m_sendPacketCount;
        m_gameDataHeader.Stamp(packetId, isGuarantee, toId, userId, m_HostUserId);
        if (isGuarantee) AddSendPacketCache(data, packetId, m_gameDataHeader.userId, toId, m_gameDataHeader.senderId);
    }

    /// <summary>
    /// Under the send lock, with the header stamped. Sockets do not wait, so the lock is short and the bytes need no copy.
    /// </summary>
    private SocketError BeginSend(IDatagramSocket socket, datagram.Data data, IPEndPoint? point)
    {
        (m_outgoing.header, m_outgoing.data) = (m_gameDataHeader, data);
        ReadOnlySpan<byte> bytes = m_sendCodec.Encode(m_outgoing);
        sndCnt++;
        sndSize += bytes.Length;
        if (point is null) return SendToPeers(socket, bytes, m_gameDataHeader.toId);
        // The relay takes no acknowledgement for a sign of life, and a fallen hero has nothing else to send.
        if (point.Equals(m_HostPoint) && data.ntfReceived is null) m_sendHeartBeatTimer = 0;
        return socket.Send(bytes, point);
    }

    private SocketError SendToPeers(IDatagramSocket socket, ReadOnlySpan<byte> bytes, int toId)
    {
        if (toId != 0) return FindUserInfoByUserId(toId) is { } addressee ? socket.Send(bytes, addressee.end_point) : SocketError.Success;
        SocketError result = SocketError.Success;
        foreach (UserInfo peer in m_peerList)
            if (!IPAddress.IsLoopback(peer.end_point.Address)
                && socket.Send(bytes, peer.end_point) is not SocketError.Success and var problem)
                result = problem;
        return result;
    }

    /// <summary>Outside the send lock. Any other failure costs just the datagram.</summary>
    private void SendCallback(IDatagramSocket socket, SocketError result)
    {
        switch (result)
        {
            case SocketError.NotConnected:
                LoseConnection(socket);
                break;
            case SocketError.Disconnecting:
                Interlocked.Increment(ref m_errorCountForPing);
                break;
            case SocketError.OperationAborted:
                lock (m_receiveLockObj)
                {
                    if (socket == m_udpClient) m_udpClient = null;
                    if (socket == m_reloginClient) m_reloginClient = null;
                }
                break;
        }
    }
}

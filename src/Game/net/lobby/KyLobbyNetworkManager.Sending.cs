using System.Net;
using System.Net.Sockets;
using lobbybattle;
using Protocol;

namespace Vandrix;

// From a message to the socket.
public sealed partial class KyLobbyNetworkManager
{
    private readonly PacketCodec m_sendCodec = new();
    private readonly lobbydatagram.LbyGame m_outgoing = new();
    private readonly lobbydatagram.LbyData m_heartbeat = MakeData(new UdpHeartbeat());
    private readonly ResendCache<lobbydatagram.LbyData> m_sendPacketChache;

    /// <summary>The last packet id used, of each kind.</summary>
    private int m_sendPacketCount, m_sendGuaranteePacketCount;
    private long sndCnt, sndSize;

    public int SendPacketCount => m_sendPacketCount;
    public int SendGuaranteePacketCount => m_sendGuaranteePacketCount;

    public static lobbydatagram.LbyData MakeData(IMessage<lobbydatagram.LbyData> aData) => lobbydatagram.LbyData.Of(aData);

    /// <summary>The next datagrams count on from these ids.</summary>
    public void InitSendPacketCount(int aSendPacketCount, int aSendGuaranteePacketCount)
    {
        lock (m_sendLockObj) (m_sendPacketCount, m_sendGuaranteePacketCount) = (aSendPacketCount, aSendGuaranteePacketCount);
    }

    /// <param name="value">how often a guaranteed datagram is sent again; 0 for no end</param>
    public void SetPacketResendTimesLimit(int value) => m_sendPacketChache.Limit = value;
    public void ResetResendPacketCache() => m_sendPacketChache.Clear();
    public void RemoveSendPacketCacheWithFromId(int aFromUserId) => m_sendPacketChache.RemoveSentFor(aFromUserId);

    /// <summary>Does nothing without a socket, while paused, or when the room is lost.</summary>
    /// <param name="aPacket">a guaranteed one is kept for resending and must not change</param>
    /// <param name="aToId">0 for everybody</param>
    /// <param name="aUserId">on whose behalf; 0 for this client's user</param>
    public void SendPacket(lobbydatagram.LbyData aPacket, bool aIsGuarantee, int aToId, int aUserId)
    {
        if (m_udpClient is not { } socket || m_HostPoint is not { } relay || m_isGameRoomLost || IsPause) return;
        SocketError result;
        lock (m_sendLockObj)
        {
            int packetId = aIsGuarantee ? ++m_sendGuaranteePacketCount : ++m_sendPacketCount;
            m_LbyGameHeader.Stamp(packetId, aIsGuarantee, aToId, aUserId, m_HostUserId);
            if (aIsGuarantee)
                m_sendPacketChache.Add(
                    aPacket, packetId, m_LbyGameHeader.userId, m_LbyGameHeader.senderId, aToId != 0 ? [aToId] : [.. RealPlayerIds]);
            result = Send(socket, aPacket, relay);
        }
        NoteResult(socket, result);
    }

    public void SendHeartBeat() => SendPacket(m_heartbeat, false, 0, 0);

    /// <summary>Under the send lock, with the header stamped.</summary>
    private SocketError Send(IDatagramSocket socket, lobbydatagram.LbyData data, IPEndPoint relay)
    {
        (m_outgoing.header, m_outgoing.data) = (m_LbyGameHeader, data);
        ReadOnlySpan<byte> bytes = m_sendCodec.Encode(m_outgoing);
        sndCnt++;
        sndSize += bytes.Length;
        m_sendHeartBeatTimer = 0;
        return socket.Send(bytes, relay);
    }

    /// <summary>The same datagram, under its own number, to one user.</summary>
    private void ResendPacket(PacketCache<lobbydatagram.LbyData> entry, int userId)
    {
        if (m_udpClient is not { } socket || m_HostPoint is not { } relay || m_isGameRoomLost || IsPause) return;
        SocketError result;
        lock (m_sendLockObj)
        {
            m_LbyGameHeader.Stamp(entry.packetIndex, guaranteed: true, userId, entry.userId, m_HostUserId);
            result = Send(socket, entry.packet, relay);
        }
        NoteResult(socket, result);
    }

    private void NoteResult(IDatagramSocket socket, SocketError result)
    {
        if (result is SocketError.NotConnected or SocketError.OperationAborted) LoseConnection(socket);
    }

    /// <summary>Also when the system has closed the socket: without another one the player would stand alone.</summary>
    private void LoseConnection(IDatagramSocket socket)
    {
        lock (m_receiveLockObj) m_isConnectionLost |= socket == m_udpClient;
    }
}

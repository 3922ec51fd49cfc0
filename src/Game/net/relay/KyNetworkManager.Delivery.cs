using System.Net;
using System.Net.Sockets;

namespace Vandrix;

// Guaranteed datagrams, and the filters against repeated ones.
public sealed partial class KyNetworkManager
{
    private readonly ResendCache<datagram.Data> m_sendPacketChache;
    private readonly DuplicateFilter m_filter = new();

    // PERF: one for all acknowledgements, filled under the receive lock.
    private readonly datagram.Data m_acknowledgement = MakeData(new battle.NtfReceived());

    private int m_resendOverTimesLimit = -1, m_resendOverNeedUserNum, m_resendOverCount;
    private bool m_isResendOver;

    /// <summary>How often a guaranteed datagram is sent again before it is given up; 0 for never.</summary>
    public void SetPacketResendTimesLimit(int value) => m_sendPacketChache.Limit = value;
    public void SetPacketResendInterval(float value) => m_sendPacketChache.Interval = value;

    /// <summary>So many datagrams given up set <see cref="IsResendOver"/>; below 1 none do.</summary>
    public void SetResendOverTimesLimit(int value) => m_resendOverTimesLimit = value;

    /// <summary>A datagram that is given up counts only when so many users have not answered.</summary>
    public void SetResendOverNeedUserNum(int value) => m_resendOverNeedUserNum = value;

    public bool IsResendOver() => m_isResendOver;

    /// <summary>The highest normal packet id that has come from a user's client; 0 for none.</summary>
    public int GetUserPacketCount(int aUserId)
    {
        lock (m_receiveLockObj) return m_filter.HighestNormal(aUserId);
    }

    public int GetUserGuaranteePacketCount(int aUserId)
    {
        lock (m_receiveLockObj) return m_filter.HighestGuaranteed(aUserId);
    }

    /// <summary>Before this client takes over a user's hero: its packet ids go on above that user's.</summary>
    public void AlterPlayer(int aUserId) => RaiseCounters(GetUserPacketCount(aUserId), GetUserGuaranteePacketCount(aUserId));

    /// <summary>What was sent on a user's behalf is not sent again.</summary>
    public void RemoveSendPacketCacheWithFromId(int aFromUserId) => m_sendPacketChache.RemoveSentFor(aFromUserId);

    public void ResetResendPacketCache() => m_sendPacketChache.Clear();

    private void RaiseCounters(int normal, int guaranteed)
    {
        lock (m_sendLockObj)
        {
            m_sendPacketCount = Math.Max(m_sendPacketCount, normal);
            m_sendGuaranteePacketCount = Math.Max(m_sendGuaranteePacketCount, guaranteed);
        }
    }

    private void AddSendPacketCache(datagram.Data aPacket, int aPacketId, int aUserId, int aToId, int aSenderId) =>
        m_sendPacketChache.Add(aPacket, aPacketId, aUserId, aSenderId, aToId != 0 ? [aToId] : [.. m_realPlayerUserIds]);

    /// <summary>To one user, under the id of the first sending.</summary>
    private void ResendPacket(PacketCache<datagram.Data> aCache, int aToId)
    {
        if (m_udpClient is not { } socket || m_isGameRoomLost) return;
        SocketError result;
        lock (m_sendLockObj)
        {
            m_gameDataHeader.Stamp(aCache.packetIndex, true, aToId, aCache.userId, m_HostUserId);
            result = BeginSend(socket, aCache.packet, m_HostPoint);
        }
        SendCallback(socket, result);
    }

    private void CountGivenUp(PacketCache<datagram.Data> entry)
    {
        if (m_resendOverTimesLimit < 1 || entry.unreached_users.Count < m_resendOverNeedUserNum) return;
        if (++m_resendOverCount >= m_resendOverTimesLimit) m_isResendOver = true;
    }

    /// <summary>A repeated one is acknowledged again: the first answer may have been lost.</summary>
    /// <param name="aRemoteEP">none in a replay, which acknowledges nothing</param>
    /// <returns>whether it is dropped</returns>
    private bool _checkReceivedGuaranteePacket(int aSenderId, int aPacketId, int aToId, IPEndPoint? aRemoteEP)
    {
        if (aRemoteEP is not null) Acknowledge(aSenderId, aPacketId, aToId, aRemoteEP);
        if (!IsForThisClient(aToId) && !IsSpectator && !IsReplay())
        {
            Drop(DropReason.OtherAddressee);
            return true;
        }
        if (m_filter.PassGuaranteed(aSenderId, aPacketId)) return false;
        Drop(DropReason.Repeated);
        return true;
    }

    /// <returns>whether it is dropped</returns>
    private bool _checkReceivedPacket(int aSenderId, int aPacketId, int aProtocolId)
    {
        if (m_filter.PassNormal(aSenderId, aPacketId, aProtocolId)) return false;
        Drop(DropReason.Repeated);
        return true;
    }

    private bool IsForThisClient(int toId) => toId == 0 || toId == m_playerUserId;

    /// <summary>Never in another's name: that user may still be waiting for the datagram.</summary>
    private void Acknowledge(int senderId, int packetId, int toId, IPEndPoint source)
    {
        if (IsForThisClient(toId)) SendReceivedPacket(packetId, senderId, m_playerUserId, source);
    }

    private void SendReceivedPacket(int aPacketId, int aToUserId, int aFromUserId, IPEndPoint aPoint)
    {
        m_acknowledgement.ntfReceived!.packetId = aPacketId;
        if (IsServer() || aToUserId != 0) SendPacket(m_acknowledgement, false, aToUserId, aFromUserId);
        else if (!IPAddress.IsLoopback(aPoint.Address)) SendPacket(m_acknowledgement, aPoint, false, aFromUserId);
    }
}

using System.Net.Sockets;
using Protocol;

namespace Vandrix;

// From a message to the socket.
public sealed partial class RelayClient<TDatagram, THeader, TData>
{
    private int m_normalId, m_guaranteedId;
    private long m_sent, m_sentBytes;
    private float m_secondsSinceSent;

    /// <summary>Who must acknowledge a guaranteed datagram that goes to everybody.</summary>
    public List<int> Receivers { get; } = [];

    /// <summary>What goes on being sent, and to whom.</summary>
    public ResendCache<TData> Unanswered { get; }

    /// <summary>The last number used, of each kind of datagram.</summary>
    public (int Normal, int Guaranteed) Counters
    {
        get { lock (m_lock) return (m_normalId, m_guaranteedId); }
        set { lock (m_lock) (m_normalId, m_guaranteedId) = value; }
    }

    /// <summary>The next datagrams have higher numbers than these.</summary>
    public void RaiseCounters(int normal, int guaranteed)
    {
        lock (m_lock) (m_normalId, m_guaranteedId) = (Math.Max(m_normalId, normal), Math.Max(m_guaranteedId, guaranteed));
    }

    /// <summary>Since this client has last given the relay a sign of life.</summary>
    public float SecondsSinceSent
    {
        get { lock (m_lock) return m_secondsSinceSent; }
    }

    /// <summary>Once a frame while this client is online.</summary>
    public void CountSinceSent(float seconds)
    {
        lock (m_lock) m_secondsSinceSent += seconds;
    }

    /// <param name="message">a guaranteed one is kept for resending and must not change</param>
    /// <param name="to">0: everybody</param>
    /// <param name="onBehalfOf">0: this client's own user</param>
    /// <param name="isUrgent">goes out even while others are held</param>
    /// <returns><see cref="SocketError.OperationAborted"/> when nothing may be sent, which uses up no number</returns>
    public SocketError Send(TData message, bool isGuaranteed = false, int to = 0, int onBehalfOf = 0, bool isUrgent = false)
    {
        lock (m_lock)
        {
            if (!MaySend(isUrgent)) return SocketError.OperationAborted;
            int id = isGuaranteed ? ++m_guaranteedId : ++m_normalId;
            Header.Stamp(id, isGuaranteed, to, onBehalfOf, HostId);
            if (isGuaranteed) Unanswered.Add(message, id, Header.userId, OwnId, to != 0 ? [to] : [.. Receivers]);
            return Post(message);
        }
    }

    /// <summary>The same datagram, under its own number, to one user.</summary>
    private void Resend(PacketCache<TData> entry, int userId)
    {
        lock (m_lock)
        {
            if (!MaySend(isUrgent: false)) return;
            Header.Stamp(entry.packetIndex, guaranteed: true, userId, entry.userId, HostId);
            Post(entry.packet);
        }
    }

    private bool MaySend(bool isUrgent) => m_socket is not null && !IsRoomLost && (isUrgent || !IsHeld);

    /// <summary>Sockets do not wait, so the lock is short and the bytes need no copy.</summary>
    private SocketError Post(TData message, bool isSignOfLife = true)
    {
        if (isSignOfLife) m_secondsSinceSent = 0;
        m_outgoing.data = message;
        ReadOnlySpan<byte> bytes = m_codec.Encode(m_outgoing);
        m_sent++;
        m_sentBytes += bytes.Length;
        SocketError result = m_socket!.Send(bytes, m_relay!);
        m_isLost |= result is SocketError.NotConnected or SocketError.OperationAborted;
        return result;
    }
}

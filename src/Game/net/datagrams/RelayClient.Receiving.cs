using System.Diagnostics;
using System.Net;
using Protocol;

namespace Vandrix;

// From the socket to the game.
public sealed partial class RelayClient<TDatagram, THeader, TData>
{
    private readonly DuplicateFilter m_filter = new();
    private readonly long[] m_dropped = new long[Enum.GetValues<DropReason>().Length];

    /// <summary>What waits for the next frame, and when it came, by <see cref="Stopwatch"/>.</summary>
    private readonly List<(TDatagram Datagram, IPEndPoint? Sender, long At)> m_waiting = [];

    /// <summary>What this frame has taken. The main thread's.</summary>
    private readonly List<(TDatagram Datagram, IPEndPoint? Sender)> m_handedOver = [];
    private long m_received, m_receivedBytes;

    /// <summary>Datagrams sent, their bytes, datagrams received, their bytes; since the client began.</summary>
    public long[] Traffic
    {
        get { lock (m_lock) return [m_sent, m_sentBytes, m_received, m_receivedBytes]; }
    }

    public long GetDropCount(DropReason reason)
    {
        lock (m_lock) return m_dropped[(int)reason];
    }

    /// <summary>The highest numbers that have come from a user's client; 0 for none.</summary>
    public (int Normal, int Guaranteed) CountersOf(int userId)
    {
        lock (m_lock) return (m_filter.HighestNormal(userId), m_filter.HighestGuaranteed(userId));
    }

    /// <inheritdoc cref="DuplicateFilter.Rewind"/>
    public void Rewind(int sender, int normal, int guaranteed)
    {
        lock (m_lock) m_filter.Rewind(sender, normal, guaranteed);
    }

    public void Forget(int sender)
    {
        lock (m_lock) m_filter.Forget(sender);
    }

    /// <summary>
    /// Once a frame, for what had come by its end. Handlers may send and take their time: no lock is held. One that closes the client
    /// empties the list, and so ends the loop.
    /// </summary>
    public void HandOver()
    {
        lock (m_lock)
        {
            int taken = 0;
            for (; taken < m_waiting.Count && Time.HasPassed(m_waiting[taken].At); taken++)
                m_handedOver.Add((m_waiting[taken].Datagram, m_waiting[taken].Sender));
            m_waiting.RemoveRange(0, taken);
        }
        for (int i = 0; i < m_handedOver.Count; i++)
        {
            (TDatagram datagram, IPEndPoint? sender) = m_handedOver[i];
            try { m_handle(datagram, sender); }
            catch (Exception e) { Log.Uncaught(e); }        // any peer can send what a handler chokes on
        }
        m_handedOver.Clear();
    }

    /// <summary>Lets a recorded datagram pass the filters and wait for the next frame.</summary>
    public void Feed(TDatagram recorded)
    {
        lock (m_lock)
            if (IsNew(recorded.header!, recorded.data!)) m_waiting.Add((recorded, null, 0));
    }

    void IDatagramReceiver.Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender)
    {
        DropReason? fault;
        string problem = "";
        lock (m_lock)
        {
            if (socket != m_socket) return;        // closed while this waited for the lock
            m_received++;
            m_receivedBytes += datagram.Length;
            fault = Read(datagram, sender, out TDatagram? read);
            if (fault is { } reason) m_dropped[(int)reason]++;
            else
            {
                m_envelope.Arrive(read!.data!);
                m_waiting.Add((read, sender, Stopwatch.GetTimestamp()));
            }
            if (fault == DropReason.Unreadable) problem = read is null ? m_codec.Problem : "it lacks its header or its body";
        }
        if (fault == DropReason.Unreadable) Log.Error($"A datagram of the relay is dropped: {problem}.");
    }

    private DropReason? Read(ReadOnlySpan<byte> bytes, IPEndPoint sender, out TDatagram? datagram)
    {
        datagram = null;
        if (!sender.Equals(m_relay)) return DropReason.ForeignSender;
        if (m_waiting.Count >= m_envelope.MostWaiting) return DropReason.Flood;
        datagram = m_codec.Decode<TDatagram>(bytes);
        if (datagram is not { header: { } header, data: { } data }) return DropReason.Unreadable;
        if (header.GetRoom() != Header.GetRoom()) return DropReason.OtherRoom;
        if (!SoundDatagrams.Allow(m_codec.Extent, header.packetId)) return DropReason.Absurd;

        // A repeated one is acknowledged again: the first answer may have been lost.
        if (header.isGuarantee) Acknowledge(header);
        if (header.GetSender() == 0 || m_envelope.IsNeverOld(data)) return null;
        bool isForThisClient = header.toId == 0 || header.toId == OwnId || IsSpectator;
        if (header.isGuarantee && !isForThisClient) return DropReason.OtherAddressee;
        return IsNew(header, data) ? null : DropReason.Repeated;
    }

    private bool IsNew(THeader header, TData data) => header.isGuarantee
        ? m_filter.PassGuaranteed(header.GetSender(), header.packetId)
        : m_filter.PassNormal(header.GetSender(), header.packetId, data.protocolId);

    private void Acknowledge(THeader received)
    {
        if (!MaySend(isUrgent: false) || m_envelope.Acknowledge(received, OwnId) is not { } answer) return;
        Header.Stamp(++m_normalId, guaranteed: false, answer.To, answer.OnBehalfOf, HostId);
        Post(answer.Message, m_envelope.IsAliveByAcknowledging);
    }
}

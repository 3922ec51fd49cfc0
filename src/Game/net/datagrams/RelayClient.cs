using System.Collections;
using System.Net;
using System.Net.Sockets;
using Protocol;

namespace Vandrix;

/// <summary>
/// This game's end of a relay. It numbers, encrypts and sends messages, and sends the guaranteed ones until they are acknowledged. What
/// comes is decoded, filtered and acknowledged on the socket's thread, and waits until the main thread has it handed over.
/// </summary>
/// <remarks>All but the socket's calls are for the main thread.</remarks>
public sealed partial class RelayClient<TDatagram, THeader, TData> : IDatagramReceiver, IDisposable
    where TDatagram : Record, IDatagram<THeader, TData>, new()
    where THeader : class, IDatagramHeader, new()
    where TData : Envelope, IDatagramBody
{
    /// <summary>Guards all that the socket's thread reads or writes. No handler runs under it.</summary>
    private readonly Lock m_lock = new();
    private readonly PacketCodec m_codec = new();
    private readonly IRelayEnvelope<THeader, TData> m_envelope;
    private readonly Action<TDatagram, IPEndPoint?> m_handle;

    /// <summary>Carries each message that is sent.</summary>
    private readonly TDatagram m_outgoing = new() { header = new THeader() };
    private IDatagramSocket? m_socket;
    private IPEndPoint? m_relay;
    private bool m_isLost;

    /// <param name="handle">gets each datagram on the main thread, with no sender for a recorded one</param>
    /// <param name="giveUp">hears of each guaranteed datagram that has used up its resends</param>
    public RelayClient(
        IRelayEnvelope<THeader, TData> envelope, Action<TDatagram, IPEndPoint?> handle, Action<PacketCache<TData>>? giveUp = null)
    {
        (m_envelope, m_handle) = (envelope, handle);
        Unanswered = new ResendCache<TData>(Resend, giveUp);
    }

    /// <summary>For reading. <see cref="ChangeHeader"/> changes it.</summary>
    public THeader Header => m_outgoing.header!;
    public int OwnId => Header.senderId;

    // The socket's thread may see a change of these a moment later, which does no harm.

    /// <summary>Stands in every datagram: whom this client takes for the host.</summary>
    public int HostId { get; set; }

    /// <summary>The room is gone: nothing is sent.</summary>
    public bool IsRoomLost { get; set; }

    /// <summary>Nothing is sent but what is urgent. What comes still counts.</summary>
    public bool IsHeld { get; set; }

    /// <summary>Also takes what is resent to others.</summary>
    public bool IsSpectator { get; set; }

    /// <summary>The socket is of no use any more, or the game has said so. <see cref="Reopen"/> helps.</summary>
    public bool IsLost
    {
        get { lock (m_lock) return m_isLost; }
        set { lock (m_lock) m_isLost = value; }
    }

    public bool IsOpen => m_socket is not null;

    /// <summary>Tells a routine that has waited whether its client still is where it was.</summary>
    public int TimesClosed { get; private set; }

    /// <summary>Changes what stands in the header of every datagram from now on.</summary>
    public void ChangeHeader(Action<THeader> change)
    {
        lock (m_lock) change(Header);
    }

    /// <summary>A routine that ends when there is a socket, or when the client is closed. Until then nothing is sent.</summary>
    public IEnumerator Connect(Func<KyGameStatus, int> port)
    {
        int timesClosed = TimesClosed;
        yield return RelayWaits.ServerAddress();
        if (TimesClosed != timesClosed) yield break;
        KyGameStatus status = KyGameStatus.Instance;
        lock (m_lock) m_relay = new IPEndPoint(IPAddress.Parse(status.ServerAddress), port(status));
        Open();
    }

    /// <summary>Keeps a socket that is sound.</summary>
    public void Open()
    {
        if (!IsOpen || IsLost) Reopen();
    }

    /// <summary>Goes on over another socket, with another port.</summary>
    public void Reopen()
    {
        lock (m_lock)
        {
            CloseSocket();
            m_socket = Datagrams.Open(m_relay!.Address, this);
        }
    }

    public void CloseSocket()
    {
        lock (m_lock)
        {
            m_socket?.Dispose();
            m_socket = null;
            m_isLost = false;
        }
    }

    /// <summary>Ends the stay in a room. The counts of traffic stay, and how often a datagram is sent again.</summary>
    public void Close()
    {
        TimesClosed++;
        lock (m_lock)
        {
            CloseSocket();
            m_relay = null;
            Header.Close();
            (m_normalId, m_guaranteedId) = (0, 0);
            m_waiting.Clear();
            m_filter.Clear();
            m_secondsSinceSent = 0;
        }
        m_handedOver.Clear();
        Unanswered.Clear();
        Receivers.Clear();
        HostId = 0;
        IsRoomLost = IsHeld = IsSpectator = false;
    }

    public void Dispose()
    {
        Close();
        m_codec.Dispose();
    }

    bool IDatagramReceiver.Fail(IDatagramSocket socket, SocketError problem)
    {
        if (problem != SocketError.NotConnected) return true;
        lock (m_lock) m_isLost |= socket == m_socket;
        return false;
    }
}

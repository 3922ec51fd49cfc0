namespace Vandrix;

/// <summary>A guaranteed datagram that some of its receivers have not acknowledged yet.</summary>
/// <param name="packet">the sender's own, not a copy</param>
/// <param name="userId">on whose behalf it was sent</param>
public sealed record PacketCache<TData>(TData packet, int packetIndex, int userId, int senderId, List<int> unreached_users)
{
    /// <summary>Seconds since it was last sent.</summary>
    public float timer;
    public int resendCount;
}

/// <summary>Keeps guaranteed datagrams and has them sent again until each receiver has answered or left. For the main thread.</summary>
/// <param name="resend">sends a datagram again to one user</param>
/// <param name="giveUp">hears of each datagram that has used up its resends</param>
public sealed class ResendCache<TData>(Action<PacketCache<TData>, int> resend, Action<PacketCache<TData>>? giveUp = null)
{
    /// <summary>In the order of sending.</summary>
    private readonly List<PacketCache<TData>> m_entries = [];

    /// <summary>Seconds from one sending to the next.</summary>
    public float Interval { get; set; } = 1;

    /// <summary>How often a datagram is sent again; 0 for no end.</summary>
    public int Limit { get; set; }

    /// <param name="receivers">becomes the entry's own; without any, nobody waits for the datagram</param>
    public void Add(TData packet, int packetId, int userId, int senderId, List<int> receivers)
    {
        if (receivers.Count > 0) m_entries.Add(new PacketCache<TData>(packet, packetId, userId, senderId, receivers));
    }

    /// <param name="receiver">0 answers for all</param>
    public void Acknowledge(int senderId, int packetId, int receiver)
    {
        for (int i = m_entries.Count - 1; i >= 0; i--)
        {
            if (m_entries[i].senderId != senderId || m_entries[i].packetIndex != packetId) continue;
            if (receiver == 0) m_entries.RemoveAt(i);
            else Strike(i, receiver);
        }
    }

    /// <summary>Once a frame, but not while the other side is silent.</summary>
    public void Advance(float seconds)
    {
        for (int i = 0; i < m_entries.Count; i++)
        {
            PacketCache<TData> entry = m_entries[i];
            entry.timer += seconds;
            if (entry.timer < Interval) continue;
            foreach (int user in entry.unreached_users) resend(entry, user);
            entry.timer = 0;
            entry.resendCount++;
            if (Limit < 1 || entry.resendCount < Limit) continue;
            giveUp?.Invoke(entry);
            m_entries.RemoveAt(i--);
        }
    }

    /// <summary>Nothing waits for this user any more.</summary>
    public void RemoveReceiver(int userId)
    {
        for (int i = m_entries.Count - 1; i >= 0; i--) Strike(i, userId);
    }

    public void RemoveSentFor(int userId) => m_entries.RemoveAll(entry => entry.userId == userId);

    public void Clear() => m_entries.Clear();

    private void Strike(int index, int receiver)
    {
        List<int> waiting = m_entries[index].unreached_users;
        waiting.Remove(receiver);
        if (waiting.Count == 0) m_entries.RemoveAt(index);
    }
}

namespace Vandrix;

/// <summary>
/// Remembers the packet ids of each sender, to tell new datagrams from repeated and overtaken ones. For one thread at a time.
/// </summary>
public sealed class DuplicateFilter
{
    private readonly Dictionary<int, int> m_receivedPacketIndexList = [];
    private readonly Dictionary<(int Sender, int Protocol), int> m_receivedPacketIndexListForProtocol = [];
    private readonly Dictionary<int, ReceivedPacketIdCache> m_receivedGuaranteePacketList = [];

    /// <summary>A guaranteed datagram passes once, in whatever order it comes.</summary>
    public bool PassGuaranteed(int sender, int packetId)
    {
        if (!m_receivedGuaranteePacketList.TryGetValue(sender, out ReceivedPacketIdCache? seen))
            m_receivedGuaranteePacketList[sender] = seen = new();
        if (seen.Contains(packetId)) return false;
        seen.AddPacketId(packetId);
        return true;
    }

    /// <summary>A normal datagram passes when it is newer than the last of its kind of message, or bears no id.</summary>
    public bool PassNormal(int sender, int packetId, int protocolId)
    {
        if (packetId == 0) return true;
        m_receivedPacketIndexList[sender] = Math.Max(HighestNormal(sender), packetId);
        if (m_receivedPacketIndexListForProtocol.TryGetValue((sender, protocolId), out int last) && last >= packetId) return false;
        m_receivedPacketIndexListForProtocol[(sender, protocolId)] = packetId;
        return true;
    }

    /// <summary>0 for a sender who has sent none.</summary>
    public int HighestNormal(int sender) => m_receivedPacketIndexList.GetValueOrDefault(sender);
    public int HighestGuaranteed(int sender) => m_receivedGuaranteePacketList.GetValueOrDefault(sender)?.GetLatestPacketId() ?? 0;

    /// <summary>What a sender says after these ids counts as new, whatever has come from it before.</summary>
    public void Rewind(int sender, int normal, int guaranteed)
    {
        m_receivedPacketIndexList[sender] = Math.Max(HighestNormal(sender), normal);
        foreach (((int Sender, int Protocol) kind, int last) in m_receivedPacketIndexListForProtocol)
            if (kind.Sender == sender && last > normal) m_receivedPacketIndexListForProtocol[kind] = normal;
        m_receivedGuaranteePacketList.GetValueOrDefault(sender)?.RemoveAbove(guaranteed);
    }

    public void Forget(int sender)
    {
        m_receivedPacketIndexList.Remove(sender);
        foreach ((int Sender, int Protocol) kind in m_receivedPacketIndexListForProtocol.Keys)
            if (kind.Sender == sender) m_receivedPacketIndexListForProtocol.Remove(kind);
        m_receivedGuaranteePacketList.Remove(sender);
    }

    public void Clear()
    {
        m_receivedPacketIndexList.Clear();
        m_receivedPacketIndexListForProtocol.Clear();
        m_receivedGuaranteePacketList.Clear();
    }
}

namespace Vandrix;

/// <summary>The highest ids of the guaranteed datagrams that one sender has got through.</summary>
public sealed class ReceivedPacketIdCache
{
    public const int MAX_COUNT = 64;

    /// <summary>Ascending. The smallest makes room, not the first that came: so whatever has left lies below all that are held.</summary>
    private readonly List<int> packetIds = new(MAX_COUNT);

    /// <summary>For an id that it does not contain.</summary>
    public void AddPacketId(int aId)
    {
        if (packetIds.Count == MAX_COUNT) packetIds.RemoveAt(0);
        packetIds.Insert(~packetIds.BinarySearch(aId), aId);
    }

    /// <summary>Once the window is full, all that is older than it counts as seen.</summary>
    public bool Contains(int aId) => (packetIds.Count == MAX_COUNT && aId < packetIds[0]) || packetIds.BinarySearch(aId) >= 0;

    public void RemoveAbove(int aId) => packetIds.RemoveAll(id => id > aId);

    /// <summary>The highest; 0 while there is none.</summary>
    public int GetLatestPacketId() => packetIds.Count > 0 ? packetIds[^1] : 0;
}

using System.Runtime.InteropServices;

namespace Network;

/// <summary>
/// Knows a message that somebody has recorded and plays in again. A sender encrypts each one under a new IV, so no two of its messages
/// end in the same block; the IV itself would not do, since it can be altered.
/// </summary>
public sealed class RecentMessages
{
    private const int Capacity = 4096, BlockSize = 16;
    private readonly HashSet<UInt128> m_known = [];
    private readonly Queue<UInt128> m_order = new();

    /// <param name="message">one that could be decrypted</param>
    /// <returns>false for one that has come before</returns>
    public bool Add(ReadOnlySpan<byte> message)
    {
        if (!YbAes.DO_CRYPT) return true;
        var end = MemoryMarshal.Read<UInt128>(message[^BlockSize..]);
        if (!m_known.Add(end)) return false;
        m_order.Enqueue(end);
        if (m_order.Count > Capacity) m_known.Remove(m_order.Dequeue());
        return true;
    }
}

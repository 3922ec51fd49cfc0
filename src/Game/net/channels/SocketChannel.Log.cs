using System.Text;
using Protocol;

namespace Network.WebSocket;

/// <summary>What a channel can tell of its last packets. What they hold is left out: there are tickets and passwords among it.</summary>
internal abstract partial class SocketChannel<TPacket, TSession, TRpc>
{
    private const int LOG_SIZE = 10;

    private readonly Queue<TPacket> m_messageLogs = new(LOG_SIZE + 1);

    /// <summary>The last packets, the oldest first.</summary>
    public IEnumerable<TPacket> MessageLogs => m_messageLogs;

    /// <summary>When the last packets came, the newest first.</summary>
    public StringBuilder DescribeLog()
    {
        var text = new StringBuilder();
        foreach (TPacket packet in m_messageLogs.Reverse())
            if (packet.session is { unixTimeStamp: not 0 and var time })
                text.Append(ServerDateTime.FromUnixTime(time).Format07()).Append('\n');
        return text;
    }

    /// <summary>Logs which messages the packet holds.</summary>
    public void Dump(TPacket packet)
    {
        if (IsDump(packet))
            log.Debug("{0}", string.Join(", ", packet.rpc!.GetMessages().Select(static entry => entry.message.GetType().Name)));
    }

    public void AddMessageLog(TPacket packet)
    {
        if (!IsDump(packet)) return;
        m_messageLogs.Enqueue(packet);
        if (m_messageLogs.Count > LOG_SIZE) m_messageLogs.Dequeue();
    }

    /// <summary>Whether it is worth a place in the log.</summary>
    protected abstract bool IsDump(TPacket packet);
}

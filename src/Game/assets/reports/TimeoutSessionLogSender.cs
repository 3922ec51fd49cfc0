/*
 * Passes timeouts through two bounded queues on their way to the server. AddTimeoutSession puts
 * them into m_LocalPackets, SaveTimeoutSessions moves them to m_TimeoutSession and to disk, and
 * TrySendTimeoutSessions sends that queue and forgets what was sent once the request completes.
 * m_SendEnable governs the last two steps; it is false until TrySendTimeoutSessions has read the
 * master data, so until then timeouts only gather in the first queue.
 */
using message;
using Network.WebSocket;
using packet;
using structure;

namespace Vandrix;

/// <summary>Remembers requests that the game server did not answer in time, and tells it later.</summary>
public sealed class TimeoutSessionLogSender : Singleton<TimeoutSessionLogSender>
{
    private const int SESSION_SAVE_MAX = 30, LocalMax = 10;

    /// <summary>Those that are not saved, as long as it is not known whether the server wants them.</summary>
    private readonly Queue<TimeoutSessions.Timeout> m_LocalPackets = new();

    /// <summary>What is saved, and not yet known to have reached the server.</summary>
    private readonly Queue<TimeoutSessions.Timeout> m_TimeoutSession = new(SESSION_SAVE_MAX);
    private bool m_SendEnable;

    public void AddTimeoutSession(GamePacket packet)
    {
        // Heartbeats and replay downloads are not recorded, nor is a packet without an rpc, on
        // whose protocolId the conversion relies.
        if (packet.rpc is not { } rpc || rpc.reqHeartbeat is not null || rpc.reqGetReplayData is not null) return;
        Add(m_LocalPackets, ConvertToTimeoutSession(packet), LocalMax);
    }

    public void SaveTimeoutSessions()
    {
        // While sending is off the local entries stay where they are, and beyond ten the oldest
        // give way.
        if (!m_SendEnable) return;
        while (m_LocalPackets.TryDequeue(out TimeoutSessions.Timeout? timeout)) Add(m_TimeoutSession, timeout, SESSION_SAVE_MAX);
        InternalSaveTimeoutSessions();
    }

    /// <summary>The home screen calls it whenever it begins.</summary>
    public void TrySendTimeoutSessions()
    {
        // A missing entry counts as off, since null is not equal to 1.
        m_SendEnable = KyMasterDataAll.GetById("SEND_TIMEOUT_LOG_ENABLE")?.param1 == 1;
        if (!m_SendEnable) return;
        // Loading follows in the same call that first turns sending on, so SaveTimeoutSessions
        // cannot replace an earlier run's entries before they are read.
        if (m_TimeoutSession.Count == 0)                // what an earlier run has left
            foreach (TimeoutSessions.Timeout timeout in KySave.LoadTimeoutSession().Sessions ?? [])
                Add(m_TimeoutSession, timeout, SESSION_SAVE_MAX);
        if (m_TimeoutSession.Count == 0) return;
        // A copy, because the queue may change before the answer comes; Forget must remove just
        // what this request held.
        TimeoutSessions.Timeout[] sent = [.. m_TimeoutSession];
        var request = new ReqSendTimeoutLog();
        request.timeoutLog.AddRange(sent.Select(ConvertToTimeoutLog));
        // Only completion leads to Forget. After an error the entries stay, and the next call
        // sends them again.
        ObservableSocket.Request(request).WhileAlive(this).Subscribe(static _ => { }, static _ => { }, () => Forget(sent));
    }

    private void Forget(TimeoutSessions.Timeout[] sent)
    {
        // Timeout does not define equality, so Except compares by reference, and an entry with the
        // same contents as a sent one survives. With three sent and one added since, that one is
        // left.
        TimeoutSessions.Timeout[] left = [.. m_TimeoutSession.Except(sent)];        // others have come meanwhile
        m_TimeoutSession.Clear();
        foreach (TimeoutSessions.Timeout timeout in left) m_TimeoutSession.Enqueue(timeout);
        // An empty queue needs the deletion, as InternalSaveTimeoutSessions skips it and the sent
        // entries would stay on disk.
        if (left.Length == 0) KySave.DeleteTimeoutSession();
        else InternalSaveTimeoutSessions();
    }

    private void InternalSaveTimeoutSessions()
    {
        if (m_TimeoutSession.Count > 0 && m_SendEnable) KySave.SaveTimeoutSessions(new TimeoutSessions(m_TimeoutSession));
    }

    private static TimeoutSessions.Timeout ConvertToTimeoutSession(GamePacket packet)
    {
        Session? session = packet.session;
        return new TimeoutSessions.Timeout
        {
            ErrorDate = session is { unixTimeStamp: not 0 } ? session.unixTimeStamp : ServerDateTime.ServerUnixTime,
            ProtocolId = packet.rpc!.protocolId,
            HostName = string.IsNullOrEmpty(session?.serverAddr) ? ObservableSocket.HostName() : session.serverAddr,
        };
    }

    private static TimeoutLog ConvertToTimeoutLog(TimeoutSessions.Timeout timeout) =>
        new()
        {
            errorDate = timeout.ErrorDate,
            protocolId = timeout.ProtocolId,
            extraInfoJson = timeout.ExtraInfoJson ?? "",
            hostName = timeout.HostName,
        };

    private static void Add(Queue<TimeoutSessions.Timeout> queue, TimeoutSessions.Timeout timeout, int max)
    {
        queue.Enqueue(timeout);
        // One removal is enough, since each call adds one entry: the 31st saved timeout pushes out
        // the first.
        if (queue.Count > max) queue.Dequeue();
    }
}

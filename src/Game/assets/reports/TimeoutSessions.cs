namespace Vandrix;

/// <summary>Requests that got no answer in time, as they are saved.</summary>
public sealed class TimeoutSessions
{
    [TemplateField] private List<Timeout>? m_Sessions;

    public TimeoutSessions(Queue<Timeout>? sessions) => m_Sessions = sessions is null ? null : [.. sessions];

    private TimeoutSessions() { }

    /// <summary>None when nothing was saved.</summary>
    public List<Timeout>? Sessions => m_Sessions;

    public sealed class Timeout
    {
        /// <summary>In seconds of the server's clock.</summary>
        public long ErrorDate;
        public int ProtocolId;
        public string? ExtraInfoJson;
        public string HostName = "";

        public override string ToString() =>
            Sbt.i + "{ errorData : " + ErrorDate + ", protocolId : " + ProtocolId + ", extraInfoJson : " + ExtraInfoJson + ", hostName : "
                + HostName + " }";
    }
}

namespace Network.WebSocket;

/// <summary>Discards what the channels tell. To see a level in the developers' panel, hand it to <see cref="AppendLogStr"/>.</summary>
public sealed class UniLog : MyLog
{
    private const int Capacity = 500;

    /// <summary>The newest first.</summary>
    private readonly List<string> debugLogList = [];

    public void Debug(string format, params object[] args) { }
    public void Error(string format, params object[] args) { }
    public void Fatal(string format, params object[] args) { }
    public void Info(string format, params object[] args) { }
    public void Warn(string format, params object[] args) { }
    public List<string> GetLogStr() => debugLogList;
    public void ClearLogStr() => debugLogList.Clear();

    public void AppendLogStr(string log)
    {
        debugLogList.Insert(0, FormattableString.Invariant($"[{DateTime.UtcNow.ToLocalTime():HH:mm:ss:fff}] {log}"));
        if (debugLogList.Count > Capacity) debugLogList.RemoveAt(Capacity);
    }
}

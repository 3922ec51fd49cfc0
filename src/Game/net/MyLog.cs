namespace Network.WebSocket;

/// <summary>Where a channel tells what it does.</summary>
public interface MyLog
{
    void Debug(string format, params object[] args);
    void Error(string format, params object[] args);
    void Fatal(string format, params object[] args);
    void Info(string format, params object[] args);
    void Warn(string format, params object[] args);
    List<string> GetLogStr();
    void ClearLogStr();
}

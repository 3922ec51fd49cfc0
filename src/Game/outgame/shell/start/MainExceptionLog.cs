using System.Text;
using Network.WebSocket;

namespace Main;

/// <summary>Keeps the last errors of the home scene, for a player who wants to report them.</summary>
public sealed class MainExceptionLog : Component
{
    private const int MostEntries = 10;

    private static readonly Queue<string> s_entries = [];

    /// <summary>The oldest first.</summary>
    public static StringBuilder CopyClipBoard()
    {
        lock (s_entries) return new StringBuilder().AppendJoin("", s_entries);
    }

    /// <summary>Any thread may call it.</summary>
    public void HandleLog(string condition, string stackTrace, LogKind type)
    {
        if (type is LogKind.Info or LogKind.Warning) return;
        lock (s_entries)
        {
            s_entries.Enqueue($"{ServerDateTime.Now().Format07()}\n{condition}\n{stackTrace}");
            if (s_entries.Count > MostEntries) s_entries.Dequeue();
        }
    }

    protected override void EnablingStep() => Log.Written += HandleLog;
    protected override void DisablingStep() => Log.Written -= HandleLog;
}

/*
 * Loads and reads play logs by naming a native class and method to OrvNativeBridge.Invoke, with
 * the log's index as argument. Unlike the records built on NativeRecord, it creates no native
 * object of its own and releases just the index.
 */
using Zt.Orv;

namespace Vandrix;

/// <summary>When a member has played a game.</summary>
public sealed class ORVGameLog(int index) : OrvBaseDisposable
{
    internal const string ClassName = NativeRecord.Package + "OrvGameLog";

    /// <summary>
    /// The callback is registered before the native call starts, and what RegisterCallback returns
    /// goes last.
    /// </summary>
    public static void LoadGameLogs(List<int> gameNos, long memberNo, ORVLoadGameLogsCB callback) =>
        OrvNativeBridge.Invoke(ClassName, "orvLoadGameLogs", gameNos, memberNo, ORVCallbackHandler.RegisterCallback(callback));

    /// <summary>
    /// The cast needs an int: a null result would throw.
    /// </summary>
    public int GetGameNo() => (int)OrvNativeBridge.Invoke(ClassName, "orvGetGameLogGameNo", index)!;
    public DateTime GetFirstPlayedDate() => DateOf("orvGetGameLogFirstPlayedDate");
    public DateTime GetLastPlayedDate() => DateOf("orvGetGameLogLastPlayedDate");

    protected override void FreeManagedObjects() => ORVUtility.ReleaseObject(index);

    private DateTime DateOf(string getter) => ORVUtility.ReadDate((string?)OrvNativeBridge.Invoke(ClassName, getter, index));

    public interface ORVLoadGameLogsCB { void OnGameLogsLoad(List<ORVGameLog> logs, ORVResult result); }
}

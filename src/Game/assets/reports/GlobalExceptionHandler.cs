/*
 * Carries the first uncaught error of a stretch of play over to the home screen by way of a file.
 * Log.Written calls Listen, which filters on the writer's thread and posts what remains to the
 * main thread, where isErrorReportExists lets one error through to TrySaveErrorReportCache.
 * TrySendCachedErrorReport later reads the file, requests its sending, deletes it and clears the
 * flag, so that another error can be kept. CreationStep sets cachePath, which both of them need.
 */
using message;
using Network.WebSocket;
using structure;

namespace Vandrix;

/// <summary>Keeps a short report of the first mistake of a run that nobody caught, until it can be sent.</summary>
public sealed class GlobalExceptionHandler : Singleton<GlobalExceptionHandler>
{
    private const string ErrorReportCacheFileName = "errorReport-cache.json";
    private const int MaxTextLength = 800;

    /// <summary>The video service's own mistakes.</summary>
    private const string ForeignFrame = "PeluPelu.RecordRendering()";
    private string cachePath = "";
    /// <summary>
    /// Starts false in each run, even when an earlier run has left a file; once set, it holds back
    /// further errors until TrySendCachedErrorReport gets to its end.
    /// </summary>
    private bool isErrorReportExists;

    /// <summary>An entry of the log.</summary>
    public readonly record struct UnhandledExceptionEventArgs(string Condition, string StackTrace, LogKind Type);

    public sealed class ErrorReportCache
    {
        /// <summary>In seconds of the server's clock.</summary>
        public long Date;
        public string Text = "", OS = "", Version = "";
        public long MonoHeapSize, MonoUsedSize, TotalAllocatedMemory, TotalReservedMemory;
    }

    public void TrySaveErrorReportCache(UnhandledExceptionEventArgs args)
    {
        try
        {
            // The condition comes first, so the cut takes from the end of the trace: a condition
            // of 100 characters and the line break leave 699 for the stack.
            string text = args.Condition + "\n" + args.StackTrace;
            SafeFile.Write(cachePath, String_Extensions.UTF8Encoding.GetBytes(ObjectJson.Write(new ErrorReportCache
            {
                Date = ServerDateTime.Now().ToUnixTime(),
                Text = text.Length > MaxTextLength ? text[..MaxTextLength] : text,
                OS = SystemInfo.OperatingSystem,
                Version = Application.Version,
                MonoHeapSize = MemoryUse.HeapSize,
                MonoUsedSize = MemoryUse.HeapUsed,
                TotalAllocatedMemory = MemoryUse.Allocated,
                TotalReservedMemory = MemoryUse.Reserved,
            })));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Exception(e); }
    }

    /// <summary>The home screen calls it whenever it begins.</summary>
    public void TrySendCachedErrorReport()
    {
        try
        {
            if (File.Exists(cachePath))
            {
                SendErrorReport(ObjectJson.Read<ErrorReportCache>(File.ReadAllText(cachePath)));
                File.Delete(cachePath);
            }
            isErrorReportExists = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException) { Log.Exception(e); }
    }

    /// <summary>
    /// The empty error handler matters: without one, Rx would throw a failed request's error again,
    /// out of reach of whoever called this.
    /// </summary>
    public void SendErrorReport(ErrorReportCache errorReportCache) => ObservableSocket.Request(new ReqSendErrorReport
    {
        errorReport = new ErrorReport
        {
            date = errorReportCache.Date,
            os = errorReportCache.OS,
            text = errorReportCache.Text,
            monoHeapSize = errorReportCache.MonoHeapSize,
            monoUsedSize = errorReportCache.MonoUsedSize,
            totalAllocatedMemory = errorReportCache.TotalAllocatedMemory,
            totalReservedMemory = errorReportCache.TotalReservedMemory,
            version = errorReportCache.Version,
        },
    }).Subscribe(static _ => { }, static _ => { });

    protected override void CreationStep()
    {
        // A second instance must not listen, or one error would be handled twice.
        if (!CheckInstance()) return;
        cachePath = Path.Combine(Application.DataFolder, ErrorReportCacheFileName);
        Log.Written += Listen;
    }

    protected override void DestructionStep()
    {
        Log.Written -= Listen;
        base.DestructionStep();
    }

    /// <summary>On the thread that wrote the entry.</summary>
    private void Listen(string text, string stack, LogKind kind)
    {
        if (kind != LogKind.Uncaught || stack.Contains(ForeignFrame, StringComparison.Ordinal)) return;
        MainThread.Post(() =>
        {
            // Tested here and not in Listen, because several errors may be posted before the first
            // is handled, and the component may be gone by then.
            if (isErrorReportExists || IsDestroyed) return;
            // Stays set even if the write fails, so later errors do not try again at once.
            isErrorReportExists = true;
            TrySaveErrorReportCache(new UnhandledExceptionEventArgs(text, stack, kind));
        });
    }
}

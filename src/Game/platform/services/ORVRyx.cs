using Zt.Orv;

namespace Vandrix;

/// <summary>Reports to the platform what happens in the game.</summary>
public static class ORVRyx
{
    public static void ReportGameLogData(string logType, Dictionary<string, string> data) =>
        ORVUtilImpl.Instance.util.ReportGameLogData(logType, data);

    public static void ReportLog(string? logLevel, string? message)
    {
        if (!string.IsNullOrEmpty(logLevel) && !string.IsNullOrEmpty(message)) ORVUtilImpl.Instance.util.ReportLog(logLevel, message);
    }

    public static class LogLevel
    {
        public const string DEBUG = "DEBUG", INFO = "INFO", WARN = "WARN", ERROR = "ERROR", FATAL = "FATAL";
    }

    public interface ORVReportGameMetaInfoCB { void OnGameMetaInfoReport(ORVResult result); }

    public interface ORVReportInflowStepCB { void OnInflowStepReport(ORVResult result); }

    public interface ORVReportConnectedInfoCB { void OnConnectedInfoReport(ORVResult result); }
}

/*
 * Filters the SDK's messages by LogLevel, has MakeLogString put the component and place before
 * them, and passes them to the game's Log, where Debug and Info lines both arrive as Info.
 */
namespace Zt.Orv;

/// <summary>
/// The order is the filter: a line passes when LogLevel is not above its own level. At WARN (2),
/// Warn writes and Info (1) does not.
/// </summary>
public enum LogLevelType { DEBUG, INFO, WARN, ERROR, NONE }

/// <summary>The SDK's lines in the game's log. Errors are written at every level.</summary>
public static class ORVLog
{
    public static LogLevelType LogLevel { get; set; }
    public static string? ComponentName { get; set; }

    public static void Debug(string message, object? classObj = null, string? methodName = null)
    {
        if (LogLevel <= LogLevelType.DEBUG) Log.Info(MakeLogString(message, classObj, methodName));
    }

    public static void Info(string message, object? classObj = null, string? methodName = null)
    {
        if (LogLevel <= LogLevelType.INFO) Log.Info(MakeLogString(message, classObj, methodName));
    }

    public static void Warn(string message, object? classObj = null, string? methodName = null)
    {
        if (LogLevel <= LogLevelType.WARN) Log.Warning(MakeLogString(message, classObj, methodName));
    }

    public static void Error(string message, object? classObj = null, string? methodName = null) =>
        Log.Error(MakeLogString(message, classObj, methodName));

    /// <summary>
    /// Component "ORV", a string as classObj and method "Load" give "[ORV][System.String::Load]
    /// text"; with neither object nor method it is "[ORV]text", without a space.
    /// </summary>
    public static string MakeLogString(string message, object? classObj, string? methodName)
    {
        string component = string.IsNullOrEmpty(ComponentName) ? "" : $"[{ComponentName}]";
        string place = classObj?.GetType().FullName + (methodName is null ? "" : "::" + methodName);
        return place.Length == 0 ? component + message : $"{component}[{place}] {message}";
    }
}

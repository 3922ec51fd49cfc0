using System.Text;

namespace Zt.Orv;

/// <summary>Small conversions of the SDK.</summary>
public static class ORVUtility
{
    public static string EncodeToBase64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));
    public static string DecodeFromBase64(string text) => Encoding.UTF8.GetString(Convert.FromBase64String(text));

    /// <summary>
    /// The text of the object that follows the key, which has to be there. Braces at the edge of a string are not counted.
    /// </summary>
    public static string RetrieveJsonString(string jsonString, string key)
    {
        string text = jsonString[jsonString.IndexOf('{', jsonString.IndexOf(key, StringComparison.Ordinal))..];
        int depth = 1;
        for (int i = 1; i < text.Length - 1; i++)
        {
            if (text[i] == '{' && text[i - 1] != '"') depth++;
            else if (text[i] == '}' && text[i + 1] != '"' && --depth == 0) return text[..(i + 1)];
        }
        return text;
    }

    /// <summary>No text is the earliest date that there is.</summary>
    public static DateTime ReadDate(string? text) =>
        string.IsNullOrEmpty(text) ? DateTime.MinValue : DateTime.ParseExact(text, ORVCallbackManager.TimeFormat, null);

    public static void ReleaseObject(int handle) => OrvNativeBridge.ReleaseObject(handle);

    /// <summary>The native side has no level for warnings.</summary>
    public static ORVLogLevelType ConvertLogLevelTypeToORVLogLevelType(LogLevelType level) => level switch
    {
        LogLevelType.DEBUG => ORVLogLevelType.HIGH,
        LogLevelType.INFO => ORVLogLevelType.MIDDLE,
        LogLevelType.ERROR => ORVLogLevelType.LOW,
        _ => ORVLogLevelType.NONE,
    };

    public static LogLevelType ConvertORVLogLevelTypeToLogLevelType(ORVLogLevelType level) => level switch
    {
        ORVLogLevelType.LOW => LogLevelType.ERROR,
        ORVLogLevelType.MIDDLE => LogLevelType.INFO,
        ORVLogLevelType.HIGH => LogLevelType.DEBUG,
        _ => LogLevelType.NONE,
    };
}

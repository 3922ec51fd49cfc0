using System.Diagnostics.CodeAnalysis;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv;

/// <summary>
/// Takes the native library's answers: each public method bears the name of one. A payload is the callback's handle, the answer's
/// data and the result. An answer whose callback is missing, or of another type, is dropped.
/// </summary>
public sealed partial class ORVCallbackManager : Component
{
    /// <summary>One that is cut off has the code -1, a failure.</summary>
    public static ORVResult ExtractORVResult(ref string? payload) =>
        new(GetStringValue(ref payload), GetIntValue(ref payload), GetIntValue(ref payload), GetStringValue(ref payload));

    /// <summary>The end of an operation that has no answer of its own.</summary>
    public void onCompleted(string? payload) => ORVCallbackHandler.UnregisterCallback(Complete(payload));

    /// <summary>Its callback stays for the next time.</summary>
    public void OnEventCall(string? payload) => Complete(payload);

    /// <returns>the handle</returns>
    private static int Complete(string? payload)
    {
        int handle = GetIntValue(ref payload);
        object? callback = ORVCallbackHandler.GetCallback(handle);
        if (string.IsNullOrEmpty(payload)) (callback as ORVCore.VoidDelegate)?.Invoke();
        else
        {
            ORVResult result = ExtractORVResult(ref payload);
            (callback as ORVCore.ResultDelegate)?.Invoke(result);
        }
        return handle;
    }

    private static bool Find<T>(ref string? payload, out int handle, [NotNullWhen(true)] out T? callback) where T : class
    {
        handle = GetIntValue(ref payload);
        callback = ORVCallbackHandler.GetCallback(handle) as T;
        return callback is not null;
    }

    /// <summary>Reads the result, and logs how it went.</summary>
    private static ORVResult TakeResult(ref string? payload, string success, string failure)
    {
        ORVResult result = ExtractORVResult(ref payload);
        ORVLog.Debug(result.IsSuccess() ? success : $"{failure} Err code : {result.GetCode():x}");
        return result;
    }

    /// <summary>An answer that is nothing but a result.</summary>
    private static void Answer<T>(string? payload, string success, string failure, Action<T, ORVResult> tell) where T : class
    {
        if (!Find(ref payload, out int handle, out T? callback)) return;
        tell(callback, TakeResult(ref payload, success, failure));
        ORVCallbackHandler.UnregisterCallback(handle);
    }
}

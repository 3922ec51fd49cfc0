namespace Zt.Orv;

/// <summary>Callbacks that wait for the native library, under the numbers that it knows them by. No number is given twice.</summary>
public static class ORVCallbackHandler
{
    public const int NoCallback = -1;
    private static readonly Dictionary<int, object> callbackDic = [];
    private static int handle;

    public static int RegisterCallback(object? callback)
    {
        if (callback is null) return NoCallback;
        callbackDic[handle] = callback;
        return handle++;
    }

    public static object? GetCallback(int handle) => callbackDic.GetValueOrDefault(handle);
    public static void UnregisterCallback(int handle) => callbackDic.Remove(handle);

    /// <summary>Entries that are this very object; not delegates that point to it.</summary>
    public static void UnregisterCallbackByObject(object? callbackObject)
    {
        foreach ((int key, object callback) in callbackDic)
            if (ReferenceEquals(callback, callbackObject)) callbackDic.Remove(key);
    }
}

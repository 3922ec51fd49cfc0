namespace Vandrix;

/// <summary>Calls on a dictionary that never fail for a missing key: its value is the type's default.</summary>
public static class HashMap
{
    public static TValue? Get<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key) =>
        dictionary.TryGetValue(key, out TValue? value) ? value : default;

    /// <returns>the value that was there before</returns>
    public static TValue? Put<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key, TValue value)
    {
        TValue? before = dictionary.Get(key);
        dictionary[key] = value;
        return before;
    }

    /// <returns>the value that was there</returns>
    public static TValue? Rm<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key)
    {
        if (dictionary.TryGetValue(key, out TValue? before)) dictionary.Remove(key);
        return before;
    }
}

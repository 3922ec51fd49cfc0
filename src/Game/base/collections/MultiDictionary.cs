using System.Collections;

namespace Vandrix;

/// <summary>A list of values for each key. What reads the list of a missing key fails.</summary>
public sealed class MultiDictionary<TKey, TValue> : IEnumerable<KeyValuePair<TKey, List<TValue>>> where TKey : notnull
{
    private readonly Dictionary<TKey, List<TValue>> mDictionary = [];

    public Dictionary<TKey, List<TValue>>.KeyCollection Keys => mDictionary.Keys;
    public Dictionary<TKey, List<TValue>>.ValueCollection Values => mDictionary.Values;

    /// <summary>Of the keys.</summary>
    public int Count => mDictionary.Count;

    /// <summary>The key's own list, not a copy.</summary>
    public List<TValue> this[TKey key]
    {
        get => mDictionary[key];
        set => mDictionary[key] = value;
    }

    public void Add(TKey key, TValue value)
    {
        if (!mDictionary.TryGetValue(key, out List<TValue>? list)) mDictionary[key] = list = [];
        list.Add(value);
    }

    public void Add(TKey key, params TValue[] values) => Add(key, (IEnumerable<TValue>)values);

    public void Add(TKey key, IEnumerable<TValue> values)
    {
        foreach (TValue value in values) Add(key, value);
    }

    /// <summary>Takes out the first such value. The key stays, also without values.</summary>
    public bool Remove(TKey key, TValue value) => mDictionary[key].Remove(value);
    public bool Remove(TKey key) => mDictionary.Remove(key);
    public void Clear() => mDictionary.Clear();
    public bool Contains(TKey key, TValue value) => mDictionary[key].Contains(value);
    public bool ContainsKey(TKey key) => mDictionary.ContainsKey(key);

    public Dictionary<TKey, List<TValue>>.Enumerator GetEnumerator() => mDictionary.GetEnumerator();
    IEnumerator<KeyValuePair<TKey, List<TValue>>> IEnumerable<KeyValuePair<TKey, List<TValue>>>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

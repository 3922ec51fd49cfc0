namespace Main.CacheData;

/// <summary>
/// The player's records of one kind, as the server last told them: in the order of their coming, and by their keys. The
/// records are shared: who changes one changes the cached one.
/// </summary>
/// <param name="keySelector">none: the records are only listed</param>
public sealed class CacheData<K, V>(Func<V, K>? keySelector) where K : notnull
{
    private readonly OrderedDictionary<K, V>? map = keySelector is null ? null : [];
    private List<V> list = [];

    /// <summary>When all records were loaded, on the server's clock; <see cref="DateTime.MinValue"/> for never.</summary>
    public DateTime LastUpdate { get; set; }

    public void Add(V data)
    {
        list.Add(data);
        if (map is not null) map[keySelector!(data)] = data;
    }

    /// <summary>Of several records with one key, the last in the list is found by it.</summary>
    public void AddAll(List<V> data)
    {
        list.AddRange(data);
        if (map is null) return;
        foreach (V one in list) map[keySelector!(one)] = one;
    }

    /// <summary>The type's default when there is none.</summary>
    public V? Get(K key) => map is null ? default : map.Get(key);

    /// <summary>For records whose key is a pair.</summary>
    public V? Get<K1, K2>(K1 key1, K2 key2) => map is OrderedDictionary<(K1, K2), V> pairs ? pairs.Get((key1, key2)) : default;

    /// <summary>Good until the next <see cref="Put"/> or <see cref="Remove"/>, which empty it: keep the cache, not its list.</summary>
    public List<V> List() => list;

    public int Count() => list.Count;

    /// <returns>the record that had its key before</returns>
    public V? Put(V data)
    {
        V? before = map!.Put(keySelector!(data), data);
        ListAnew();
        return before;
    }

    /// <returns>the removed record</returns>
    public V? Remove(K key)
    {
        V? before = map!.Rm(key);
        ListAnew();
        return before;
    }

    /// <summary>As if nothing had ever been loaded.</summary>
    public void Clear()
    {
        LastUpdate = DateTime.MinValue;
        list.Clear();
        map?.Clear();
    }

    private void ListAnew()
    {
        list.Clear();
        list = [.. map!.Values];
    }
}

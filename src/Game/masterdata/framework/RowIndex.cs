namespace Vandrix;

/// <summary>Finds the rows of a list by a key without walking over them. Of several rows with one key it gives the first.</summary>
public sealed class RowIndex<TKey, TRecord>(Func<TRecord, TKey> keyOf) where TKey : notnull where TRecord : MasterRecord
{
    private readonly Dictionary<TKey, TRecord> m_rows = [];
    private int m_indexed = -1;

    public TRecord? Find(List<TRecord> rows, TKey key)
    {
        if (m_indexed != rows.Count) Read(rows);
        return m_rows.GetValueOrDefault(key);
    }

    private void Read(List<TRecord> rows)
    {
        m_rows.Clear();
        m_rows.EnsureCapacity(rows.Count);
        foreach (TRecord row in rows) m_rows.TryAdd(keyOf(row), row);
        m_indexed = rows.Count;
    }
}

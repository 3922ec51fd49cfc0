namespace Vandrix;

/// <summary>For lists of records that are filled anew for every datagram.</summary>
internal static class ReusedRecords
{
    /// <summary>Keeps the records that it has, as far as they are needed.</summary>
    public static void Resize<T>(this List<T> list, int count) where T : new()
    {
        if (list.Count > count) list.RemoveRange(count, list.Count - count);
        while (list.Count < count) list.Add(new T());
    }
}

namespace Vandrix;

/// <summary>Walks over sequences and lists.</summary>
public static class LinqSamples59_Extensions
{
    public static void ForEachIdx<T>(this IEnumerable<T> sequence, Action<T, int> action)
    {
        int index = 0;
        foreach (T item in sequence) action(item, index++);
    }

    // From the last element to the first. The call may remove the element that it gets.

    public static void ForEachReverse<T>(this IList<T> list, Action<T> action)
    {
        for (int i = list.Count - 1; i >= 0; i--) action(list[i]);
    }

    public static void ForEachReverse<T>(this IList<T> list, Action<T, int> action)
    {
        for (int i = list.Count - 1; i >= 0; i--) action(list[i], i);
    }

    /// <summary>Ends after the first call that returns false.</summary>
    public static void ForEachReverse<T>(this IList<T> list, Func<T, int, bool> function)
    {
        for (int i = list.Count - 1; i >= 0 && function(list[i], i); i--) { }
    }

    public static bool IsDefinedAt<T>(this IList<T> list, int index) => index >= 0 && index < list.Count;

    /// <summary>Whether each list of the first array is, itself, also in the second.</summary>
    public static bool SequenceMatch<T>(this List<T>[] lists, List<T>[] others) =>
        lists.Length == others.Length && Array.TrueForAll(lists, list => others.Contains(list));

    /// <summary>Cuts a sequence into parts, which are read when they are enumerated.</summary>
    public static IEnumerable<IEnumerable<T>> Buffer<T>(this IEnumerable<T> sequence, int chunkSize)
    {
        if (chunkSize < 1) throw new ArgumentException("Chunk size must be greater than 0.", nameof(chunkSize));
        foreach (T[] chunk in sequence.Chunk(chunkSize)) yield return chunk;
    }

    /// <summary>The first element for each key. No extension: the library has one of this name.</summary>
    public static IEnumerable<TSource> DistinctBy<TSource, TKey>(IEnumerable<TSource> sequence, Func<TSource, TKey> keySelector) =>
        Enumerable.DistinctBy(sequence, keySelector);

    /// <summary>Exchanges each element with any other of the list. Not all orders are equally likely.</summary>
    public static void Shuffle<T>(this IList<T> list)
    {
        for (int i = 0; i < list.Count; i++) list.Swap(i, Randoms.Range(0, list.Count));
    }

    /// <summary>Shuffles lists of one length alike, so that what stands side by side stays so. Others are left alone.</summary>
    public static void ShuffleWithSameList<T1, T2>(this IList<T1> list, IList<T2> other)
    {
        if (other.Count != list.Count) return;
        for (int i = 0; i < list.Count; i++)
        {
            int j = Randoms.Range(0, list.Count);
            list.Swap(i, j);
            other.Swap(i, j);
        }
    }

    public static void ShuffleWithSameList<T1, T2, T3, T4>(this IList<T1> list, IList<T2> other1, IList<T3> other2, IList<T4> other3)
    {
        if (other1.Count != list.Count || other2.Count != list.Count || other3.Count != list.Count) return;
        for (int i = 0; i < list.Count; i++)
        {
            int j = Randoms.Range(0, list.Count);
            list.Swap(i, j);
            other1.Swap(i, j);
            other2.Swap(i, j);
            other3.Swap(i, j);
        }
    }

    internal static void Swap<T>(this IList<T> list, int i, int j) => (list[i], list[j]) = (list[j], list[i]);
}

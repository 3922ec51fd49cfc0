using System.Diagnostics.CodeAnalysis;

namespace Vandrix;

/// <summary>Lists as stacks, with the top at index 0, and queries that leave no garbage.</summary>
public static class ListExtensions
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IList<T>? list) => list is null || list.Count == 0;

    /// <summary>An element by chance; the type's default for an empty list.</summary>
    public static T? Random<T>(this IList<T>? list) => list.IsNullOrEmpty() ? default : list[Randoms.Range(0, list.Count)];

    public static void Push<T>(this IList<T> list, T item) => list.Insert(0, item);
    public static T? Peek<T>(this IList<T>? list) => list.IsNullOrEmpty() ? default : list[0];

    public static T? Pop<T>(this IList<T>? list)
    {
        if (list.IsNullOrEmpty()) return default;
        T item = list[0];
        list.RemoveAt(0);
        return item;
    }

    /// <summary>The buffer holds what the predicate keeps, and nothing else.</summary>
    public static void FindAllNonAlloc<T>(this List<T> list, List<T> buffer, in Predicate<T> predicate)
    {
        buffer.Clear();
        for (int i = 0; i < list.Count; i++) if (predicate(list[i])) buffer.Add(list[i]);
    }

    /// <summary>Looks at no more elements than the buffer is long.</summary>
    /// <returns>how many it holds now</returns>
    public static int FindAllNonAlloc<T>(this List<T> list, T[] buffer, in Predicate<T> predicate)
    {
        int kept = 0;
        for (int i = 0; i < list.Count && i < buffer.Length; i++) if (predicate(list[i])) buffer[kept++] = list[i];
        return kept;
    }

    /// <summary>Whether each element of either list is also in the other, however often and wherever.</summary>
    public static bool IsSame<T>(this IList<T>? list, IList<T>? other)
    {
        if (list is null || other is null) return list is null && other is null;
        return list.Count == other.Count && list.All(other.Contains) && other.All(list.Contains);
    }
}

using System.Diagnostics.CodeAnalysis;

namespace Vandrix;

/// <summary>The same for arrays as <see cref="ListExtensions"/> for lists.</summary>
public static class Arrays
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this T[]? array) => array is null || array.Length == 0;

    /// <summary>The buffer holds what the predicate keeps, and nothing else.</summary>
    public static void FindAllNonAlloc<T>(this T[] array, List<T> buffer, in Predicate<T> predicate)
    {
        buffer.Clear();
        foreach (T item in array) if (predicate(item)) buffer.Add(item);
    }

    /// <summary>Looks at no more elements than the buffer is long.</summary>
    /// <returns>how many it holds now</returns>
    public static int FindAllNonAlloc<T>(this T[] array, T[] buffer, in Predicate<T> predicate)
    {
        int kept = 0;
        for (int i = 0; i < array.Length && i < buffer.Length; i++) if (predicate(array[i])) buffer[kept++] = array[i];
        return kept;
    }

    /// <summary>Whether each element of either array is also in the other, however often and wherever.</summary>
    public static bool IsSame<T>(this T[]? array, T[]? other) => ListExtensions.IsSame(array, other);

    /// <summary>The array itself: writing to the list changes it.</summary>
    public static IList<T> AsList<T>(this T[] array) => array;
}

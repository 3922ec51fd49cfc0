/*
 * Tests a dictionary for null or no entries; after false the compiler treats it as not null.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vandrix;

public static class DictonaryExtensions
{
    public static bool IsNullOrEmpty<TKey, TValue>([NotNullWhen(false)] this IDictionary<TKey, TValue>? dictionary) =>
        dictionary is null || dictionary.Count == 0;
}

/*
 * Tests for null or empty; a false answer also tells the compiler that the argument is not null.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vandrix;

public static partial class YbUtility
{
    /// <summary>
    /// Any() may start an enumeration, so a lazy sequence can run its source here and again in the
    /// caller's loop.
    /// </summary>
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] IEnumerable<T>? sequence) => sequence is null || !sequence.Any();
    public static bool IsNullOrEmptyArray<Type>([NotNullWhen(false)] Type[]? array) => array is null || array.Length == 0;
    public static bool IsNullOrEmptyList<Type>([NotNullWhen(false)] IList<Type>? list) => list is null || list.Count < 1;
    public static bool IsNullOrEmptyDictionary<TypeLhs, TypeRhs>([NotNullWhen(false)] IDictionary<TypeLhs, TypeRhs>? dictionary) =>
        dictionary is null || dictionary.Count < 1;
}

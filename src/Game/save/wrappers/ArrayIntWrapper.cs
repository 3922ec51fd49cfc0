namespace Vandrix;

/// <summary>An array of numbers as one object, for a place in a saved list or dictionary.</summary>
public sealed class ArrayIntWrapper
{
    public int[]? array;

    /// <summary>Makes no copy.</summary>
    public static ArrayIntWrapper Create(int[]? array) => new() { array = array };
}

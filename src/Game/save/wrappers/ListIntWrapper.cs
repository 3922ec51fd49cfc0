namespace Vandrix;

/// <summary>A list of numbers as one object, for a place in a saved list or dictionary.</summary>
public sealed class ListIntWrapper
{
    public List<int> Data = [];

    /// <summary>Makes no copy.</summary>
    public static ListIntWrapper Create(List<int> aList) => new() { Data = aList };
}

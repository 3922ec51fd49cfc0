namespace Vandrix;

/// <summary>Bytes as one object, for a place in a saved list or dictionary.</summary>
public sealed class ArrayByteWrapper
{
    public byte[]? array;

    /// <summary>Makes no copy.</summary>
    public static ArrayByteWrapper Create(byte[]? array) => new() { array = array };
}

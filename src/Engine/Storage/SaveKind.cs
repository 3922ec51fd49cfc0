namespace Engine;

/// <summary>The byte in front of every saved value. The numbers stand in the players' files.</summary>
internal enum SaveKind : byte
{
    Null = 0,
    /// <summary>No object of a user type, as against one that holds null.</summary>
    NoObject = 1,
    Bool = 2,
    Byte = 3,
    Int = 4,
    Long = 5,
    Float = 6,
    Text = 7,
    Bytes = 8,
    Array = 9,
    Grid = 10,
    List = 11,
    Dictionary = 12,
}

internal static class SaveKinds
{
    /// <exception cref="NotSupportedException">values of this type cannot be saved</exception>
    public static SaveKind Of(Type type)
    {
        if (type == typeof(bool)) return SaveKind.Bool;
        if (type == typeof(byte)) return SaveKind.Byte;
        if (type == typeof(int)) return SaveKind.Int;
        if (type == typeof(long)) return SaveKind.Long;
        if (type == typeof(float)) return SaveKind.Float;
        if (type == typeof(string)) return SaveKind.Text;
        if (type == typeof(byte[])) return SaveKind.Bytes;
        if (type.IsSZArray) return SaveKind.Array;
        if (type.IsArray && type.GetArrayRank() == 2) return SaveKind.Grid;
        Type? collection = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        if (collection == typeof(List<>)) return SaveKind.List;
        if (collection == typeof(Dictionary<,>)) return SaveKind.Dictionary;
        throw new NotSupportedException($"A {type.Name} cannot be saved: the store needs a {nameof(SaveStoreUserType)} for it.");
    }

    /// <summary>Of an array or a list.</summary>
    public static Type ElementOf(Type type) => type.GetElementType() ?? type.GenericTypeArguments[0];
}

/*
 * Encodes values as a kind byte and their content, in the layout that SaveReader expects. Lengths
 * and counts come before the items, and the items of containers go through Write again, each with
 * its own kind. The declared type chooses the kind, not the object's actual one. User types take
 * over for their class and call back into this writer for their parts, so order and layout must
 * change on both sides together.
 */
using System.Collections;
using System.Text;

namespace Engine;

/// <summary>Writes the values of one saved entry, each behind its kind.</summary>
public sealed class SaveWriter
{
    private readonly BinaryWriter _output;
    private readonly SaveStoreUserType[] _userTypes;

    internal SaveWriter(BinaryWriter output, SaveStoreUserType[] userTypes) => (_output, _userTypes) = (output, userTypes);

    /// <summary>A bool, byte, int, long, float or text, an object of a user type, or an array, list or dictionary of these.</summary>
    public void Write<T>(T value) => Write(value, typeof(T));

    internal void Write(object? value, Type type)
    {
        if (SaveStoreUserType.Find(_userTypes, type) is { } userType)
        {
            // Only a missing object gets a mark. One that is there is known by the kind its first
            // value writes, so a user type must write at least one.
            if (value is null) _output.Write((byte)SaveKind.NoObject);
            else userType.Write(value, this);
            return;
        }
        SaveKind kind = SaveKinds.Of(type);
        _output.Write((byte)(value is null ? SaveKind.Null : kind));
        // Null matches no case, so its kind byte is all that is written. Byte arrays and
        // dictionaries are collections too and must stay above the last case, which would write
        // them item by item.
        switch (value)
        {
            case bool flag: _output.Write(flag); break;
            case byte number: _output.Write(number); break;
            case int number: _output.Write(number); break;
            case long number: _output.Write(number); break;
            case float number: _output.Write(number); break;
            case string text: WriteBytes(Encoding.UTF8.GetBytes(text)); break;
            case byte[] bytes: WriteBytes(bytes); break;
            case IDictionary pairs: WritePairs(pairs, type.GenericTypeArguments); break;
            case ICollection items: WriteItems(items, SaveKinds.ElementOf(type)); break;
        }
    }

    private void WriteBytes(byte[] bytes)
    {
        _output.Write(bytes.Length);
        _output.Write(bytes);
    }

    private void WritePairs(IDictionary pairs, Type[] types)
    {
        _output.Write(pairs.Count);
        foreach (DictionaryEntry pair in pairs)
        {
            Write(pair.Key, types[0]);
            Write(pair.Value, types[1]);
        }
    }

    private void WriteItems(ICollection items, Type element)
    {
        // A grid has two sizes in place of the count. The loop below then runs row by row, the
        // last index fastest, as ReadGrid expects: 2 by 3 gives 2, 3 and six items.
        if (items is Array { Rank: 2 } grid)
        {
            _output.Write(grid.GetLength(0));
            _output.Write(grid.GetLength(1));
        }
        else _output.Write(items.Count);
        foreach (object? item in items) Write(item, element);
    }
}

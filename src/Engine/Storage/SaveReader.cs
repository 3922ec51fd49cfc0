/*
 * Decodes values that each consist of a kind byte and their content, into the type the caller asks
 * for. Read compares the kind with the one the type calls for, and passes containers to ReadArray,
 * ReadGrid, ReadList or ReadPairs, which call Read again for their items. Values carry no names,
 * so they must be read in the order in which they were written. The stream must be able to seek,
 * because a byte is taken back and counts are checked against its length.
 */
using System.Collections;
using System.Text;

namespace Engine;

/// <summary>Reads what a <see cref="SaveWriter"/> wrote.</summary>
public sealed class SaveReader
{
    private readonly BinaryReader _input;
    private readonly SaveStoreUserType[] _userTypes;

    internal SaveReader(BinaryReader input, SaveStoreUserType[] userTypes) => (_input, _userTypes) = (input, userTypes);

    /// <exception cref="InvalidDataException">the next value is of another kind</exception>
    public T Read<T>() => (T)Read(typeof(T))!;

    private object? Read(Type type)
    {
        var found = (SaveKind)_input.ReadByte();
        if (SaveStoreUserType.Find(_userTypes, type) is { } userType)
        {
            if (found == SaveKind.NoObject) return null;
            // An object of a user type has no mark of its own: this byte is already the kind of
            // the first value that the user type reads.
            _input.BaseStream.Position--;
            return userType.Read(this);
        }
        SaveKind wanted = SaveKinds.Of(type);
        // A null where a value type is wanted falls through to the mismatch below.
        if (found == SaveKind.Null && !type.IsValueType) return null;
        if (found != wanted) throw new InvalidDataException($"The entry holds {found} where {wanted} is wanted.");
        return wanted switch
        {
            SaveKind.Bool => _input.ReadBoolean(),
            SaveKind.Byte => _input.ReadByte(),
            SaveKind.Int => _input.ReadInt32(),
            SaveKind.Long => _input.ReadInt64(),
            SaveKind.Float => _input.ReadSingle(),
            SaveKind.Text => Encoding.UTF8.GetString(_input.ReadBytes(ReadCount())),
            SaveKind.Bytes => _input.ReadBytes(ReadCount()),
            SaveKind.Array => ReadArray(SaveKinds.ElementOf(type)),
            SaveKind.Grid => ReadGrid(SaveKinds.ElementOf(type)),
            SaveKind.List => ReadList(type),
            _ => (object)ReadPairs(type),
        };
    }

    private Array ReadArray(Type element)
    {
        var array = Array.CreateInstance(element, ReadCount());
        for (int i = 0; i < array.Length; i++) array.SetValue(Read(element), i);
        return array;
    }

    private Array ReadGrid(Type element)
    {
        uint rows = _input.ReadUInt32(), columns = _input.ReadUInt32();
        // Limiting both sides first keeps their product within a long.
        if (Math.Max(rows, columns) > Array.MaxLength) throw new InvalidDataException("The entry holds a grid of no possible size.");
        CheckRoomFor((long)rows * columns);
        var grid = Array.CreateInstance(element, (int)rows, (int)columns);
        // Items come row by row: with 3 columns, item 4 goes to row 1, column 1. A grid without
        // columns has no items, so nothing is divided by zero.
        for (int i = 0; i < grid.Length; i++) grid.SetValue(Read(element), i / (int)columns, i % (int)columns);
        return grid;
    }

    private IList ReadList(Type type)
    {
        var list = (IList)Activator.CreateInstance(type)!;
        for (int left = ReadCount(); left > 0; left--) list.Add(Read(SaveKinds.ElementOf(type)));
        return list;
    }

    private IDictionary ReadPairs(Type type)
    {
        var pairs = (IDictionary)Activator.CreateInstance(type)!;
        Type[] types = type.GenericTypeArguments;
        // The key is read before its value, as they were written. If a key comes twice, the later
        // value wins.
        for (int left = ReadCount(); left > 0; left--)
            pairs[Read(types[0]) ?? throw new InvalidDataException("A key of the entry is null.")] = Read(types[1]);
        return pairs;
    }

    private int ReadCount()
    {
        // Read unsigned, a damaged count of -1 becomes 4294967295 and fails the check in a shorter
        // stream, instead of reaching the cast as a negative size.
        uint count = _input.ReadUInt32();
        CheckRoomFor(count);
        return (int)count;
    }

    /// <summary>Every item takes a byte at least.</summary>
    private void CheckRoomFor(long items)
    {
        // Checked before memory is taken for the items. It also matters for texts and bytes, since
        // ReadBytes returns fewer bytes at the end of the stream without an error.
        if (items > _input.BaseStream.Length - _input.BaseStream.Position) throw new EndOfStreamException();
    }
}

using System.Collections;
using System.Globalization;

namespace Engine;

internal sealed class RecordReader(AssetReader from)
{
    private const int MaxDepth = 20;

    private readonly List<(string Name, StoredShape Shape)[]> _columns = [];
    private readonly Dictionary<(int, Type), StoredField?[]> _fields = [];
    private string[] _texts = [];
    private int _depth;

    public RecordAsset Read()
    {
        string name = from.ReadString();
        Type type = ComponentTypes.Find(name, typeof(RecordAsset)) ?? throw new InvalidDataException($"there is no table class {name}");
        _texts = new string[Count()];
        for (int i = 0; i < _texts.Length; i++) _texts[i] = from.ReadString();
        for (int count = Count(); count > 0; count = Count())
        {
            var columns = new (string, StoredShape)[count];
            for (int i = 0; i < count; i++) columns[i] = (from.ReadString(), ReadShape(0));
            _columns.Add(columns);
        }
        return (RecordAsset)Record(new StoredShape(StoredKind.Record, Record: 0), type)!;
    }

    private StoredShape ReadShape(int depth)
    {
        if (depth > MaxDepth) throw Damaged();
        var kind = (StoredKind)from.ReadByte();
        return kind switch
        {
            StoredKind.List => new StoredShape(kind, ReadShape(depth + 1)),
            StoredKind.Record => new StoredShape(kind, Record: from.Read7BitEncodedInt()),
            _ => new StoredShape(kind),
        };
    }

    /// <param name="type">null: the value is passed over</param>
    private object? Value(StoredShape shape, Type? type)
    {
        switch (shape.Kind)
        {
            case StoredKind.Whole:
                long folded = from.Read7BitEncodedInt64();
                return type is null ? null : Whole((long)((ulong)folded >> 1) ^ -(folded & 1), type);
            case StoredKind.Single: return from.ReadSingle();
            case StoredKind.Double: return from.ReadDouble();
            case StoredKind.Text:
                return from.Read7BitEncodedInt() is var number && (uint)number < _texts.Length ? _texts[number] : throw Damaged();
            case StoredKind.List: return List(shape.Element!, type);
            case StoredKind.Record: return Record(shape, type);
            default: throw Damaged();
        }
    }

    private static object Whole(long value, Type type)
    {
        if (type == typeof(int) && value is >= int.MinValue and <= int.MaxValue) return (int)value;
        if (type == typeof(long)) return value;
        if (type == typeof(bool)) return value != 0;
        if (type.IsEnum) return Enum.ToObject(type, value);
        if (type == typeof(ulong)) return unchecked((ulong)value);
        try { return Convert.ChangeType(value, type, CultureInfo.InvariantCulture); }
        catch (OverflowException) { throw new InvalidDataException($"{value} does not fit into {type.Name}"); }
    }

    private IList? List(StoredShape element, Type? type)
    {
        int count = Count();
        Type? elementType = type is null ? null : TemplateMember.ElementOf(type)!;
        IList? list = type is null
            ? null
            : type.IsArray ? Array.CreateInstance(elementType!, count) : (IList)Activator.CreateInstance(type, count)!;
        for (int i = 0; i < count; i++)
        {
            object? value = Value(element, elementType);
            if (list is null) continue;
            if (list.IsFixedSize) list[i] = value;
            else list.Add(value);
        }
        return list;
    }

    private object? Record(StoredShape shape, Type? type)
    {
        if ((uint)shape.Record >= _columns.Count || ++_depth > MaxDepth) throw Damaged();
        (string Name, StoredShape Shape)[] columns = _columns[shape.Record];
        StoredField?[]? fields = type is null ? null : FieldsOf(shape.Record, type);
        object? record = type is null ? null : Activator.CreateInstance(type, true);
        for (int i = 0; i < columns.Length; i++)
        {
            StoredField? field = fields?[i];
            object? value = Value(columns[i].Shape, field?.Type);
            field?.Field.SetValue(record, value);
        }
        _depth--;
        return record;
    }

    private StoredField?[] FieldsOf(int number, Type type)
    {
        if (_fields.TryGetValue((number, type), out StoredField?[]? fields)) return fields;
        StoredField[] known = StoredFields.Of(type);
        fields = [.. _columns[number].Select(column => Array.Find(known, f => f.Name == column.Name))];
        for (int i = 0; i < fields.Length; i++)
        {
            if (fields[i] is { } field && !Fits(_columns[number][i].Shape, field.Type))
                throw new InvalidDataException($"{type.Name}.{field.Name} is a {field.Type.Name}, and the file holds another kind of value");
        }
        return _fields[(number, type)] = fields;
    }

    private static bool Fits(StoredShape shape, Type type) =>
        StoredShape.KindOf(type) == shape.Kind && (shape.Kind != StoredKind.List || Fits(shape.Element!, TemplateMember.ElementOf(type)!));

    /// <summary>Every entry takes at least a byte, so a damaged length asks for no huge list.</summary>
    private int Count() =>
        from.Read7BitEncodedInt() is var count && count >= 0 && count <= from.BaseStream.Length - from.BaseStream.Position
            ? count
            : throw Damaged();

    private static InvalidDataException Damaged() => new("the file is damaged");
}

/*
 * Turns UTF-8 JSON into objects in one forward pass, where the wanted type decides what each token
 * must be. Read starts Value, which hands over to Number, List or Record, and the last two call
 * Value again for what they contain. The JSON reader is a struct and goes by ref, so that they
 * share one position. Each of them begins with the reader on the first token of its value and
 * leaves it on the last; the caller steps on from there.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;

namespace Engine;

internal static class ObjectJsonReader
{
    public static object Read(byte[] text, Type type, object? into)
    {
        var reader = new Utf8JsonReader(text);
        try
        {
            reader.Read();
            // A bare null is valid JSON but gives no object, so it is refused here.
            object value = Value(ref reader, type, into) ?? throw new FormatException("The text holds no record.");
            if (reader.Read()) throw new FormatException("Something follows behind the record.");
            return value;
        }
        // The latter is half of a character pair, written with \u.
        catch (Exception e) when (e is JsonException or InvalidOperationException) { throw new FormatException($"This is no JSON: {e.Message}", e); }
    }

    /// <summary>Null for a JSON null.</summary>
    private static object? Value(ref Utf8JsonReader reader, Type type, object? into)
    {
        if (reader.TokenType == JsonTokenType.Null) return null;
        // Enums are stored as their number. ToObject does not check it, so a number without a
        // named member is accepted too.
        if (type.IsEnum) return Enum.ToObject(type, Value(ref reader, Enum.GetUnderlyingType(type), null)!);
        switch (Type.GetTypeCode(type))
        {
            case TypeCode.String: return reader.TokenType == JsonTokenType.String ? reader.GetString() : throw Wrong(reader, "a text");
            case TypeCode.Boolean:
                return reader.TokenType is JsonTokenType.True or JsonTokenType.False
                    ? reader.GetBoolean()
                    : throw Wrong(reader, "true or false");
            case TypeCode.Object:
                // A given record is filled in place. Otherwise the parameterless constructor,
                // public or not, makes one and sets the defaults that missing members keep.
                return TemplateMember.ElementOf(type) is { } element
                    ? List(ref reader, type, element)
                    : Record(ref reader, into ?? Activator.CreateInstance(type, true)!);
            default: return Number(ref reader, type);
        }
    }

    private static object Number(ref Utf8JsonReader reader, Type type)
    {
        if (reader.TokenType != JsonTokenType.Number) throw Wrong(reader, "a number");
        try
        {
            // A number too large for the type comes back as infinity, fails this test and ends in
            // the error below.
            if (type == typeof(float) && reader.GetSingle() is var single && float.IsFinite(single)) return single;
            if (type == typeof(double) && reader.GetDouble() is var number && double.IsFinite(number)) return number;
            // Whole numbers go through long, or through ulong above long.MaxValue, and ChangeType
            // checks the range. For a byte, 200 passes, 300 overflows, and 1.5 is parsed by
            // neither; the last two end in the error below.
            if (reader.TryGetInt64(out long whole)) return Convert.ChangeType(whole, type, CultureInfo.InvariantCulture);
            if (reader.TryGetUInt64(out ulong large)) return Convert.ChangeType(large, type, CultureInfo.InvariantCulture);
        }
        catch (OverflowException) { }
        throw Wrong(reader, $"a number that fits into {type.Name}");
    }

    /// <summary>
    /// A struct arrives boxed: SetValue changes that box, which is why the record is returned.
    /// </summary>
    private static object Record(ref Utf8JsonReader reader, object record)
    {
        if (reader.TokenType != JsonTokenType.StartObject) throw Wrong(reader, "a record");
        StoredField[] fields = StoredFields.Of(record.GetType());
        while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
        {
            string name = reader.GetString()!;
            // Names must match exactly, also in case. If a member comes twice, both are applied in
            // turn.
            StoredField? field = Array.Find(fields, f => f.Name == name);
            reader.Read();
            // Skip passes over a whole nested object or list, so its inner names are not taken for
            // members of this record.
            if (field is null) reader.Skip();
            else if (Value(ref reader, field.Type, field.Type.IsValueType ? null : field.Field.GetValue(record)) is { } value)
                field.Field.SetValue(record, value);
        }
        return record;
    }

    private static IList List(ref Utf8JsonReader reader, Type type, Type element)
    {
        if (reader.TokenType != JsonTokenType.StartArray) throw Wrong(reader, "a list");
        var read = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element))!;
        // Stands in for a null element, because a list of a value type refuses null: numbers
        // become 0, texts empty, and records stay null.
        object? empty = element == typeof(string) ? "" : element.IsValueType ? Activator.CreateInstance(element) : null;
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) read.Add(Value(ref reader, element, null) ?? empty);
        if (!type.IsArray) return read;
        var array = Array.CreateInstance(element, read.Count);
        read.CopyTo(array, 0);
        return array;
    }

    /// <summary>
    /// The position counts UTF-8 bytes, not characters: an é before the mistake counts as two.
    /// </summary>
    private static FormatException Wrong(in Utf8JsonReader reader, string wanted) =>
        new($"Byte {reader.TokenStartIndex} of the JSON: {wanted} is wanted here.");
}

/*
 * Turns a JSON array of objects into records by reflection. Read walks the elements and, for each
 * column of the record type, sets the field from the property named by its JsonKey. Value chooses
 * the reader by the date rule first and then by the field's type; Absent supplies what a missing
 * property leaves. The readers convert nothing between kinds: a number in quotes, for example, is
 * an error.
 */
using System.Globalization;
using System.Text.Json;

namespace Vandrix;

/// <summary>Reads rows out of the texts that the server sends.</summary>
internal static class JsonRows
{
    /// <summary>What the clock of the server is ahead of UTC.</summary>
    private static readonly TimeSpan s_serverZone = TimeSpan.FromHours(9);

    /// <summary>Replaces all rows. Those in front of a mistake are there afterwards.</summary>
    public static void Read<TRecord>(string json, List<TRecord> rows) where TRecord : MasterRecord, new()
    {
        // Emptied before parsing, so malformed JSON or a root that is no array leaves no rows.
        rows.Clear();
        using JsonDocument document = JsonDocument.Parse(json);
        if (document.RootElement.ValueKind != JsonValueKind.Array)
            throw new InvalidCastException($"The text is no array but a {document.RootElement.ValueKind}.");
        MasterColumn[] columns = MasterColumn.Of(typeof(TRecord));
        foreach (JsonElement element in document.RootElement.EnumerateArray())
        {
            if (element.ValueKind != JsonValueKind.Object)
                throw new InvalidCastException($"Row {rows.Count + 1} is no object but a {element.ValueKind}.");
            var row = new TRecord();
            foreach (MasterColumn column in columns)
            {
                // The row joins the list only once all its columns are set, so Count + 1 is its
                // number from 1: with two rows read, a mistake reports line:3.
                try
                {
                    column.Field.SetValue(
                    row,
                    element.TryGetProperty(column.JsonKey, out JsonElement value)
                        ? Value(value, column)
                        : Absent(column.Field.FieldType));
                }
                catch (Exception e) when (e is InvalidCastException or FormatException) { throw new FormatException($"line:{rows.Count + 1}, column:{column.JsonKey}\n{e.Message}", e); }
            }
            rows.Add(row);
        }
    }

    /// <summary>
    /// Covers only a missing property, and overwrites the field's initializer. An explicit null
    /// goes to Value and throws.
    /// </summary>
    private static object Absent(Type type) =>
        type == typeof(string) ? "" : type == typeof(Color) ? Color.Black : Activator.CreateInstance(type)!;

    private static object Value(JsonElement value, MasterColumn column)
    {
        Type type = column.Field.FieldType;
        // Must come before the type checks: dates are held as long, and Whole would refuse their
        // text.
        if (column.Rule<DateAttribute>() is not null) return Date(Text(value));
        if (type == typeof(string)) return Text(value);
        // Keeps the low 32 bits instead of throwing: 4294967295 becomes -1.
        if (type == typeof(int)) return unchecked((int)Whole(value));
        if (type == typeof(long)) return Whole(value);
        if (type == typeof(float)) return (float)Fraction(value);
        if (type == typeof(bool))
            return value.ValueKind is JsonValueKind.True or JsonValueKind.False ? value.GetBoolean() : throw Wrong(value, "true or false");
        if (type == typeof(Color)) return Colour(Whole(value));
        throw new NotSupportedException($"{column.Field.DeclaringType}.{column.Name}: a {type.Name} has no form in JSON.");
    }

    private static string Text(JsonElement value) =>
        value.ValueKind == JsonValueKind.String ? value.GetString()! : throw Wrong(value, "text");

    private static long Whole(JsonElement value) =>
        value.ValueKind == JsonValueKind.Number && !HasPoint(value) && value.TryGetInt64(out long whole)
            ? whole
            : throw Wrong(value, "whole number");

    /// <summary>A whole number here is a mistake of the sender: its columns are shifted.</summary>
    private static double Fraction(JsonElement value) =>
        value.ValueKind == JsonValueKind.Number && HasPoint(value) ? value.GetDouble() : throw Wrong(value, "number with a decimal point");

    /// <summary>
    /// Looks at the raw text because the parsed value cannot tell 5 from 5.0; Fraction refuses the
    /// first and takes the second.
    /// </summary>
    private static bool HasPoint(JsonElement value) => value.GetRawText().AsSpan().ContainsAny('.', 'e', 'E');

    private static long Date(string text)
    {
        DateTime date = DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);
        // A time without a zone already counts as server time. Others go through UTC: 03:00Z and
        // 05:00+02:00 both become 12:00.
        return date.Kind == DateTimeKind.Unspecified ? date.Ticks : date.ToUniversalTime().Add(s_serverZone).Ticks;
    }

    /// <summary>0xAARRGGBB; the parts keep their values from 0 to 255.</summary>
    private static Color Colour(long argb) => new(argb >> 16 & 255, argb >> 8 & 255, argb & 255, argb >> 24 & 255);

    private static InvalidCastException Wrong(JsonElement value, string wanted) => new($"{value.GetRawText()} is no {wanted}.");
}

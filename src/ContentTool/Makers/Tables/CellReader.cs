/*
 * Reads one cell for one column and returns a boxed value of the field's type, or throws a
 * FormatException whose text tells the writer what is wrong. Read gets the value from ValueOf and
 * then checks its range. ValueOf lets the column's rules decide how the text is understood, as a
 * row, a text, a name or a date, and falls back on the plain type. Where a name exists for a
 * number, the name must be written, and the message gives it.
 */
using System.Globalization;

namespace Vandrix.ContentTool;

/// <summary>Turns what stands in a cell into the value of a field, as the field's type and rules want it.</summary>
internal sealed class CellReader(IReadOnlyList<TableClass> classes, IReadOnlyList<TableSource> tables, TextSources texts)
{
    private const string DateForm = "yyyy-MM-dd HH:mm";

    /// <exception cref="FormatException">says what is wrong</exception>
    public object Read(MasterColumn column, string text)
    {
        object value = ValueOf(column, text);
        // Values that the rule lists are let through before the range is looked at, so they may
        // lie outside it.
        if (column.Rule<NeededAttribute>()?.Values.Contains(value) == true) return value;
        // Both ends belong to the range: between 1 and 5, the values 1 and 5 pass.
        if (column.Rule<BetweenAttribute>() is { } between
            && Convert.ToDouble(value, CultureInfo.InvariantCulture) is var number
            && (number < between.Min || number > between.Max))
            throw new FormatException($"{text} is not between {between.Min} and {between.Max}");
        return value;
    }

    private object ValueOf(MasterColumn column, string text)
    {
        Type type = column.Field.FieldType;
        // The first rule that the column has decides, in this order: row, text, names, date. Fit
        // then brings the result to the field's type.
        if (column.Rule<RowOfAttribute>() is { } row) return Fit(Row(row.Record, text), type);
        if (column.Rule<TextOfAttribute>() is { } words) return Fit(texts.KeyOf(words.Group, text), type);
        if (column.Rule<NamesAttribute>() is { } names)
            return Fit(Named(NameList.Of(names), text, column.Rule<IdAttribute>() is not null), type);
        return column.Rule<DateAttribute>() is not null ? Date(text) : Plain(text, type);
    }

    private object Row(Type record, string text)
    {
        // Several tables can share a record. They are asked in turn, and the first that knows the
        // name gives the id.
        TableSource[] targets = [.. tables.Where(table => table.Table.Record == record)];
        foreach (TableSource target in targets)
            if (target.IdOf(text, this) is { } id) return id;
        // The rows of a table that the game does not have yet are nobody's to check.
        if (!classes.Any(table => table.Record == record) && int.TryParse(text, out int unknown)) return unknown;
        string table = targets.Length > 0 ? targets[0].Name : record.Name;
        // A number is refused even if the row exists. The search only finds that row's name for
        // the message, so 7 may be answered with what 7 is called.
        if (int.TryParse(text, out int number))
            throw new FormatException(
                targets.SelectMany(target => target.RowNames.Where(name => Fit(target.IdOf(name, this)!, typeof(int)).Equals(number)))
                    .FirstOrDefault() is { } known
                    ? $"{number} is called {known} in {table}" : $"{table} has no row {number}");
        throw new FormatException($"{table} has no row \"{text}\"{NearestName.Hint(text, targets.SelectMany(static t => t.RowNames))}");
    }

    /// <param name="isId">new ids need no name</param>
    private static object Named(NameList list, string text, bool isId)
    {
        if (list.Find(text) is { } value) return value;
        if (int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number))
        {
            // A number that has a name is refused here too, even for an id; only a number without
            // one can be a new id.
            if (list.NameOf(number) is { } name) throw new FormatException($"{text} is called {name.ToLowerInvariant()} here");
            if (isId) return number;
        }
        throw new FormatException($"no \"{text}\"{NearestName.Hint(text, list.Names)}");
    }

    /// <summary>
    /// Takes the form exactly, with no shift between time zones, and gives ticks of 100
    /// nanoseconds.
    /// </summary>
    private static long Date(string text) =>
        DateTime.TryParseExact(text, DateForm, CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime date)
            ? date.Ticks : throw new FormatException($"\"{text}\" is no date: those are written 2026-04-01 12:00");

    private static object Plain(string text, Type type)
    {
        // A backslash followed by n, as typed in the cell, becomes a real line break.
        if (type == typeof(string)) return text.Replace("\\n", "\n");
        if (type == typeof(bool))
            return text switch { "yes" => true, "no" => false, _ => throw new FormatException($"\"{text}\" is neither yes nor no") };
        // A number too large for the type fails to parse and reaches the last throw: 3000000000 is
        // no whole number for an int, but is one for a long.
        if (type == typeof(int) && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int whole))
            return whole;
        if (type == typeof(long) && long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long large))
            return large;
        // Words such as NaN and Infinity parse as floats, so IsFinite has to turn them away.
        if (type == typeof(float)
            && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float fraction)
            && float.IsFinite(fraction))
            return fraction;
        if (type == typeof(Color))
            return Color.TryParse(text, out Color color)
                ? color
                : throw new FormatException($"\"{text}\" is no colour: those are written #RRGGBB or #RRGGBBAA");
        throw new FormatException($"\"{text}\" is no {(type == typeof(float) ? "number" : "whole number")}");
    }

    /// <summary>
    /// Lets an id that is an int go into a field of another number type, such as long.
    /// </summary>
    private static object Fit(object value, Type type) =>
        value.GetType() == type ? value : Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
}

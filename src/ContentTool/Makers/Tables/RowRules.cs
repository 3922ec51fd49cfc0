/*
 * Holds a row as it was read and checks a finished table as a whole: its ids, the order and
 * grouping of its values, and the rows it must have. TableMaker calls Check for a table after
 * patterns are unfolded and before it is encoded. Mistakes are noted in the file and the checks go
 * on. Values in Broken columns are left out of the comparisons, since their cells have been
 * reported already.
 */
using System.Globalization;

namespace Vandrix.ContentTool;

/// <param name="Broken">the columns whose values could not be read</param>
internal sealed record ReadRow(CsvRow Source, object Record, HashSet<MasterColumn> Broken);

/// <summary>The rules that look at all rows of a table.</summary>
internal static class RowRules
{
    public static void Check(CsvFile file, TableClass table, IReadOnlyList<ReadRow> rows)
    {
        MasterColumn[] columns = MasterColumn.Of(table.Record);
        MasterColumn[] ids = Array.FindAll(columns, static column => column.Rule<IdAttribute>() is not null);
        if (ids.Length > 0) CheckIds(file, ids, rows);
        foreach (MasterColumn column in columns)
        {
            object? last = null;
            var seen = new HashSet<object>();
            foreach ((CsvRow source, object record, _) in rows.Where(row => !row.Broken.Contains(column)))
            {
                object value = column.Field.GetValue(record)!;
                // The first readable value has nothing before it to break a rule. Ascending is
                // strict, so 3, 5, 5 is a mistake at the second 5. Grouped values may not come
                // back: in A, B, A the last A is one.
                string? mistake = last is null ? null
                    : column.Rule<AscendingAttribute>() is not null
                        && Comparer<object>.Default.Compare(value, last) <= 0 ? $"{value} follows {last}: the rows must ascend"
                    : column.Rule<GroupedAttribute>() is not null && !value.Equals(last) && seen.Contains(value)
                        ? $"{value} must stand together with the others further up"
                        : null;
                if (mistake is not null) Tell(file, source, column, mistake);
                // The value counts as the last even after a mistake, so 1, 5, 3, 4 is told once,
                // at the 3.
                seen.Add(last = value);
            }
            // This runs for an empty table too, which then lacks all its needed rows.
            foreach (object needed in NeededIn(column))
                if (!rows.Any(row => column.Field.GetValue(row.Record)!.Equals(needed)))
                    file.Mistake($"the game needs a row whose {column.Name} is {NameOf(column, needed)}");
        }
    }

    public static void Tell(CsvFile file, CsvRow row, MasterColumn column, string mistake) =>
        file.Mistake(row, CsvFile.Cell(row, file.ColumnOf(column.Name)), $"{column.Name}: {mistake}");

    private static void CheckIds(CsvFile file, MasterColumn[] ids, IReadOnlyList<ReadRow> rows)
    {
        // Several id columns count as one key, such as "3, 7", so either number may repeat alone.
        // TryAdd keeps the first row, and later duplicates all point to it.
        var first = new Dictionary<string, CsvRow>();
        foreach ((CsvRow source, object record, _) in rows.Where(row => !row.Broken.Overlaps(ids)))
        {
            string id = string.Join(
                ", ", ids.Select(column => Convert.ToString(column.Field.GetValue(record), CultureInfo.InvariantCulture)));
            if (!first.TryAdd(id, source))
                Tell(file, source, ids[0], $"{CsvFile.PlaceOf(first[id])} has {id} already, and the game would find only that one");
        }
    }

    private static IEnumerable<object> NeededIn(MasterColumn column)
    {
        // The names' needed values count only where the column is the table's id; a column that
        // merely refers to such names need not use them all.
        IEnumerable<object> own = column.Rule<NeededAttribute>() is { } rule ? rule.Values : [];
        return column.Rule<IdAttribute>() is not null && column.Rule<NamesAttribute>() is { } names
            ? own.Concat(NameList.Of(names).Needed)
            : own;
    }

    private static string NameOf(MasterColumn column, object value) =>
        (column.Rule<NamesAttribute>() is { } names ? NameList.Of(names).NameOf(value) : null) ?? $"{value}";
}

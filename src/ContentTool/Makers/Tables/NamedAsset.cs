using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Vandrix.ContentTool;

/// <summary>
/// An asset that a cell of a table stands for. Whether it is there is known only when everything is made, so the tables leave a list.
/// </summary>
/// <param name="Name">several are parted by "|": one of them is enough</param>
internal sealed partial record NamedAsset(string File, int Line, int Column, string Field, string Name)
{
    public const string List = "named.txt";

    /// <param name="rowOf">finds a row of another table by the class of its rows and its id</param>
    public static IEnumerable<NamedAsset> In(CsvFile file, ReadRow row, Func<Type, object, object?> rowOf)
    {
        if (row.Broken.Count > 0) yield break;
        foreach (MasterColumn column in MasterColumn.Of(row.Record.GetType()))
        {
            if (column.Rule<AssetAttribute>() is not { } rule || column.Field.GetValue(row.Record) is "") continue;
            foreach (string name in rule.Names)
                yield return new NamedAsset(
                    row.Source.File ?? file.Path,
                    row.Source.Line,
                    CsvFile.Cell(row.Source, file.ColumnOf(column.Name)).Column,
                    column.Name,
                    Place().Replace(name, Fill));
        }

        string Fill(Match place)
        {
            MasterColumn column = ColumnOf(row.Record, place.Groups["field"].Value);
            object? value = column.Field.GetValue(row.Record);
            if (place.Groups["other"].Success)
                value = rowOf(column.Rule<RowOfAttribute>()!.Record, value!) is { } other
                    ? ColumnOf(other, place.Groups["other"].Value).Field.GetValue(other)
                    : "";
            return value is int number ? number.ToString(place.Groups["format"].Value, CultureInfo.InvariantCulture) : $"{value}";
        }
    }

    public static MadeFile Write(IEnumerable<NamedAsset> all) =>
        new(List, Encoding.UTF8.GetBytes(string.Concat(all.Select(static a => $"{a.File}\t{a.Line}\t{a.Column}\t{a.Field}\t{a.Name}\n"))));

    public static IEnumerable<NamedAsset> Read(byte[] list) =>
        from line in Encoding.UTF8.GetString(list).Split('\n', StringSplitOptions.RemoveEmptyEntries)
        let cells = line.Split('\t', 5)
        select new NamedAsset(
            cells[0],
            int.Parse(cells[1], CultureInfo.InvariantCulture),
            int.Parse(cells[2], CultureInfo.InvariantCulture),
            cells[3],
            cells[4]);

    private static MasterColumn ColumnOf(object row, string field) => MasterColumn.Of(row.GetType()).Single(column => column.Name == field);

    [GeneratedRegex(@"\{(?<field>\w+)(\.(?<other>\w+))?(:(?<format>0+))?\}")]
    private static partial Regex Place();
}

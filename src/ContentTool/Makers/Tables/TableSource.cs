namespace Vandrix.ContentTool;

/// <summary>An authored table with the class that it fills.</summary>
internal sealed class TableSource
{
    /// <summary>What other tables call the rows; the game does not get it.</summary>
    private const string RowName = "row";

    /// <summary>For whoever reads the table.</summary>
    private const string Remark = "remark";

    private readonly Dictionary<string, CsvRow> _named = new(StringComparer.OrdinalIgnoreCase);

    public TableSource(string name, CsvFile file, TableClass table)
    {
        (Name, File, Table) = (name, file, table);
        MasterColumn[] columns = MasterColumn.Of(table.Record);
        Columns = new MasterColumn?[file.Header.Length];
        for (int i = 0; i < Columns.Length; i++)
        {
            string header = file.Header[i].Text;
            if (file.ColumnOf(header) != i) file.MistakeInHeader(file.Header[i], $"there are two columns {header}");
            else if (header is not (RowName or Remark) && (Columns[i] = Array.Find(columns, column => column.Name == header)) is null)
                file.MistakeInHeader(
                    file.Header[i],
                    $"{table.Record.Name} has no field \"{header}\"{NearestName.Hint(header, columns.Select(static column => column.Name))}");
        }
        Id = Array.Find(columns, static column => column.Rule<IdAttribute>() is not null);
        NameRows();
    }

    public string Name { get; }
    public CsvFile File { get; }
    public TableClass Table { get; }

    /// <summary>Beside the file's columns; null for those that are no fields.</summary>
    public MasterColumn?[] Columns { get; }

    /// <summary>The field by which other tables know a row.</summary>
    public MasterColumn? Id { get; }

    public IEnumerable<string> RowNames => _named.Keys;

    /// <summary>The id of a row that another table names; null when there is no such row.</summary>
    public object? IdOf(string row, CellReader reader)
    {
        if (Id is null || !_named.TryGetValue(row, out CsvRow? found)) return null;
        try { return reader.Read(Id, CsvFile.Cell(found, File.ColumnOf(Id.Name)).Text); }
        catch (FormatException) { return 0; }           // this mistake is told where it stands
    }

    private void NameRows()
    {
        int ids = Id is null ? -1 : File.ColumnOf(Id.Name), names = File.ColumnOf(RowName);
        foreach (CsvRow row in File.Rows)
        {
            // The rule for ids finds those that come twice.
            if (CsvFile.Cell(row, ids) is { Text.Length: > 0 } id) _named.TryAdd(id.Text, row);
            if (CsvFile.Cell(row, names) is { Text.Length: > 0 } name && !_named.TryAdd(name.Text, row) && _named[name.Text] != row)
                File.Mistake(row, name, $"{CsvFile.PlaceOf(_named[name.Text])} is called {name.Text} already");
        }
    }
}

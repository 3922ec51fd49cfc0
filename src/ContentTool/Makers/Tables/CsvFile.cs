using System.Text;

namespace Vandrix.ContentTool;

/// <param name="Column">where it begins in its line, from 1</param>
public readonly record struct CsvCell(int Column, string Text);

/// <param name="Line">from 1</param>
public sealed record CsvRow(int Line, CsvCell[] Cells)
{
    /// <summary>Where it was written, if not in its table's own file.</summary>
    public string? File { get; init; }
}

/// <summary>An authored table: a row a line, the names of the columns in the first one.</summary>
public sealed class CsvFile
{
    private readonly Mistakes _mistakes;

    /// <param name="path">as mistakes name it, below the content folder</param>
    public CsvFile(string path, string text, Mistakes mistakes)
    {
        (Path, _mistakes) = (path, mistakes);
        string[] lines = text.Split('\n');
        Header = Cells(lines[0].TrimEnd('\r'), 1);
        for (int i = 1; i < lines.Length; i++)
        {
            string line = lines[i].TrimEnd('\r');
            if (line.Length == 0) continue;
            var row = new CsvRow(i + 1, Cells(line, i + 1));
            if (row.Cells.Length <= Header.Length) Rows.Add(row);
            else Mistake(
                row,
                row.Cells[Header.Length],
                $"{row.Cells.Length} values in {Header.Length} columns: a value with a comma stands in quotes");
        }
    }

    public string Path { get; }
    public CsvCell[] Header { get; private set; }
    public List<CsvRow> Rows { get; } = [];

    /// <summary>-1 for a column that the file does not have.</summary>
    public int ColumnOf(string name) => Array.FindIndex(Header, cell => cell.Text == name);

    /// <summary>Empty where the line is shorter.</summary>
    public static CsvCell Cell(CsvRow row, int column) => column >= 0 && column < row.Cells.Length ? row.Cells[column] : new CsvCell(1, "");

    public string Text(CsvRow row, string column) => Cell(row, ColumnOf(column)).Text;

    /// <summary>For a mistake that names another row.</summary>
    public static string PlaceOf(CsvRow row) => row.File is null ? $"line {row.Line}" : $"{row.File}:{row.Line}";

    /// <summary>Takes in a row from another file, and the columns that only it has.</summary>
    public void Add(string file, int line, IReadOnlyDictionary<string, CsvCell> cells)
    {
        AddColumns(cells.Keys);
        Rows.Add(new CsvRow(line, Array.ConvertAll(Header, head => cells.GetValueOrDefault(head.Text, new(1, "")))) { File = file });
    }

    public void Set(int index, string column, string text)
    {
        AddColumns([column]);
        CsvRow row = Rows[index];
        Rows[index] = row with { Cells = [.. Header.Select((head, i) => head.Text == column ? new CsvCell(1, text) : Cell(row, i))] };
    }

    public void Mistake(CsvRow row, CsvCell cell, string text) => _mistakes.Add(row.File ?? Path, row.Line, cell.Column, text);
    public void MistakeInHeader(CsvCell cell, string text) => _mistakes.Add(Path, 1, cell.Column, text);
    public void Mistake(string text) => _mistakes.Add(Path, 0, 0, text);

    private void AddColumns(IEnumerable<string> names) =>
        Header = [.. Header, .. names.Where(name => ColumnOf(name) < 0).Select(static name => new CsvCell(1, name))];

    private CsvCell[] Cells(string line, int number)
    {
        var cells = new List<CsvCell>();
        int at = 0;
        do
        {
            int start = at;
            if (at < line.Length && line[at] == '"') cells.Add(new CsvCell(start + 1, Quoted(line, number, ref at)));
            else
            {
                at = line.IndexOf(',', at) is >= 0 and var comma ? comma : line.Length;
                cells.Add(new CsvCell(start + 1, line[start..at].Trim()));
            }
        }
        while (at++ < line.Length);
        return [.. cells];
    }

    /// <summary>Up to the closing quote; a quote inside is written twice.</summary>
    private string Quoted(string line, int number, ref int at)
    {
        var text = new StringBuilder();
        int start = at++;
        for (; at < line.Length; at++)
        {
            if (line[at] != '"') text.Append(line[at]);
            else if (at + 1 < line.Length && line[at + 1] == '"') text.Append(line[at++]);
            else
            {
                at++;
                if (at == line.Length || line[at] == ',') return text.ToString();
                break;
            }
        }
        _mistakes.Add(Path, number, start + 1, "a value that begins with a quote ends with one, and quotes inside it are written twice");
        at = line.Length;
        return text.ToString();
    }
}

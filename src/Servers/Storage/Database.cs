using Microsoft.Data.Sqlite;

namespace Servers.Storage;

/// <summary>The SQLite file. Several programs may have it open; in each of them one thread at a time uses it.</summary>
internal sealed class Database : IDisposable
{
    /// <summary>How long we wait for another program's transaction: less than a client waits for us.</summary>
    private const int WaitSeconds = 5;

    private readonly SqliteConnection _connection;

    // PERF: a statement is compiled once.
    private readonly Dictionary<string, SqliteCommand> _commands = [];
    private SqliteTransaction? _transaction;

    /// <summary>Makes the file, or brings it up to date.</summary>
    /// <exception cref="SqliteException">it cannot be opened or is damaged; it is left as it is</exception>
    /// <exception cref="InvalidDataException">a later version of the game has written it</exception>
    public Database(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var settings = new SqliteConnectionStringBuilder
        {
            DataSource = file,
            Pooling = false,
            ForeignKeys = true,
            DefaultTimeout = WaitSeconds,
        };
        AccountsLog.SetAsideIfForeign(file);
        _connection = new SqliteConnection(settings.ConnectionString);
        try
        {
            _connection.Open();
            Transaction(Upgrade);
            // With a write-ahead log no reader holds a writer up, and a commit survives a kill without waiting for the disk.
            Run($"PRAGMA journal_mode = WAL");
            Run($"PRAGMA synchronous = NORMAL");
            // PERF: in pages. AccountsFile moves the log into the file before it is so long, and no request waits for the disk.
            Run($"PRAGMA wal_autocheckpoint = 16384");
            // PERF: in KiB. The indexes that a time line looks into stay in memory.
            Run($"PRAGMA cache_size = -65536");
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Grows with every row that this program writes.</summary>
    public long Changes => Number($"SELECT total_changes()") ?? 0;

    /// <summary>All of the work is stored when this returns, and none of it when it throws or the program is killed before.</summary>
    public T Transaction<T>(Func<T> work)
    {
        using SqliteTransaction transaction = _connection.BeginTransaction();       // takes the right to write at once
        _transaction = transaction;
        try
        {
            T result = work();
            transaction.Commit();
            return result;
        }
        finally { _transaction = null; }
    }

    /// <param name="sql">what stands in its holes is bound as parameters and never becomes text of the statement</param>
    public void Run(FormattableString sql) => Command(sql).ExecuteNonQuery();

    /// <inheritdoc cref="Run"/>
    public List<T> Rows<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        using SqliteDataReader reader = Command(sql).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    }

    /// <summary>The first column of the first row, if there is one.</summary>
    public long? Number(FormattableString sql) => First(sql) as long?;

    /// <inheritdoc cref="Number"/>
    public byte[]? Bytes(FormattableString sql) => First(sql) as byte[];

    /// <inheritdoc cref="Number"/>
    public string? Text(FormattableString sql) => First(sql) as string;

    public void Dispose()
    {
        foreach (SqliteCommand command in _commands.Values) command.Dispose();
        _connection.Dispose();
    }

    private object? First(FormattableString sql) => Command(sql).ExecuteScalar();

    private SqliteCommand Command(FormattableString sql)
    {
        if (!_commands.TryGetValue(sql.Format, out SqliteCommand? command)) _commands[sql.Format] = command = NewCommand(sql);
        command.Transaction = _transaction;
        for (int i = 0; i < sql.ArgumentCount; i++) command.Parameters[i].Value = sql.GetArgument(i) ?? DBNull.Value;
        return command;
    }

    private SqliteCommand NewCommand(FormattableString sql)
    {
        SqliteCommand command = _connection.CreateCommand();
        var names = new object[sql.ArgumentCount];
        for (int i = 0; i < names.Length; i++) names[i] = command.Parameters.AddWithValue($"$p{i}", DBNull.Value).ParameterName;
        command.CommandText = string.Format(sql.Format, names);
        return command;
    }

    /// <returns>the version that the file had</returns>
    private long Upgrade()
    {
        long version = Number($"PRAGMA user_version") ?? 0;
        if (version > Schema.Steps.Length)
            throw new InvalidDataException($"{_connection.DataSource} was written by a later version of the game.");
        for (long step = version; step < Schema.Steps.Length; step++)
        {
            using SqliteCommand command = _connection.CreateCommand();
            command.CommandText = $"{Schema.Steps[step]} PRAGMA user_version = {step + 1};";
            command.ExecuteNonQuery();
        }
        return version;
    }
}

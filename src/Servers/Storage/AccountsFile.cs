using System.Globalization;
using Engine;
using Microsoft.Data.Sqlite;
using Protocol;
using structure;
using Zt.Orv.Local;

namespace Servers.Storage;

/// <summary>Whether the file with all accounts can be used, and a copy of it for when it cannot.</summary>
/// <param name="path">the file need not be there</param>
/// <param name="letGo">called before the file gets another name</param>
internal sealed class AccountsFile(string path, Action? letGo = null) : IKeptAccounts
{
    /// <summary>Those whose names players cannot have belong to nobody: the servers have made them up.</summary>
    private const string Players = "FROM accounts WHERE sno NOT LIKE '% %'";

    private const int WaitSeconds = 5;
    private const int NoPermission = 3, ReadOnly = 8, Corrupt = 11, CannotOpen = 14, NotADatabase = 26;

    /// <summary>For whatever opens the file beside the servers, or gives it another name.</summary>
    private readonly Lock _using = new();

    /// <summary>Nobody has said yet whether the accounts of the copy go on, or others begin.</summary>
    public bool IsLost => File.Exists(CopyPath) && Look() is { Fault: AccountsFault.Lost };

    private string CopyPath => Path.ChangeExtension(path, ".copy.db");

    IReadOnlyList<KnownPlayer> IKeptAccounts.Players
    {
        get
        {
            if (new FileInfo(path) is not { Exists: true, Length: > 0 }) return [];
            using SqliteConnection file = Open(path);
            using SqliteCommand command = file.CreateCommand();
            command.CommandText = $"SELECT sno, user {Players}";
            using SqliteDataReader rows = command.ExecuteReader();
            var players = new List<KnownPlayer>();
            while (rows.Read())
                if (long.TryParse(rows.GetString(0), NumberStyles.None, CultureInfo.InvariantCulture, out long member))
                {
                    User user = VdxSerializer.Decode<User>((byte[])rows[1]);
                    players.Add(new KnownPlayer(member, user.name, DateTimeOffset.FromUnixTimeSeconds(user.lastLogin).UtcDateTime));
                }
            return [.. players.OrderByDescending(static player => player.LastVisit)];
        }
    }

    public AccountsTrouble? Look()
    {
        AccountsLog.SetAsideIfForeign(path);
        if (FaultOf(path) is not { } fault) return null;
        bool canUseCopy = fault is AccountsFault.Lost or AccountsFault.Damaged && FaultOf(CopyPath) is null;
        DateTime? copy = canUseCopy ? File.GetLastWriteTimeUtc(CopyPath) : null;
        return fault == AccountsFault.Lost && copy is null ? null : new AccountsTrouble(fault, Path.GetFullPath(path), copy);
    }

    public void UseCopy()
    {
        lock (_using)
        {
            letGo?.Invoke();
            string next = path + ".new";
            File.Copy(CopyPath, next, overwrite: true);
            SetAside(path);
            File.Move(next, path, overwrite: true);
        }
    }

    public void BeginAnew()
    {
        lock (_using)
        {
            letGo?.Invoke();
            SetAside(path);
            SetAside(CopyPath);
        }
    }

    /// <summary>
    /// Moves what was written last out of the log into the file, and waits for the disk. Otherwise one request in a hundred would, and all others
    /// with it.
    /// </summary>
    public void Settle()
    {
        lock (_using)
        {
            // Its time does not tell whether there is anything to do: on Windows that stands still while the file is open.
            if (!File.Exists(path + "-wal")) return;
            try
            {
                using SqliteConnection file = Open(path);
                AccountsLog.MoveInto(file);
            }
            catch (SqliteException e) { Log.Warning($"{path} is not brought up to date: {e.Message}"); }
        }
    }

    /// <summary>
    /// Makes the copy if anything was written since the last one. No request waits for that. A file without players never takes the place of
    /// a copy that has some.
    /// </summary>
    public void MakeCopy()
    {
        lock (_using)
        {
            // Two times that are alike, not the later one: the clock may have been put back.
            DateTime written = new[] { path, path + "-wal" }.Max(File.GetLastWriteTimeUtc);
            if (written == File.GetLastWriteTimeUtc(CopyPath)) return;
            string next = $"{CopyPath}.{Environment.ProcessId}.new";
            try
            {
                if (FaultOf(path) is not null) return;
                using (SqliteConnection from = Open(path), to = Open(next, SqliteOpenMode.ReadWriteCreate))
                {
                    from.BackupDatabase(to);
                    _ = First(to, "PRAGMA journal_mode = DELETE");          // so that it is one file
                }
                if (FaultOf(next) is not null) return;
                File.SetLastWriteTimeUtc(next, written);
                SafeFile.SetFolderAside(CopyPath);
                File.Move(next, CopyPath, overwrite: true);
            }
            catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
            {
                Log.Warning($"There is no new copy of {path}: {e.Message}");
            }
            finally { File.Delete(next); }
        }
    }

    /// <returns>none for a sound file with players</returns>
    private static AccountsFault? FaultOf(string file)
    {
        if (Directory.Exists(file)) return AccountsFault.Damaged;
        if (new FileInfo(file) is not { Exists: true, Length: > 0 }) return AccountsFault.Lost;
        try
        {
            using SqliteConnection opened = Open(file);
            long version = (long)First(opened, "PRAGMA user_version")!;
            if (version > Schema.Steps.Length) return AccountsFault.Newer;
            if (First(opened, "PRAGMA quick_check(1)") is not "ok") return AccountsFault.Damaged;
            _ = First(opened, $"BEGIN IMMEDIATE; PRAGMA user_version = {version}; ROLLBACK");      // may we write?
            return version > 0 && First(opened, $"SELECT 1 {Players} LIMIT 1") is not null ? null : AccountsFault.Lost;
        }
        catch (SqliteException e)
        {
            return e.SqliteErrorCode switch
            {
                Corrupt or NotADatabase => AccountsFault.Damaged,
                NoPermission or ReadOnly or CannotOpen => AccountsFault.Closed,
                _ => null,                                                  // busy: the servers wait for their turn
            };
        }
    }

    private static SqliteConnection Open(string file, SqliteOpenMode mode = SqliteOpenMode.ReadWrite)
    {
        var settings = new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, Mode = mode, DefaultTimeout = WaitSeconds };
        var connection = new SqliteConnection(settings.ConnectionString);
        try
        {
            connection.Open();
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>The first value that the statement answers.</summary>
    internal static object? First(SqliteConnection file, string sql, SqliteTransaction? transaction = null)
    {
        using SqliteCommand command = file.CreateCommand();
        command.CommandText = sql;
        command.Transaction = transaction;
        return command.ExecuteScalar();
    }

    /// <summary>With what was written last and lies beside it.</summary>
    private static void SetAside(string file)
    {
        SafeFile.SetFolderAside(file);
        string aside = $"{file}.{DateTime.UtcNow.Ticks}.old";
        if (File.Exists(file)) File.Move(file, aside);
        if (File.Exists(file + "-wal")) File.Move(file + "-wal", aside + "-wal");
        File.Delete(file + "-shm");
    }
}

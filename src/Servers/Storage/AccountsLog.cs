using System.Buffers.Binary;
using Engine;
using Microsoft.Data.Sqlite;

namespace Servers.Storage;

/// <summary>
/// Whether the log beside the file with the accounts belongs to that file. A crash leaves it behind, and a backup that is put in the file's place
/// must not be mixed with it. So both carry a number that grows whenever all of the log has been moved into the file.
/// </summary>
internal static class AccountsLog
{
    /// <summary>Where SQLite keeps what it calls the application's number, in the first page.</summary>
    private const int NumberInPage = 68;

    private const int PageSizeInHead = 8, SaltInHead = 16, SaltInFrame = 8, SaltSize = 8, HeadSize = 32, FrameHeadSize = 24;

    /// <summary>Moves the log into the file, and begins the next one.</summary>
    public static void MoveInto(SqliteConnection file)
    {
        if (Move(file).Frames <= 1) return;             // it holds its number alone
        _ = AccountsFile.First(file, "PRAGMA synchronous = NORMAL");        // requests wait while we count, and are not to wait for the disk
        Count(file);
        (long frames, long moved) = Move(file);
        if (frames == moved) Count(file);
    }

    /// <summary>Before anybody opens the file: SQLite would play the log into it.</summary>
    public static void SetAsideIfForeign(string path)
    {
        string log = path + "-wal";
        if (!File.Exists(path) || !File.Exists(log) || NumberOf(path) is not { } own) return;
        int[] logged = NumbersIn(log);
        if (logged.Length == 0 || own == logged[0] - 1 || logged.Contains(own)) return;
        if (NumberOf(path) != own) return;              // another program is moving the log into it
        string aside = $"{log}.{DateTime.UtcNow.Ticks}.old";
        File.Move(log, aside);
        File.Delete(path + "-shm");
        Log.Warning($"{path} is another file than the one whose log lay beside it, such as a backup. That log is now {aside}.");
    }

    private static (long Frames, long Moved) Move(SqliteConnection file)
    {
        using SqliteCommand command = file.CreateCommand();
        command.CommandText = "PRAGMA wal_checkpoint(PASSIVE)";
        using SqliteDataReader row = command.ExecuteReader();
        return row.Read() ? (row.GetInt64(1), row.GetInt64(2)) : default;
    }

    private static void Count(SqliteConnection file)
    {
        using SqliteTransaction transaction = file.BeginTransaction();
        long number = (long)AccountsFile.First(file, "PRAGMA application_id", transaction)!;
        _ = AccountsFile.First(file, $"PRAGMA application_id = {(int)number + 1}", transaction);
        transaction.Commit();
    }

    /// <summary>That of the file alone, through SQLite: whoever else closes a file ends all locks that this program has on it.</summary>
    private static int? NumberOf(string path)
    {
        var settings = new SqliteConnectionStringBuilder
        {
            DataSource = new Uri(Path.GetFullPath(path)).AbsoluteUri + "?immutable=1",
            Mode = SqliteOpenMode.ReadOnly,
            Pooling = false,
        };
        try
        {
            using var file = new SqliteConnection(settings.ConnectionString);
            file.Open();
            return (int)(long)AccountsFile.First(file, "PRAGMA application_id")!;
        }
        catch (SqliteException) { return null; }
    }

    /// <summary>Those that the file has had while the log was written.</summary>
    private static int[] NumbersIn(string log)
    {
        using var file = new FileStream(log, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        var numbers = new List<int>();
        var head = new byte[HeadSize];
        if (file.ReadAtLeast(head, HeadSize, throwOnEndOfStream: false) < HeadSize) return [];
        int pageSize = BinaryPrimitives.ReadInt32BigEndian(head.AsSpan(PageSizeInHead));
        ReadOnlySpan<byte> salt = head.AsSpan(SaltInHead, SaltSize);
        var frame = new byte[FrameHeadSize + NumberInPage + sizeof(int)];
        for (long at = HeadSize; ; at += FrameHeadSize + pageSize)
        {
            file.Position = at;
            bool isWhole = file.ReadAtLeast(frame, frame.Length, throwOnEndOfStream: false) == frame.Length;
            // Behind the log's end lie frames of an earlier one.
            if (!isWhole || !frame.AsSpan(SaltInFrame, SaltSize).SequenceEqual(salt)) return [.. numbers];
            bool isFirstPage = BinaryPrimitives.ReadInt32BigEndian(frame) == 1;
            if (isFirstPage) numbers.Add(BinaryPrimitives.ReadInt32BigEndian(frame.AsSpan(FrameHeadSize + NumberInPage)));
        }
    }
}

using System.Globalization;
using Microsoft.Data.Sqlite;
using Servers.Http;

namespace Servers.Game.Stages;

/// <summary>
/// A file of a published stage, as clients ask for it: "/stages/01000000/01234000/01234567/1234567.data", or its ".banner".
/// </summary>
internal sealed record StageFiles(int StageId, bool IsBanner)
{
    public static StageFiles? Parse(HttpCall call)
    {
        if (call.Method != "GET" || call.Path.Split('/') is not ["", "stages", _, _, _, var name]) return null;
        string kind = Path.GetExtension(name);
        if (kind is not (".data" or ".banner")) return null;
        return int.TryParse(name[..^kind.Length], NumberStyles.None, CultureInfo.InvariantCulture, out int id)
            ? new StageFiles(id, kind == ".banner")
            : null;
    }

    /// <summary>Beside the requests, which a download neither waits for nor holds up.</summary>
    /// <param name="database">the game server's file; there is none before its first request</param>
    /// <param name="isStage">whether there is a stage of this number, with or without such a file</param>
    public byte[]? Read(string database, out bool isStage)
    {
        isStage = false;
        if (!File.Exists(database)) return null;
        var settings = new SqliteConnectionStringBuilder { DataSource = database, Mode = SqliteOpenMode.ReadOnly, Pooling = false };
        using var connection = new SqliteConnection(settings.ConnectionString);
        connection.Open();
        using SqliteCommand command = connection.CreateCommand();
        command.CommandText = $"SELECT {(IsBanner ? "banner" : "data")} FROM stage_files WHERE stage = $id";
        command.Parameters.AddWithValue("$id", StageId);
        object? found = command.ExecuteScalar();
        isStage = found is not null;
        return found as byte[];
    }
}

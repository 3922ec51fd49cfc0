using System.Collections.Concurrent;
using Engine;
using Servers.Http;
using Vandrix;

namespace Servers.Content;

/// <summary>Keeps the recordings of battles as files in the data folder, and hands them out. For any thread.</summary>
public sealed class ReplayServer(string dataFolder) : IHttpService, IDisposable
{
    private const int MostFiles = 1000;
    private const long MostBytes = 4L << 30;

    private const string Extension = ".zip";

    private readonly string _folder = Path.Combine(dataFolder, "replays");
    private readonly ConcurrentQueue<(string BattleId, int FirstPlayer, byte[] Content)> _unwritten = [];
    private readonly Lock _lock = new();

    /// <summary>Returns at once, so that no battle waits for the disk.</summary>
    /// <param name="firstPlayer">whose room it was</param>
    public void Add(string battleId, int firstPlayer, byte[] content) => _unwritten.Enqueue((battleId, firstPlayer, content));

    /// <summary>Writes what has been added.</summary>
    public void Flush()
    {
        lock (_lock)
        {
            while (_unwritten.TryDequeue(out (string BattleId, int FirstPlayer, byte[] Content) recording))
            {
                try
                {
                    Write(recording.BattleId, recording.FirstPlayer, recording.Content);
                    MakeRoom();
                }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Exception(e); }
            }
        }
    }

    /// <summary>A battle's id is enough to find it: the folders of its day and its kind are not looked at.</summary>
    public HttpAnswer Answer(HttpCall call)
    {
        if (call.Method != "GET" || call.Path.Split('/') is not ["", "replays", _, _, var name]) return HttpAnswer.NotFound;
        if (!name.EndsWith(Extension, StringComparison.Ordinal) || !IsId(name[..^Extension.Length])) return HttpAnswer.NotFound;
        lock (_lock)
        {
            Flush();
            return Find(name[..^Extension.Length]) is { } file ? new HttpAnswer(file) : HttpAnswer.NotFound;
        }
    }

    public void Dispose() => Flush();

    /// <returns>false for one that could lead out of the folder</returns>
    private static bool IsId(string battleId) =>
        battleId.Length is > 0 and <= 100 && battleId.All(static c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_');

    /// <summary>Files are named "BATTLE.PLAYER.zip"; those of earlier versions name no player.</summary>
    private string? Find(string battleId) => Directory.Exists(_folder)
        ? Directory.EnumerateFiles(_folder, battleId + ".*").FirstOrDefault(static file => file.EndsWith(Extension, StringComparison.Ordinal))
        : null;

    private static string PlayerOf(FileInfo file) => file.Name.Split('.') is [_, var player, _] ? player : "";

    private void Write(string battleId, int firstPlayer, byte[] content)
    {
        if (!IsId(battleId)) throw new IOException($"The battle {battleId} has an id that names no file.");
        Directory.CreateDirectory(_folder);
        string file = Path.Combine(_folder, $"{battleId}.{firstPlayer}{Extension}");
        File.WriteAllBytes(file + ".part", GZipHelper.CompressBuffer(content));
        File.Move(file + ".part", file, overwrite: true);
    }

    /// <summary>The oldest file goes of the player who has most: nobody pushes out the battles of the others.</summary>
    private void MakeRoom()
    {
        List<FileInfo> files =
            [.. new DirectoryInfo(_folder).GetFiles("*" + Extension).OrderBy(static file => file.LastWriteTimeUtc)];
        while (files.Count > MostFiles || files.Sum(static file => file.Length) > MostBytes)
        {
            bool areTooMany = files.Count > MostFiles;
            FileInfo next = files.GroupBy(PlayerOf).MaxBy(own => areTooMany ? own.Count() : own.Sum(static file => file.Length))!.First();
            next.Delete();
            files.Remove(next);
        }
    }
}

using System.Collections.Concurrent;
using Engine;
using Servers.Http;
using Vandrix;

namespace Servers.Content;

/// <summary>Keeps the recordings of battles as files in the data folder, and hands them out. For any thread.</summary>
public sealed class ReplayServer(string dataFolder) : IHttpService, IDisposable
{
    /// <summary>With one more, the oldest file goes.</summary>
    public const int MostFiles = 1000;

    private const string Extension = ".zip";

    private readonly string _folder = Path.Combine(dataFolder, "replays");
    private readonly ConcurrentQueue<(string BattleId, byte[] Content)> _unwritten = [];
    private readonly Lock _lock = new();

    /// <summary>Returns at once, so that no battle waits for the disk.</summary>
    public void Add(string battleId, byte[] content) => _unwritten.Enqueue((battleId, content));

    /// <summary>Writes what has been added.</summary>
    public void Flush()
    {
        lock (_lock)
        {
            while (_unwritten.TryDequeue(out (string BattleId, byte[] Content) recording))
            {
                try { Write(recording.BattleId, recording.Content); }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Exception(e); }
            }
        }
    }

    /// <summary>A battle's id is enough to find it: the folders of its day and its kind are not looked at.</summary>
    public HttpAnswer Answer(HttpCall call)
    {
        if (call.Method != "GET" || call.Path.Split('/') is not ["", "replays", _, _, var name]) return HttpAnswer.NotFound;
        if (!name.EndsWith(Extension, StringComparison.Ordinal) || FileOf(name[..^Extension.Length]) is not { } file)
            return HttpAnswer.NotFound;
        lock (_lock)
        {
            Flush();
            return File.Exists(file) ? new HttpAnswer(file) : HttpAnswer.NotFound;
        }
    }

    public void Dispose() => Flush();

    /// <returns>none for an id that could lead out of the folder</returns>
    private string? FileOf(string battleId) =>
        battleId.Length is > 0 and <= 100 && battleId.All(static c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_')
            ? Path.Combine(_folder, battleId + Extension)
            : null;

    private void Write(string battleId, byte[] content)
    {
        if (FileOf(battleId) is not { } file) throw new IOException($"The battle {battleId} has an id that names no file.");
        DirectoryInfo folder = Directory.CreateDirectory(_folder);
        File.WriteAllBytes(file + ".part", GZipHelper.CompressBuffer(content));
        File.Move(file + ".part", file, overwrite: true);
        foreach (FileInfo old in folder.GetFiles("*" + Extension).OrderByDescending(static kept => kept.LastWriteTimeUtc).Skip(MostFiles))
            old.Delete();
    }
}

using System.Text.Json;
using System.Text.Json.Serialization;

namespace Zt.Orv.Local;

/// <summary>
/// Something that the local platform keeps from run to run, in a file and a copy of it: either is enough. They are written only when that
/// has changed, or when one of them is lost.
/// </summary>
internal sealed class LocalFile<T> where T : class
{
    private static readonly JsonSerializerOptions s_json = new()
    {
        WriteIndented = true,
        RespectNullableAnnotations = true,
        Converters = { new JsonStringEnumConverter() },
    };

    private readonly string m_path;
    private readonly byte[] m_before;

    public LocalFile(string path, T whenNew)
    {
        m_path = path;
        T? kept = Read(path) ?? Read(CopyPath);
        IsNew = kept is null;
        Content = kept ?? whenNew;
        m_before = ToBytes();
    }

    public T Content { get; }

    /// <summary>There was no file, or none that can be read.</summary>
    public bool IsNew { get; }

    private string CopyPath => m_path + ".copy";

    public void Save()
    {
        byte[] after = ToBytes();
        if (IsNew && after.SequenceEqual(m_before)) return;
        Write(m_path, after);
        try { Write(CopyPath, after); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There is no copy of the local platform's {Path.GetFileName(m_path)}: {e.Message}");
        }
    }

    private static void Write(string path, byte[] bytes)
    {
        if (!File.Exists(path) || !File.ReadAllBytes(path).SequenceEqual(bytes)) SafeFile.Write(path, bytes);
    }

    /// <summary>A file that is damaged or closed to the game is put aside, not overwritten: the numbers in it are all that leads to a player's account.</summary>
    private static T? Read(string path)
    {
        try
        {
            if (File.Exists(path)) return JsonSerializer.Deserialize<T>(File.ReadAllBytes(path), s_json) ?? throw new JsonException();
        }
        catch (Exception e) when (e is JsonException or UnauthorizedAccessException)
        {
            string aside = $"{path}.{DateTime.UtcNow.Ticks}.damaged";
            File.Move(path, aside);
            Log.Warning($"The local platform's {Path.GetFileName(path)} cannot be read. It is now {aside}. ({e.Message})");
        }
        return null;
    }

    private byte[] ToBytes() => JsonSerializer.SerializeToUtf8Bytes(Content, s_json);
}

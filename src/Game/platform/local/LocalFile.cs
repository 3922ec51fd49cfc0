using System.Text.Json;
using System.Text.Json.Serialization;

namespace Zt.Orv.Local;

/// <summary>A file in which the local platform keeps something from run to run. It is written only when that has changed.</summary>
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
        Content = Read(path) ?? whenNew;
        m_before = ToBytes();
    }

    public T Content { get; }

    public void Save()
    {
        if (ToBytes() is var after && !after.SequenceEqual(m_before)) SafeFile.Write(m_path, after);
    }

    /// <summary>A damaged file is put aside, not overwritten: the numbers in it are all that leads to a player's account.</summary>
    private static T? Read(string path)
    {
        try
        {
            if (File.Exists(path)) return JsonSerializer.Deserialize<T>(File.ReadAllBytes(path), s_json) ?? throw new JsonException();
        }
        catch (JsonException)
        {
            string aside = $"{path}.{DateTime.UtcNow.Ticks}.damaged";
            File.Move(path, aside);
            Log.Warning($"The local platform's {Path.GetFileName(path)} is damaged and starts anew. The old file is now {aside}.");
        }
        return null;
    }

    private byte[] ToBytes() => JsonSerializer.SerializeToUtf8Bytes(Content, s_json);
}

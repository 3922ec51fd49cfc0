using System.Buffers.Binary;
using System.Text;

namespace Engine;

/// <summary>
/// Typed values by key that stay from run to run. Each entry is a file with a check sum, so damage is noticed and costs that entry alone.
/// The key "G?tag=T" names entry T of group G; the bare "G" tests or deletes the whole group.
/// </summary>
/// <remarks>Whatever goes wrong with the disk is an <see cref="IOException"/>, and says nothing about the entry.</remarks>
public sealed class SaveStore(string folder, params SaveStoreUserType[] userTypes)
{
    public const string TagMark = "?tag=";

    private const string Extension = ".sav";
    private const int LongestName = 60;

    /// <summary>Leaves the old or the new value, whenever it is interrupted.</summary>
    /// <exception cref="NotSupportedException">the store holds no values of this type</exception>
    public void Save<T>(string key, T value)
    {
        byte[] bytes = Encode(key, value, typeof(T));
        OnDisk(() =>
        {
            string path = PathOf(key);
            if (bytes.AsSpan().SequenceEqual(ReadFile(path))) return false;
            // PERF: settings are saved by the dozen in one frame, which must not wait for the disk.
            if (bytes.Length == SafeFile.SectorSize) SafeFile.WriteSector(path, bytes);
            else SafeFile.Write(path, bytes);
            return true;
        });
    }

    /// <exception cref="KeyNotFoundException">there is no such entry</exception>
    /// <exception cref="InvalidDataException">the entry is damaged, or holds another kind of value</exception>
    public T Load<T>(string key)
    {
        byte[] bytes = OnDisk(() => ReadFile(PathOf(key))) ?? throw new KeyNotFoundException($"Nothing is saved as {key}.");
        return Decode<T>(key, bytes);
    }

    public bool Exists(string key) => OnDisk(() => IsThere(PathOf(key)) || MembersOf(key).Length > 0);

    /// <returns>whether there was anything</returns>
    public bool Delete(string key) => OnDisk(() =>
    {
        string[] files = IsThere(PathOf(key)) ? [PathOf(key), .. MembersOf(key)] : MembersOf(key);
        foreach (string file in files)
        {
            SafeFile.SetFolderAside(file);
            File.Delete(file);
        }
        return files.Length > 0;
    });

    /// <summary>The file of an entry. No key leads out of the store's folder.</summary>
    public string PathOf(string key) => key.Split(TagMark, 2) is [string group, string tag]
        ? Path.Combine(folder, NameOf(group), NameOf(tag) + Extension)
        : Path.Combine(folder, NameOf(key) + Extension);

    /// <summary>The sum keeps apart what differs only in case, in odd characters or far behind.</summary>
    private static string NameOf(string key)
    {
        var name = new StringBuilder();
        foreach (char c in key.AsSpan(0, Math.Min(key.Length, LongestName))) name.Append(char.IsAsciiLetterOrDigit(c) ? c : '_');
        return $"{name}-{Crc32.Of(Encoding.UTF8.GetBytes(key)):x8}";
    }

    private string[] MembersOf(string group)
    {
        string path = Path.Combine(folder, NameOf(group));
        return IsThere(path) ? Directory.GetFiles(path, "*" + Extension) : [];
    }

    /// <summary>Key, value, zeros if they leave room in a sector, and the check sum of all that.</summary>
    private byte[] Encode(string key, object? value, Type type)
    {
        using var stream = new MemoryStream();
        using var output = new BinaryWriter(stream);
        var writer = new SaveWriter(output, userTypes);
        writer.Write(key);
        writer.Write(value, type);
        stream.Position = Math.Max(stream.Length, SafeFile.SectorSize - sizeof(uint));
        stream.SetLength(stream.Position);
        output.Write(Crc32.Of(stream.GetBuffer().AsSpan(0, (int)stream.Length)));
        return stream.ToArray();
    }

    private T Decode<T>(string key, byte[] bytes)
    {
        int length = bytes.Length - sizeof(uint);
        if (length < 0 || Crc32.Of(bytes.AsSpan(0, length)) != BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(length)))
            throw new InvalidDataException($"The entry {key} is damaged.");
        using var input = new BinaryReader(new MemoryStream(bytes, 0, length));
        var reader = new SaveReader(input, userTypes);
        try { return reader.Read<string>() == key ? reader.Read<T>() : throw new InvalidDataException($"The file of {key} holds another entry."); }
        catch (EndOfStreamException e) { throw new InvalidDataException($"The entry {key} ends too early.", e); }
    }

    /// <summary>A folder in its place counts as a damaged entry.</summary>
    private static byte[]? ReadFile(string path) => Directory.Exists(path) ? [] : IsThere(path) ? File.ReadAllBytes(path) : null;

    /// <summary>Unlike <see cref="File.Exists"/>, this does not take a disk that fails to answer for an empty one.</summary>
    private static bool IsThere(string path) => (int)new FileInfo(path).Attributes != -1;

    private static T OnDisk<T>(Func<T> work)
    {
        try { return work(); }
        catch (UnauthorizedAccessException e) { throw new IOException(e.Message, e); }
    }
}

namespace Engine;

/// <summary>Reads a bundle without a world, on any thread: for servers and tools.</summary>
/// <remarks>What is damaged or missing ends in an <see cref="InvalidDataException"/>.</remarks>
public sealed class BundleFiles(byte[] bundle)
{
    private readonly PackFiles _files = new(bundle);

    /// <param name="name">with its extension</param>
    public bool Has(string name) => _files.Find(name) is not null;

    /// <param name="name">with its extension</param>
    public byte[] Read(string name) => _files.Read(_files.Find(name) ?? throw new InvalidDataException($"the bundle has no {name}"));

    /// <param name="name">as the game asks for it</param>
    public T ReadRecords<T>(string name) where T : RecordAsset
    {
        var format = new RecordFormat();
        return format.Decode(name, Read(name + format.Extensions[0])) is T records
            ? records
            : throw new InvalidDataException($"{name} is no {typeof(T).Name}");
    }
}

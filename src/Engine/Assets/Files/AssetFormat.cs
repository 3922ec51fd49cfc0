namespace Engine;

/// <summary>One kind of file that assets are read from.</summary>
internal abstract class AssetFormat(Type type, string folder, params string[] extensions)
{
    public Type Type => type;

    /// <summary>Where bare names are looked up when nothing is called so.</summary>
    public string Folder => folder;
    public IReadOnlyList<string> Extensions => extensions;

    public bool Reads(string path) => Array.Exists(extensions, path.EndsWith);

    /// <summary>As assets refer to the file.</summary>
    public string NameOf(string path)
    {
        string name = path[..^extensions.First(path.EndsWith).Length];
        return folder.Length > 0 && name.StartsWith(folder + "/", StringComparison.Ordinal) ? name[(folder.Length + 1)..] : name;
    }

    /// <summary>The heavy part, on any thread.</summary>
    /// <param name="file">as messages call it</param>
    /// <exception cref="InvalidDataException">says what is wrong with the bytes</exception>
    public abstract object Decode(string file, byte[] bytes);

    /// <summary>It can refer to other assets.</summary>
    public virtual bool HasNeeds => false;

    /// <summary>What <see cref="Complete"/> will look up, on any thread: it is read in advance.</summary>
    public virtual IEnumerable<(string Name, Type Type)> Needs(object decoded, string path) => [];

    /// <summary>The part that belongs to the main thread, such as finding other assets. Null when nothing of use is in the file.</summary>
    public virtual EngineObject? Complete(object decoded, AssetStore store, string path) => (EngineObject)decoded;
}

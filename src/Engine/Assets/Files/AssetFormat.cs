namespace Engine;

/// <summary>One kind of file that assets are read from.</summary>
internal abstract class AssetFormat(Type type, string folder, params string[] extensions)
{
    public Type Type => type;

    /// <summary>Where bare names are looked up when nothing is called so.</summary>
    public string Folder => folder;
    public IReadOnlyList<string> Extensions => extensions;

    /// <summary>The heavy part, on any thread.</summary>
    /// <param name="file">as messages call it</param>
    /// <exception cref="InvalidDataException">says what is wrong with the bytes</exception>
    public abstract object Decode(string file, byte[] bytes);

    /// <summary>The part that belongs to the main thread, such as finding other assets. Null when nothing of use is in the file.</summary>
    public virtual EngineObject? Complete(object decoded, AssetStore store, string path) => (EngineObject)decoded;
}

namespace Engine;

/// <summary>Named bytes: a folder, or one packed file. Paths are written with /.</summary>
internal interface IFiles
{
    /// <summary>All of them, sorted.</summary>
    IEnumerable<string> Paths { get; }

    /// <summary>The path of an asset that is called so, or null.</summary>
    string? Find(string nameWithExtension);

    /// <summary>What the path is called when assets refer to it, with its extension.</summary>
    string NameOf(string path);

    /// <summary>On any thread.</summary>
    /// <exception cref="InvalidDataException">the bytes are damaged</exception>
    byte[] Read(string path);

    /// <summary>Where it lies as a file of its own, for what reads only parts of it.</summary>
    string? OnDisk(string path) => null;
}

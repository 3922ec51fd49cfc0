namespace Engine.Testing;

/// <summary>Gives the game an empty data folder until it is disposed, so that a test never touches what the player owns.</summary>
public sealed class TemporaryData : IDisposable
{
    private readonly string _before = Application.DataFolder;

    public TemporaryData() => Application.DataFolder = Path.Combine(Root, "game");

    /// <summary>Holds the data folder, and whatever else the test puts there.</summary>
    public string Root { get; } = Directory.CreateTempSubdirectory("vandrix-").FullName;

    public void Dispose()
    {
        Application.DataFolder = _before;
        Directory.Delete(Root, recursive: true);
    }
}

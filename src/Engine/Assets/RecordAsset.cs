namespace Engine;

/// <summary>Named lists of plain records, such as a table. It may be filled on any thread.</summary>
public abstract class RecordAsset : Asset
{
    /// <summary>An empty one.</summary>
    public static T Create<T>() where T : RecordAsset, new() => new();
}

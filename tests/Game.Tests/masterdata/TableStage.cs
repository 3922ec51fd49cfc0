namespace Game.Tests;

/// <summary>An empty world whose content is what a test puts there.</summary>
internal sealed class TableStage : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tables-").FullName;
    private readonly IReadOnlyList<string> _before = Resources.Folders;
    private readonly Stage _stage = new();

    public TableStage() => Resources.Folders = [_folder];

    public void Step(int frames = 1) => _stage.Step(frames);

    /// <summary>What is loaded under the name from now on.</summary>
    public void Put(string asset, RecordAsset list)
    {
        string file = Path.Combine(_folder, asset + ".records");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, RecordFormat.Encode(list));
        Resources.Folders = [_folder];
    }

    /// <summary>A table with these rows, ready for look-ups.</summary>
    public static T Ready<T, TList, TRecord>(params TRecord[] rows) where T : MasterTable<T, TList> where TList : MasterList<TRecord>, new() where TRecord : MasterRecord, new()
    {
        T table = new SceneObject("Table").AddComponent<T>();
        table.SetMasterDataObject(new TList { recordList = [.. rows] });
        return table;
    }

    public void Dispose()
    {
        Resources.Folders = _before;
        Directory.Delete(_folder, true);
        _stage.Dispose();
    }
}

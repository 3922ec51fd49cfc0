namespace Game.Tests;

/// <summary>An empty world whose content is what a test puts there. It ships with the program and comes from the server as well.</summary>
internal sealed class TableStage : IDisposable
{
    private readonly ContentStage _stage = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("tables-").FullName;
    private readonly IReadOnlyList<string> _before = Resources.Folders;
    private readonly Dictionary<string, byte[]> _files = [];

    public TableStage()
    {
        Resources.Folders = [_folder];
        _stage.Publish();
        _stage.Prepare();
    }

    public void Step(int frames = 1) => _stage.Step(frames);

    /// <summary>What is loaded under the name from now on.</summary>
    public void Put(string asset, RecordAsset list)
    {
        byte[] bytes = RecordFormat.Encode(list);
        string file = Path.Combine(_folder, asset + ".records");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
        Resources.Folders = [_folder];
        _files[$"{ContentPack.Root}{asset}.records"] = bytes;
        _stage.Publish(new PackedBundle("tables", [.. _files.Select(static file => (file.Key, file.Value))]));
        _stage.Loader.SetDirty(false);
    }

    /// <summary>A table with these rows, ready for look-ups.</summary>
    public static T Ready<T, TList, TRecord>(params TRecord[] rows) where T : MasterTable<T, TList> where TList : MasterList<TRecord>, new() where TRecord : MasterRecord, new()
    {
        T table = new SceneObject("Table").AddComponent<T>();
        table.SetMasterDataObject(new TList { recordList = [.. rows] });
        return table;
    }

    /// <summary>A parameter, with those that the table always has.</summary>
    public static KyMasterDataAll Parameter(string name, float value,
        params string[] zeros) => Ready<KyMasterDataAll, KyMasterDataAllList, KyMasterDataAllRecord>(
    [
        new() { name = name, param1 = value }, .. new[] { "LEVEL_INITIAL", "LEVEL", "NUM" }.Concat(Enumerable.Range(1, 9).Select(static rarity => $"NUM_R0{rarity}"))
            .Select(static needed => new KyMasterDataAllRecord { name = "CARD_LIMIT_UNLOCK_" + needed }),
        .. zeros.Select(static zero => new KyMasterDataAllRecord { name = zero }),
    ]);

    public void Dispose()
    {
        Resources.Folders = _before;
        Directory.Delete(_folder, true);
        _stage.Dispose();
    }
}

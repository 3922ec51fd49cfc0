namespace Vandrix;

/// <summary>The chips: time rewards that look and sound unlike the others of their grade.</summary>
public sealed class KyMasterDataChip : MasterTable<KyMasterDataChip, KyMasterDataChipList>
{
    public KyMasterDataChipRecord? GetRecordById(int id) => Rows.Find(id);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Chip";
}

public sealed class KyMasterDataChipList : MasterList<KyMasterDataChipRecord>
{
    private readonly RowIndex<int, KyMasterDataChipRecord> m_byId = new(static row => row.chip_id);

    public KyMasterDataChipRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataChipRecord : MasterRecord
{
    [Id] public int chip_id;
    [TextOf(TEXT_GROUP_INDEX.GACHATEXT)] public int chip_name;

    /// <summary>The icon's name.</summary>
    [Asset("Icon/{image}")] public string image = "";

    /// <summary>What is heard when somebody gets it.</summary>
    [Asset("sounds/{sound_file}")] public string sound_file = "";

    public string Name() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.GACHATEXT, chip_name);
    public string Image() => "Icon/" + image;
}

namespace Vandrix;

/// <summary>The cards.</summary>
public sealed class KyMasterDataCard : MasterTable<KyMasterDataCard, KyMasterDataCardList>
{
    public KyMasterDataCardRecord? GetRecordById(int aId) => Rows.Find(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Card";
}

public sealed class KyMasterDataCardList : MasterList<KyMasterDataCardRecord>
{
    private readonly RowIndex<int, KyMasterDataCardRecord> m_byId = new(static row => row.id);

    public KyMasterDataCardRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataCardRecord : MasterRecord
{
    [Id] public int id;
    [TextOf(TEXT_GROUP_INDEX.CARD)] public int text_name;

    /// <summary>The short name that the card's pictures are called by.</summary>
    public string file = "";

    public string Name() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.CARD, text_name);
}

using System.Reactive;

namespace Vandrix;

/// <summary>The tags that players give their stages.</summary>
public sealed class KyMasterDataStageMakerTag : MasterTable<KyMasterDataStageMakerTag, KyMasterDataStageMakerTagList>
{
    /// <summary>Gives the tags their texts and widths. Screens that show tags call it whenever they open.</summary>
    public void Initialize()
    {
        if (IsReady()) Rows.Initialize();
    }

    public KyMasterDataStageMakerTagRecord? GetRecordById(int id) => Rows.Find(id);
    public List<KyMasterDataStageMakerTagRecord> GetList() => Rows.recordList;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_StageMaker_Tag";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataStageMakerTagList : MasterList<KyMasterDataStageMakerTagRecord>
{
    private readonly RowIndex<int, KyMasterDataStageMakerTagRecord> m_byId = new(static row => row.id);

    private bool m_isInitialized;

    public KyMasterDataStageMakerTagRecord? Find(int id) => m_byId.Find(recordList, id);

    public void Initialize()
    {
        if (m_isInitialized) return;
        recordList.ForEach(static row => row.Initialize());
        m_isInitialized = true;
    }
}

public sealed class KyMasterDataStageMakerTagRecord : MasterRecord
{
    /// <summary>Stages are stored with it.</summary>
    [Id] public int id;
    public int display_order;

    /// <summary>The tag's width in a line of tags, which is also the group that it stands in.</summary>
    public int cost;

    [TextOf(TEXT_GROUP_INDEX.STAGEMAKER)] public int text;

    /// <summary>Null until the table is initialized.</summary>
    public string? Text { get; set; }
    public int Cost { get; set; }

    public void Initialize() => (Text, Cost) = ("#" + KyMasterDataText.GetText(TEXT_GROUP_INDEX.STAGEMAKER, text), cost);
}

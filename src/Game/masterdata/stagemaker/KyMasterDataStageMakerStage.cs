using System.Reactive;

namespace Vandrix;

/// <summary>The ready-made surroundings that players build their stages in.</summary>
public sealed class KyMasterDataStageMakerStage : MasterTable<KyMasterDataStageMakerStage, KyMasterDataStageMakerStageList>
{
    public enum Timeframe
    {
        Morning, Daytime, Evening, Night,
    }

    public KyMasterDataStageMakerStageRecord? GetRecordById(int stageId) => Rows.Find(stageId);
    public KyMasterDataStageMakerStageRecord? GetRecordByBgSceneName(string? bgSceneName) =>
        bgSceneName is null ? null : Rows.Find(bgSceneName);
    public List<KyMasterDataStageMakerStageRecord> GetRecordList() => Rows.recordList;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_StageMaker_Stage";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataStageMakerStageList : MasterList<KyMasterDataStageMakerStageRecord>
{
    private readonly RowIndex<int, KyMasterDataStageMakerStageRecord> m_byId = new(static row => row.id);
    private readonly RowIndex<string, KyMasterDataStageMakerStageRecord> m_byScene = new(static row => row.bg_scene_name);

    public KyMasterDataStageMakerStageRecord? Find(int id) => m_byId.Find(recordList, id);
    public KyMasterDataStageMakerStageRecord? Find(string scene) => m_byScene.Find(recordList, scene);
}

public sealed class KyMasterDataStageMakerStageRecord : MasterRecord
{
    /// <summary>Stages are stored with it.</summary>
    [Id] public int id;
    [Asset("Scenes/Stage/{bg_scene_name}")] public string bg_scene_name = "";

    /// <summary>The pieces that stand there at first, as stages are stored.</summary>
    public string map_data_file = "";

    /// <summary>The picture's whole name.</summary>
    [Asset("{thumbnail}")] public string thumbnail = "";

    [TextOf(TEXT_GROUP_INDEX.STAGEMAKER)] public int name_text, info_text;

    /// <summary>All pieces look as they do at this time of day.</summary>
    [Names(typeof(KyMasterDataStageMakerStage.Timeframe))] public int timeframe;

    /// <summary>For online battles on stages in these surroundings.</summary>
    [RowOf(typeof(KyMasterDataSoundBgmRecord))] public int bgm_id;

    public string Name => KyMasterDataText.GetText(TEXT_GROUP_INDEX.STAGEMAKER, name_text);
    public string Info => KyMasterDataText.GetText(TEXT_GROUP_INDEX.STAGEMAKER, info_text);
}

using System.Collections;

namespace Vandrix;

/// <summary>The story that is played, one at a time, loaded by its number.</summary>
public sealed class KyMasterDataLoveVandrix : KyMasterDataBase<KyMasterDataLoveVandrix>
{
    private readonly List<KyMasterDataLoveVandrixRecord> m_recordList = [];

    /// <summary>The story that was asked for last; 0 for none.</summary>
    private int m_currentLoadedVariationId;
    private KyMasterDataLoveVandrixList? m_masterData;
    private Routine? m_load;

    private static bool HasStory => IsValid && Instance.IsReady();

    /// <summary>How many commands the story has; 0 until it is there.</summary>
    public static int Count => HasStory ? Instance.m_recordList.Count : 0;
    public static int CurrentVariationId => HasStory ? Instance.m_currentLoadedVariationId : 0;

    /// <summary>Loads another story. Also after a failure the same one loads again only after <see cref="Clear"/>.</summary>
    public static void RequestLoad(int aVariationId)
    {
        if (!IsValid || Instance.m_currentLoadedVariationId == aVariationId) return;
        Instance.m_load?.Stop();
        Instance.m_currentLoadedVariationId = aVariationId;
        Instance.m_load = Instance.StartRoutine(Instance.StateLoad(aVariationId));
    }

    public static KyMasterDataLoveVandrixRecord? GetByIndex(int aIndex) =>
        aIndex >= 0 && aIndex < Count ? Instance.m_recordList[aIndex] : null;

    /// <summary>Where a label stands; -1 when there is none.</summary>
    public static int GetLabelCommandIndex(int aLabel) =>
        HasStory ? Instance.m_masterData!.labelRecordList.Find(record => record.label == aLabel)?.index ?? -1 : -1;

    public override void Clear()
    {
        base.Clear();
        m_currentLoadedVariationId = 0;
        m_recordList.Clear();
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_LoveVandrix";

    protected override void _clear()
    {
        m_masterData = null;
        base._clear();
    }

    protected override bool _onDataLoaded(EngineObject aObj)
    {
        m_masterData = aObj as KyMasterDataLoveVandrixList;
        return m_masterData != null;
    }

    protected override void _onCompleteLoad(bool aIsSuccess)
    {
        if (aIsSuccess) m_masterData!.CollectInOrder(m_recordList);
    }

    private IEnumerator StateLoad(int number)
    {
        while (m_masterDataLoadState is EMasterDataLoadState.LOADING or EMasterDataLoadState.LOADED) yield return null;
        Clear();
        m_currentLoadedVariationId = number;
        m_masterDataLoadState = EMasterDataLoadState.LOADING;
        EngineObject? story = null;
        bool isOver = false;
        YbAssetBundleLoaderEx.LoadAssetAsObservable<RecordAsset>($"{MasterDataName}{number:00}", useMemoryCache: true)
            .Subscribe(asset => story = asset, _ => isOver = true, () => isOver = true).BindTo(this);
        while (!isOver) yield return null;
        m_masterDataLoadState = EMasterDataLoadState.NONE;
        SetMasterDataObject(story);
    }
}

using System.Collections;

namespace Vandrix;

/// <summary>The little scene after a song. It is told like the stories, one at a time, loaded for its song and how it went.</summary>
public sealed class KyMasterDataDizeZiverEnding : KyMasterDataBase<KyMasterDataDizeZiverEnding>
{
    private readonly List<KyMasterDataLoveVandrixRecord> m_recordList = [];
    private string m_currentLoadedMusic = "", m_currentLoadedDifficult = "";
    private KyMasterDataLoveVandrixList? m_masterData;
    private Routine? m_load;

    private static bool HasScene => IsValid && Instance.IsReady();

    /// <summary>How many commands the scene has; 0 until it is there.</summary>
    public static int Count => HasScene ? Instance.m_recordList.Count : 0;
    public static string CurrentMusic => HasScene ? Instance.m_currentLoadedMusic : "";
    public static string CurrentDifficult => HasScene ? Instance.m_currentLoadedDifficult : "";

    public static KyMasterDataLoveVandrixRecord? GetByIndex(int aIndex) =>
        aIndex >= 0 && aIndex < Count ? Instance.m_recordList[aIndex] : null;

    /// <summary>The same names again change nothing.</summary>
    public static void RequestLoad(string aMusicName, string aDifficult)
    {
        if (!IsValid || (Instance.m_currentLoadedMusic == aMusicName && Instance.m_currentLoadedDifficult == aDifficult)) return;
        (Instance.m_currentLoadedMusic, Instance.m_currentLoadedDifficult) = (aMusicName, aDifficult);
        if (Instance.m_load is { IsRunning: true } load)
        {
            load.Stop();
            // What was given up would else keep the next load waiting.
            Instance.m_masterDataLoadState = EMasterDataLoadState.NONE;
        }
        Instance.m_load = Instance.StartRoutine(Instance.StateLoad());
    }

    public override void Clear()
    {
        base.Clear();
        m_currentLoadedMusic = m_currentLoadedDifficult = "";
        m_recordList.Clear();
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_DizeZiverEnding";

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
        if (!aIsSuccess) return;
        m_masterData!.CollectInOrder(m_recordList);
        m_recordList.RemoveAll(static record => record is KyMasterDataLoveVandrixFlagRecord or KyMasterDataLoveVandrixTitleLogoRecord);
    }

    private IEnumerator StateLoad()
    {
        while (m_masterDataLoadState is EMasterDataLoadState.LOADING or EMasterDataLoadState.LOADED) yield return null;
        m_masterDataLoadState = EMasterDataLoadState.LOADING;
        EngineObject? scene = null;
        bool isOver = false;
        YbAssetBundleLoaderEx
            .LoadAssetAsObservable<RecordAsset>($"{MasterDataName}_{m_currentLoadedMusic}_{m_currentLoadedDifficult}", useMemoryCache: true)
            .Subscribe(asset => scene = asset, _ => isOver = true, () => isOver = true).BindTo(this);
        while (!isOver) yield return null;
        m_masterDataLoadState = EMasterDataLoadState.NONE;
        SetMasterDataObject(scene);
    }
}

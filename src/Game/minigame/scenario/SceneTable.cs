using System.Collections;

namespace Vandrix;

/// <summary>The commands of one little scene at a time, loaded by its name when it is to be played.</summary>
public abstract class SceneTable<T> : KyMasterDataBase<T> where T : SceneTable<T>
{
    protected readonly List<KyMasterDataLoveVandrixRecord> m_recordList = [];
    private protected KyMasterDataLoveVandrixList? m_masterData;
    private Routine? m_load;

    /// <summary>How many commands the scene has; 0 until it is there.</summary>
    public static int Count => HasScene ? Instance.m_recordList.Count : 0;
    protected static bool HasScene => IsValid && Instance.IsReady();

    public static KyMasterDataLoveVandrixRecord? GetByIndex(int aIndex) =>
        aIndex >= 0 && aIndex < Count ? Instance.m_recordList[aIndex] : null;

    public override void Clear()
    {
        base.Clear();
        m_recordList.Clear();
    }

    /// <summary>In the place of a load that still runs.</summary>
    /// <param name="name">follows the table's own in that of the asset</param>
    protected void Load(string name)
    {
        if (m_load is { IsRunning: true } load)
        {
            load.Stop();
            // What was given up would else keep the next load waiting.
            m_masterDataLoadState = EMasterDataLoadState.NONE;
        }
        m_load = StartRoutine(StateLoad(name));
    }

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

    private IEnumerator StateLoad(string name)
    {
        while (m_masterDataLoadState is EMasterDataLoadState.LOADING or EMasterDataLoadState.LOADED) yield return null;
        _clear();
        m_masterDataLoadState = EMasterDataLoadState.LOADING;
        EngineObject? scene = null;
        bool isOver = false;
        YbAssetBundleLoaderEx.LoadAssetAsObservable<RecordAsset>(MasterDataName + name, useMemoryCache: true)
            .Subscribe(asset => scene = asset, _ => isOver = true, () => isOver = true).BindTo(this);
        while (!isOver) yield return null;
        m_masterDataLoadState = EMasterDataLoadState.NONE;
        SetMasterDataObject(scene);
    }
}

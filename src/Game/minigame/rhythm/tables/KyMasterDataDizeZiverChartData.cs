using System.Collections;
using System.Reactive;
using minigame.dizeZiver;

namespace Vandrix;

/// <summary>The chart that is played: one at a time, loaded for its song and difficulty.</summary>
public sealed class KyMasterDataDizeZiverChartData : MasterTable<KyMasterDataDizeZiverChartData, KyMasterDataDizeZiverChartDataList>
{
    public KyMasterDataDizeZiverChartData() => isLoadOnStart = false;

    /// <summary>The stream ends in any case: whether the chart is there is told by IsReady.</summary>
    /// <exception cref="InvalidOperationException">there is no list of songs, or the song is not in it</exception>
    public IObservable<Unit> LoadChart(int musicId, string diffilculty)
    {
        if (!KyMasterDataDizeZiverMusic.IsValid) throw new InvalidOperationException("KyMasterDataDizeZiverMusic is not ready");
        KyMasterDataDizeZiverMusicRecord song = KyMasterDataDizeZiverMusic.Instance.GetbyId(musicId)
            ?? throw new InvalidOperationException($"The rhythm game has no song {musicId}.");
        string asset = song.GetAssetName(_getBaseAssetName(), diffilculty);
        return Streams.FromRoutine(() => StateLoad(asset));
    }

    public List<KyMasterDataDizeZiverChartDataRecord> GetAllRecords() => m_masterData!.recordList;

    /// <summary>The notes of the chart that was loaded.</summary>
    public KyMiniGameDizeZiverChartData GetChartData()
    {
        var chart = new KyMiniGameDizeZiverChartData();
        List<KyMasterDataDizeZiverChartDataRecord> records = GetAllRecords();
        chart.CreateChartData(ref records);
        return chart;
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_DizeZiver_Chart_Data";
    private static string _getBaseAssetName() => "MasterData/vdx_Param_DizeZiver";

    private IEnumerator StateLoad(string asset)
    {
        while (m_masterDataLoadState is EMasterDataLoadState.LOADING or EMasterDataLoadState.LOADED) yield return null;
        Clear();
        m_masterDataLoadState = EMasterDataLoadState.LOADING;
        EngineObject? chart = null;
        bool isOver = false;
        YbAssetBundleLoaderEx.LoadAssetAsObservable<RecordAsset>(asset, useMemoryCache: true)
            .Subscribe(loaded => chart = loaded, _ => isOver = true, () => isOver = true).BindTo(this);
        try
        {
            while (!isOver) yield return null;
        }
        finally
        {
            // Also when nobody waits any more: the next load would wait for this one for ever.
            m_masterDataLoadState = EMasterDataLoadState.NONE;
        }
        SetMasterDataObject(chart);
    }
}

public sealed class KyMasterDataDizeZiverChartDataList : MasterList<KyMasterDataDizeZiverChartDataRecord>
{
    /// <summary>For those who draw charts; the game has no use for it.</summary>
    public void Createchart() { }
}

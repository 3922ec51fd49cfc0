/*
 * Loads what the game needs in stages: the song table, the ending scenes, the music and the
 * dancers' pictures. LoadResources waits for the table, and LoadDizeZiverResources derives the
 * asset names from it and chains the other stages. IsReady needs the flag of the base class as
 * well as m_IsFinishedLoading, which CompletedLoading sets after success and after failure alike.
 */
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Loads the rhythm game's scenes, songs and dancers before it is shown.</summary>
public sealed class KyMiniGameDizeZiverResourcesCache : KyMiniGameLoveVandriScenarioAssetsCache
{
    /// <summary>A song and the names of its difficulties.</summary>
    public readonly record struct DizeZiverEndingNames(string ChartName, string[] Difficults)
    {
        public IEnumerable<(string Chart, string Difficult)> GetMasterDataName()
        {
            foreach (string difficult in Difficults) yield return (ChartName, difficult);
        }
    }

    /// <summary>Packages of the dancers' pictures.</summary>
    public string[] m_MiniCharaSpriteNames = [];

    /// <summary>
    /// Filled and used while the scenes are requested, and emptied once loading ends so that
    /// another run starts from nothing.
    /// </summary>
    private List<(string Chart, string Difficult)> m_EndingNamesPairs { get; } = [];
    private bool m_IsFinishedLoading { get; set; }

    public override bool IsReady => m_isResourcesLoaded && m_IsFinishedLoading;

    public override bool LoadResources()
    {
        // Cleared first, so that IsReady stays false until this run is over. The method returns at
        // once while loading goes on.
        m_IsFinishedLoading = false;
        Streams.FromRoutine(WaitMasterDataLoading<KyMasterDataDizeZiverMusic>).Subscribe(_ => LoadDizeZiverResources()).BindTo(this);
        return true;
    }

    private void LoadDizeZiverResources()
    {
        List<KyMasterDataDizeZiverMusicRecord> songs = KyMasterDataDizeZiverMusic.IsValid
            ? KyMasterDataDizeZiverMusic.Instance.GetRecordList()
            : [];
        // A chart X with the difficulties "A,B" gives the pairs (X, A) and (X, B), and so two
        // scene assets ending in X_A and X_B.
        foreach (KyMasterDataDizeZiverMusicRecord song in songs)
            m_EndingNamesPairs.AddRange(new DizeZiverEndingNames(song.chart_name, song.difficult.Split(',')).GetMasterDataName());
        IObservable<KyMasterDataLoveVandrixList?>[] scenes =
            [.. m_EndingNamesPairs.Select(static pair => LoadList($"MasterData/vdx_Param_DizeZiverEnding_{pair.Chart}_{pair.Difficult}"))];
        // Concat starts a stage only when the one before it has completed, so an error in one
        // skips those after it.
        LoadWhenAllLoveVandrixHeroObservables(scenes, KyMiniGameDizeZiver.MINIGAME_DIZEZIVER_PATH, KyMiniGameDizeZiver.DIZEZIVER_HERO_PATH)
            .IgnoreElements()
            .Concat(LoadDizeZiverAudioClips([.. songs.Select(static song => KyMiniGameDizeZiver.DIZEZIVER_MUSIC_PATH
                + song.music_file_name)]))
            .Concat(LoadMiniCharacterSprites())
            .Subscribe(static _ => { }, error =>
            {
                Log.Uncaught(error);
                // An error ends the stream without the completion callback, so the flag has to be
                // set here too or IsReady would stay false.
                CompletedLoading();
            }, CompletedLoading)
            .BindTo(this);
    }

    /// <summary>They stay in the loader's memory.</summary>
    private static IObservable<Unit> LoadDizeZiverAudioClips(string[] paths) => ConcurrentDownloadAssetsObservable(
        [.. paths.Select(static path => YbAssetBundleLoaderEx.LoadAssetAsObservable<AudioClip>(path, useMemoryCache: true))]).IgnoreElements().AsUnit();

    private IObservable<Unit> LoadMiniCharacterSprites() => ConcurrentDownloadAssetsObservable(
        [.. m_MiniCharaSpriteNames.Select(static name => YbAssetBundleLoaderEx.LoadAssetPackageAsObservable<Sprite>(
            KyMiniGameDizeZiver.MINIGAME_DIZEZIVER_PATH + name, useMemoryCache: true))]).IgnoreElements().AsUnit();

    private void CompletedLoading()
    {
        m_IsFinishedLoading = true;
        m_EndingNamesPairs.Clear();
    }
}

using System.Collections;
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>
/// Loads all pictures and movements of the stories before the game is shown, so that nothing is missing in the middle of a scene.
/// </summary>
public class KyMiniGameLoveVandriScenarioAssetsCache : Component
{
    private const string ResourcesPath = "MiniGame/LoveVandrix/", HeroPath = "Season4_pack/";

    protected List<string> m_heroSpriteNames { get; } = [];
    protected List<string> m_bgSpriteNames { get; } = [];
    protected List<string> m_animationClipNames { get; } = [];
    protected bool m_isResourcesLoaded { get; set; }
    private readonly Signal<Unit> m_onceAssetLoadStartSubject = new();

    public virtual bool IsReady => m_isResourcesLoaded;

    /// <summary>A load starts, or its table is on the way.</summary>
    public IObservable<Unit> OnceAssetLoadStartObservable => m_onceAssetLoadStartSubject;

    /// <summary>Loads everything anew. The stream ends as soon as all is there.</summary>
    public IObservable<Unit> LoadResourcesObservable() => Observable.Defer(() =>
        !LoadResources() ? Observable.Return(Unit.Default)
        : IsReady ? Observable.Return(Unit.Default)
        : Streams.EveryFrame.Where(_ => IsReady).Take(1).AsUnit());

    public virtual bool LoadResources()
    {
        m_isResourcesLoaded = false;
        Streams.FromRoutine(WaitMasterDataLoading<KyMasterDataLoveVandrixLotteryScenario>).Subscribe(_ => LoadAllScenario()).BindTo(this);
        return true;
    }

    /// <summary>Loads a table afresh. One that fails counts as loaded: it is empty then.</summary>
    protected IEnumerator WaitMasterDataLoading<T>() where T : KyMasterDataBase<T>
    {
        m_onceAssetLoadStartSubject.OnNext(Unit.Default);
        if (!KyMasterDataBase<T>.IsValid) yield break;
        T table = KyMasterDataBase<T>.Instance;
        table.Clear();
        table.StartLoadAsync();
        while (!table.IsReady() && !table.HasFailed())
        {
            m_onceAssetLoadStartSubject.OnNext(Unit.Default);
            yield return null;
        }
    }

    protected void LoadAllScenario()
    {
        m_onceAssetLoadStartSubject.OnNext(Unit.Default);
        (int min, int max) = (1, 0);
        KyMasterDataLoveVandrixLotteryScenario table = KyMasterDataLoveVandrixLotteryScenario.Instance;
        if (table != null && table.m_masterData != null && table.m_masterData!.recordList.Count > 0)
            table.GetScenarioNumberMinMax(ref min, ref max);
        IObservable<KyMasterDataLoveVandrixList?>[] lists =
            [.. Enumerable.Range(min, max - min + 1).Select(static number => LoadList($"MasterData/vdx_Param_LoveVandrix{number:00}"))];
        LoadWhenAllLoveVandrixHeroObservables(lists, ResourcesPath, HeroPath).Subscribe().BindTo(this);
    }

    /// <summary>Another kind of asset counts as none.</summary>
    protected static IObservable<KyMasterDataLoveVandrixList?> LoadList(string name) =>
        YbAssetBundleLoaderEx.LoadAssetAsObservable<RecordAsset>(name, useMemoryCache: true).Select(static asset => asset as KyMasterDataLoveVandrixList);

    /// <summary>Loads stories and then what they show. It gives a value in between, and ends in any case.</summary>
    protected IObservable<Unit> LoadWhenAllLoveVandrixHeroObservables<T>(IObservable<T?>[] lists, string resourcesPath, string heroPath)
        where T : KyMasterDataLoveVandrixList =>
        LoadWhenAllObservables(lists, list => CopyScenarioAssetNames(list))
            .Concat(Observable.Defer(() => CacheAssetsObservable(resourcesPath, heroPath)).IgnoreElements())
            .Catch((Exception e) =>
            {
                Log.Uncaught(e);
                CompletedLoadingResources();
                return Observable.Empty<Unit>();
            });

    /// <summary>Hands on what was found, in the order of the loads.</summary>
    protected static IObservable<Unit> LoadWhenAllObservables<T>(IObservable<T?>[] lists, Action<T> action) where T : EngineObject =>
        Streams.WhenAll(lists).Do(found =>
        {
            foreach (T? list in found)
                if (list != null) action(list);
        }).AsUnit();

    protected void CopyScenarioAssetNames(KyMasterDataLoveVandrixList list)
    {
        m_heroSpriteNames.AddRange(list.setHeroRecordList.ConvertAll(static record => record.sprName));
        m_bgSpriteNames.AddRange(list.setBGRecordList.ConvertAll(static record => record.sprName));
        m_animationClipNames.AddRange(list.playHeroRecordList.ConvertAll(static record => record.animName));
    }

    protected void DistinctAssetNames()
    {
        foreach (List<string> names in (ReadOnlySpan<List<string>>)[m_heroSpriteNames, m_bgSpriteNames, m_animationClipNames])
        {
            string[] distinct = [.. names.Distinct().Order(StringComparer.Ordinal)];
            names.Clear();
            names.AddRange(distinct);
        }
    }

    /// <summary>What is missing counts as loaded: the story goes on without it.</summary>
    protected IObservable<Unit> CacheAssetsObservable(string resourcesPath, string heroPath)
    {
        DistinctAssetNames();
        IEnumerable<string> sprites = m_bgSpriteNames.Concat(m_heroSpriteNames.Select(name => heroPath + name)).Distinct();
        IObservable<string>[] loads =
        [
            .. sprites.Select(name => Load<Sprite>(resourcesPath + name)),
            .. m_animationClipNames.Select(name => Load<AnimationClip>(resourcesPath + name)),
        ];
        return ConcurrentDownloadAssetsObservable(loads).IgnoreElements().AsUnit()
            .Concat(Observable.Defer(() =>
            {
                CompletedLoadingResources();
                return Observable.Return(Unit.Default);
            }));
    }

    /// <summary>Loads in batches, one after another, as large as the loader's own.</summary>
    protected static IObservable<T[]> ConcurrentDownloadAssetsObservable<T>(IReadOnlyCollection<IObservable<T>> loads)
    {
        int size = YbAssetBundleLoaderEx.Instance.GetConcurrentDownloadCount();
        return loads.Chunk(size > 0 ? size : Math.Max(1, loads.Count)).Select(static batch => Streams.WhenAll(batch)).Concat();
    }

    protected void CompletedLoadingResources()
    {
        m_isResourcesLoaded = true;
        m_heroSpriteNames.Clear();
        m_bgSpriteNames.Clear();
        m_animationClipNames.Clear();
    }

    private static IObservable<string> Load<T>(string name) where T : EngineObject =>
        YbAssetBundleLoaderEx.LoadAssetAsObservable<T>(name, useMemoryCache: true).Select(_ => name);
}

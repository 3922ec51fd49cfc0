using System.Collections;
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

public sealed partial class YbAssetBundleLoaderEx
{
    private const long MAXIMUM_AVAILABLE_DISK_SPACE = 3_000_000_000;
    private const string AssetBundleManifestCRCFilename = "manifest_crc.txt";

    /// <summary>The server is asked before the next load.</summary>
    private bool isDirty = true;

    /// <summary>The list of bundles is fetched again even if the server announces the same.</summary>
    private bool isRefreshMetadata;
    private bool isPreparing;

    /// <summary>The outcome of the running preparation.</summary>
    private Signal<Unit> prepareSubject = new();

    /// <summary>The outcome of one that was forced meanwhile, and comes after it.</summary>
    private Signal<Unit>? m_forcedNext;

    /// <summary>What the server has announced last: "@" if its files are encrypted, and the list's digest.</summary>
    public string? MetadataHash { get; set; }

    public string ManifestCRCCachePath => Path.Combine(Application.DataFolder, AssetBundleManifestCRCFilename);

    /// <summary>The next load asks the server whether content has changed.</summary>
    /// <param name="refreshManifest">and fetches the list of bundles in any case</param>
    public void SetDirty(bool refreshManifest)
    {
        isDirty = true;
        isRefreshMetadata |= refreshManifest;
    }

    /// <summary>
    /// Gives one value once it is known what the server has. All who ask while it is found out share one answer; it is found out
    /// to the end, whoever leaves.
    /// </summary>
    /// <param name="isForce">the list of bundles is fetched in any case, after this call</param>
    public IObservable<Unit> PrepareAsObservable(bool isForce) => Observable.Defer(() =>
        BundleCache.IsReady && IsApplicationReady
            ? Prepare(isForce)
            : Streams.FromRoutine(WaitForApplicationReady).SelectMany(_ => Prepare(isForce)));

    private IEnumerator WaitForApplicationReady()
    {
        while (!BundleCache.IsReady) yield return null;
        while (!IsApplicationReady) yield return null;
    }

    private IObservable<Unit> Prepare(bool isForce)
    {
        if (IsForceUseCache || (!isDirty && !isPreparing && !isForce)) return Observable.Return(Unit.Default);
        if (isPreparing) return isForce ? m_forcedNext ??= new Signal<Unit>() : prepareSubject;
        return Observable.Create<Unit>(observer =>
        {
            var subject = new Signal<Unit>();
            IDisposable subscription = subject.Subscribe(observer);
            StartPreparation(subject, isForce);
            return subscription;
        });
    }

    private void StartPreparation(Signal<Unit> subject, bool isForce)
    {
        // Marks that are set from now on are for the next preparation.
        bool isRefreshing = isRefreshMetadata;
        isPreparing = true;
        isDirty = false;
        isRefreshMetadata = false;
        prepareSubject = subject;
        BundleCache.MaximumSize = MAXIMUM_AVAILABLE_DISK_SPACE;
        ClearAssetBundleDatas();
        TryToLoadCRCCacheAsObservable()
            .SelectMany(_ => GetManifestCrcFromCdnServerAsObservable())
            .SelectMany(manifest => FollowManifest(manifest, isForce || isRefreshing))
            .WhileAlive(this)
            .Subscribe(static _ => { }, e =>
            {
                isDirty = true;
                isRefreshMetadata |= isRefreshing;
                EndPreparation(() => subject.OnError(e));
            }, () => EndPreparation(() =>
            {
                subject.OnNext(Unit.Default);
                subject.OnCompleted();
            }));
    }

    private void EndPreparation(Action tell)
    {
        isPreparing = false;
        Signal<Unit>? forced = m_forcedNext;
        m_forcedNext = null;
        if (forced is not null) StartPreparation(forced, isForce: true);
        tell();
    }

    private IObservable<string> GetManifestCrcFromCdnServerAsObservable() =>
        ObservableEngineWebRequest.GetText(YbStringHelper.CombineUri(ServerBaseUriForPlatform, AssetBundleManifestCRCFilename), true)
            .Select(static text => text.Trim());

    private IObservable<Unit> FollowManifest(string manifest, bool isRefreshing)
    {
        if (!isRefreshing && IsManifestCRCEqualToLocalCache(manifest)) return ParseMetadataAsObservable(manifest);
        ClearMemoryCache();
        manifestReloadedSubject.OnNext(Unit.Default);
        Scenes.UnloadUnusedAssets();
        return DownloadMetadataAsObservable(manifest);
    }

    private bool IsManifestCRCEqualToLocalCache(string manifest) => ReadLocalManifest() is { } local && local == manifest;

    /// <summary>What belongs to the list of bundles on this machine; none without one that can be read.</summary>
    private string? ReadLocalManifest()
    {
        try { return File.Exists(ManifestCRCCachePath) ? File.ReadLines(ManifestCRCCachePath).FirstOrDefault()?.Trim() : null; }
        catch (UnauthorizedAccessException e)
        {
            Log.Warning($"The list of bundles is fetched again: {e.Message}");
            return null;
        }
    }

    private void WriteManifestCRCToCache(string manifest) =>
        SafeFile.Write(ManifestCRCCachePath, String_Extensions.UTF8Encoding.GetBytes(manifest));
}

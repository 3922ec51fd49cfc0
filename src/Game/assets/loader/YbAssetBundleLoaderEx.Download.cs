using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

public sealed partial class YbAssetBundleLoaderEx
{
    private const int UsualDownloads = 5;

    /// <summary>What is shorter needs no dialog.</summary>
    private static readonly TimeSpan s_quietPeriod = TimeSpan.FromMilliseconds(250);

    /// <summary>Bundles that are fetched at once.</summary>
    private int ConcurrentDownloadCount = UsualDownloads;

    public int GetConcurrentDownloadCount() => ConcurrentDownloadCount;

    /// <summary>Fetches all that has changed, behind a dialog that tells how far it is. Gives one value at the end.</summary>
    public IObservable<Unit> DownloadAllChangedAssetsAsObservable(TargetAssetType type) => Observable.Defer(() =>
    {
        var dialog = new AssetDownloadDialog();
        IDisposable showing = IsAllAssetDownloading.Throttle(s_quietPeriod, Streams.RealTime)
            .Where(static isDownloading => isDownloading)
            .Subscribe(_ => dialog.Show());
        return DownloadAllChangedAssetsAsObservableInternal(dialog.SetProgress, type).AtEnd(() =>
        {
            showing.Dispose();
            dialog.Close();
        });
    });

    /// <param name="updateAction">gets the bytes that are there and all that will come, once a frame</param>
    public IObservable<Unit> DownloadAllChangedAssetsAsObservableInternal(Action<long, long>? updateAction, TargetAssetType type)
    {
        IObservable<Unit> attempt = PrepareAsObservable(false)
            .Do(_ => IsAllAssetDownloading.Value = true)
            .SelectMany(_ => GetChangedAssetBundlesAsObservable(type))
            .SelectMany(bundles => bundles.Count == 0 ? Observable.Return(Unit.Default) : Download(bundles, updateAction));
        return ObservableExtension.RetryWhen(attempt, e => HandleExceptionAsObservable(e, Name))
            .AtEnd(() => IsAllAssetDownloading.Value = false);
    }

    private IObservable<Unit> Download(List<AssetBundleWrapper> bundles, Action<long, long>? updateAction)
    {
        long total = Math.Max(1, bundles.Sum(static b => b.Metadata.Size));
        long received = 0;
        ConcurrentDownloadCount = KySave.LoadIsSlowDownload() ? 1 : UsualDownloads;
        IDisposable updates = Streams.EveryFrame.Subscribe(_ => updateAction?.Invoke(received, total));
        return bundles.Chunk(ConcurrentDownloadCount)
            .Select(DownloadBatch)
            .Concat()
            .Do(bytes => received += bytes)
            .AtEnd(updates.Dispose)
            .LastOrDefaultAsync()
            .Do(_ => updateAction?.Invoke(received, total))
            .Do(_ => FinishDownload())
            .AsUnit();
    }

    /// <summary>Downloads the bundles side by side and releases them at once. One that fails ends the others.</summary>
    private IObservable<long> DownloadBatch(AssetBundleWrapper[] batch) => Observable.Defer(() =>
    {
        List<AssetBundleWrapper> wrappers = [.. batch];
        int since = IncreaseReferenceCount(wrappers);
        return wrappers.Select(LoadAssetBundleInternal)
            .Merge()
            .AtEnd(() => DecreaseReferenceCount(wrappers, since));
    });

    /// <summary>Notes what has been fetched, and forgets the bundles that the server no longer lists.</summary>
    private void FinishDownload()
    {
        string[] dropped = [.. assetCRCDicionary!.Keys.Except(assetBundleDataDictionary!.Keys)];
        foreach (string name in dropped) assetCRCDicionary.Remove(name);
        WriteCRCCache();
        Scenes.UnloadUnusedAssets();
    }
}

using System.Reactive.Linq;
using structure;

namespace Vandrix;

public sealed partial class YbAssetBundleLoaderEx
{
    /// <summary>Bundles that were found among the fetched ones while the present question is answered.</summary>
    private readonly HashSet<string> checkedCacheHashes = new(StringComparer.Ordinal);

    /// <summary>In bytes.</summary>
    public IObservable<long> GetChangedAssetsTotalSize(TargetAssetType type) =>
        PrepareAsObservable(false)
            .SelectMany(_ => GetChangedAssetBundlesAsObservable(type))
            .Select(static bundles => Math.Max(0, bundles.Sum(static b => b.Metadata.Size)));

    /// <summary>Whether all that the stage maker needs is on this machine. Asks no server.</summary>
    public bool IsCachedStageMakerAsset()
    {
        if (LoadStageMakerUseAssetInfoFromCach() is not { Count: > 0 } items) return false;
        checkedCacheHashes.Clear();
        bool isCached = true;
        foreach (AssetItem item in items) isCached &= IsVersionCached(item.AssetBundleData.Metadata);   // each one is marked as used
        return isCached;
    }

    /// <summary>
    /// Goes back to the list of bundles on this machine. None, and the list in memory stays, if it is not there or damaged.
    /// </summary>
    public List<AssetItem>? LoadStageMakerUseAssetInfoFromCach()
    {
        if (string.IsNullOrEmpty(ReadLocalManifest()) || !File.Exists(MasterDataCachePath)) return null;
        Catalogue catalogue;
        try { catalogue = ReadChecked(File.ReadAllBytes(MasterDataCachePath), ReadLocalManifest()!); }
        catch (Exception e)
        {
            Log.Exception(e);
            return null;
        }
        ClearAssetBundleDatas();
        Install(catalogue);
        return [.. catalogue.Items.Values.Where(static item => item.AssetBundleData.Metadata.UseStageMaker)];
    }

    /// <summary>The bundles that are to be fetched.</summary>
    private IObservable<List<AssetBundleWrapper>> GetChangedAssetBundlesAsObservable(TargetAssetType type) => Observable.Defer(() =>
        File.Exists(NewCRCCachePath)
            ? Observable.Return(Select(type))
            : ReplaceAssetBundleCRCCacheFileAsObservable().Select(_ => Select(type)));

    private List<AssetBundleWrapper> Select(TargetAssetType type) => type switch
    {
        TargetAssetType.StageMakerAssetOnly => getNeedsDownloadAssetsForStageMaker(),
        TargetAssetType.PreDownloadAndStageMakerAsset => getNeedsDownloadAssetsForPreDownloadAndStageMaker(),
        _ => getNeedsDownloadAssetsForPreDownload(),
    };

    private List<AssetBundleWrapper> getNeedsDownloadAssetsForPreDownload() =>
        [.. Bundles.Where(bundle => !bundle.Metadata.DownloadWhenNeedOnly && IsChanged(bundle.Metadata))];

    private List<AssetBundleWrapper> getNeedsDownloadAssetsForPreDownloadAndStageMaker() =>
        [.. Bundles.Where(
            bundle => (!bundle.Metadata.DownloadWhenNeedOnly || bundle.Metadata.UseStageMaker) && IsChanged(bundle.Metadata))];

    private List<AssetBundleWrapper> getNeedsDownloadAssetsForStageMaker()
    {
        checkedCacheHashes.Clear();
        var changed = new List<AssetBundleWrapper>();
        var visited = new HashSet<string>(StringComparer.Ordinal);
        foreach (AssetBundleWrapper bundle in Bundles) checkNeedsDownloadAssetForStageMaker(changed, visited, bundle, true);
        return changed;
    }

    private void checkNeedsDownloadAssetForStageMaker(
        List<AssetBundleWrapper> changedAssetBundlesHolder,
        HashSet<string> checkedAssetBundleHash,
        AssetBundleWrapper assetBundleData,
        bool isRootAsset)
    {
        AssetBundleMetadata metadata = assetBundleData.Metadata;
        if ((isRootAsset && !metadata.UseStageMaker) || !checkedAssetBundleHash.Add(metadata.Name)) return;
        if (IsChanged(metadata) || !IsVersionCached(metadata)) changedAssetBundlesHolder.Add(assetBundleData);
        foreach (string name in metadata.Dependencies)
            if (assetBundleDataDictionary!.TryGetValue(name, out AssetBundleWrapper? needed))
                checkNeedsDownloadAssetForStageMaker(changedAssetBundlesHolder, checkedAssetBundleHash, needed, false);
    }

    private IEnumerable<AssetBundleWrapper> Bundles => assetBundleDataDictionary?.Values ?? Enumerable.Empty<AssetBundleWrapper>();

    private bool IsChanged(AssetBundleMetadata metadata) =>
        assetCRCDicionary is null || !assetCRCDicionary.TryGetValue(metadata.Name, out uint crc) || crc != metadata.CRC;

    /// <summary>Whether the bundle is on this machine with all that it needs.</summary>
    private bool IsVersionCached(AssetBundleMetadata metadata)
    {
        if (!checkedCacheHashes.Contains(metadata.Name))
        {
            BundleCache.MarkUsed(metadata.Name, 0);
            if (!BundleCache.Has(metadata.Name, 0)) return false;
            checkedCacheHashes.Add(metadata.Name);
        }
        return metadata.Dependencies.TrueForAll(name =>
            checkedCacheHashes.Contains(name)
                || (assetBundleDataDictionary!.TryGetValue(name, out AssetBundleWrapper? needed) && IsVersionCached(needed.Metadata)));
    }
}

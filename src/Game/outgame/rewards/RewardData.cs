using System.Reactive;
using System.Reactive.Linq;
using static Main.CacheData.ObservableMasterData;
using static Vandrix.YbAssetBundleLoaderEx;

namespace Main.Sns;

/// <summary>What a screen loads before it shows rewards of any kind.</summary>
internal static class RewardData
{
    /// <param name="others">what the screen needs besides; all load side by side</param>
    public static IObservable<Unit> LoadWith(params IObservable<Unit>[] others) => Streams.WhenAll<Unit>(
    [
        Load<KyMasterDataReward>(),
        Load<KyMasterDataCard>(),
        Load<KyMasterDataHero>(),
        Load<KyMasterDataExItemIcon>(),
        Load<KyMasterDataChip>(),
        Load<KyMasterDataTicket>(),
        LoadText(TEXT_GROUP_INDEX.COMMON),
        LoadText(TEXT_GROUP_INDEX.MAIN),
        LoadText(TEXT_GROUP_INDEX.HERO),
        LoadText(TEXT_GROUP_INDEX.CARD),
        LoadText(TEXT_GROUP_INDEX.GACHATEXT),
        .. others,
    ]).AsUnit();

    /// <summary>
    /// Lets the loader find out which content has changed, so that changed tables are loaded anew. When it can't, those that are here do.
    /// </summary>
    public static IObservable<Unit> CheckContent() => Observable.Defer(static () =>
    {
        YbAssetBundleLoaderEx.Instance.SetDirty(refreshManifest: false);
        return YbAssetBundleLoaderEx.Instance.GetChangedAssetsTotalSize(TargetAssetType.PreDownloadAssetOnly).AsUnit()
            .Catch(static (EngineWebRequestException _) => Observable.Return(Unit.Default));
    });
}

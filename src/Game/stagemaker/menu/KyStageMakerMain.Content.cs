/*
 * Checks that the stage maker's assets are there and that their version equals
 * m_stageMakerVersion. CheckContent accepts cached assets or runs Download, and CheckVersion then
 * reads the parameters anew and compares. They share m_isTryDownloadAssets, which tells whether
 * this check has already downloaded and so limits the repair to one try. Fail makes the exception
 * that ends the sequence.
 */
using System.Collections;
using System.Reactive;
using System.Reactive.Linq;
using Main;
using Main.CacheData;
using static Vandrix.SystemTextMaster.SystemTextId;
using static Vandrix.YbAssetBundleLoaderEx.TargetAssetType;

namespace Vandrix;

// Whether everything is there to build with, in the version that this scene is made for.
public sealed partial class KyStageMakerMain
{
    private static bool IsLocalSaveMode => KyGameStatus.Instance.IsLocalSaveMode;

    private static KyStageMakerException Fail(SystemTextMaster.SystemTextId reason, Exception? inner = null) => inner is null
        ? new KyStageMakerException(SystemTextMaster.GetText(reason), 0)
        : new KyStageMakerException(SystemTextMaster.GetText(reason), 1, inner);

    /// <summary>Without a login the content of the last visit is good enough.</summary>
    private IObservable<Unit> CheckContent()
    {
        m_isTryDownloadAssets = false;
        IObservable<bool> isThere = IsLocalSaveMode && Loader.IsCachedStageMakerAsset() ? Observable.Return(true) : Download();
        return isThere.SelectMany(isWhole => isWhole ? CheckVersion() : Observable.Throw<Unit>(Fail(TX_HOME_STAGEMAKER_NOT_ENOUGH_DATA)));
    }

    /// <summary>
    /// Defer puts off the work, and the setting of the flag, until someone subscribes. An error on
    /// the way becomes the failure for missing data, with its cause inside.
    /// </summary>
    private IObservable<bool> Download() => Observable.Defer(() =>
    {
        m_isTryDownloadAssets = true;
        Loader.BeginEarly();
        return Loader.PrepareAsObservable(false)
            .Do(static _ => Loader.IsApplicationReady = true)
            .SelectMany(static _ => KyAudioManager.LoadCommonAsObservable())
            .SelectMany(static _ => MainUtility.DownloadAllChangedAssets(StageMakerAssetOnly))
            .Select(static _ => Loader.IsCachedStageMakerAsset())
            .Catch(static (Exception error) => Observable.Throw<bool>(Fail(TX_HOME_STAGEMAKER_NOT_ENOUGH_DATA, error)));
    });

    /// <summary>Another version is mended by a download, once.</summary>
    private IObservable<Unit> CheckVersion()
    {
        // Only cached assets that no download has touched are read with the cache forced; after a
        // download the flag is set and this turns false.
        Loader.IsForceUseCache = IsLocalSaveMode && !m_isTryDownloadAssets;
        Loader.IsApplicationReady = true;
        return Streams.FromRoutine(WaitForParameters).SelectMany(static _ =>
        {
            // The loader's copy in memory and the table are both dropped before Load, so that the
            // comparison does not rest on parameters from before a download.
            Loader.ClearMemoryCacheByPattern("vdx_Param_All");
            KyMasterDataAll.Instance.Clear();
            return ObservableMasterData.Load<KyMasterDataAll>();
        }).SelectMany(_ =>
        {
            // A missing row gives null, which equals no version and so counts as different.
            if ((int?)KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_VERSION)?.param1 == m_stageMakerVersion)
                return Observable.Return(Unit.Default);
            // In local save mode, if version 4 is wanted and the cache has 3, the first pass
            // downloads and checks again; if it is still 3, the flag is set and the check fails.
            // Otherwise the download came first, so a difference fails at once.
            return m_isTryDownloadAssets
                ? Observable.Throw<Unit>(Fail(TX_HOME_STAGEMAKER_DIFFERENT_VERSION))
                : Download().SelectMany(_ => CheckVersion());
        });
    }

    private static IEnumerator WaitForParameters()
    {
        while (!KyMasterDataAll.IsValid || !KyMasterDataAll.Instance.IsReady()) yield return null;
    }
}

/*
 * Gives a published stage from the local store when the kept copy matches the wanted checksum, and
 * otherwise downloads, checks, decodes and stores it. Three saved things work together: the stage
 * data, the list of kept ids in order of first fetching, and a checksum for each id. The list
 * decides what is kept; the data and checksums of stages that leave it are removed. While a
 * download runs the screens are blocked, and a refused file shows a dialog and ends the sequence
 * with an exception.
 */
using System.Reactive.Linq;
using Main.Common;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Fetches published stages for play, and keeps the last ones.</summary>
public sealed class KyStageMakerBattleStageDataManager : Singleton<KyStageMakerBattleStageDataManager>
{
    private const int MAX_SAVE_BATTLESTAGE_NUM = 10;

    /// <summary>
    /// Loaded at first use and then changed in place, so each change must also be saved.
    /// </summary>
    private List<int>? m_battleStageIdList;

    /// <summary>The one that was fetched first comes first.</summary>
    public List<int> BattleStageIdList => m_battleStageIdList ??= KySave.LoadStageMakerBattleStageIdList();

    public bool Exists(int stageId) => BattleStageIdList.Contains(stageId);

    /// <summary>Gives the stage, or tells the player why not and fails.</summary>
    /// <param name="crc">of the file; "" when nobody knows it</param>
    public IObservable<KyStageMakerStageSaveData> LoadStageDataAsync(int stageId, string crc,
        bool isCheckCanPublish) => Observable.Defer(() =>
    {
        // Checked on each subscription, not when the method is called. If the id is listed but its
        // data does not load, the stage is downloaded again.
        if (IsKept(stageId, crc) && KySave.LoadStageMakerBattleStageData(stageId) is { } kept) return Observable.Return(kept);
        return Download(stageId).Select(file =>
        {
            KyStageMakerStageSaveData stage = Read(file, crc, isCheckCanPublish);
            saveStageData(stage, stageId);
            // Must follow saveStageData: SaveCrc drops checksums of ids that are not listed, so a
            // new stage's own would be lost if it came first.
            SaveCrc(stageId, crc);
            return stage;
        });
    });

    /// <summary>Who asks for a stage is led to it when it has come. So nobody goes elsewhere meanwhile, and all see what they wait for.</summary>
    private static IObservable<byte[]> Download(int stageId) => Observable.Defer(() =>
    {
        // Looked up once, so the manager that was blocked is also the one released at the end.
        MainContentViewManager? screens = MainContentViewManager.IsValid ? MainContentViewManager.Instance : null;
        SetBusy(screens, true);
        return ObservableEngineWebRequest.GetBytes(KyStageMakerUtility.GetStageDataUrl(stageId), false).AtEnd(() => SetBusy(screens, false));
    });

    private static void SetBusy(MainContentViewManager? screens, bool isBusy)
    {
        if (screens != null) screens!.SetBlocking(isBusy);
        if (ObservableSocketUI.IsValid) ObservableSocketUI.Instance.Downloading = isBusy;
    }

    /// <summary>Each server numbers its own stages, so the number alone does not tell that this one is meant.</summary>
    private bool IsKept(int stageId, string crc) =>
        Exists(stageId) && (crc.Length == 0 || KySave.LoadStageMakerBattleStageCrcs().GetValueOrDefault(stageId) == crc);

    private static KyStageMakerStageSaveData Read(byte[] file, string crc, bool isCheckCanPublish)
    {
        // The checksum is compared only if this parameter is above 0 and the caller knows one. It
        // is the MD5 of the file as downloaded, so it comes before decrypting.
        bool checksFiles = KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_ENABLED) is { param3: > 0 };
        if (checksFiles && crc.Length > 0 && crc != KyStageMakerUtility.ByteArrayToMd5String(file))
            throw Refuse(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_FAILED_STAGE_DATA_CRC);
        byte[] plain = KyStageMakerUtility.TryRead(file, KyStageMakerUtility.DecryptAndDecompress)
            ?? throw Refuse(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_FAILED_GET_STAGE_DATA);
        KyStageMakerStageSaveData stage = KyStageMakerUtility.ByteArrayToStageSaveData(plain)
            ?? throw Refuse(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_STAGE_DATA_IS_NULL);
        return isCheckCanPublish && KyStageMakerStageDataChecker.CanPublish(stage) != KyStageMakerStageDataChecker.CheckResult.Ok
            ? throw Refuse(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_FAILED_STAGE_DATA_CHECK)
            : stage;
    }

    /// <summary>
    /// Shows the dialog itself and returns the exception instead of throwing it, so that callers
    /// can write throw within an expression.
    /// </summary>
    private static KyStageMakerExceptionInvalidData Refuse(TEXT_ID_STAGEMAKER reason)
    {
        string text = KyMasterDataText.GetText(reason);
        KyStageMakerUtility.ShowInfomationDialog(text, null);
        return new KyStageMakerExceptionInvalidData(text);
    }

    private void saveStageData(KyStageMakerStageSaveData stage, int stageId)
    {
        KySave.SaveStageMakerBattleStageData(stage, stageId);
        // A stage that is fetched again keeps its place, so it does not become newer in the list.
        if (Exists(stageId)) return;
        // With 10 kept, an eleventh stage first pushes out entry 0, the one fetched first.
        if (BattleStageIdList.Count >= MAX_SAVE_BATTLESTAGE_NUM)
        {
            KySave.DeleteStageMakerBattleStageData(BattleStageIdList[0]);
            BattleStageIdList.RemoveAt(0);
        }
        BattleStageIdList.Add(stageId);
        KySave.SaveStageMakerBattleStageIdList(BattleStageIdList);
    }

    private void SaveCrc(int stageId, string crc)
    {
        Dictionary<int, string> crcs = KySave.LoadStageMakerBattleStageCrcs();
        // An unknown checksum is stored as "", so a later call that knows the real one finds no
        // match and downloads again.
        crcs[stageId] = crc;
        // Also drops the checksum of the stage that saveStageData has just pushed out.
        foreach (int gone in crcs.Keys.Except(BattleStageIdList).ToArray()) crcs.Remove(gone);
        KySave.SaveStageMakerBattleStageCrcs(crcs);
    }
}

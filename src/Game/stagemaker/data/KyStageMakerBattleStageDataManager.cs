using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Fetches published stages for play, and keeps the last ones.</summary>
public sealed class KyStageMakerBattleStageDataManager : Singleton<KyStageMakerBattleStageDataManager>
{
    private const int MAX_SAVE_BATTLESTAGE_NUM = 10;

    private List<int>? m_battleStageIdList;

    /// <summary>The one that was fetched first comes first.</summary>
    public List<int> BattleStageIdList => m_battleStageIdList ??= KySave.LoadStageMakerBattleStageIdList();

    public bool Exists(int stageId) => BattleStageIdList.Contains(stageId);

    /// <summary>Gives the stage, or tells the player why not and fails.</summary>
    /// <param name="crc">of the file; "" when nobody knows it</param>
    public IObservable<KyStageMakerStageSaveData> LoadStageDataAsync(int stageId, string crc,
        bool isCheckCanPublish) => Observable.Defer(() =>
    {
        if (Exists(stageId) && KySave.LoadStageMakerBattleStageData(stageId) is { } kept) return Observable.Return(kept);
        return ObservableEngineWebRequest.GetBytes(KyStageMakerUtility.GetStageDataUrl(stageId), false).Select(file =>
        {
            KyStageMakerStageSaveData stage = Read(file, crc, isCheckCanPublish);
            saveStageData(stage, stageId);
            return stage;
        });
    });

    private static KyStageMakerStageSaveData Read(byte[] file, string crc, bool isCheckCanPublish)
    {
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

    private static KyStageMakerExceptionInvalidData Refuse(TEXT_ID_STAGEMAKER reason)
    {
        string text = KyMasterDataText.GetText(reason);
        KyStageMakerUtility.ShowInfomationDialog(text, null);
        return new KyStageMakerExceptionInvalidData(text);
    }

    private void saveStageData(KyStageMakerStageSaveData stage, int stageId)
    {
        KySave.SaveStageMakerBattleStageData(stage, stageId);
        if (Exists(stageId)) return;
        if (BattleStageIdList.Count >= MAX_SAVE_BATTLESTAGE_NUM)
        {
            KySave.DeleteStageMakerBattleStageData(BattleStageIdList[0]);
            BattleStageIdList.RemoveAt(0);
        }
        BattleStageIdList.Add(stageId);
        KySave.SaveStageMakerBattleStageIdList(BattleStageIdList);
    }
}

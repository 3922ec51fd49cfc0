using System.Reactive;
using System.Reactive.Linq;
using httpmessage;
using Main.CacheData;
using Network.Http;
using Network.WebSocket;

namespace Vandrix;

// A draft is saved. Until it is, a copy of it lies where unsaved work is kept.
public sealed partial class KyStageMakerDataHolder
{
    private const int BannerQuality = 25;

    /// <param name="isContinueData">it is kept as unsaved work, if there is any</param>
    /// <param name="isGenerateStageData">takes over what the editor shows</param>
    public IObservable<Unit> SaveEditStageInfo(
        common.StageMakerClientStageInfo? stageInfo, bool isContinueData, bool isGenerateStageData) => Observable.Defer(() =>
    {
        if (stageInfo is null) return Done;
        if (KyStageMakerUiStageItemManager.IsValid)
            KyStageMakerUiStageItemManager.Instance.SaveSelectedStageItem(Math.Max(0, stageInfo.editNo));
        if (isContinueData && !IsEditStageItem) return Done;
        if (isGenerateStageData) TakeFromEditor(stageInfo);
        Stamp(stageInfo);
        if (isContinueData) return KeepUnsaved(stageInfo, isSavedNow: true) ? Done : Failed();
        return IsLocalSaveMode ? SaveHere(stageInfo, isGenerateStageData) : SaveOnServer(stageInfo, isGenerateStageData);
    });

    public IObservable<ResSaveEditCustomStage> SaveServerEditStageInfo(common.StageMakerClientStageInfo stageInfo)
    {
        stageInfo.stageInfo!.crc = KyStageMakerUtility.ByteArrayToMd5String(stageInfo.stageData ?? []);
        return ObservableHttp.Request(new ReqSaveEditCustomStage
        {
            editCustomStageInfo = stageInfo.ToEditStageInfo(),
            editCustomStageData = KyStageMakerUtility.EncryptAndCompress(stageInfo.stageData),
            stageMakerEditDeviceId = GetOrMakeEditDeviceId(),
            editCustomStageBanner = KyStageMakerUtility.Encrypt(stageInfo.stageBanner),
        });
    }

    private static IObservable<Unit> Failed()
    {
        KyStageMakerUtility.ShowInfomationDialog(
            SystemTextMaster.GetText(SystemTextMaster.SystemTextId.TX_NETWORK_URGENT_ERROR_MESSAGE_COMMON), null);
        return Observable.Throw<Unit>(new IOException("The draft could not be written."));
    }

    private static void TakeFromEditor(common.StageMakerClientStageInfo draft)
    {
        KyStageMakerBuildManager builder = KyStageMakerBuildManager.Instance;
        draft.stageData = KyStageMakerUtility.StageSaveDataToByteArray(builder.CreateStageSaveData());
        Texture2D banner = KyStageMakerCreateBanner.CreateBanner();
        draft.stageBanner = banner.EncodeJpg(BannerQuality);
        EngineObject.Destroy(banner);
        draft.stageInfo!.stageCostSize = builder.CurrentPutCost;
    }

    private void Stamp(common.StageMakerClientStageInfo draft)
    {
        common.StageMakerStageInfo info = draft.stageInfo!;
        DateTime now = ServerDateTime.Now();
        string user = ObservableUserData.User?.name ?? KyStageMakerUtility.ProvisionalUserName;
        if (string.IsNullOrEmpty(info.stageName)) info.stageName = $"{user}_{now:yyMMddHHmm}";
        info.localModiDt = now.ToUnixTimeMilliseconds();
        GetOrMakeEditDeviceId();
    }

    /// <summary>It keeps the number of its slot.</summary>
    private bool KeepUnsaved(common.StageMakerClientStageInfo draft, bool isSavedNow)
    {
        common.StageMakerClientStageInfo copy = new()
        {
            stageInfo = draft.stageInfo,
            editNo = draft.editNo,
            stageData = draft.stageData,
            stageBanner = draft.stageBanner,
            isContinueData = true,
        };
        bool isKept = KySave.SaveStageMakerEditStageData(copy, KyStageMakerDefine.CONTINUE_DATA_EDIT_NO);
        if (isKept && isSavedNow) IsEditStageItem = false;
        return isKept;
    }

    private IObservable<Unit> SaveHere(common.StageMakerClientStageInfo draft, bool isTold)
    {
        draft.isContinueData = false;
        return KeepDraft(draft) ? Finish(isTold) : Failed();
    }

    private IObservable<Unit> SaveOnServer(common.StageMakerClientStageInfo draft, bool isTold)
    {
        KeepUnsaved(draft, isSavedNow: false);
        draft.isContinueData = false;
        return SaveServerEditStageInfo(draft).SelectMany(_ => KeepDraft(draft) ? Finish(isTold) : Failed());
    }

    private IObservable<Unit> Finish(bool isTold)
    {
        IsEditStageItem = false;
        if (isTold) TellSaved(null);
        return DeleteEditStageInfo(KyStageMakerDefine.CONTINUE_DATA_EDIT_NO);
    }

    private bool KeepDraft(common.StageMakerClientStageInfo draft)
    {
        if (!KySave.SaveStageMakerEditStageData(draft, draft.editNo)) return false;
        ClientStageInfoList.RemoveAll(stage => stage.editNo == draft.editNo);
        ClientStageInfoList.Add(draft);
        return true;
    }

    private static void TellSaved(Action? onRead) => KyStageMakerUtility.ShowInfomationDialog(
        KyMasterDataText.GetText(IsLocalSaveMode
            ? TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_SAVED_STAGE_LOCAL_MODE
            : TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_SAVED_STAGE),
        onRead);
}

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
    /// <param name="isGenerateStageData">takes over what the editor shows; else work that was not saved stays what it is</param>
    public IObservable<Unit> SaveEditStageInfo(
        common.StageMakerClientStageInfo? stageInfo, bool isContinueData, bool isGenerateStageData) => Observable.Defer(() =>
    {
        if (stageInfo is null) return Done;
        if (KyStageMakerUiStageItemManager.IsValid)
            KyStageMakerUiStageItemManager.Instance.SaveSelectedStageItem(Math.Max(0, stageInfo.editNo));
        if (isContinueData && m_changes == m_pictured) return Done;
        if (isGenerateStageData) TakeFromEditor(stageInfo);
        Stamp(stageInfo);
        if (isContinueData)
        {
            if (!KeepUnsaved(stageInfo)) return Observable.Throw<Unit>(new IOException(DiskIsFull));
            m_kept = m_pictured = m_changes;
            return Done;
        }
        return IsLocalSaveMode ? SaveHere(stageInfo, isGenerateStageData) : SaveOnServer(stageInfo, isGenerateStageData);
    });

    public IObservable<ResSaveEditCustomStage> SaveServerEditStageInfo(common.StageMakerClientStageInfo stageInfo)
    {
        // Kept by an earlier version, it can have a longer name than the server takes.
        stageInfo.stageInfo!.stageName = Cut(stageInfo.stageInfo.stageName, KyStageMakerDefine.STAGE_NAME_LENGTH_LIMIT);
        stageInfo.stageInfo.crc = KyStageMakerUtility.ByteArrayToMd5String(stageInfo.stageData ?? []);
        NoteBuilder(stageInfo.stageInfo);
        return ObservableHttp.Request(new ReqSaveEditCustomStage
        {
            editCustomStageInfo = stageInfo.ToEditStageInfo(),
            editCustomStageData = KyStageMakerUtility.EncryptAndCompress(stageInfo.stageData),
            stageMakerEditDeviceId = GetOrMakeEditDeviceId(),
            editCustomStageBanner = KyStageMakerUtility.Encrypt(stageInfo.stageBanner),
        });
    }

    private static string Cut(string text, int length) => text.Length > length ? text[..length] : text;

    private static string DiskIsFull => KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_DISK_IS_FULL);

    private static IObservable<Unit> Failed()
    {
        KyStageMakerUtility.ShowInfomationDialog(DiskIsFull, null);
        return Observable.Throw<Unit>(new IOException(DiskIsFull));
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
        string user = ObservableUserData.User?.name ?? KyStageMakerUtility.ProvisionalUserName;
        string time = $"_{ServerDateTime.Now():yyMMddHHmm}";
        if (string.IsNullOrEmpty(info.stageName))
            info.stageName = Cut(user, KyStageMakerDefine.STAGE_NAME_LENGTH_LIMIT - time.Length) + time;
        info.localModiDt = TimeOfChange(draft);
        NoteBuilder(info);
        GetOrMakeEditDeviceId();
    }

    /// <summary>When the device gets another player, it is known whose stages lie there.</summary>
    private static void NoteBuilder(common.StageMakerStageInfo stage)
    {
        if (!IsLocalSaveMode && ObservableUserData.User is { } builder) stage.createUserId = builder.userId;
    }

    /// <summary>
    /// Later than what the draft was, and than what its slot holds: the server keeps the later one, and without a connection this device's clock
    /// may be behind.
    /// </summary>
    private long TimeOfChange(common.StageMakerClientStageInfo draft)
    {
        long replaced = ClientStageInfoList.Find(stage => stage.editNo == draft.editNo)?.stageInfo?.localModiDt ?? 0;
        long former = Math.Max(draft.stageInfo!.localModiDt, replaced);
        return Math.Max(ServerDateTime.Now().ToUnixTimeMilliseconds(), former + 1);
    }

    private IObservable<Unit> SaveHere(common.StageMakerClientStageInfo draft, bool isWork)
    {
        draft.isContinueData = false;
        return KeepDraft(draft) ? Finish(isWork) : Failed();
    }

    private IObservable<Unit> SaveOnServer(common.StageMakerClientStageInfo draft, bool isWork)
    {
        if (isWork) KeepUnsaved(draft);
        draft.isContinueData = false;
        return SaveServerEditStageInfo(draft).SelectMany(_ => KeepDraft(draft) ? Finish(isWork) : Failed());
    }

    private IObservable<Unit> Finish(bool isWork)
    {
        if (!isWork) return Done;
        IsEditStageItem = false;
        TellSaved(null);
        return DeleteEditStageInfo(UnsavedPlace);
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

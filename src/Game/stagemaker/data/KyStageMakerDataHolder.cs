using System.Reactive;
using System.Reactive.Linq;
using httpmessage;
using Main.CacheData;
using Network.Http;
using Network.WebSocket;

namespace Vandrix;

/// <summary>
/// Keeps the player's drafts: one for each edit slot, and the work that was not saved when the game ended. Without a login they lie on this
/// device only.
/// </summary>
public sealed partial class KyStageMakerDataHolder : Singleton<KyStageMakerDataHolder>
{
    private bool m_isInitialized;

    public List<common.StageMakerClientStageInfo> ClientStageInfoList { get; private set; } = [];

    /// <summary>Work that was not saved.</summary>
    public common.StageMakerClientStageInfo? ContinueStageInfo { get; private set; }

    /// <summary>What is open in the editor.</summary>
    public common.StageMakerClientStageInfo? CurrentStageInfo { get; set; }

    public string? EditDeviceId { get; private set; }

    private static bool IsLocalSaveMode => KyGameStatus.Instance.IsLocalSaveMode;

    public void Initialize(common.StageMakerClientStageInfo selectedStageInfo)
    {
        CurrentStageInfo = selectedStageInfo;
        m_isInitialized = true;
    }

    public List<common.StageMakerClientStageInfo> LoadLocalEditStageInfo()
    {
        ClientStageInfoList = [.. Slots.Select(KySave.LoadStageMakerEditStageData).OfType<common.StageMakerClientStageInfo>()];
        ContinueStageInfo = KySave.LoadStageMakerEditStageData(KyStageMakerDefine.CONTINUE_DATA_EDIT_NO);
        return ClientStageInfoList;
    }

    /// <summary>Gives the drafts once, after this device and the server agree on them.</summary>
    public IObservable<List<common.StageMakerClientStageInfo>> LoadEditStageInfo()
    {
        List<common.StageMakerClientStageInfo> local = LoadLocalEditStageInfo();
        return Observable.Defer(() => IsLocalSaveMode
            ? Observable.Return(local)
            : KyStageMakerStageDataSyncManager.Instance.Sync(local).Do(list => ClientStageInfoList = list));
    }

    /// <returns>0: all are taken</returns>
    public int GetEmptyStageDataSlot() => Slots.FirstOrDefault(slot => !ClientStageInfoList.Exists(stage => stage.editNo == slot));

    public IObservable<common.StageMakerClientStageInfo> CopyEditStageInfo(common.StageMakerClientStageInfo srcInfo, int destEditNo)
    {
        var copy = (common.StageMakerClientStageInfo)DeepCopy.Of(srcInfo)!;
        copy.editNo = destEditNo;
        if (IsLocalSaveMode) copy.stageInfo!.localModiDt = TimeOfChange(copy);
        return Observable.Defer(() => (IsLocalSaveMode ? Done : SaveServerEditStageInfo(copy).AsUnit())
            .Do(static _ => { }, static _ => KyStageMakerUtility.ShowErrorDialogAndReloadMainScene(""))
            .SelectMany(_ => KeepDraft(copy) ? Done : Failed())
            .Do(_ => TellSaved(() => KyStageMakerEditStageBannerLoader.Instance.RemoveTexture(destEditNo)))
            .Select(_ => copy));
    }

    public IObservable<Unit> DeleteEditStageInfo(int editNo) => Observable.Defer(() =>
    {
        if (editNo == UnsavedPlace)
        {
            InPlace(static _ =>
            {
                KySave.DeleteStageMakerEditStageData(UnsavedPlace);
                return true;
            });
            ContinueStageInfo = null;
            return Done;
        }
        KySave.DeleteStageMakerEditStageData(editNo);
        ClientStageInfoList.RemoveAll(stage => stage.editNo == editNo);
        return IsLocalSaveMode
            ? Done
            : ObservableSocket.Request(new message.ReqRemoveEditCustomStage { editNo = editNo })
                .AsUnit()
                .Do(static _ => { }, static _ => KyStageMakerUtility.ShowErrorDialogAndReloadMainScene(""));
    });

    /// <summary>For a device that another account takes over.</summary>
    public static IObservable<Unit> DeleteLocalData() => ObservableMasterData.Load<KyMasterDataAll>().Do(static _ =>
    {
        KyStageMakerDefine.Initialize();
        KySave.DeleteStageMakerEditDeviceId();
        foreach (int slot in Slots.Prepend(0).Append(KyStageMakerDefine.CONTINUE_DATA_EDIT_NO)) KySave.DeleteStageMakerEditStageData(slot);
    });

    /// <summary>
    /// For a device that gets another player. Stages that were built here without a login stay: their builder may be that player.
    /// </summary>
    public static IObservable<Unit> DeleteLocalDataOfOthers() =>
        HasLocalDataOfOthers().SelectMany(static areOfOthers => areOfOthers ? DeleteLocalData() : Done);

    /// <summary>Stages lie here that were being built with an account.</summary>
    public static IObservable<bool> HasLocalDataOfOthers() => ObservableMasterData.Load<KyMasterDataAll>().Select(static _ =>
    {
        KyStageMakerDefine.Initialize();
        return Slots.Append(KyStageMakerDefine.CONTINUE_DATA_EDIT_NO)
            .Select(KySave.LoadStageMakerEditStageData)
            .Any(static draft => draft?.stageInfo?.createUserId > KyStageMakerUtility.ProvisionalUserId);
    });

    /// <summary>Tells the server and this device who has changed the drafts last.</summary>
    public string GetOrMakeEditDeviceId()
    {
        if (string.IsNullOrEmpty(EditDeviceId)) EditDeviceId = KyStageMakerUtility.GenerateAndSaveEditDeviceId();
        return EditDeviceId;
    }

    protected override void StartStep() => EditDeviceId = KySave.LoadStageMakerEditDeviceId();

    private static IObservable<Unit> Done => Observable.Return(Unit.Default);
    private static IEnumerable<int> Slots => Enumerable.Range(1, KyStageMakerDefine.TOTAL_STAGE_EDIT_SLOT_NUM);
}

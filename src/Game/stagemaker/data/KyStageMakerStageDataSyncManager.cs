using System.Collections;
using System.Reactive;
using System.Reactive.Linq;
using Network;
using Network.WebSocket;

namespace Vandrix;

/// <summary>
/// Brings the drafts of this device and those of the server together when the stage maker opens. When another device has changed them last,
/// the player says which ones stay.
/// </summary>
public sealed class KyStageMakerStageDataSyncManager : Singleton<KyStageMakerStageDataSyncManager>
{
    private static KyStageMakerDataHolder Holder => KyStageMakerDataHolder.Instance;

    /// <summary>Gives the drafts that stay, once, or fails and changes no more of them.</summary>
    public IObservable<List<common.StageMakerClientStageInfo>> Sync(List<common.StageMakerClientStageInfo> localDatas) =>
        ObservableSocket.Request(new message.ReqGetEditCustomStageList())
            .SelectMany(answer => compareData(answer, localDatas));

    private static IObservable<List<common.StageMakerClientStageInfo>> compareData(
        message.ResGetEditCustomStageList server, List<common.StageMakerClientStageInfo> local)
    {
        string serverId = server.stageMakerEditDeviceId ?? "", localId = Holder.EditDeviceId ?? "";
        List<common.EditCustomStageInfo> remote = server.editCustomStageInfos;
        // The id can be lost while the drafts are there.
        bool isServerEmpty = serverId.Length == 0 && remote.Count == 0, isLocalEmpty = localId.Length == 0 && local.Count == 0;
        if (isServerEmpty && isLocalEmpty) return Observable.Return(new List<common.StageMakerClientStageInfo>());
        if (isServerEmpty) return updateAllServerStageDataFromLocal(remote, local);
        if (isLocalEmpty) return updateAllLocalStageDataFromServer(remote, local);
        if (serverId.Length > 0 && serverId == localId) return InTurn(slot => Merge(slot, remote, local));
        return Ask().SelectMany(isLocal => isLocal
            ? updateAllServerStageDataFromLocal(remote, local)
            : updateAllLocalStageDataFromServer(remote, local));
    }

    /// <summary>Only a tap decides: the other drafts are lost.</summary>
    private static IObservable<bool> Ask() => Streams.FromRoutine<bool>(static (observer, _) => WaitForTap(observer));

    private static IEnumerator WaitForTap(IObserver<bool> observer)
    {
        bool? answer = null;
        OutgameDialogManager dialogs = OutgameDialogManager.Instance;
        dialogs.ShowConfirmCancelDialog(
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER),
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_SELECT_SERVER_OR_LOCAL),
            () => answer = true,
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_BUTTON_LOCAL),
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_BUTTON_SERVER),
            () => answer = false);
        yield return null;
        while (answer is null && dialogs.IsShow()) yield return null;
        if (answer is { } isLocal)
        {
            observer.OnNext(isLocal);
            observer.OnCompleted();
        }
        else observer.OnError(new OperationCanceledException("The player has not said which drafts stay."));
    }

    /// <summary>One slot after another. What a slot gives stays.</summary>
    private static IObservable<List<common.StageMakerClientStageInfo>> InTurn(
        Func<int, IObservable<common.StageMakerClientStageInfo?>> step)
    {
        var result = new List<common.StageMakerClientStageInfo>();
        return Enumerable.Range(1, KyStageMakerDefine.TOTAL_STAGE_EDIT_SLOT_NUM)
            .Select(slot => Observable.Defer(() => step(slot)))
            .Concat()
            .Do(draft =>
            {
                if (draft is not null) result.Add(draft);
            })
            .LastOrDefaultAsync()
            .Select(_ => result);
    }

    private static IObservable<common.StageMakerClientStageInfo?> Merge(
        int slot, List<common.EditCustomStageInfo> remote, List<common.StageMakerClientStageInfo> local)
    {
        common.EditCustomStageInfo? there = remote.Find(stage => stage.editNo == slot);
        common.StageMakerClientStageInfo? here = local.Find(stage => stage.editNo == slot);
        if (isMatchData(there, here)) return Observable.Return(here);
        bool isServerNewer = (here?.stageInfo?.localModiDt ?? 0) < (there?.stageInfo?.localModiDt ?? 0);
        if (isServerNewer) return updateLocalStageDataFromServer(there!, here);
        return here is null ? Remove(slot) : Upload(here);
    }

    /// <remarks>The sum that this device's draft carries is that of its last upload: what was built since then has another one.</remarks>
    private static bool isMatchData(common.EditCustomStageInfo? there, common.StageMakerClientStageInfo? here)
    {
        if (there?.stageInfo is not { } sent || here?.stageInfo is not { } kept) return there is null && here is null;
        if (sent.crc != KyStageMakerUtility.ByteArrayToMd5String(here.stageData ?? [])) return false;
        // The server may have cleaned the texts that it was sent.
        return sent.localModiDt == kept.localModiDt || HaveSameWords(sent, kept);
    }

    private static bool HaveSameWords(common.StageMakerStageInfo one, common.StageMakerStageInfo other) =>
        one.stageName == other.stageName && one.stageComment == other.stageComment && one.baseStageId == other.baseStageId
            && one.battleTime == other.battleTime && one.tags.SequenceEqual(other.tags) && one.battleRules.SequenceEqual(other.battleRules);

    private static IObservable<List<common.StageMakerClientStageInfo>> updateAllServerStageDataFromLocal(
        List<common.EditCustomStageInfo> remote, List<common.StageMakerClientStageInfo> local) =>
        InTurn(slot =>
        {
            if (local.Find(stage => stage.editNo == slot) is { } here) return Upload(here);
            return remote.Exists(stage => stage.editNo == slot) ? Remove(slot) : Nothing;
        }).SelectMany(saveEditDeviceId);

    private static IObservable<List<common.StageMakerClientStageInfo>> updateAllLocalStageDataFromServer(
        List<common.EditCustomStageInfo> remote, List<common.StageMakerClientStageInfo> local) =>
        InTurn(slot =>
        {
            common.StageMakerClientStageInfo? here = local.Find(stage => stage.editNo == slot);
            if (remote.Find(stage => stage.editNo == slot) is { } there) return updateLocalStageDataFromServer(there, here);
            if (here is not null) KySave.DeleteStageMakerEditStageData(slot);
            return Nothing;
        }).SelectMany(saveEditDeviceId);

    /// <summary>When the server's draft can't be read, the one of this device stays.</summary>
    private static IObservable<common.StageMakerClientStageInfo?> updateLocalStageDataFromServer(
        common.EditCustomStageInfo there, common.StageMakerClientStageInfo? here)
    {
        common.StageMakerClientStageInfo draft = there.ToClientStageInfo()!;
        return ObservableSocket.Request(new message.ReqGetEditCustomStageData { editNo = there.editNo })
            .Do(answer => draft.stageData = Unpack(answer.editCustomStageData, KyStageMakerUtility.DecryptAndDecompress))
            .SelectMany(_ => ObservableSocket.Request(new message.ReqGetEditCustomStageBanner { editNo = there.editNo }))
            .Do(answer => draft.stageBanner = answer.editCustomStageBanner is { Length: > 0 } banner
                ? Unpack(banner, KyStageMakerUtility.Decrypt)
                : null)
            .Select(_ =>
            {
                KySave.SaveStageMakerEditStageData(draft, draft.editNo);
                return (common.StageMakerClientStageInfo?)draft;
            })
            .Catch((KyStageMakerExceptionInvalidData _) => Observable.Return(here));
    }

    private static byte[] Unpack(byte[]? packed, Func<byte[]?, byte[]?> decoder) =>
        KyStageMakerUtility.TryRead(packed, decoder) ?? throw new KyStageMakerExceptionInvalidData("The server's draft can't be read.");

    private static IObservable<common.StageMakerClientStageInfo?> Nothing => Observable.Return<common.StageMakerClientStageInfo?>(null);

    /// <summary>
    /// What was built without an account belongs to this one from now on. A draft that the server refuses stays on this device, and the others
    /// are not held up.
    /// </summary>
    private static IObservable<common.StageMakerClientStageInfo?> Upload(common.StageMakerClientStageInfo draft) =>
        Holder.SaveServerEditStageInfo(draft)
            .Do(_ => KySave.SaveStageMakerEditStageData(draft, draft.editNo))
            .Select(_ => (common.StageMakerClientStageInfo?)draft)
            .Catch((Exception error) => RequestFailure.IsRefusal(error)
                ? Observable.Return<common.StageMakerClientStageInfo?>(draft)
                : Observable.Throw<common.StageMakerClientStageInfo?>(error));

    private static IObservable<common.StageMakerClientStageInfo?> Remove(int slot) =>
        Holder.DeleteEditStageInfo(slot).Select(static _ => (common.StageMakerClientStageInfo?)null);

    private static IObservable<List<common.StageMakerClientStageInfo>> saveEditDeviceId(List<common.StageMakerClientStageInfo> result) =>
        ObservableSocket.Request(new message.ReqUpdateStageMakerEditDeviceId { stageMakerEditDeviceId = Holder.GetOrMakeEditDeviceId() })
            .Select(_ => result);
}

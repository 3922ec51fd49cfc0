/*
 * Handles the buttons that delete a stage, keep or give up another player's one, and set its
 * favourite mark. Each asks the server or the local data holder first and changes the screen only
 * after success, through changeSaveStageList and changeFavoriteState. Those two also update the
 * cache and the row that the stage was opened from, while KyStageMakerViewManager tells the other
 * lists.
 */
using System.Reactive.Linq;
using message;
using Network.WebSocket;
using static Vandrix.TEXT_ID_STAGEMAKER;

namespace Vandrix;

// Stages are deleted, and those of others kept and given up.
public sealed partial class KyStageMakerUiStageDetailView
{
    /// <summary>
    /// One button serves three modes. In Overwrite and DeletePublishedStage a click does nothing
    /// here.
    /// </summary>
    private void onClickDelete()
    {
        if (m_mode == Mode.EditStage) onClickDeleteInEditStage();
        else if (m_mode == Mode.PublishedStage) onClickDeleteInPublishedStage();
        else if (m_mode == Mode.OtherPlayerStage) onClickDeleteInOtherPlayerStage();
    }

    /// <summary>
    /// A draft has no server id, so it is found by its editNo in the data holder. On an error the
    /// screen stays open.
    /// </summary>
    private void onClickDeleteInEditStage() => AskToDelete(() => KyStageMakerDataHolder.Instance
        .DeleteEditStageInfo(ClientStage.editNo)
        .Subscribe(_ => TellDeletedAndLeave(), static _ => { })
        .BindTo(this));

    private void onClickDeleteInPublishedStage()
    {
        if (!IsThere()) return;
        // Copied so that the request and the lists name the same stage, even if the screen is made
        // ready for another one meanwhile.
        int stageId = m_stageDetailInfo.StageId;
        AskToDelete(() => ObservableSocket.Request(new ReqRemovePublishCustomStage { customStageId = stageId }).HoldTaps().Subscribe(_ =>
        {
            // The lists and the count are brought up to date before the message, whose closing
            // leads back to them.
            KyStageMakerViewManager.Instance.syncStageDelete(stageId);
            KyStageMakerViewManager.Instance.UpdatePublishStageCount(false);
            TellDeletedAndLeave();
        }, static _ => { }).BindTo(this));
    }

    /// <summary>
    /// There is no IsThere check, so a stage that the server no longer has can still be given up.
    /// </summary>
    private void onClickDeleteInOtherPlayerStage() => Ask(TX_STAGEMAKER_DIALOG_CONFIRM_DELETE_SAVE_STAGE, () =>
    {
        var request = new ReqRemoveFavoriteCustomStage { customStageId = m_stageDetailInfo.StageId };
        ObservableSocket.Request(request).HoldTaps().Subscribe(_ =>
        {
            KyStageMakerViewManager.Instance.syncStageDelete(request.customStageId);
            KyStageMakerUtility.ShowInfomationDialog(TX_STAGEMAKER_DIALOG_DELETED_SAVE_STAGE);
            // Recent decides whether the row is told. A row in the list of kept stages is left to
            // syncStageDelete above; one in another list stays and has to show the new state.
            changeSaveStageList(false, m_stageDetailInfo.Recent);
            changeFavoriteState(false, false, m_stageDetailInfo.Recent);
        }, static _ => { }).BindTo(this);
    });

    /// <summary>What is deleted can't be brought back: the button has to be held.</summary>
    private static void AskToDelete(Action yes) => OutgameDialogManager.Instance.ShowLongPressConfirmCancelDialog(
        Text(TX_STAGEMAKER),
        Text(TX_STAGEMAKER_DIALOG_CONFIRM_DELETE_STAGE),
        yes,
        Text(TX_STAGEMAKER_DETAIL_DELETE_LONGPRESS),
        Text(TX_STAGEMAKER_DETAIL_DELETE_CANCEL),
        null,
        KyStageMakerDefine.STAGE_DELETE_WAIT_SEC);

    private void TellDeletedAndLeave() => KyStageMakerUtility.ShowInfomationDialog(Text(TX_STAGEMAKER_DIALOG_DELETED_STAGE), Back);

    private void onClickSave() => Ask(TX_STAGEMAKER_DIALOG_CONFIRM_ADD_SAVE_STAGE, () =>
        ObservableSocket.Request(new ReqFavoriteCustomStage { customStageId = m_stageDetailInfo.StageId, isSave = true })
            .HoldTaps()
            .Subscribe(_ =>
        {
            KyStageMakerUtility.ShowInfomationDialog(TX_STAGEMAKER_DIALOG_ADD_SAVE_STAGE);
            // The server has accepted the stage, so it does exist.
            m_stageDetailInfo.IsDeleted = false;
            // The stage goes into the cache first, and the line below then sets the mark of that
            // entry to false.
            changeSaveStageList(true, true);
            changeFavoriteState(true, false, true);
            KyStageMakerViewManager.Instance.refreshItems();
        }, Explain).BindTo(this));

    private void onClickAddFavorite() => SetFavorite(true);
    private void onClickRemoveFavorite() => SetFavorite(false);

    /// <summary>
    /// The buttons change only with the answer, so after an error the old mark remains.
    /// </summary>
    private void SetFavorite(bool isFavorite) => ObservableSocket
        .Request(new ReqFavoriteCustomStage { customStageId = m_stageDetailInfo.StageId, isFavorite = isFavorite })
        .Subscribe(_ => changeFavoriteState(m_stageDetailInfo.IsSaved, isFavorite, true), static _ => { })
        .BindTo(this);
}

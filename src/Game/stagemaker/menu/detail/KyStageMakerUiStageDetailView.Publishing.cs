/*
 * Publishes the player's drafts and switches published stages between public and private. A draft
 * passes two questions, then the checks in ReasonNotToPublish, and is packed and sent over HTTP;
 * if the server has no room, the player may delete a published stage first. A published stage only
 * has its state changed, by a socket request after one question. The helpers for texts, questions
 * and errors also serve the other parts of the class.
 */
using System.Reactive.Linq;
using httpmessage;
using Main.CacheData;
using Main.Windows;
using Network.Http;
using Network.WebSocket;
using static Vandrix.TEXT_ID_STAGEMAKER;

namespace Vandrix;

// The player's own stages are made known to others, and taken back.
public sealed partial class KyStageMakerUiStageDetailView
{
    /// <summary>
    /// Sent as publishFlg: the left button of the dialog gives 0, the right one 1.
    /// </summary>
    private const int PUBLISH_PRIVATE_RELEASE = 0, PUBLISH_PUBLIC_RELEASE = 1;

    private static string Text(TEXT_ID_STAGEMAKER id) => KyMasterDataText.GetText(id);

    private static void Ask(TEXT_ID_STAGEMAKER question, Action yes) =>
        OutgameDialogManager.Instance.ShowConfirmDialog(Text(TX_STAGEMAKER), Text(question), yes, null, null);

    private static void Explain(Exception error) => OutgameDialogManager.Instance.ShowInfomationDialog(error, null);

    /// <summary>A stage that the server no longer has can only be looked at.</summary>
    private bool IsThere()
    {
        // Callers must stop on false; the player has been told by then.
        if (!m_stageDetailInfo.IsDeleted) return true;
        KyStageMakerUtility.ShowInfomationDialog(TX_STAGEMAKER_DIALOG_STAGE_NOT_FOUND);
        return false;
    }

    private void onClickPublish()
    {
        // The same button publishes a draft for the first time or makes a private stage public
        // again. Other modes do nothing.
        if (m_mode == Mode.EditStage) onClickPublishInEditStage();
        else if (m_mode == Mode.PublishedStage) onClickPublishInPublishedStage();
    }

    private void onClickPublishInEditStage()
    {
        // Drafts held in local save mode can't be published. ShowButtons disables the button in
        // the same case.
        if (KyGameStatus.Instance.IsLocalSaveMode) return;
        Ask(TX_STAGEMAKER_DIALOG_CONFIRM_PUBLISH_STAGE, AskWhoMayFindIt);
    }

    private void AskWhoMayFindIt() => WindowsManager.Instance.Show<ConfirmSelectDialog, ConfirmSelectDialog.Setting>(new(
        Text(TX_STAGEMAKER_DETAIL_PUBLISH_SETTING),
        Text(TX_STAGEMAKER_DETAIL_SELECT_PUBLISH_SETTING),
        Text(TX_STAGEMAKER_PRIVATE_PUBLISH),
        Text(TX_STAGEMAKER_PUBLIC_PUBLISH))
    {
        LeftButtonCallback = () => Publish(PUBLISH_PRIVATE_RELEASE),
        RightButtonCallback = () => Publish(PUBLISH_PUBLIC_RELEASE),
    });

    private void Publish(int flag)
    {
        // Taken once, so that the checks, the upload and the saved date all concern the same
        // draft.
        common.StageMakerClientStageInfo draft = ClientStage;
        if (ReasonNotToPublish(draft) is { } reason)
        {
            KyStageMakerUtility.ShowInfomationDialog(reason, null);
            return;
        }
        // Packed first, because the checksum below is taken from these packed bytes and not from
        // the raw stage data.
        byte[] file = KyStageMakerUtility.EncryptAndCompress(draft.stageData)!;
        // Despite its name crc holds an MD5 text. It must match the bytes sent as
        // publishCustomStageData, since it is handed on when the stage is loaded for a battle. It
        // is set before the request, which carries the same stageInfo.
        draft.stageInfo!.crc = KyStageMakerUtility.ByteArrayToMd5String(file);
        ObservableHttp.Request(new ReqPublishCustomStage
        {
            publishCustomStageInfo = new common.PublishCustomStageInfo { stageInfo = draft.stageInfo },
            publishCustomStageData = file,
            publishCustomStageBanner = KyStageMakerUtility.Encrypt(draft.stageBanner),
            publishFlg = flag,
        }).HoldTaps().Subscribe(_ =>
        {
            KyStageMakerUtility.ShowInfomationDialog(TX_STAGEMAKER_DIALOG_PUBLISHED_STAGE);
            // Saved only after success and under the draft's editNo, so a failed attempt starts no
            // waiting time and other slots aren't held up.
            KySave.SaveStageMakerLastPublishDate(ServerDateTime.Now().ToUnixTime(), draft.editNo);
        }, MakeRoomOrExplain).BindTo(this);
    }

    /// <summary>A slot rests between two stages that are published from it, and a stage has rules to keep.</summary>
    private static string? ReasonNotToPublish(common.StageMakerClientStageInfo draft)
    {
        // Null means that the draft may be published; otherwise the text says why not, and the
        // first reason found wins.
        DateTime last = ServerDateTime.FromUnixTime(KySave.LoadStageMakerLastPublishDate(draft.editNo));
        // Server time is used on both sides, so the device's clock doesn't matter. When exactly
        // the interval has passed, publishing is allowed.
        if ((ServerDateTime.Now() - last).TotalSeconds < KyStageMakerDefine.STAGE_PUBLISH_INTERVAL_SEC)
            return Text(TX_STAGEMAKER_PUBLISH_ERROR_INTERVAL);
        // Data that can't be read as a stage ends here, so CanPublish gets a real one.
        if (KyStageMakerUtility.ByteArrayToStageSaveData(draft.stageData) is not { } stage)
            return Text(TX_STAGEMAKER_DIALOG_STAGE_DATA_IS_NULL);
        KyStageMakerStageDataChecker.CheckResult result = KyStageMakerStageDataChecker.CanPublish(stage);
        return result == KyStageMakerStageDataChecker.CheckResult.Ok ? null : KyStageMakerStageDataChecker.GetErrorResultString(result);
    }

    private void MakeRoomOrExplain(Exception error)
    {
        // Only this one server result offers to make room. Any other error, or a full server while
        // the new feature is off, is just explained.
        bool isFull = error is HttpResultException { Result: httppacket.Result.ERROR_STAGE_PUBLISH_CAPACITY_OVER };
        // On yes, the present details go along to the delete screen, which brings them back here
        // afterwards for another try.
        if (!isFull || !KyStageMakerUtility.IsEnableNewFeature()) Explain(error);
        else Ask(
            TX_STAGEMAKER_DIALOG_CONFIRM_DELETE_PUBLISHED_STAGE,
            () => KyStageMakerViewManager.Instance.ShowSelectDeletePublishedStage(true, m_stageDetailInfo));
    }

    private void onClickPublishInPublishedStage() =>
        AskToChangeState(true, TX_STAGEMAKER_DIALOG_CONFIRM_PUBLISH_STAGE, TX_STAGEMAKER_DIALOG_PUBLISHED_STAGE);

    private void onClickUnpublish() =>
        AskToChangeState(false, TX_STAGEMAKER_DIALOG_CONFIRM_UNPUBLISH_STAGE, TX_STAGEMAKER_DIALOG_UNPUBLISHED_STAGE);

    /// <summary>
    /// Serves both directions, with isPublish as the state wanted and the two texts to match.
    /// </summary>
    private void AskToChangeState(bool isPublish, TEXT_ID_STAGEMAKER question, TEXT_ID_STAGEMAKER done)
    {
        if (!IsThere()) return;
        // Built before the question is asked, so the answer applies to the stage that was on the
        // screen at the click.
        var request = new message.ReqChangePublishCustomStageState { customStageId = m_stageDetailInfo.StageId, isPublish = isPublish };
        Ask(question, () => ObservableSocket.Request(request).HoldTaps().Subscribe(_ =>
        {
            KyStageMakerUtility.ShowInfomationDialog(done);
            // Reached only after success; on an error the buttons and the stage's state stay as
            // they were.
            changePublishState(isPublish);
        }, static _ => { }).BindTo(this));
    }
}

using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Network.WebSocket;

namespace Main;

/// <summary>Shows an invited player the stage.</summary>
public sealed class UrlSchemeInviteStageMakerController : UrlSchemeInviteController<Events.DetectionInviteStageMaker>
{
    protected override bool IsPending => InviteStageMaker.CanInvoke;

    public override void Invoke()
    {
        if (!CanInvoke || !KyStageMakerViewManager.IsValid)
        {
            InviteStageMaker.CompleteInvite();
            return;
        }
        MainContentViewManager screens = MainContentViewManager.Instance;
        screens.SetBlocking(true);
        Find(InviteStageMaker.StageId).Finally(() => Release(screens)).Subscribe(
            static stage =>
            {
                if (stage is null) TellOfMissingStage();
                else Show(stage);
            },
            static error => OutgameDialogManager.Instance.ShowInfomationDialog(error, InviteStageMaker.CompleteInvite));
    }

    /// <summary>Gives none when nobody can play it here.</summary>
    private static IObservable<common.PublishCustomStageInfo?> Find(int stageId) => Streams.WhenAll(
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.STAGEMAKER),
            ObservableMasterData.Load<KyMasterDataStageMakerStage>())
        .SelectMany(_ => ObservableSocket.Request(new message.ReqSearchPublishCustomStage
        {
            customStageId = stageId,
            customStageName = "",
            offset = 0,
            limit = 1,
            isForce = true,
        }))
        .Select(static answer => answer.publishCustomStageInfos.FirstOrDefault())
        .Select(static stage =>
            KyMasterDataStageMakerStage.Instance.GetRecordById(stage?.stageInfo?.baseStageId ?? 0) is null ? null : stage);

    private static void Show(common.PublishCustomStageInfo stage)
    {
        MainContentViewManager screens = MainContentViewManager.Instance;
        screens.SetBlocking(true);
        KyStageMakerSavedStageListCache.GetStageList(true)
            .SelectMany(_ => KyStageMakerUtility.GetUserInfoAsObservable(stage.stageInfo!.createUserId))
            .Finally(() =>
            {
                Release(screens);
                InviteStageMaker.CompleteInvite();
            })
            .Subscribe(creator => PublishedStageDetails.Show(PublishedStageDetails.Of(stage, creator)), static _ => { });
    }

    private static void TellOfMissingStage() => KyStageMakerUtility.ShowInfomationDialog(
        KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_STAGE_NOT_FOUND), InviteStageMaker.CompleteInvite);

    private static void Release(MainContentViewManager screens)
    {
        if (screens != null) screens.SetBlocking(false);
    }
}

/*
 * Joins a room by its number in one chain of requests that either submit button starts through
 * Find. The player's kept stages are refreshed, the room's stage is asked for, its data is put
 * into the shared stageMakerStageData, and its creator is looked up. Only when all of that has
 * worked are the room number, the audience flag and the stage id written to MainViewArgs and the
 * detail screen opened. The play button there leads on to the custom room.
 */
using System.Reactive.Linq;
using Main;
using Main.Battle;
using Main.CacheData;
using Main.Common;
using Network.WebSocket;

namespace Vandrix;

/// <summary>
/// The number pad by which a player joins a room that battles on a player-made stage, to play or to watch. It shows the stage first.
/// </summary>
public sealed class KyStageMakerUiSearchRoomView : Main.Battle.Common.BattleRoomIdView
{
    private static MainViewArgs Args => MainViewArgs.Instance;
    private static KyGameStatus.StageMakerStageData Played => KyGameStatus.Instance.stageMakerStageData;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.STAGEMAKER),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.NETWORK),
            ObservableMasterData.Load<KyMasterDataAll>(),
            ObservableMasterData.Load<KyMasterDataStageMakerItem>())
        .SelectMany(_ =>
        {
            // Cleared before the check below, so no stage from an earlier visit is left even when
            // the screen is refused.
            Played.Clear();
            // A missing record fails the pattern just as a param1 of 0 or less does. The result is
            // then false, and neither the battle view mode nor the base class is touched.
            if (KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_ENABLED) is not { param1: > 0 }) return Observable.Return(false);
            Args.BattleViewMode = BattleViewMode.CUSTOM;
            return base.BeforeDisplay(preview);
        });

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        Played.Clear();
        return base.OnBackButton(preview);
    }

    protected override void onClickSubmit() => Find(asAudience: false);
    protected override void onClickSubmitAsAudience() => Find(asAudience: true);

    private void Find(bool asAudience)
    {
        // Nothing is sent without a number. The local copy also makes the request and the later
        // CustomRoomId name the same room, whatever is typed meanwhile.
        if (RoomId is not { } roomId) return;
        // Kept in a local so that Finally releases the very manager that was blocked here.
        MainContentViewManager screens = Manager;
        screens.SetBlocking(true);
        // Must come first: PublishedStageDetails.Of reads from this cache whether the stage is
        // kept and marked.
        KyStageMakerSavedStageListCache.GetStageList(true)
            .SelectMany(_ => ObservableSocket.Request(new message.ReqGetStageMakerRoomInfo { roomId = roomId }))
            .SelectMany(static answer => Load(answer.publishCustomStageInfo!))
            .Finally(() =>
            {
                // Runs on success, on error and when the subscription is disposed, so the block
                // doesn't outlive the chain.
                if (screens != null) screens.SetBlocking(false);
            })
            .Subscribe(details =>
            {
                BattleMenuUtility.ChooseMainHeroAndDeck();
                BattleMenuUtility.ForgetRoles();
                Args.CustomRoomId = roomId;
                Args.JoinRoomAsAudience = asAudience;
                Args.StageId = details.StageId;
                // Set before the screen opens, because the detail screen labels its play button as
                // joining only when this is not null.
                details.OnClickPlay = onClickPlay;
                PublishedStageDetails.Show(details);
            }, BattleMenuUtility.Explain)
            .BindTo(this);
    }

    /// <summary>Keeps the stage for the battle, and gives what there is to know about it.</summary>
    private static IObservable<KyStageMakerUiStageDetailView.StageDetailInfo> Load(common.PublishCustomStageInfo stage) =>
        KyStageMakerBattleStageDataManager.Instance.LoadStageDataAsync(stage.customStageId, stage.stageInfo!.crc, isCheckCanPublish: true)
            .Do(data => Played.SetData(data, stage.ToClientStageInfo(), KyStageMakerDefine.ReturnPlace.Main))
            .SelectMany(_ => KyStageMakerUtility.GetUserInfoAsObservable(stage.stageInfo.createUserId))
            .Select(creator => PublishedStageDetails.Of(stage, creator));

    private void onClickPlay() => custoRoomView.Show();
}

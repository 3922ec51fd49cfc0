using System.Reactive;
using System.Reactive.Linq;
using Main;
using Main.CacheData;
using Main.Common;
using Main.Community;
using Main.Sns;
using Main.Windows;
using message;
using Network.WebSocket;
using static Main.CacheData.ObservableUserData.EBattleRegulationEditType;
using static Vandrix.TEXT_ID_STAGEMAKER;
using static Vandrix.YbAssetBundleLoaderEx.TargetAssetType;

namespace Vandrix;

// The stage is changed, copied, shown to others and played on.
public sealed partial class KyStageMakerUiStageDetailView
{
    private void onClickEditInfo(bool isAfterPublish)
    {
        KyStageMakerViewManager screens = KyStageMakerViewManager.Instance;
        if (!isAfterPublish) screens.ShowEditStageInfo(true, ClientStage);
        else if (IsThere()) screens.ShowEditStageTag(true, KyStageMakerUiEditTagView.Mode.Edit, StageInfo.tags, ChangeTags);
    }

    private void ChangeTags(List<int> tags)
    {
        if (KyStageMakerUtility.IsMatchTags(tags, StageInfo.tags))
        {
            showSavedDialog();
            return;
        }
        List<int> shown = StageInfo.tags, before = [.. shown];
        Replace(tags);
        ObservableSocket.Request(new ReqUpdatePublishCustomStage
        {
            publishCustomStageInfo = new common.PublishCustomStageInfo { stageInfo = StageInfo, customStageId = m_stageDetailInfo.StageId },
        }).HoldTaps().Subscribe(_ =>
        {
            showSavedDialog();
            m_stageDetailInfo.OnChangeTag?.Invoke();
        }, _ => Replace(before)).BindTo(this);

        void Replace(IEnumerable<int> others)
        {
            List<int> copy = [.. others];
            shown.Clear();
            shown.AddRange(copy);
            ShowTags();
        }
    }

    private static void showSavedDialog() => KyStageMakerUtility.ShowInfomationDialog(TX_STAGEMAKER_DIALOG_SAVED);

    private void onClickCopy()
    {
        KyStageMakerDataHolder drafts = KyStageMakerDataHolder.Instance;
        int slot = drafts.GetEmptyStageDataSlot();
        if (slot > 0) drafts.CopyEditStageInfo(ClientStage, slot).Subscribe(static _ => { }, static _ => { }).BindTo(this);
        else KyStageMakerViewManager.Instance.ShowSelectSaveStage(true, KyStageMakerUiSelectSaveStageView.Mode.Copy, ClientStage);
    }

    private void onClickTrial()
    {
        if (KyStageMakerUtility.ByteArrayToStageSaveData(ClientStage.stageData) is { } stage)
            KyStageMakerUtility.MoveToTrialScene(stage, ClientStage, KyStageMakerDefine.ReturnPlace.StageMakerEditStageList);
        else KyStageMakerUtility.ShowInfomationDialog(TX_STAGEMAKER_DIALOG_STAGE_DATA_IS_NULL);
    }

    private void onClickTrialAfterPublish()
    {
        if (!IsThere()) return;
        KyStageMakerStageSaveData? known = KyStageMakerUtility.ByteArrayToStageSaveData(ClientStage.stageData);
        (known is null ? LoadStage() : Observable.Return(known)).Subscribe(
            stage => KyStageMakerUtility.MoveToTrialScene(stage, ClientStage, KyStageMakerDefine.ReturnPlace.Main),
            static _ => { }).BindTo(this);
    }

    private IObservable<KyStageMakerStageSaveData> LoadStage() =>
        KyStageMakerBattleStageDataManager.Instance.LoadStageDataAsync(m_stageDetailInfo.StageId, StageInfo.crc, true);

    private void onClickPost() => WindowsManager.Instance.Show<InviteBattleRoom, InviteBattleRoom.Item>(new InviteBattleRoom.Item
    {
        Message = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_CUSTOM_WAITING_INVITE_TITLE_STAGEMAKER_POST),
        TweetType = ETweetType.PostStageMaker,
        SNSFormat = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_INVITE_STAGEMAKER_POST),
        StageId = m_stageDetailInfo.StageId,
        IsPublicRelease = StageInfo.isPublish,
    });

    private void onClickPlay()
    {
        if (!IsThere()) return;
        IObservable<Unit> download = MainUtility.DownloadAllChangedAssets(PreDownloadAndStageMakerAsset);
        if (m_stageDetailInfo.OnClickPlay is { } play)
            download.SelectMany(_ =>
            {
                Played.StageBanner = m_imgBanner.Texture;
                MainViewArgs.Instance.JoinRoomAsAudience = m_joinRoomAsAudienceBackup;
                return ObservableMasterData.Load<KyMasterDataCustomRule>();
            }).Subscribe(_ => play(), static _ => { }).BindTo(this);
        else download.SelectMany(_ => LoadStage()).Subscribe(ChooseRules, static _ => { }).BindTo(this);
    }

    private void ChooseRules(KyStageMakerStageSaveData stage)
    {
        Played.SetData(stage, ClientStage, KyStageMakerDefine.ReturnPlace.Main);
        Played.StageBanner = m_imgBanner.Texture;
        MainViewArgs.Instance.StageId = m_stageDetailInfo.StageId;
        m_regulationView!.Show(KyStageMakerUtility.IsEnable5vs5And7Portal() ? StageMaker : Custom, aIsTabEnable: true);
    }

    private void onClickEditStage() => KyStageMakerMain.Instance.OnSelectEditStage(ClientStage);

    private void onClickOverwrite() => m_stageDetailInfo.OnClickOverwrite?.Invoke();

    private void onClickCreatorDetail()
    {
        int creator = StageInfo.createUserId;
        if (!UserCard.CanOpen(creator)) return;
        UserCard.Open(
            new ReqGetFriendDeck { followUserId = { creator } },
            ObservableUserData.IsFollow(creator),
            new FollowWindow.OpenContext { isShowBadReputationMenu = true, isHideBadReputationReason = true }).BindTo(this);
    }
}

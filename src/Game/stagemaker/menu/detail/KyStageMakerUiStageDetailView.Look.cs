/*
 * Fills the detail screen for the stage and mode given to Ready. ApplyStageDetailInfo sets texts,
 * banner and tags, lets ShowButtons choose the buttons by mode, and then corrects those that
 * depend on whether the stage is kept, marked or published. The three change methods do that
 * correction, and the click handlers call them again after a success. Besides the buttons they
 * update the stage's details, the row it came from and, outside the stage maker scene, the cache
 * of kept stages.
 */
using System.Reactive.Disposables;
using Main.CacheData;
using Main.Common;

namespace Vandrix;

// What is shown of a stage, and which buttons belong to it.
public sealed partial class KyStageMakerUiStageDetailView
{
    /// <summary>
    /// Holds the picture loads that belong to the stage now shown.
    /// </summary>
    private readonly CompositeDisposable m_loads = [];

    /// <summary>Shows what the screen was made ready for.</summary>
    public void ApplyStageDetailInfo()
    {
        // Drops loads still running for the stage before, whose pictures could otherwise arrive
        // late and cover the new ones. Clear leaves the collection usable, which Dispose would
        // not.
        m_loads.Clear();
        m_txtTitle.Text = StageInfo.stageName;
        m_txtComment.Text = StageInfo.stageComment;
        m_txtComment.SceneObject.SetActive(StageInfo.stageComment.Length > 0);
        ShowBanner();
        ShowTags();
        ShowButtons();
        // Only another player's stage can carry the mark, so both mark buttons are hidden in the
        // other modes.
        if (m_mode != Mode.OtherPlayerStage) changeFavoriteState(false, false, true);
        if (m_mode == Mode.PublishedStage)
        {
            setCreatorInfo();
            // Has to follow ShowButtons, which hides both publishing buttons for an own published
            // stage; this shows the one that fits.
            changePublishState(StageInfo.isPublish);
        }
        else if (m_mode == Mode.OtherPlayerStage)
        {
            // Comes before changeSaveStageList, which copies IsFavorite into the entry it adds to
            // the cache.
            changeFavoriteState(m_stageDetailInfo.IsSaved, m_stageDetailInfo.IsFavorite, true);
            setCreatorInfo();
            changeSaveStageList(m_stageDetailInfo.IsSaved, true);
        }
    }

    protected override void DestructionStep()
    {
        // After this, a load that is still added is disposed at once.
        m_loads.Dispose();
        base.DestructionStep();
    }

    private static void Show(Button button, bool isShown) => button.SceneObject.SetActive(isShown);

    private void ShowBanner()
    {
        // Drafts, and stages about to be overwritten, have their banner in the client's own data.
        // The others are loaded by their server id.
        if (m_mode is Mode.EditStage or Mode.Overwrite)
            KyStageMakerEditStageBannerLoader.Instance.LoadAndApplyTexture(m_imgBanner, ClientStage, m_loads);
        else KyStageMakerPublishStageBannerLoader.Instance.LoadAndApplyTexture(m_imgBanner, m_stageDetailInfo.StageId, true, m_loads);
    }

    private void ShowTags() => m_tagList.SetData([.. StageInfo.tags], null);

    /// <summary>Those that depend on more than the mode are shown afterwards.</summary>
    private void ShowButtons()
    {
        bool isDraft = m_mode == Mode.EditStage, isOwn = m_mode == Mode.PublishedStage, isOther = m_mode == Mode.OtherPlayerStage;
        m_creatorInfoRoot.SetActive(isOwn || isOther);
        Show(m_btnEditInfoAfterPublish, isOwn);
        Show(m_btnCreatorDetail, isOther);
        m_goUpperButtonRoot.SetActive(isDraft);

        m_goMiddleButtonRoot.SetActive(isDraft || isOwn || isOther);
        Show(m_btnSave, false);
        // Only a first setting: for another player's stage changeSaveStageList shows either this
        // button or the one for keeping.
        Show(m_btnDelete, true);
        Show(m_btnPublish, isDraft);
        // False only for a draft in local save mode; for an own published stage it is true even
        // then.
        m_btnPublish.Interactable = !isDraft || !KyGameStatus.Instance.IsLocalSaveMode;
        m_txtPublish.Text = KyMasterDataText.GetText(
            isDraft ? TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DETAIL_PUBLISH : TEXT_ID_STAGEMAKER.TX_STAGEMAKER_PUBLIC_PUBLISH);
        Show(m_btnUnpublish, false);
        Show(m_btnEditInfo, isDraft);
        m_goMiddleButtonSeparator.SetActive(isOther);
        Show(m_btnTrialAfterPublish, isOwn || isOther);
        Show(m_btnPost, isOwn && KyStageMakerUtility.IsEnableNewFeature());

        Show(m_btnEditStage, isDraft);
        Show(m_btnOverwrite, m_mode == Mode.Overwrite);
        Show(m_btnPlay, isOwn || isOther);
        // OnClickPlay is set when the stage was found through a room number, and the button then
        // reads as joining.
        m_txtPlay.Text = KyMasterDataText.GetText(m_stageDetailInfo.OnClickPlay is null
            ? TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DETAIL_PLAY
            : TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DETAIL_JOIN);
        Show(m_btnDeletePublishedStage, m_mode == Mode.DeletePublishedStage);
    }

    /// <param name="isVisible">the mark can be set: the player keeps the stage</param>
    /// <param name="etcViewSync">the list that the stage was opened from is told</param>
    private void changeFavoriteState(bool isVisible, bool isFavorite, bool etcViewSync)
    {
        m_stageDetailInfo.IsFavorite = isFavorite;
        // With isVisible true exactly one of the two buttons shows: the adding one for an unmarked
        // stage, the removing one for a marked one. With isVisible false neither does.
        Show(m_btnAddFavorite, isVisible && !isFavorite);
        Show(m_btnRemoveFavorite, isVisible && isFavorite);
        if (etcViewSync) m_stageDetailInfo.OnChangeFavorite?.Invoke(isVisible, isFavorite);
        // The cache of kept stages is left alone in the stage maker scene, here and in
        // changeSaveStageList.
        if (!isStageMakerSceneMode) KyStageMakerSavedStageListCache.ChangeFavorite(m_stageDetailInfo.StageId, isFavorite);
    }

    /// <inheritdoc cref="changeFavoriteState"/>
    private void changeSaveStageList(bool isSaved, bool etcViewSync)
    {
        m_stageDetailInfo.IsSaved = isSaved;
        // Keeping and deleting exclude each other: a kept stage offers only deletion, one not kept
        // only keeping.
        Show(m_btnSave, !isSaved);
        Show(m_btnDelete, isSaved);
        if (etcViewSync) m_stageDetailInfo.OnChangeSave?.Invoke(isSaved);
        if (isStageMakerSceneMode) return;
        if (!isSaved)
        {
            KyStageMakerSavedStageListCache.RemoveStage(m_stageDetailInfo.StageId);
            return;
        }
        common.FavoriteCustomStageInfo saved = ClientStage.ToFavoriteStageInfo()!;
        // The id and the mark are set from the details, so both must be up to date before this
        // point.
        saved.customStageId = m_stageDetailInfo.StageId;
        saved.isFavorite = m_stageDetailInfo.IsFavorite;
        KyStageMakerSavedStageListCache.AddStage(saved);
    }

    private void changePublishState(bool isPublish)
    {
        // The stage's own data is changed too, so showing the screen again gives the same state.
        StageInfo.isPublish = isPublish;
        Show(m_btnPublish, !isPublish);
        Show(m_btnUnpublish, isPublish);
        m_stageDetailInfo.OnChangePublish?.Invoke(isPublish);
    }

    private void setCreatorInfo()
    {
        // An unknown icon number finds no record and gives a null path instead of an exception.
        m_loads.Add(m_imgCreatorIcon.ShowLoaded(KyMasterDataExItemIcon.GetRecordById(m_stageDetailInfo.CreateUserIconNo)?.Path()));
        m_loads.Add(m_stageDetailInfo.CreateUserOfficial.SetOfficialIcon(m_imgCreatorOfficial));
        m_loads.Add(m_imgCreatorRank.ShowLoaded(m_stageDetailInfo.CreateUserRank.RankPath()));
        m_txtCreatorName.Text = StageInfo.createUserName;
        m_txtStageId.Text = $"{m_stageDetailInfo.StageId}";
        // Grouped by thousands and without decimals: 12345 becomes 12,345 where the culture groups
        // with commas.
        m_txtReputation.Text = $"{m_stageDetailInfo.GoodPoint:N0}";
    }
}

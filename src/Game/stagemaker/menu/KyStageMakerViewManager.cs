/*
 * Gives the rest of the program one place from which to open the stage maker's screens and to tell
 * them of changes. The methods that open a screen hand it its data first and then show it, stacked
 * or not, through the private Show. They need the screen to exist in the present scene. The
 * methods that pass on a change skip screens that are missing, so they can be called from either
 * scene.
 */
using Main.Common;

namespace Vandrix;

/// <summary>
/// Leads to the stage maker's screens, at home and in the editor. Neither of the two scenes has all of them.
/// </summary>
public sealed class KyStageMakerViewManager : Singleton<KyStageMakerViewManager>
{
    /// <summary>
    /// Null where the present scene lacks the screen. Whoever opens one must know that it is there,
    /// since the methods below don't check.
    /// </summary>
    public KyStageMakerUiSelectBaseStageView? m_viewSelectBaseStage;
    public KyStageMakerUiSelectEditStageView? m_viewSelectEditStage;
    public KyStageMakerUiSelectPublishStageView? m_viewSelectPublishStage;
    public KyStageMakerUiSelectSaveStageView? m_viewSelectSaveStage;
    public KyStageMakerUiStageDetailView? m_viewStageDetail;
    public KyStageMakerUiSearchStageView? m_viewSearchStage;
    public KyStageMakerUiSearchRoomView? m_viewSearchRoom;
    public KyStageMakerUiRankingView? m_viewRanking;
    public KyStageMakerUiEditStageInfoView? m_viewEditStageInfo;
    public KyStageMakerUiEditTagView? m_viewEditStageTag;
    public KyStageMakerUiMainSceneMenuView? m_viewMainSceneMenu;
    public KyStageMakerUiSelectDeletePublishedStage? m_viewSelectDeletePublishedStage;

    // aIsStack: the present screen can be come back to.

    public void ShowMainSceneMenu(bool aIsStack) => Show(m_viewMainSceneMenu!, aIsStack);

    public void ShowSelectEditStageList(bool aIsStack, List<common.StageMakerClientStageInfo> aEditStageInfoList)
    {
        // The list is handed over as it is, and before Show, so that the screen has it when it
        // prepares its display.
        m_viewSelectEditStage!.m_stageInfoList = aEditStageInfoList;
        Show(m_viewSelectEditStage, aIsStack);
    }

    public void ShowSelectBaseStageList(bool aIsStack, common.StageMakerClientStageInfo aEditStageInfo)
    {
        // Ready comes before Show here and in the methods like it, because a screen may read its
        // data while it is being prepared.
        m_viewSelectBaseStage!.Ready(aEditStageInfo);
        Show(m_viewSelectBaseStage, aIsStack);
    }

    public void ShowSelectSaveStage(
        bool aIsStack, KyStageMakerUiSelectSaveStageView.Mode aSaveMode, common.StageMakerClientStageInfo aStageInfo)
    {
        m_viewSelectSaveStage!.Ready(aSaveMode, aStageInfo);
        Show(m_viewSelectSaveStage, aIsStack);
    }

    public void ShowEditStageInfo(bool aIsStack, common.StageMakerClientStageInfo aStageInfo)
    {
        m_viewEditStageInfo!.Ready(aStageInfo);
        Show(m_viewEditStageInfo, aIsStack);
    }

    public void ShowEditStageTag(
        bool aIsStack, KyStageMakerUiEditTagView.Mode mode, List<int>? selectedTags, Action<List<int>>? onUpdateTag)
    {
        m_viewEditStageTag!.Ready(mode, selectedTags, onUpdateTag);
        Show(m_viewEditStageTag, aIsStack);
    }

    public void ShowSelectDeletePublishedStage(bool aIsStack, KyStageMakerUiStageDetailView.StageDetailInfo beforeStageDetailInfo)
    {
        // The draft goes along so that the delete screen can give it back to the detail screen on
        // return.
        m_viewSelectDeletePublishedStage!.Ready(beforeStageDetailInfo);
        Show(m_viewSelectDeletePublishedStage, aIsStack);
    }

    public void ShowSelectPublishStageList(bool aIsStack) => Show(m_viewSelectPublishStage!, aIsStack);

    public void ShowStageDetail(
        bool aIsStack, KyStageMakerUiStageDetailView.Mode aMode, KyStageMakerUiStageDetailView.StageDetailInfo aStageInfo)
    {
        // There is one detail screen for all modes, so this replaces the stage and mode it had
        // before, even if it is still on the stack below.
        m_viewStageDetail!.Ready(aMode, aStageInfo);
        Show(m_viewStageDetail, aIsStack);
    }

    public void ShowSearchStage(bool aIsStack) => Show(m_viewSearchStage!, aIsStack);

    public void ShowSearchRoom(bool aIsStack) => Show(m_viewSearchRoom!, aIsStack);

    /// <param name="aTmpRoomId">the number that stands there at once</param>
    public void ShowSearchRoom(bool aIsStack, int aTmpRoomId)
    {
        // Only this overload sets the number; the one without it leaves TmpRoomId untouched.
        m_viewSearchRoom!.TmpRoomId = aTmpRoomId;
        Show(m_viewSearchRoom, aIsStack);
    }

    public void ShowRanking(bool aIsStack) => Show(m_viewRanking!, aIsStack);

    /// <summary>A published stage is gone: the lists forget it.</summary>
    public void syncStageDelete(int stageId)
    {
        // Called after the server has removed an own published stage, and also when the player
        // gives up a kept one. Each list is checked by itself, so a missing screen doesn't keep
        // the others from being told.
        if (m_viewSelectPublishStage != null) m_viewSelectPublishStage.syncStageDelete(stageId);
        if (m_viewSearchStage != null) m_viewSearchStage.syncStageDelete(stageId);
        if (m_viewSelectDeletePublishedStage != null) m_viewSelectDeletePublishedStage.syncStageDelete(stageId);
        if (m_viewRanking != null) m_viewRanking.syncStageDelete(stageId);
    }

    public void UpdatePublishStageCount(bool isIncrease)
    {
        // True is for one stage more, false for one less; deleting a published stage passes false.
        if (m_viewMainSceneMenu != null) m_viewMainSceneMenu.UpdatePublishStageCount(isIncrease);
    }

    public void UpdatePlayerInfo()
    {
        if (m_viewMainSceneMenu != null) m_viewMainSceneMenu.UpdatePlayerInfo();
    }

    /// <summary>The player's lists have changed elsewhere.</summary>
    public void refreshItems()
    {
        // Called after another player's stage has been kept, so that it turns up in the player's
        // lists.
        if (m_viewSelectPublishStage != null) m_viewSelectPublishStage.refreshItems();
    }

    private static void Show(MainContentView screen, bool isStacked)
    {
        // Stacked, the player can come back to the present screen; otherwise it is not kept for
        // the way back.
        if (isStacked) screen.Show();
        else screen.ShowNoStack();
    }
}

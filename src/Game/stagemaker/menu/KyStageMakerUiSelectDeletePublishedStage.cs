/*
 * Lists the player's published stages so that one can be deleted when there is no room for the
 * draft to be published. Ready stores that draft, BeforeDisplay asks the server for the stages and
 * fills the list, and syncStageDelete takes a deleted one out. On the way back the detail screen
 * below is given the draft again.
 */
using Main.Battle;
using Main.Common;
using message;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The choice of a published stage that makes room for another one.</summary>
public sealed class KyStageMakerUiSelectDeletePublishedStage : MainContentView
{
    public KyStageMakerUiSelectPublishStageList m_stageList = null!;
    public TextLabel m_hint = null!;

    private readonly List<KyStageMakerUiSelectPublishStageItem> m_itemList = [];

    /// <summary>The screen below.</summary>
    private MainContentView? m_preview;

    /// <summary>What the player wants to publish.</summary>
    public KyStageMakerUiStageDetailView.StageDetailInfo? BeforeStageDetailInfo { get; private set; }

    /// <summary>
    /// Has to be called before the screen is shown. Without it the way back leaves the detail
    /// screen as it is.
    /// </summary>
    public void Ready(KyStageMakerUiStageDetailView.StageDetailInfo beforeStageDetailInfo) => BeforeStageDetailInfo = beforeStageDetailInfo;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        m_preview = preview;
        m_hint.Text = KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DELETE_HINT);
        return ObservableSocket.Request(new ReqGetPublishCustomStageList()).ThenShow(answer =>
        {
            // The list object is reused for each display, so without this a second visit would
            // show the stages twice.
            m_itemList.Clear();
            foreach (common.PublishCustomStageInfo stage in answer.publishCustomStageInfos) Add(stage);
            m_stageList.SetData(m_itemList);
        });
    }

    /// <summary>
    /// Reached through KyStageMakerViewManager once the server has deleted a stage. The hint
    /// changes from the request to delete to the text for the room gained.
    /// </summary>
    public void syncStageDelete(int stageId)
    {
        m_stageList.syncStageDelete(stageId);
        m_hint.Text = KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DELETE_ROOM);
    }

    /// <summary>The way back leads to the stage that is to be published.</summary>
    protected override void StartStep()
    {
        // The view manager holds just one detail screen, so a published stage opened from this
        // list replaces the draft in it. Ready and then ApplyStageDetailInfo put the draft back,
        // in that order, since the second shows what the first has set.
        OnBackPrev.Add(() =>
        {
            if (BeforeStageDetailInfo is null || m_preview is not KyStageMakerUiStageDetailView details) return;
            details.Ready(KyStageMakerUiStageDetailView.Mode.EditStage, BeforeStageDetailInfo);
            details.ApplyStageDetailInfo();
        });
        base.StartStep();
    }

    private void Add(common.PublishCustomStageInfo stage)
    {
        // A stage whose base stage has no master record is left out, so the list can be shorter
        // than the answer.
        if (KyMasterDataStageMakerStage.Instance.GetRecordById(stage.stageInfo!.baseStageId) is not { } ground) return;
        m_itemList.Add(new KyStageMakerUiSelectPublishStageItem
        {
            IsOwnStage = true,
            StageRecord = ground,
            StageInfo = stage.ToClientStageInfo()!,
            StageId = stage.customStageId,
            ParentList = m_stageList,
            TransitionSrc = KyStageMakerUiSelectPublishStageItem.TransitionSource.DeletePublishedStageList,
            GoodPoint = stage.goodCount,
        });
    }
}

/*
 * Shows one of three stage lists at a time and asks for its rows anew whenever a tab is tapped.
 * Taps and returns to the screen meet in updateList, which notes the tab and the scroll wish
 * before one of three methods hands a title and a stream of rows to Show. Show keeps its
 * subscription in m_request, where a newer one replaces it. Changes reach the screen in two ways:
 * syncStageDelete takes rows out at once, while refreshItems only sets a flag that
 * BeforeDisplayOnBack acts on.
 */
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.Account;
using Main.Common;
using message;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;
using static Vandrix.TEXT_ID_STAGEMAKER;

namespace Vandrix;

/// <summary>The stages that the player keeps, has published and has played on lately.</summary>
public sealed class KyStageMakerUiSelectPublishStageView : MainContentView
{
    public TextLabel m_txtTitle = null!;
    public KyStageMakerUiSelectPublishStageList m_stageList = null!;

    /// <summary>The one that the screen begins with.</summary>
    public KyStageMakerUiPublishStageTab m_defaultTab = null!;
    /// <summary>
    /// Needs a tab for each TabType that can be opened, because the error path in Show looks the
    /// open one up here and uses it without a null check.
    /// </summary>
    public List<KyStageMakerUiPublishStageTab> m_tabList = [];

    /// <summary>
    /// Assigning a subscription disposes the one before it, which is how a late answer for a tab
    /// that was left is dropped.
    /// </summary>
    private readonly SerialDisposable m_request = new();
    private TabType m_nowTabType;
    /// <summary>
    /// m_reflesh waits for the next return to the screen. m_isFromTop is read when the answer
    /// arrives, not when it is asked for.
    /// </summary>
    private bool m_reflesh, m_isFromTop;

    public enum TabType { Saved, Published, History }

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        KyStageMakerPublishStageBannerLoader.Instance.ReleaseCacheTexture();
        return Streams
            .WhenAll(
                Load<KyMasterDataCustomRule>(),
                Load<KyMasterDataStageMakerStage>(),
                Load<KyMasterDataStageMakerTag>(),
                LoadText(TEXT_GROUP_INDEX.ARENATEXT),
                LoadText(TEXT_GROUP_INDEX.STAGEMAKER))
            .ThenShow(() =>
            {
                // Has to follow the loading of the tag records, and comes before the first tab
                // asks for rows.
                KyMasterDataStageMakerTag.Instance.Initialize();
                m_reflesh = false;
                OnClickTab(m_defaultTab);
            });
    }

    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        // Without a request the rows stay and are only drawn again. With one, the same tab is
        // fetched and the list is not scrolled.
        if (m_reflesh) updateList(m_nowTabType, fromTop: false);
        else m_stageList.UpdateItems();
        m_reflesh = false;
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        KyGameStatus.Instance.stageMakerStageData.Clear();
        return base.OnBackButton(preview);
    }

    public void OnClickTab(KyStageMakerUiPublishStageTab tab)
    {
        foreach (KyStageMakerUiPublishStageTab other in m_tabList) other.OnChangeSelect(other == tab);
        updateList(tab.TabType, fromTop: true);
    }

    /// <summary>The player has deleted the stage, or keeps it no longer.</summary>
    public void syncStageDelete(int stageId) => m_stageList.syncStageDelete(stageId);

    /// <summary>What the screen shows is asked for anew when the player comes back to it.</summary>
    public void refreshItems() => m_reflesh = true;

    protected override void DestructionStep()
    {
        // Ends a request that is still running, so that its answer cannot touch the list of a
        // closed screen.
        m_request.Dispose();
        base.DestructionStep();
    }

    /// <param name="fromTop">the list begins with its first row; otherwise it keeps its place</param>
    private void updateList(TabType tab, bool fromTop)
    {
        // Both fields are set before anything subscribes, since a source that answers at once runs
        // the handler inside Subscribe.
        m_nowTabType = tab;
        m_isFromTop = fromTop;
        if (tab == TabType.Saved) showSavedList();
        else if (tab == TabType.Published) showPublishedList();
        else showHistoryList();
    }

    private void showSavedList() => Show(
        TX_STAGEMAKER_PUBLISH_STAGE_TITLE_SAVED_STAGE,
        KyStageMakerSavedStageListCache.GetStageList(false).Select(static list => list.Select(static stage =>
        {
            // Null stands for unknown surroundings and passes through here; Show drops it.
            var row = KyStageMakerUiSelectPublishStageItem.Of(stage.ToClientStageInfo(), stage.customStageId, stage.goodCount);
            // This mark lets syncStageDelete remove stages of other players too; rows of the other
            // two tabs keep Other and are removed only if the player made them.
            if (row is not null) row.TransitionSrc = KyStageMakerUiSelectPublishStageItem.TransitionSource.SavedStageList;
            return row;
        })));

    private void showPublishedList() => Show(
        TX_STAGEMAKER_PUBLISH_STAGE_TITLE_PUBLISHED_STAGE,
        ObservableSocket.Request(new ReqGetPublishCustomStageList())
            .Select(static answer => answer.publishCustomStageInfos.Select(KyStageMakerUiSelectPublishStageItem.Of)));

    private void showHistoryList() => Show(
        TX_STAGEMAKER_PUBLISH_STAGE_TITLE_PLAY_HISTORY,
        ObservableSocket.Request(new ReqGetHistoryCustomStageList()).Select(static answer => answer.historyCustomStageInfos.Select(
            static stage => KyStageMakerUiSelectPublishStageItem.Of(stage.ToClientStageInfo(), stage.customStageId, stage.goodCount))));

    /// <summary>An answer counts only as long as its tab is open. After an error there are no rows, and the tab asks again.</summary>
    private void Show(TEXT_ID_STAGEMAKER title, IObservable<IEnumerable<KyStageMakerUiSelectPublishStageItem?>> rows)
    {
        m_txtTitle.Text = KyMasterDataText.GetText(title);
        m_request.Disposable = rows.Subscribe(
            list =>
            {
                // The rows are built here, as the spread runs through the lazy query once. OfType
                // skips nulls, so ten stages of which two have unknown surroundings give eight
                // rows.
                m_stageList.SetData([.. list.OfType<KyStageMakerUiSelectPublishStageItem>()]);
                if (m_isFromTop) m_stageList.ScrollTo(0);
            },
            _ =>
            {
                m_stageList.SetData([]);
                // m_nowTabType still names the tab that failed, because opening another would have
                // replaced this subscription.
                m_tabList.Find(tab => tab.TabType == m_nowTabType)!.m_btnTab.Interactable = true;
            });
    }
}

/*
 * Lets the player pick a phrase from one of two tabs, each filled by PhraseList for its kind. The
 * result travels through MainViewArgs.PhraseId: Choose writes the id and goes back, and
 * PhraseSlotView reads it when it is shown again.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Account.Phrase;

/// <summary>The choice of a phrase.</summary>
public sealed class PhraseListView : MainContentView
{
    public PhraseList phraseList = null!;

    /// <summary>Greetings, and words for the own team.</summary>
    public TabButtonPanel tabButtonPanel = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.Load<KyMasterDataExItemMessage>(),
        ObservableUserData.GetPhraseList(true),
        ObservableUserData.GetPhrase(true),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.EXITEM),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN)).ThenShow(() =>
    {
        tabButtonPanel.Init(0);
        ShowTab(tabButtonPanel.CurrentTabIndex);
    });

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        // Here 0 means that nothing was picked. It also clears the id of an earlier pick, which
        // PhraseSlotView would otherwise put into the slot tapped last.
        MainViewArgs.Instance.PhraseId = 0;
        return base.OnBackButton(preview);
    }

    /// <summary>Nobody is asked on the way back: that would forget the choice.</summary>
    internal void Choose(int phraseId)
    {
        MainViewArgs.Instance.PhraseId = phraseId;
        Manager.BackwardView();
    }

    protected override void StartStep()
    {
        tabButtonPanel.OnSelectTab.Add(ShowTab);
        base.StartStep();
    }

    /// <summary>
    /// Tab 0 holds the greetings; any other index gives the words for the team.
    /// </summary>
    private void ShowTab(int tab) => phraseList.SetData((int)(tab == 0 ? MASTER_EXITEM_ID.TO_ALL : MASTER_EXITEM_ID.TO_FRIEND));
}

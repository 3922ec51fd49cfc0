/*
 * Loads the competitions from the server and shows them with the player's remaining places, the
 * search and the way to create one. BeforeDisplay loads the tables, asks for the list and passes
 * the answer to ShowAll; a search comes back through Take. ShowAll replaces both the shown list
 * and m_compeListForCreationCheck, while search results go to Show and replace the shown list
 * alone. The counters come from the user data and are worked out again when the player returns to
 * this view.
 */
using System.Reactive;
using System.Reactive.Linq;
using common;
using Main.Battle;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;
using static Vandrix.vdx_Param_All_ID;

namespace Main.Competition;

/// <summary>The competitions that are held, the search among them, and the way to hold one.</summary>
public sealed partial class CompeListView : MainContentView
{
    public CompeInfoList m_compeInfoList = null!;
    public ScrollView m_scrollRect = null!;
    public Button m_btnSearch = null!, m_btnCreate = null!;

    /// <summary>How many more competitions the player can join, out of how many.</summary>
    public TextLabel m_txtNumJoinable = null!, m_txtCapacity = null!;

    /// <summary>Shown while the list is empty.</summary>
    public SceneObject m_goNotCreated = null!;

    private structure.MaintenanceData? m_maintenanceData;

    /// <summary>A new competition has to find a time among these, whatever the list shows after a search.</summary>
    private List<CompeInfoItem> m_compeListForCreationCheck = [];

    public override bool UseMainArgs() => true;

    /// <summary>
    /// The create button is set after the tables have come, because MayCreate reads them. If the
    /// request fails, Explain shows the error and ends the display.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataAll>(),
            Load<KyMasterDataCompeReward>(),
            Load<KyMasterDataReward>(),
            Load<KyMasterDataChip>(),
            Load<KyMasterDataCard>(),
            Load<KyMasterDataNgword>(),
            Load<KyMasterDataSeason>())
        .Do(_ => m_btnCreate.Interactable = MayCreate())
        .SelectMany(_ => ObservableSocket.Request(new ReqGetCompetitionList()).Catch((Exception error) => Explain(error, preview)))
        .ThenShow(answer => ShowAll(answer.competitionRoomList, answer.maintenanceData));

    /// <summary>
    /// Coming back does not ask the server again, but the player may have joined or left a
    /// competition meanwhile.
    /// </summary>
    public override void BeforeDisplayOnBack(MainContentView? preview) => ShowCounters();

    protected override void StartStep()
    {
        base.StartStep();
        m_goNotCreated.SetActive(false);
        m_btnSearch.Click.Add(() => WindowsManager.Instance.Show<CompeSearch, CompeSearch.CompeSearchResult>(Take));
        // Both fields are read at the tap, so the create screen gets the list and the maintenance
        // data as they stand then.
        m_btnCreate.Click.Add(() => CompeMenuManager.Instance.ShowCreate(aIsStack: true, m_compeListForCreationCheck, m_maintenanceData));
        OnViewGo.Add(() => KyTutorialManager.Introduce(structure.TutorialId.TUTORIAL_ID_HOME_COMPETITION, this));
        OnViewComplate.Add(static () => HomeTransitionEffect.Instance.HideEffect(-1));
    }

    /// <summary>Competitions can be closed for new ones, always or while a ranked season runs.</summary>
    private static bool MayCreate()
    {
        if (ObservableUserData.IsOperationAccount()) return true;
        // Without the record nobody but an operation account may create. A param3 above 0 closes
        // creation at all times; with param3 at 0, a param4 of 0 closes it during a ranked season
        // and a param4 of 1 keeps it open.
        return KyMasterDataAll.GetById(COMPE_DISABLE_SWITCH) is { param3: <= 0 } order
            && (order.param4 > 0 || KyMasterDataSeason.GetCurrentRankedSeason() is null);
    }

    /// <summary>Fails once the player has read why. A room that he was about to leave for the list is left all the same.</summary>
    private static IObservable<ResGetCompetitionList> Explain(Exception error, MainContentView? preview)
    {
        // Fires when the dialog reports back, so the error is passed on and the view left only
        // after that.
        var read = new OneShot<Unit>();
        OutgameDialogManager.Instance.ShowInfomationDialog(error, () => read.Fire(Unit.Default));
        return read.SelectMany(_ =>
        {
            // A preceding view that is a top view of the footer menu stays; from any other one the
            // player is taken a step back.
            if (preview != null && !FooterMenu.Instance.IsTopView(preview)) GoBack();
            return Observable.Throw<ResGetCompetitionList>(error);
        });
    }

    private static void GoBack()
    {
        HomeTransitionEffect.Instance.HideEffect(-1);
        MainContentViewManager screens = MainContentViewManager.Instance;
        // Without a previous view there is nothing to go back to.
        if (screens.GetPreviousContentView() != null) screens.BackwardView();
    }

    private void Take(CompeSearch.CompeSearchResult result)
    {
        // A search may find only some of the competitions, so it must not replace the list for the
        // time check, nor the maintenance data.
        if (result.IsSearched) Show([.. result.CompeRoomList.Select(static room => new CompeInfoItem(room))]);
        else ShowAll(result.CompeRoomList, result.MaintenanceData);
    }

    private void ShowAll(List<CompetitionRoom> rooms, structure.MaintenanceData? maintenance)
    {
        // Both lists hold the same items, so a change to a shown room reaches the list for the
        // time check as well.
        m_compeListForCreationCheck = [.. rooms.Select(static room => new CompeInfoItem(room))];
        Show(m_compeListForCreationCheck);
        // The joined rooms go into the user data before ShowCounters counts them there.
        rooms.ForEach(ObservableUserData.UpdateJoinCompe);
        ShowCounters();
        m_maintenanceData = maintenance;
    }

    private void Show(List<CompeInfoItem> items)
    {
        m_compeInfoList.SetData(items, aIsClearAndSet: true);
        m_scrollRect.VerticalNormalizedPosition = 1;
        MarkEmpty();
    }

    private void ShowCounters()
    {
        int limit = (int)KyMasterDataAll.GetRequired(COMPE_JOIN_LIMIT).param1;
        m_txtCapacity.Text = $"{limit}";
        // Having joined more than the limit shows 0 and not a negative number: 4 joined with a
        // limit of 3 leave 0.
        m_txtNumJoinable.Text = $"{Math.Max(0, limit - ObservableUserData.GetNumJoinedCompe())}";
    }

    private void MarkEmpty() => m_goNotCreated.SetActive(m_compeInfoList.DataSource.Count == 0);
}

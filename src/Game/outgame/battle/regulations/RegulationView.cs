/*
 * Shows the rule lists as tabs, lets the player edit the selected one, and saves it or opens a
 * room with it. Show stores the edit type before BeforeDisplay loads the master data and switches
 * to the holder for that type. ShowSelectedList then fills the panel, the scroll position and the
 * tabs from the holder's selected index, and a click on a tab changes that index and runs it
 * again.
 */
using Main.CacheData;
using Main.Common;
using static Main.CacheData.ObservableUserData;
using static Main.CacheData.ObservableUserData.BattleRegulationHolder;

namespace Main.Battle.Common;

/// <summary>The editor of the player's four lists of rules and the official one. From it a custom room is opened.</summary>
public sealed class RegulationView : MainContentView
{
    public RegulationPanel panel = null!;
    public RegulationTabList m_tabs = null!;
    public Button btnStart = null!, btnStartAsAudiance = null!, btnSubmit = null!;
    public ScrollView m_scroll = null!;
    public RectTransform m_scrollMenu = null!;
    public int tabEnableScrollMenuTop = 200, tabDisableScrollMenuTop = 80;
    public Custom.CustomRoomView custoRoomView = null!;

    /// <summary>How far each tab was scrolled; 1 is the top.</summary>
    private readonly float[] verticalNormalizedPosition = [.. Enumerable.Repeat(1f, MAX_SIZE)];
    /// <summary>
    /// It is -1 until ShowSelectedList has run, which happens before the tabs have items to click,
    /// so OnClickTab finds a valid index.
    /// </summary>
    private int currentTabIndex = -1;
    private EBattleRegulationEditType m_editType;

    private bool IsForCompetition => m_editType == EBattleRegulationEditType.Compe;

    public void Show(EBattleRegulationEditType type) => Show(type, aIsTabEnable: true);

    public void Show(EBattleRegulationEditType type, bool aIsTabEnable)
    {
        // Scroll positions and items belong to one edit type. Showing the same type again keeps
        // both.
        if (type != m_editType)
        {
            Array.Fill(verticalNormalizedPosition, 1);
            panel.ClearDataSource();
        }
        m_editType = type;
        m_tabs.SceneObject.SetActive(aIsTabEnable);
        m_scrollMenu.UpperRightOffset =
            m_scrollMenu.UpperRightOffset with { Y = aIsTabEnable ? -tabEnableScrollMenuTop : -tabDisableScrollMenuTop };
        Show();
    }

    public override bool UseMainArgs() => true;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) =>
        Streams.WhenAll(ObservableMasterData.Load<KyMasterDataCustomRule>(), ObservableMasterData.Load<KyMasterDataAll>()).ThenShow(_ =>
        {
            // Must come before ShowSelectedList, which reads the rules and the selected index from
            // the current holder.
            BattleRegulationSwitchHolder(m_editType);
            btnStart.SceneObject.SetActive(!IsForCompetition);
            btnStartAsAudiance.SceneObject.SetActive(!IsForCompetition);
            btnSubmit.SceneObject.SetActive(IsForCompetition);
            hideCloseAllButton = IsForCompetition;
            ShowSelectedList();
        });

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        // For a competition, going back does not save; the submit button does so itself before it
        // calls Back.
        if (!IsForCompetition) BattleRegulationHolderCurrent.Save();
        return base.OnBackButton(preview);
    }

    public void OnClickTab(RegulationTabItem item)
    {
        // Stored under the tab being left, so it has to happen before ShowSelectedList moves
        // currentTabIndex.
        verticalNormalizedPosition[currentTabIndex] = m_scroll.VerticalNormalizedPosition;
        BattleRegulationHolderCurrent.SelectedIndex = item.tabIndex;
        ShowSelectedList();
    }

    protected override void StartStep()
    {
        btnStart.OnClickUnique(_ => OpenRoom(asAudience: false)).BindTo(this);
        btnStartAsAudiance.OnClickUnique(_ => OpenRoom(asAudience: true)).BindTo(this);
        btnSubmit.OnClickUnique(_ =>
        {
            BattleRegulationHolderCurrent.Save();
            Back();
        }).BindTo(this);
        base.StartStep();
    }

    private void ShowSelectedList()
    {
        // The scroll position is a share of the content's height, so the rows are filled before it
        // is restored.
        panel.SetCustomRegulation(m_editType);
        currentTabIndex = BattleRegulationHolderCurrent.SelectedIndex;
        m_scroll.VerticalNormalizedPosition = verticalNormalizedPosition[currentTabIndex];
        m_tabs.DataSource =
            [.. Enumerable.Range(0, MAX_SIZE).Select(tab => new RegulationTabItem(tab, tab == currentTabIndex, tab == OFFICIAL_INDEX))];
        m_tabs.UpdateItems();
    }

    /// <summary>
    /// Rules and roles are written before either kind of room opens. CustomRoomHost is set for both
    /// buttons: who watches is still the host, and JoinRoomAsAudience alone tells the two apart.
    /// </summary>
    private void OpenRoom(bool asAudience)
    {
        MainViewArgs args = MainViewArgs.Instance;
        BattleRegulationHolderCurrent.Save();
        BattleMenuUtility.ChooseMainHeroAndDeck();
        args.JoinRoomAsAudience = asAudience;
        args.CustomRoomHost = true;
        if (args.IsLobbyCustomRoom) KyLobbyViewManager.Instance.CreateCustomRoom();
        else custoRoomView.Show();
    }
}

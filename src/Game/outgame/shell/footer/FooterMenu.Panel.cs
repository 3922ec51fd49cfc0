/*
 * Keeps the panel, the buttons and the competition mark in step with the present screen.
 * SetFotterButtonsPanel reads that screen's flags and calls SetVisibleButtonsPanel, which plays
 * the tween only when the wish changes but sets the close panel on each call. SetVisibleButtons
 * locks the buttons while the tween runs, and OnPanelArrived unlocks them at its end.
 * PrepareButtons has to run first, because it fills btnList and finds the tween.
 */
using Main.CacheData;
using Main.Common;

namespace Main;

// What the footer shows: its buttons, their badges, and the way back from stacked screens.
public sealed partial class FooterMenu
{
    public SceneObject buttonsPanel = null!;
    public ClosePanelController closePanelController = null!;
    public Button btnHome = null!, btnBattle = null!, btnHero = null!, btnCard = null!, btnGacha = null!;
    public SceneObject imageBadgeCardGacha = null!, imageBadgeHeroGacha = null!;
    public Competition.CompeProgressImage? imageJoinCompetition;

    private Button[] btnList = [];
    private Tweener twnButtonsPanel = null!;
    private ObservableUserData.CompeJoinInfo? dispJoinCompeRoom;

    /// <summary>The last wish. The panel may still be on its way.</summary>
    private bool m_isPanelWanted;

    public bool IsVisibleButtonsPanel() => m_isPanelWanted;
    public void SetActiveBadgeCardGacha(bool active) => imageBadgeCardGacha.SetActive(active);
    public void SetActiveBadgeHeroGacha(bool active) => imageBadgeHeroGacha.SetActive(active);

    public void SetClosePanel(bool visible)
    {
        // The footer gives way to the close panel only over a stacked screen. When the wish is
        // false its alpha goes back to 1, since hiding is then left to the panel's own tween.
        bool isReplaced = visible && !IsTopView();
        closePanelController.SetVisible(isReplaced);
        CanvasGroup footer = GetComponent<CanvasGroup>()!;
        footer.Alpha = isReplaced ? 0 : 1;
        footer.BlocksTouches = !isReplaced;
        ShowLooks();
    }

    /// <summary>Header and footer, as the present screen wants them.</summary>
    public void SetFotterButtonsPanel()
    {
        MainContentView current = Screens.CurrentView!;
        // One flag says visible and the other hidden, so equal values mean a mismatch: visible
        // true with hideTopProfile true leads to SetVisible(false). When they already agree, the
        // header's tween and data refresh are not started again.
        if (ProfileControl.Instance.IsVisible() == current.hideTopProfile) ProfileControl.Instance.SetVisible(!current.hideTopProfile);
        SetVisibleButtonsPanel(!current.hideBackButton);
    }

    public void SetVisibleButtonsPanel(bool b)
    {
        if (m_isPanelWanted != b) SetVisibleButtons(b);
        SetClosePanel(b);
    }

    public void SetVisibleButtons(bool b)
    {
        m_isPanelWanted = b;
        // The panel must be active to be seen moving in. On the way out it stays active until
        // OnPanelArrived.
        if (b) buttonsPanel.SetActive(true);
        twnButtonsPanel.Play(b);
        EnableButtons(false);
    }

    public void EnableButtons(bool b)
    {
        // The button of the present mode stays off, as does one without a screen. The enum value
        // is the index into btnList, so that array must follow the order of MenuMode.
        foreach (MenuMode mode in Enum.GetValues<MenuMode>()) btnList[(int)mode].Interactable = b && Has(mode) && mode != Mode;
        ShowLooks();
    }

    /// <summary>Top screens show how the competition stands that the player has joined.</summary>
    public void UpdateCompeProgress(MainContentView currentView)
    {
        dispJoinCompeRoom = IsTopView(currentView) ? ObservableUserData.GetJoinCompeInfo() : null;
        ShowCompeProgress(dispJoinCompeRoom);
    }

    private void PrepareButtons()
    {
        btnList = [btnHome, btnBattle, btnHero, btnCard, btnGacha];
        twnButtonsPanel = buttonsPanel.GetComponent<Tweener>()!;
        twnButtonsPanel.Finished.Add(OnPanelArrived);
    }

    private FooterButton LookOf(MenuMode mode) => btnList[(int)mode].GetComponent<FooterButton>()!;

    /// <summary>The chosen button would stand out above the close panel.</summary>
    private void ShowLooks()
    {
        foreach (MenuMode mode in Enum.GetValues<MenuMode>()) LookOf(mode).Show(isChosen: mode == Mode, Has(mode));
    }

    private void OnPanelArrived()
    {
        EnableButtons(true);
        // Goes by the last wish and not by the direction of the tween that ended, so a wish that
        // changed on the way decides.
        buttonsPanel.SetActive(m_isPanelWanted);
        ShowCompeProgress(m_isPanelWanted ? dispJoinCompeRoom : null);
    }

    private void ShowCompeProgress(ObservableUserData.CompeJoinInfo? joined)
    {
        if (imageJoinCompetition != null) imageJoinCompetition.SetState(joined);
    }
}

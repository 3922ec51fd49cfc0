/*
 * Turns one state number, one wish about the large map and the speed slider's flag into what a
 * watcher sees. StartStep restores the saved state and leaves the controls inactive until
 * Show(true) runs SetUI, which works out the groups, the minimap and the slider anew. HideGroups
 * clears the visible parts but keeps m_uiState and m_mapState, so they can still be saved or shown
 * again. The player cards share space with the large map, so their panel calls MakeRoom when it
 * opens or closes.
 */
using static Vandrix.TEXT_ID_BATTLE;

namespace Vandrix;

/// <summary>The controls of a replay or a spectated battle. This part says how much of them is shown.</summary>
public sealed partial class KyBattleGuiBattleWatch : Singleton<KyBattleGuiBattleWatch>
{
    /// <summary>
    /// Indexed by the number of m_uiState, so the order must follow EBattleWatchUIState, and a
    /// state past the fourth would need its own entry here.
    /// </summary>
    private static readonly TEXT_ID_BATTLE[] m_textIdUiButton =
        [TX_BATTLE_UI_REPLAY_UISHOW01, TX_BATTLE_UI_REPLAY_UISHOW02, TX_BATTLE_UI_REPLAY_UISHOW03, TX_BATTLE_UI_REPLAY_UISHOW04];

    public TextLabel m_txtUIButton = null!;

    /// <summary>The other ones show in every state but that in which all is hidden.</summary>
    public SceneObject[] m_goUpperUI = [], m_goLowerUI = [], m_goOtherUI = [];
    public Image m_imgZoomMapFilter = null!;
    public KyBattleMinimap m_zoomMap = null!;
    public SceneObject SpeedControlObject = null!, PanelObject = null!;
    public Slider SpeedControlSlider = null!;

    /// <summary>Shows the slider, as a tap on the stage does. Spectators have none.</summary>
    public SceneObject m_goSpeedButton = null!;

    private EBattleWatchUIState m_uiState;
    /// <summary>
    /// What the viewer asked for, not what is visible: ShowZoomMap may keep the map hidden while
    /// this says Show.
    /// </summary>
    private EBattleWatchMapState m_mapState;
    private float m_initialZoomMapBGAlpha = 0.4f;
    private bool isSpeedControlEnabled;

    public static KyBattleMinimap? ZoomMap => IsValid ? Instance.m_zoomMap : null;

    private bool ShowsUpper => ((int)m_uiState & (int)EBattleWatchUIState.EnableUpper) != 0;
    private bool ShowsLower => ((int)m_uiState & (int)EBattleWatchUIState.EnableLower) != 0 && !isSpeedControlEnabled;

    /// <summary>Open, the cards of teams of five take most of a short window.</summary>
    private bool AreCardsOverMap
    {
        get
        {
            RectTransform ground = m_imgZoomMapFilter.RectTransform, cards = (RectTransform)Cards.Transform;
            // Space left under the map, for a map placed from the top edge with a negative Y: a
            // height of 720, a Y of -20 and a map of 500 leave 720 - 20 - 500 = 200, so cards 300
            // high would cover it.
            float below = ((RectTransform)Transform).Rect.Height + ground.AnchoredPosition.Y - ground.Rect.Height;
            return Cards.isOpen() && PanelObject.ActiveInHierarchy && cards.Rect.Height > below;
        }
    }

    private KyBattleGuiBattleWatchPanel Cards => PanelObject.GetComponent<KyBattleGuiBattleWatchPanel>()!;

    public static bool IsShow() => IsValid && Instance.SceneObject.ActiveSelf;
    public static bool IsShowSpeedControl() => IsValid && Instance.isSpeedControlEnabled;

    public static void Show(bool aIsShow)
    {
        if (!IsValid) return;
        Instance.SceneObject.SetActive(aIsShow);
        if (!KyBattleController.IsReplayOrSpectate()) return;
        if (aIsShow) Instance.SetUI();
        else Instance.HideGroups();
        Instance.ShowZoomMap(aIsShow && Instance.m_mapState == EBattleWatchMapState.Show);
    }

    public static void Hide()
    {
        Show(false);
        if (KyBattleController.IsReplay()) KyBattleTimeScaleManager.SetReplaySpeedRatio(1);
    }

    public static void ToggleSpeedControlSlider()
    {
        if (IsShow()) Instance.ToggleSpeedControl();
    }

    /// <summary>Makes the ground of the large map as dense as the player's settings ask for.</summary>
    public static void UpdateZoomMapTranslucentBG()
    {
        if (IsValid) Instance.m_imgZoomMapFilter.SetAlpha(KyConfigParam.IsZoomMapTranslucentBG ? Instance.m_initialZoomMapBGAlpha : 1);
    }

    /// <summary>What was chosen, whether or not the controls are still shown. On the table nothing was.</summary>
    public static void SaveBattleWatchSetting()
    {
        if (KyBattleController.IsARReplay() || Instance.SelectedPlayer is not { } player) return;
        KySave.SaveBattleWatchUiState((int)Instance.m_uiState);
        KySave.SaveBattleWatchCameraMode((int)Instance._getSelectedCameraMode());
        KySave.SaveBattleWatchGroupId(player.m_groupId);
        KySave.SaveBattleWatchZoomMapEnable(Instance.m_mapState == EBattleWatchMapState.Show);
    }

    /// <summary>Cards that would lie on the large map take its place until they are closed.</summary>
    public static void MakeRoom()
    {
        if (IsShow()) Instance.ShowZoomMap(Instance.m_mapState == EBattleWatchMapState.Show);
    }

    public void ToggleUI()
    {
        m_uiState = (EBattleWatchUIState)(((int)m_uiState + 1) % (int)EBattleWatchUIState.Num);
        SetUI();
    }

    public void ToggleZoomMap()
    {
        if (AreCardsOverMap)
        {
            // The cards are hiding the map at this point, so the tap means to show it. The wish is
            // set before Toggle because Toggle calls MakeRoom, which reads it once the cards count
            // as closed.
            m_mapState = EBattleWatchMapState.Show;
            Cards.Toggle();
            return;
        }
        m_mapState = m_mapState == EBattleWatchMapState.Show ? EBattleWatchMapState.Hide : EBattleWatchMapState.Show;
        ShowZoomMap(m_mapState == EBattleWatchMapState.Show);
    }

    public void ToggleSpeedControl()
    {
        // The flag flips first because SetUI reads it, and because the panel checks it at the end
        // of its closing tween to decide whether to deactivate itself.
        isSpeedControlEnabled = !isSpeedControlEnabled;
        SetUI();
        if (isSpeedControlEnabled) KyBattleGuiBattleWatchPanel.ClosePanel();
        else PanelObject.SetActive(true);
    }

    protected override void StartStep()
    {
        // Read before SetUp, whose UpdateZoomMapTranslucentBG may overwrite the image's alpha with
        // 1.
        m_initialZoomMapBGAlpha = m_imgZoomMapFilter.Color.A;
        if (KyBattleController.IsReplay() || KyBattleController.IsSpectate()) SetUp();
        SceneObject.SetActive(false);
    }

    protected override void FrameStep()
    {
        ReadKeys();
        UpdateCameraAutoSwitching();
        m_isCameraSwitch = false;
    }

    private void SetUp()
    {
        GiveStick(false);
        int saved = KySave.LoadBattleWatchUiState();
        // A saved number outside the known states falls back to EnableAll; if kept, it would break
        // the lookup in m_textIdUiButton.
        m_uiState = saved is >= 0 and < (int)EBattleWatchUIState.Num ? (EBattleWatchUIState)saved : EBattleWatchUIState.EnableAll;
        SetUpCameraToggles();
        m_mapState = KySave.LoadBattleWatchZoomMapEnable() ? EBattleWatchMapState.Show : EBattleWatchMapState.Hide;
        ShowZoomMap(m_mapState == EBattleWatchMapState.Show);
        UpdateZoomMapTranslucentBG();
        m_goSpeedButton.SetActive(KyBattleController.IsReplay());
        // Set before the handler is added, so this start value does not itself send a speed.
        // SpeedOf cuts the value to a whole index: 5 gives a ratio of 1, 6 gives 2, 0 gives 0.
        SpeedControlSlider.Value = WatchWidgets.UsualSpeed;
        SpeedControlSlider.ValueChanged.Add(_ => KyBattleTimeScaleManager.SetReplaySpeedRatio(WatchWidgets.SpeedOf(SpeedControlSlider)));
    }

    private void SetUI()
    {
        m_txtUIButton.Text = KyMasterDataText.GetText(m_textIdUiButton[(int)m_uiState]);
        ShowGroups(ShowsUpper, ShowsLower, m_uiState != EBattleWatchUIState.DisableAll && !isSpeedControlEnabled);
        UpdateMinimap();
        WatchWidgets.ChangeObjectVisibility(SpeedControlObject, isSpeedControlEnabled);
        NotifySelected(SelectedPlayer);
        MakeRoom();
    }

    private void HideGroups()
    {
        ShowGroups(false, false, false);
        KyBattleController.DisableMiniMap();
        isSpeedControlEnabled = false;
        WatchWidgets.ChangeObjectVisibility(SpeedControlObject, false);
    }

    private void ShowGroups(bool upper, bool lower, bool other)
    {
        m_goUpperUI.SetActive(upper);
        m_goLowerUI.SetActive(lower);
        m_goOtherUI.SetActive(other);
        foreach (KyBattleGuiBattleWatchHeroInfo icon in Icons) icon.SetIsDisp(lower);
    }

    private void UpdateMinimap()
    {
        // The minimap goes with the upper group, but not in the overhead camera mode. Before the
        // game has started, a wanted minimap is still set to hidden.
        bool isWanted = ShowsUpper && _getSelectedCameraMode() != EBattleWatchCameraMode.Overhead;
        if (isWanted != KyBattleController.IsVisibleMiniMap())
            KyBattleController.SetMiniMapVisible(isWanted && KyBattleController.IsGameStarted);
    }

    private void ShowZoomMap(bool isShown)
    {
        // m_mapState stays untouched, so the map returns by itself when MakeRoom runs after the
        // cards have closed.
        bool hasRoom = isShown && !AreCardsOverMap;
        m_zoomMap.SceneObject.SetActive(hasRoom);
        m_imgZoomMapFilter.SceneObject.SetActive(hasRoom);
    }
}

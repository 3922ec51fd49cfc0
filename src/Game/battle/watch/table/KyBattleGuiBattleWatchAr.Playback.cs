/*
 * Runs the touch panel of an AR replay once the battle has been started. FrameStep calls
 * UpdatePlaybackUI, which turns touches and keys into showing or hiding the panel, with a
 * countdown in real time that hides it again. The buttons go through SetStopped, Flip and
 * ChangeBackgroundType, which change a field first and then pass the new state on to labels,
 * overlays, camera and battle. ChangeBackgroundType needs arCamera and a loaded stage, so
 * Initialize fetches the camera before calling it.
 */
using static Vandrix.TEXT_ID_BATTLE;

namespace Vandrix;

/// <summary>The panel that a touch brings up while the battle plays: its speed, and what is drawn.</summary>
public sealed partial class KyBattleGuiBattleWatchAr
{
    /// <summary>
    /// In real seconds, since it is compared with Time.UnscaledNow: a touch of 0.9 s is a tap, one
    /// of 1 s is not.
    /// </summary>
    private const float LongestTap = 1;
    /// <summary>
    /// Stored in lastSingleTouchId to cancel a tap, so that the comparison of finger ids in
    /// TakeTouches fails.
    /// </summary>
    private const int NoFinger = -1;

    /// <summary>Real seconds for which the panel stays after the last touch.</summary>
    public float SettingPanelShowingTime = 4;

    public Button ControlPanelConfigButton = null!, ControlPanelResetStageButton = null!;
    public Button ControlPanelTogglePlayButton = null!, ControlPanelToggleStopButton = null!;
    public Slider ControlPanelSpeedSlider = null!;
    public Button SettingPanelBackgroundButton = null!, SettingPanelNameButton = null!, SettingPanelCutinButton = null!;
    public Button SettingPanelStageButton = null!, SettingPanelFilterButton = null!;
    public TextLabel SettingPanelBackgroundText = null!, SettingPanelNameText = null!, SettingPanelCutinText = null!;
    public TextLabel SettingPanelStageText = null!, SettingPanelFilterText = null!;

    /// <summary>What the switch for names hides, what that for banners does, and the call of the teams.</summary>
    public CanvasGroup[] m_nameGroups = [], m_cutInGroups = [];
    public CanvasGroup AnnounceGroupCanvas = null!;

    /// <summary>The shading at the picture's edges, which only this view has.</summary>
    public KyBattleCameraFringe m_fringe = null!;

    private bool isControlPanelEnabled, isPlaybackStopped, isSkyboxEnabled;
    private bool isNameVisible = true, isCutInVisible = true, isStageVisible = true, isFilterVisible = true;
    /// <summary>
    /// Null means that no countdown runs: RunsOut then returns false and the panel stays as it is.
    /// </summary>
    private float? settingPanelHideTimer;
    /// <summary>
    /// The count of the frame before, by which TakeTouches sees fingers come and go.
    /// </summary>
    private int lastTouchCount;

    /// <summary>The finger that is down alone, when it came, and whether the panel was shown then.</summary>
    private int lastSingleTouchId = NoFinger;
    private float lastSingleTouchTime;
    private bool lastSingleTouchControlPanelEnabled;

    /// <summary>The sky shows in place of what the camera sees.</summary>
    public bool IsSkyboxEnabled => isSkyboxEnabled;

    public void ShowControlPanel() => SetControlPanel(true);
    public void HideControlPanel() => SetControlPanel(false);
    public void OnChangeBackgroundButtonClicked() => ChangeBackgroundType(!isSkyboxEnabled);

    private static void ShowSwitch(TextLabel label, bool isOn) =>
        label.Text = KyMasterDataText.GetText(isOn ? TX_BATTLE_UI_AR_ON : TX_BATTLE_UI_AR_OFF);

    private void BindControlPanel()
    {
        ControlPanelConfigButton.Click.Add(KyConfigMenueWindow.Open);
        ControlPanelResetStageButton.Click.Add(OnResetStageButton);
        ControlPanelTogglePlayButton.Click.Add(() => SetStopped(false));
        ControlPanelToggleStopButton.Click.Add(() => SetStopped(true));
        // The handler ignores the value it is given, because ApplySpeed reads the slider itself.
        // Moving it while playback is stopped therefore leaves the speed at 0, and the new value
        // counts on resuming.
        ControlPanelSpeedSlider.ValueChanged.Add(_ => ApplySpeed());
        SettingPanelBackgroundButton.Click.Add(OnChangeBackgroundButtonClicked);
        SettingPanelNameButton.Click.Add(() => Flip(ref isNameVisible));
        SettingPanelCutinButton.Click.Add(() => Flip(ref isCutInVisible));
        SettingPanelStageButton.Click.Add(() => Flip(ref isStageVisible));
        SettingPanelFilterButton.Click.Add(() => Flip(ref isFilterVisible));
    }

    private void SetControlPanel(bool isShown)
    {
        // Once the game has ended, FrameStep asks for hiding in every frame; only a real change
        // goes further.
        if (isShown == isControlPanelEnabled) return;
        isControlPanelEnabled = isShown;
        WatchWidgets.ChangeObjectVisibility(ArControlPanelObject, isShown);
    }

    private bool IsOnControlPanel(Vector2 point) =>
        isControlPanelEnabled && ScreenPoint.Contains((RectTransform)ArControlPanelObject.Transform, point, null);

    private void UpdatePlaybackUI()
    {
        int count = Input.TouchCount;
        if (count > 0) TakeTouches(count);
        // Stored only after TakeTouches, which still needs the old count to notice a change.
        lastTouchCount = count;
        // The configuration window comes first: while it is open, Back closes it and neither key
        // reaches the panel. Otherwise Back is taken only while the panel shows, so a hidden panel
        // leaves it to others.
        if (KyConfigMenueWindow.IsOpen())
        {
            if (Bindings.Take(Command.Back)) KyConfigMenueWindow.Close();
        }
        else if (Bindings.WasPressed(Command.WatchSpeed) || (isControlPanelEnabled && Bindings.Take(Command.Back)))
        {
            // Who opens the panel with a key closes it with a key.
            settingPanelHideTimer = null;
            SetControlPanel(!isControlPanelEnabled);
        }
        if (RunsOut(ref settingPanelHideTimer)) HideControlPanel();
    }

    private void TakeTouches(int count)
    {
        Touch touch = Input.Touches[0];
        // A second finger ends the tap for good: going from two fingers back to one does not start
        // another, as that needs a previous count of 0.
        if (count > 1) lastSingleTouchId = NoFinger;
        else if (lastTouchCount == 0)
        {
            lastSingleTouchId = touch.FingerId;
            lastSingleTouchTime = Time.UnscaledNow;
            // Must be read before ShowControlPanel below. Otherwise the tap that brings the panel
            // up would count as one made while it was shown, and would hide it again on release.
            lastSingleTouchControlPanelEnabled = isControlPanelEnabled;
        }
        if (count != lastTouchCount && !KyBattleController.IsGameEnded) ShowControlPanel();
        // Set anew in each frame with a finger down, so a long hold keeps the panel up and the
        // wait starts at release.
        if (!KyConfigMenueWindow.IsOpen()) settingPanelHideTimer = SettingPanelShowingTime;

        bool isTap = touch.FingerId == lastSingleTouchId && touch.Phase == TouchPhase.Ended
            && Time.UnscaledNow - lastSingleTouchTime < LongestTap;
        // Has to follow the line that restarts the countdown, to override it. With 0, RunsOut
        // already reports the end in this frame's UpdatePlaybackUI, so the panel closes at once
        // and not after 4 s.
        if (isTap && lastSingleTouchControlPanelEnabled && !IsOnControlPanel(touch.Position)) settingPanelHideTimer = 0;
    }

    private void SetStopped(bool isStopped)
    {
        isPlaybackStopped = isStopped;
        ControlPanelTogglePlayButton.SceneObject.SetActive(isStopped);
        ControlPanelToggleStopButton.SceneObject.SetActive(!isStopped);
        ApplySpeed();
    }

    /// <summary>
    /// The ratio is 0 both before the start and while stopped, whatever the slider says.
    /// </summary>
    private void ApplySpeed() => KyBattleTimeScaleManager.SetReplaySpeedRatio(
        IsStartButtonClicked && !isPlaybackStopped ? WatchWidgets.SpeedOf(ControlPanelSpeedSlider) : 0);

    private void Flip(ref bool isOn)
    {
        // The field is changed through the reference before the two calls below, which read all
        // the switches again.
        isOn = !isOn;
        ShowSwitches();
        ShowOverlays(true);
    }

    private void ShowSwitches()
    {
        ShowSwitch(SettingPanelNameText, isNameVisible);
        ShowSwitch(SettingPanelCutinText, isCutInVisible);
        ShowSwitch(SettingPanelStageText, isStageVisible);
        ShowSwitch(SettingPanelFilterText, isFilterVisible);
        KyBattleController.ChangeStageVisibleFromArSetting(isStageVisible);
        KyBattleController.ChangeCameraFilterVisibleFromArSetting(isFilterVisible);
        m_fringe.SetVisibleInAr(isFilterVisible);
    }

    /// <summary>As their switches say, but none while the stage is being placed.</summary>
    private void ShowOverlays(bool isAllowed)
    {
        // During placement this turns everything off, even when Flip passes true. After the start,
        // with names off and banners on, the name groups get 0, the banners 1 and the call of the
        // teams 1.
        isAllowed &= IsStartButtonClicked;
        foreach (CanvasGroup group in m_nameGroups) group.Alpha = isAllowed && isNameVisible ? 1 : 0;
        foreach (CanvasGroup group in m_cutInGroups) group.Alpha = isAllowed && isCutInVisible ? 1 : 0;
        AnnounceGroupCanvas.Alpha = isAllowed ? 1 : 0;
    }

    /// <summary>Before the sky, the stage cannot be hidden.</summary>
    private void ChangeBackgroundType(bool isSkybox)
    {
        isSkyboxEnabled = isSkybox;
        SettingPanelBackgroundText.Text =
            KyMasterDataText.GetText(isSkybox ? TX_BATTLE_UI_AR_BACKGROUND_SKYBOX : TX_BATTLE_UI_AR_BACKGROUND_CAMERA);
        arCamera.SetCameraClearFlag(isSkybox ? ClearMode.Sky : ClearMode.Depth);
        SettingPanelStageButton.Interactable = !isSkybox;
        // The button has just been disabled, so a stage hidden earlier could not be brought back
        // by hand; Flip shows it and updates its label.
        if (isSkybox && !isStageVisible) Flip(ref isStageVisible);
        KyBattleFxArObject? swapped = KyBattleController.StageManager!.LoadedStage!.GetComponentInChildren<KyBattleFxArObject>();
        if (swapped != null) swapped.UpdateVisibility();
    }
}

namespace Vandrix;

/// <summary>The controls of a replay that stands on a surface which the camera sees.</summary>
public sealed partial class KyBattleGuiBattleWatchAr : Singleton<KyBattleGuiBattleWatchAr>
{
    /// <summary>Shown while the battle plays, and while the stage is placed.</summary>
    public SceneObject ArControlPanelObject = null!, ArSettingPanelObject = null!;

    /// <summary>Lands and clock, which the watcher's other controls hide with their own.</summary>
    public SceneObject ScorePanelObject = null!;

    private KyARCamera arCamera = null!;
    private bool isInitialized;

    public bool IsStartButtonClicked { get; private set; }

    /// <summary>The tune that begins with the replay.</summary>
    public string BGMName { get; set; } = "";

    private static IARPlatform? Platform => ARManager.IsValid ? ARManager.Instance.CurrentPlatform : null;

    /// <summary>When the battle has been loaded.</summary>
    public void Initialize()
    {
        KyBattleController.HideInputStick();
        KyBattleController.DisableStickInputArea();
        arCamera = KyBattleController.GetArCamera()!;
        FindStageEffects();
        ScorePanelObject.SetActive(true);
        ChangeBackgroundType(isSkybox: false);
        ControlPanelSpeedSlider.Value = WatchWidgets.UsualSpeed;
        SetStopped(false);
        arCamera.SetCameraEnabled(false);
        SetStageShown(false);
        SearchingPlaneErrorTextObject.SetActive(false);
        SettingPanelStartButton.Interactable = false;
        SettingPanelTargetObject.SetActive(false);
        currentScale = DefaultWorldScale;
        ShowSwitches();
        ShowOverlays(true);
        isInitialized = true;
    }

    public void SetSettingPanelVisibility(bool isVisible) => WatchWidgets.ChangeObjectVisibility(ArSettingPanelObject, isVisible);

    protected override void StartStep()
    {
        if (!KyBattleController.IsARReplay())
        {
            SceneObject.SetActive(false);
            return;
        }
        BindSettingPanel();
        BindControlPanel();
    }

    protected override void FrameStep()
    {
        if (!isInitialized) return;
        UpdateGestures();
        if (IsStartButtonClicked) UpdatePlaybackUI();
        else UpdatePlacementUI();
        if (KyBattleController.IsGameEnded)
        {
            HideControlPanel();
            KyBattleTimeScaleManager.SetReplaySpeedRatio(1);
        }
        FollowPlatform();
    }

    protected override void DestructionStep()
    {
        StopAllLoopSe();
        base.DestructionStep();
    }

    /// <summary>Counts real time down.</summary>
    /// <returns>true in the frame in which it runs out; it is none from then on</returns>
    private static bool RunsOut(ref float? timer)
    {
        timer -= Time.UnscaledDelta;
        if (timer is not <= 0) return false;
        timer = null;
        return true;
    }

    /// <summary>Hidden, the camera draws only the marks and the stage's shape.</summary>
    private void SetStageShown(bool isShown)
    {
        arCamera.SetCameraMaskAROnly(!isShown);
        KyBattleGuiStageLandNameManager.SetIsVisible(isShown);
    }
}

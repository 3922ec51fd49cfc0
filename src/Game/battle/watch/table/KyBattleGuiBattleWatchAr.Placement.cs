/*
 * Leads the watcher from the search for a surface to a running battle on the table. FollowPlatform
 * notes a new platform status, and UpdatePlacementUI redraws for it and checks the timers. A found
 * surface is marked for a moment before ConfirmStage asks for an anchor; the Tracking status
 * enables the start button, and OnStartButton reveals the stage. OnResetStageButton goes back to
 * the search, after which the silhouette and the start effect are left out. The last status, the
 * dirty flag and the timers tie these steps together.
 */
using System.Collections;
using static Vandrix.TEXT_ID_BATTLE;

namespace Vandrix;

/// <summary>A surface is searched for, the stage is placed on it, and the watcher starts the battle.</summary>
public sealed partial class KyBattleGuiBattleWatchAr
{
    private const string SearchingPlaneLoopSeName = "se_game_ar_search_mast", WaitingStartLoopSeName = "se_game_ar_standby";
    private const string ShowStageSilhouetteSeName = "se_game_ar_stage";
    private const float SilhouetteFadeTime = 2, StartEffectTime = 5;
    private const int Silent = -1;

    /// <summary>Real seconds: a found surface is marked; the search goes on before it complains; no surface is taken at first.</summary>
    public float PlaneFoundIndicatorTime = 1, LostPlaneErrorDelay = 4, AllowWaitingAnchorDelay = 3;

    /// <summary>The aiming cross.</summary>
    public SceneObject SettingPanelTargetObject = null!;
    public Button SettingPanelStartButton = null!, SettingPanelBackButton = null!;
    public TextLabel SearchingPlaneDescriptionText = null!;
    public SceneObject SearchingPlaneControlDescriptionObject = null!, SearchingPlaneTextObject = null!;
    public SceneObject SearchingPlaneErrorTextObject = null!;

    /// <summary>The seconds that are left; none for one that does not run.</summary>
    private float? lostPlaneTimer, currentWaitingAnchorTransitionTime, allowWaitingAnchorTimer;
    private ARStatus lastTrackingStatus;
    /// <summary>
    /// isDirtyUI starts true so that the first UpdatePlacementUI draws the status without waiting
    /// for a change.
    /// </summary>
    private bool allowWaitingAnchor, isDirtyUI = true, isResetStageButtonClicked, isBGMPlayed;
    private KyBattleFxStageSilhouette? stageSilhouette;
    private SceneObject? stageStartEffectObject;
    private Routine? showStartEffectRoutine;
    private int searchingPlaneSeId = Silent, waitingStartSeId = Silent;

    public void SetAllowWaitingAnchorTimer() => allowWaitingAnchorTimer = AllowWaitingAnchorDelay;

    public void StopAllLoopSe()
    {
        StopLoop(ref searchingPlaneSeId);
        StopLoop(ref waitingStartSeId);
    }

    private static void StartLoop(ref int id, string name)
    {
        // A loop that already has an id is left running, so the status methods may ask for it
        // repeatedly without layering sounds.
        if (id == Silent) id = KyAudioManager.PlaySe(name, isLoop: true, ignoreLoopFadeIn: true);
    }

    private static void StopLoop(ref int id)
    {
        if (id != Silent) KyAudioManager.StopSeById(id);
        id = Silent;
    }

    private void BindSettingPanel()
    {
        SettingPanelStartButton.Click.Add(OnStartButton);
        SettingPanelBackButton.Click.Add(OnBackButton);
    }

    private void FindStageEffects()
    {
        KyStage stage = KyBattleController.StageManager!.LoadedStage!;
        stageStartEffectObject = stage.m_ARStartEffectObject;
        SceneObject? shape = stage.m_ARSilhouetteEffectObject;
        if (shape != null) stageSilhouette = shape.GetOrAddComponent<KyBattleFxStageSilhouette>();
    }

    private void FollowPlatform()
    {
        // A surface found before the delay ended was left waiting by ShowFoundPlane; the dirty
        // flag makes that method run again although the status is unchanged.
        if (RunsOut(ref allowWaitingAnchorTimer)) allowWaitingAnchor = isDirtyUI = true;
        if (Platform is not { } platform || platform.Status == lastTrackingStatus) return;
        lastTrackingStatus = platform.Status;
        isDirtyUI = true;
    }

    private void UpdatePlacementUI()
    {
        // Drawn before the timers are checked, so that a surface lost in this frame clears the
        // transition time in ShowSearch and is not confirmed below.
        if (isDirtyUI) ShowStatus();
        isDirtyUI = false;
        if (RunsOut(ref lostPlaneTimer)) SearchingPlaneErrorTextObject.SetActive(true);
        if (RunsOut(ref currentWaitingAnchorTransitionTime)) ConfirmStage();
        // The timers above go on while something covers the controls; the keys do not.
        if (KeyControls.IsCovered) return;
        if (Bindings.WasPressed(Command.Submit) && SettingPanelStartButton.Interactable) OnStartButton();
        else if (Bindings.Take(Command.Back)) OnBackButton();
    }

    private void ShowStatus()
    {
        switch (Platform?.Status)
        {
            case ARStatus.Tracking:
                lostPlaneTimer = null;
                arCamera.SetCameraEnabled(true);
                SettingPanelStartButton.Interactable = true;
                break;
            case ARStatus.WaitingAnchor: ShowFoundPlane(); break;
            case ARStatus.SearchingSurface: ShowSearch(); break;
        }
    }

    private void ShowSearch()
    {
        // A timer that is already running keeps its time: with 2.5 of 4 seconds left, drawing the
        // search again leaves 2.5.
        lostPlaneTimer ??= LostPlaneErrorDelay;
        currentWaitingAnchorTransitionTime = null;
        StartLoop(ref searchingPlaneSeId, SearchingPlaneLoopSeName);
        arCamera.SetCameraEnabled(false);
        HideIndicators();
        if (stageSilhouette != null) stageSilhouette.Hide(SilhouetteFadeTime);
        YbUtility.SetIsSceneObjectActive(stageStartEffectObject, false);
        SetStageShown(false);
        SearchingPlaneTextObject.SetActive(true);
        SettingPanelTargetObject.SetActive(true);
        SearchingPlaneControlDescriptionObject.SetActive(false);
        SearchingPlaneDescriptionText.Text = KyMasterDataText.GetText(TX_BATTLE_UI_AR_FIDING_PLANE_MESSAGE);
        SetSettingPanelVisibility(true);
        SettingPanelStartButton.Interactable = false;
    }

    private void ShowFoundPlane()
    {
        if (SearchingPlaneDescriptionText.Text.Length == 0) ShowSearch();       // the surface was found while the battle loaded
        StartLoop(ref searchingPlaneSeId, SearchingPlaneLoopSeName);
        // Comes after the possible ShowSearch above, which starts this timer; otherwise the error
        // could appear although a surface was found.
        lostPlaneTimer = null;
        SettingPanelTargetObject.SetActive(!allowWaitingAnchor);
        // Too early to take the surface: the aiming cross stays, and no transition starts until
        // allowWaitingAnchor is set.
        if (!allowWaitingAnchor) return;
        arCamera.SetCameraEnabled(true);
        SearchingPlaneTextObject.SetActive(false);
        SearchingPlaneErrorTextObject.SetActive(false);
        ARManager.Instance.ShowPlaneIndicator();
        currentWaitingAnchorTransitionTime = PlaneFoundIndicatorTime;
    }

    private void ConfirmStage()
    {
        SetSettingPanelVisibility(true);
        SearchingPlaneControlDescriptionObject.SetActive(true);
        SearchingPlaneDescriptionText.Text = KyMasterDataText.GetText(TX_BATTLE_UI_AR_CONFIRM_STAGE_MESSAGE);
        ARManager.Instance.HidePlaneIndicator();
        ARManager.Instance.ShowStageIndicator();
        // The silhouette is for the first placement. After a reset, on a stage without a
        // silhouette, or on a stage maker stage, the stage itself is shown.
        if (isResetStageButtonClicked || stageSilhouette == null || KyStageManager.IsStageMakerStage) SetStageShown(true);
        else stageSilhouette.Show();
        // Stops both loops, so it has to come before the waiting loop is started.
        StopAllLoopSe();
        StartLoop(ref waitingStartSeId, WaitingStartLoopSeName);
        KyAudioManager.PlaySe(ShowStageSilhouetteSeName);
        Platform?.CreateAnchor();
    }

    private void OnStartButton()
    {
        SetSettingPanelVisibility(false);
        // After a reset ConfirmStage has already shown the stage, and the start effect is not
        // repeated.
        if (!isResetStageButtonClicked)
        {
            SetStageShown(true);
            // An earlier routine that is still waiting would switch the effect off before the new
            // five seconds are over.
            StopRoutine(showStartEffectRoutine);
            showStartEffectRoutine = StartRoutine(ShowStartEffect());
            if (stageSilhouette != null) stageSilhouette.Hide(SilhouetteFadeTime);
        }
        // isBGMPlayed keeps a press after a reset from starting the music again.
        if (!isBGMPlayed && BGMName.Length > 0) KyAudioManager.PlayBgm(BGMName);
        isBGMPlayed = true;
        HideIndicators();
        StopAllLoopSe();
        IsStartButtonClicked = true;
        ApplySpeed();
        ShowOverlays(true);
    }

    private void OnBackButton()
    {
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
        KyBattleTimeScaleManager.SetReplaySpeedRatio(1);
        HideIndicators();
        isInitialized = false;
    }

    private void OnResetStageButton()
    {
        ShowOverlays(false);
        isResetStageButtonClicked = true;
        HideControlPanel();
        IsStartButtonClicked = false;
        // Disabled at once, ahead of ShowSearch, so that a start has to wait until ShowStatus
        // meets Tracking again.
        SettingPanelStartButton.Interactable = false;
        Platform?.Restart();
        ApplySpeed();
    }

    private static void HideIndicators()
    {
        ARManager.Instance.HidePlaneIndicator();
        ARManager.Instance.HideStageIndicator();
    }

    private IEnumerator ShowStartEffect()
    {
        YbUtility.SetIsSceneObjectActive(stageStartEffectObject, true);
        yield return new WaitSeconds(StartEffectTime);
        YbUtility.SetIsSceneObjectActive(stageStartEffectObject, false);
    }
}

/*
 * Derives the camera mode from the toggle that is on and points the battle's cameras at the chosen
 * player to match. A toggle's handler leads to SetCurrentCameraMode, which reads the toggles again
 * and hands the hero to the controller; choosing another player ends in the same method through
 * NotifySelected. The free camera counts as Unknown, follows nobody, and is the only one that
 * gives the watcher the stick.
 */
namespace Vandrix;

/// <summary>Through which camera the chosen player is seen.</summary>
public sealed partial class KyBattleGuiBattleWatch
{
    public Toggle m_toggleLiveCamera = null!, m_toggleHeroCamera = null!, m_toggleOverheadCamera = null!, m_toggleFreeCamera = null!;

    public static bool IsPlayerCameraMode() => IsValid && Instance._getSelectedCameraMode() == EBattleWatchCameraMode.Player;
    public static bool IsLiveCameraMode() => IsValid && Instance._getSelectedCameraMode() == EBattleWatchCameraMode.Live;
    public static bool IsOverheadCameraMode() => IsValid && Instance._getSelectedCameraMode() == EBattleWatchCameraMode.Overhead;

    /// <param name="aIsReset">the player's camera cuts to the hero instead of gliding there</param>
    public static void SetCurrentCameraMode(bool aIsReset)
    {
        // With nobody chosen, or before the hero is linked, the camera and the minimap stay as
        // they are. Callers must make sure that Instance exists.
        if (Instance.SelectedPlayer is not { } player || !player.IsHeroControllerLinked()) return;
        KyBattleHeroControl hero = player.m_heroControlLink;
        switch (Instance._getSelectedCameraMode())
        {
            case EBattleWatchCameraMode.Live:
                KyBattleController.SetLiveCamera(hero);
                break;
            case EBattleWatchCameraMode.Overhead:
                KyBattleController.SetOverheadCamera(hero);
                break;
            case EBattleWatchCameraMode.Player:
                KyBattleController.StopLiveCameraRoutine();
                if (aIsReset) KyBattleController.SetPlayerCameraFromTeamCamera(hero);
                else KyBattleController.SetPlayerCameraParamFromBattleWatch(hero);
                break;
        }
        Instance.UpdateMinimap();
    }

    /// <summary>A watcher needs the stick only to fly the camera.</summary>
    private static void GiveStick(bool isGiven)
    {
        if (isGiven)
        {
            KyBattleController.ShowInputStick();
            KyBattleController.EnableStickInputArea();
            return;
        }
        KyBattleController.HideInputStick();
        KyBattleController.DisableStickInputArea();
    }

    /// <summary>
    /// The toggles themselves are the state. The free camera has no line here and falls through to
    /// Unknown, for which SetCurrentCameraMode has no case.
    /// </summary>
    private EBattleWatchCameraMode _getSelectedCameraMode()
    {
        if (m_toggleHeroCamera.IsOn) return EBattleWatchCameraMode.Player;
        if (m_toggleLiveCamera.IsOn) return EBattleWatchCameraMode.Live;
        return m_toggleOverheadCamera.IsOn ? EBattleWatchCameraMode.Overhead : EBattleWatchCameraMode.Unknown;
    }

    private void SetUpCameraToggles()
    {
        Toggle saved = (EBattleWatchCameraMode)KySave.LoadBattleWatchCameraMode() switch
        {
            EBattleWatchCameraMode.Live => m_toggleLiveCamera,
            EBattleWatchCameraMode.Overhead => m_toggleOverheadCamera,
            _ => m_toggleHeroCamera,
        };
        // Set before the handlers are added, so restoring the saved choice does not run them. A
        // saved value other than Live or Overhead gives the hero's camera.
        saved.IsOn = true;
        m_toggleLiveCamera.ValueChanged.Add(isOn => OnCameraToggle(isOn, EBattleCameraMode.Live));
        m_toggleHeroCamera.ValueChanged.Add(isOn => OnCameraToggle(isOn, EBattleCameraMode.Player));
        m_toggleOverheadCamera.ValueChanged.Add(isOn => OnCameraToggle(isOn, EBattleCameraMode.Overhead));
        m_toggleFreeCamera.ValueChanged.Add(OnFreeCameraToggle);

        // Who may watch only some players must not fly after the others.
        m_toggleFreeCamera.SceneObject.SetActive(!KyGameStatus.IsRestrictionSpetate());
    }

    private static void OnCameraToggle(bool isOn, EBattleCameraMode mode)
    {
        // A change of camera also reports the toggle that goes off; only the one that goes on
        // acts.
        if (!isOn) return;
        // Stops the routine even if the mode is Player already, when the next line would not get
        // there.
        if (mode == EBattleCameraMode.Player) KyBattleController.StopLiveCameraRoutine();
        if (KyBattleController.GetCameraMode() != mode) SetCurrentCameraMode(false);
    }

    private void OnFreeCameraToggle(bool isOn)
    {
        // Must run for both values: leaving the free camera takes the stick away again, while the
        // newly chosen toggle sets the camera.
        GiveStick(isOn);
        if (!isOn) return;
        KyBattleController.SetFreeCamera();
        UpdateMinimap();
    }
}

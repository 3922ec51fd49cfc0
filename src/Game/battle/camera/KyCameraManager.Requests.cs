/*
 * Passes requests on to the player camera and input on to the camera of the current mode. Requests
 * reach the player camera whatever the mode, even while another view has the picture. Drags go
 * through DraggedIn, which knows a receiver for the player, free and live modes and drops the drag
 * in the others. KyCameraInputArea is a source of these drags and follows one finger at a time.
 */
namespace Vandrix;

// What is only handed on: requests to the player camera, input to the camera of the mode.
public sealed partial class KyCameraManager
{
    /// <summary>In which the present drag began.</summary>
    private EBattleCameraMode m_dragMode;

    public void SetPlayerFinishCameraParam(KyMasterDataHeroCameraRecord? aCameraParam, float aTime) =>
        m_PlayerCamera.SetFinishCameraParam(aCameraParam, aTime);

    public void ForceEndFinishCamera() => m_PlayerCamera.ForceEndFinishCamera();

    public void ResetPos()
    {
        // Only enabled cameras are reset; a player camera that is switched off keeps its pose.
        if (m_PlayerCamera.Enabled) m_PlayerCamera.ResetPos();
        if (m_TutorialCamera != null && m_TutorialCamera.Enabled) m_TutorialCamera.ResetPos();
    }

    public void RotatePlayerCamera(float aRot) => m_PlayerCamera.RotateCamera(aRot);
    public void LookDir(Vector3 aDir, bool doInterpolation) => m_PlayerCamera.LookDir(aDir, doInterpolation);
    public void LookAtTargetPlayerCameraImmediate(Transform? aTarget) => m_PlayerCamera.LookAtTargetPlayerCameraImmediate(aTarget);
    /// <summary>
    /// Hands over the rotation as it is now, so later turns of the target have no effect on it.
    /// </summary>
    public void OverwritePlayerCameraPreTargetRotation(Transform aTarget) => m_PlayerCamera.OverwritePreTargetRotation(aTarget.Rotation);
    public void RevertPreCameraParamPlayerCamera() => m_PlayerCamera.RevertPreCameraParam();

    public void SetForceLook(Vector3 worldLookFrom, Vector3 worldLookTo, float duration, float interpolation, bool endCameraWarp,
        KyBattleHeroControl? aHeroControl, Vector3? upwards = null) =>
        m_PlayerCamera.SetForceLook(worldLookFrom, worldLookTo, duration, interpolation, endCameraWarp, aHeroControl, upwards);

    public void SetForceLook2(Vector3 worldLookFromStart, Vector3 worldLookToStart, Vector3 worldLookFromEnd, Vector3 worldLookToEnd,
        float duration, float interpolation, bool endCameraWarp, KyBattleHeroControl? aHeroControl, Vector3? upwards = null) =>
        m_PlayerCamera.SetForceLook2(worldLookFromStart, worldLookToStart, worldLookFromEnd, worldLookToEnd,
            duration, interpolation, endCameraWarp, aHeroControl, upwards);

    public void PlayHit() => m_PlayerCamera.PlayHit();
    public void PlayDamage() => m_PlayerCamera.PlayDamage();
    public void PlayKill() => m_PlayerCamera.PlayKill();
    public void PlayDead() => m_PlayerCamera.PlayDead();
    public void EndDead() => m_PlayerCamera.EndDead();

    /// <summary>
    /// The shake returned is what DestroyCameraShake takes to end this one alone.
    /// </summary>
    public KyCameraShake PlayCameraShake(float aDelay, float aDuration, float aFadeOutDuration, float aPower, bool aIsAutoDeath) =>
        m_PlayerCamera.PlayCameraShake(aDelay, aDuration, aFadeOutDuration, aPower, aIsAutoDeath);

    public void SetCameraHeroUniqueShake(KyBattleHeroControl hc) => m_PlayerCamera.SetCameraHeroUniqueShake(hc);
    public void DestroyCameraShake(KyCameraShake aCameraShake) => m_PlayerCamera.DestroyCameraShake(aCameraShake);
    public void DestroyCameraShakeAll() => m_PlayerCamera.DestroyCameraShakeAll();
    public JitterMotion GetPlayerJitterMotion() => m_PlayerCamera.GetJitterMotion();
    public void RevertPlayerCameraJitterMotionShakeDefaultParam() => m_PlayerCamera.RevertCameraJitterMotionShakeDefaultParam();

    public void OnBeginDrag(PointerEvent e)
    {
        // Remembered so that the end of the drag reaches the camera that heard its beginning. If a
        // drag begins in Player and the mode changes to Free, the free camera gets the further
        // moves, but the player camera gets the end and is not left with an open drag.
        m_dragMode = m_cameraMode;
        DraggedIn(m_dragMode)?.OnBeginDrag(e);
    }

    public void OnDragging(PointerEvent e) => DraggedIn(m_cameraMode)?.OnDragging(e);
    public void OnEndDrag(PointerEvent e) => DraggedIn(m_dragMode)?.OnEndDrag(e);

    public void OnInputFlipDown()
    {
        // Goes by the present mode, not by m_dragMode. KyCameraInputArea calls this after
        // OnEndDrag, so the drag is already over when the camera flips.
        if (m_cameraMode == EBattleCameraMode.Player) m_PlayerCamera.OnInputFlipDown();
    }

    public void OnInputStick(Vector3 aDir, bool aIsDash, int aRotInt)
    {
        // Counts on a free camera being there in Free mode. SetFreeCamera ensures that; whoever
        // sets CameraMode directly has to see to it.
        if (m_cameraMode == EBattleCameraMode.Free) m_FreeCamera!.SetStickInput(aDir, aIsDash, aRotInt);
    }

    /// <summary>
    /// The free and live cameras may be null, just like the default case, so callers use the result
    /// with a null check.
    /// </summary>
    private IDraggedCamera? DraggedIn(EBattleCameraMode mode) => mode switch
    {
        EBattleCameraMode.Player => m_PlayerCamera,
        EBattleCameraMode.Free => m_FreeCamera,
        EBattleCameraMode.Live => m_LiveCamera,
        _ => null,
    };
}

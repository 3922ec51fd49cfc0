/*
 * Switches the picture between the cameras of a battle. A switch disables the others through
 * SwitchOffAllBut, turns on its own and, for any view but the player's, calls LeavePlayer, which
 * sets anchor, easing rate and mode and takes the owner away. SetPlayerCamera undoes this: it
 * eases the rig back to its targets and returns the owner kept in m_lastOwner. The cut-in camera
 * stands apart, with its own rig and CameraInfo, and changes neither the mode nor the other
 * cameras.
 */
namespace Vandrix;

// From one camera to another.
public sealed partial class KyCameraManager
{
    /// <summary>Who gets the player camera back after another view.</summary>
    private Transform? m_lastOwner;

    public void SetPlayerCamera(Transform? aOwner, Transform? aTarget, Transform? aTarget2)
    {
        m_PlayerCamera.SetTarget(aTarget);
        m_OverheadCamera.SetTarget(aTarget);
        // With both owners set here, GiveOwnerBack finds nothing to return and leaves at once.
        m_playerTarget.owner = m_lastOwner = aOwner;
        m_playerTarget.target1 = aTarget;
        m_playerTarget.target2 = aTarget2;
        SetPlayerCamera();
    }

    /// <summary>Back to whom it followed last.</summary>
    public void SetPlayerCamera()
    {
        SwitchOffAllBut(m_PlayerCamera);
        if (m_playerTarget.anchor is Anchor.FreeCamera or Anchor.LiveCamera)
        {
            // The rig has not been moved by its anchor during a free or live view. It is put at
            // the camera pivot's place less the record's rotated offset, so the way back to the
            // target starts from where that pivot stands now.
            Transform pivot = m_PlayerCamera.Pivot;
            Vector3 offset = PlayerCameraParam?.Offset ?? Vector3.Zero;
            MoveRigAlone(pivot.Position - Vector3.Transform(offset, pivot.Rotation), pivot);
        }
        // A rig that already follows its target is not eased anew. Without a target1 the call
        // changes nothing and the old anchor stays.
        if (m_playerTarget.anchor is not (Anchor.Target or Anchor.TargetInter))
            SetAnchorTargetInter(m_playerTarget, m_OverheadCamera.GetInterPosOut(), aIsCheckHeight: false);
        m_cameraMode = EBattleCameraMode.Player;
        m_playerTarget.isIgnoreAnimation = false;
        m_PlayerCamera.Enabled = true;
        GiveOwnerBack();
    }

    public void SetOverheadCamera(Transform aTarget, int aGroupId)
    {
        SwitchOffAllBut(m_OverheadCamera);
        // Has to precede GetOverheadPos, which reads the target without a null check.
        m_OverheadCamera.SetTargetTransform(aTarget, aGroupId);
        m_OverheadCamera.Enabled = true;
        m_OverheadPos = m_OverheadCamera.GetOverheadPos();
        // Puts the rig straight below or above the camera, at the height of the overhead position,
        // so that only the level distance is left to ease.
        if (m_playerTarget.anchor is Anchor.FreeCamera or Anchor.LiveCamera)
            MoveRigAlone(PlayerCameraTrans.Position with { Y = m_OverheadPos.Y }, PlayerCameraTrans);
        LeavePlayer(EBattleCameraMode.Overhead, Anchor.OverheadInter, m_OverheadCamera.GetInterPosIn());
    }

    public bool IsOverheadCamera() => m_OverheadCamera.Enabled;

    public void SetFreeCamera()
    {
        if (m_FreeCamera == null) return;
        SwitchOffAllBut(m_FreeCamera, endsAr: false);
        m_FreeCamera.Enabled = true;
        LeavePlayer(EBattleCameraMode.Free, Anchor.FreeCamera, m_FreeCamera.GetInterPosIn());
    }

    public void SetTutorialCamera(Transform? aTarget, float aFov, float aPosInter, float aRotInter, float aFovInter, float aAnchorPosInter)
    {
        if (m_TutorialCamera == null) return;
        SwitchOffAllBut(m_TutorialCamera);
        m_TutorialCamera.Enabled = true;
        // The FreeCamera anchor makes UpdateRig leave the player's pivot alone while the tutorial
        // camera flies.
        LeavePlayer(EBattleCameraMode.Tutorial, Anchor.FreeCamera, aAnchorPosInter);
        m_TutorialCamera.SetTarget(aTarget, aFov);
        m_TutorialCamera.SetPosInter(aPosInter);
        m_TutorialCamera.SetRotInter(aRotInter);
        m_TutorialCamera.SetFovInter(aFovInter);
    }

    public void SetARCamera(int aGroupId)
    {
        if (m_ARCamera == null) return;
        SwitchOffAllBut(m_OverheadCamera, endsAr: false);
        m_ARCamera.Activate();
        // Rate 0 means no easing: the rig goes straight to m_OverheadPos, as the last
        // SetOverheadCamera left it.
        LeavePlayer(EBattleCameraMode.AR, Anchor.OverheadInter, 0);
    }

    public KyARCamera? GetArCamera() => m_ARCamera;

    public void SetLiveCamera(KyBattleObject? aTarget, KyStageLiveCameraSetting? aSetting, Vector3 aOffset, bool aIsEnableInter)
    {
        if (m_LiveCamera == null) return;
        SwitchOffAllBut(m_LiveCamera);
        YbUtility.SetComponentEnable(m_TutorialCamera, true);       // it has no target, and rests
        m_LiveCamera.SetTarget(aTarget, aSetting, aOffset, aIsEnableInter);
        m_LiveCamera.Enabled = true;
        LeavePlayer(EBattleCameraMode.Live, Anchor.LiveCamera, m_interPos);
    }

    public void SetLiveCameraLookOffset(Vector3 aOffset)
    {
        if (m_LiveCamera != null) m_LiveCamera.SetLookOffsetPos(aOffset);
    }

    public bool IsLiveCamera() => m_LiveCamera != null && m_LiveCamera.Enabled;

    public void SetCutinCamera(Transform? aOwner, Transform? aTarget, Transform? aTarget2)
    {
        m_CutinCamera.SetTarget(aTarget);
        m_CutinCameraPivotTrans.SceneObject.SetActive(true);
        m_CutinCamera.Enabled = true;
        // Target, unlike TargetInter, does not ease, so the cut-in rig stands on its target from
        // its first update.
        m_cutinTarget.anchor = Anchor.Target;
        m_cutinTarget.owner = aOwner;
        m_cutinTarget.target1 = aTarget;
        m_cutinTarget.target2 = aTarget2;
        m_cutinTarget.isIgnoreAnimation = false;
    }

    public void SetCutinCameraParam(KyMasterDataHeroCameraRecord? aCameraParam) => m_CutinCamera.SetCameraParam(aCameraParam);
    public void ResetCutinCameraParam() => m_CutinCamera.ResetCameraParam();

    public void EndCutinCamera()
    {
        m_cutinTarget.owner = m_cutinTarget.target1 = m_cutinTarget.target2 = null;
        m_CutinCamera.Enabled = false;
        // An inactive pivot also makes AfterFrameStep skip this rig.
        m_CutinCameraPivotTrans.SceneObject.SetActive(false);
    }

    private void SwitchOffAllBut(KyCameraBase kept, bool endsAr = true)
    {
        // The cut-in camera is not in the list and runs on through a switch. The kept camera is
        // only spared, not enabled; that is up to the caller.
        ReadOnlySpan<KyCameraBase?> all = [m_PlayerCamera, m_OverheadCamera, m_FreeCamera, m_TutorialCamera, m_LiveCamera];
        foreach (KyCameraBase? camera in all)
            if (camera != kept) YbUtility.SetComponentEnable(camera, false);
        // The free and AR switches pass false, so an active AR camera outlasts them.
        if (endsAr && m_ARCamera != null) m_ARCamera.Inactivate();
    }

    private void LeavePlayer(EBattleCameraMode mode, Anchor anchor, float rate)
    {
        m_playerTarget.anchor = anchor;
        m_interPos = rate;
        m_cameraMode = mode;
        m_playerTarget.isIgnoreAnimation = true;
        // m_lastOwner is left as it is, since SetPlayerCamera needs it to give the camera back.
        m_playerTarget.owner = null;
    }

    /// <summary>The hero has gone from state to state meanwhile, without telling a camera that was not its own.</summary>
    private void GiveOwnerBack()
    {
        if (m_playerTarget.owner != null || m_lastOwner == null) return;
        // Set before the controller is called, so that if the call leads back here, the check
        // above ends it.
        m_playerTarget.owner = m_lastOwner;
        foreach (KyBattleHeroControl hero in KyBattleController.GetAllPlayer())
            if (hero.Transform == m_lastOwner) KyBattleController.SetPlayerCamera(hero);
    }

    /// <summary>Moves the player's rig while the picture stays.</summary>
    private void MoveRigAlone(Vector3 place, Transform staying)
    {
        // Saves the world position and writes it back, because a transform below the rig is
        // carried along when the rig moves.
        Vector3 before = staying.Position;
        m_PlayerCameraPivotTrans.Position = place;
        staying.Position = before;
    }
}

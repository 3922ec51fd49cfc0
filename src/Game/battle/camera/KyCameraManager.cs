/*
 * Places the rigs of the player and cut-in cameras every frame. AfterFrameStep hands each rig to
 * UpdateRig, which moves the pivot as the anchor says and then clears away a clip that has ended.
 * Mode switches choose the anchor, the targets and the rate m_interPos; the easing itself happens
 * here, frame by frame. Once Ease has brought a pivot close to its goal, Arrived turns the easing
 * anchor into its settled one. The cameras then move on rigs that are already in place.
 */
using static Vandrix.KyCameraManager.Anchor;

namespace Vandrix;

/// <summary>Owns the cameras of a battle: decides which one drives the picture, and keeps their rigs on what they follow.</summary>
[StepOrder(Order)]
public sealed partial class KyCameraManager : Component
{
    /// <summary>
    /// KyLateUpdateCamera takes this plus one, -19, as its order. Changing that relation would let
    /// cameras move before their rigs.
    /// </summary>
    public const int Order = -20;

    /// <summary>An easing anchor has arrived when it is nearer to its goal.</summary>
    private const float INTER_END_DIST = 0.05f;

    /// <summary>A target that comes from below the first height to above the second has fallen off the stage and is back.</summary>
    private const float FallenHeight = -20, StageHeight = -1;

    /// <summary>Fights and building have one each.</summary>
    public KyPlayerCamera m_PlayerCamera = null!;

    [TemplateField(Required = true)] public KyOverheadCamera m_OverheadCamera = null!;
    [TemplateField(Required = true)] public KyCutinPlayerCamera m_CutinCamera = null!;
    [TemplateField(Required = true)] public Transform m_PlayerCameraPivotTrans = null!, m_CutinCameraPivotTrans = null!;
    [TemplateField(Required = true)] public ClipPlayer m_PlayerCameraAnimation = null!, m_CutinCameraAnimation = null!;
    [TemplateField(Required = true)] public Camera m_Camera = null!;

    /// <summary>Scenes in which nobody watches or learns do without these.</summary>
    public KyFreeCamera? m_FreeCamera;
    public Transform? m_FreeCameraBodyTrans;
    public KyTutorialCamera? m_TutorialCamera;
    public KyLiveCamera? m_LiveCamera;
    public KyARCamera? m_ARCamera;

    /// <summary>For the canvases of flat skill effects.</summary>
    public Camera? m_Camera2D;

    private readonly CameraInfo m_playerTarget = new(), m_cutinTarget = new();
    /// <summary>
    /// Goal of both overhead anchors. SetOverheadCamera reads it once from the mark, so a mark that
    /// moves later does not take the rig along.
    /// </summary>
    private Vector3 m_OverheadPos;
    /// <summary>
    /// Rate of the easing under way, where 0 puts the pivot on its goal at once. The cut-in rig is
    /// only given the Target anchor and so does not depend on it.
    /// </summary>
    private float m_interPos = 1;
    private EBattleCameraMode m_cameraMode;

    /// <summary>How a rig's pivot is placed. An easing one becomes the one before it when it has arrived.</summary>
    public enum Anchor { None, World, WorldInter, Target, TargetInter, Overhead, OverheadInter, FreeCamera, LiveCamera }

    /// <summary>
    /// Setting this changes only the recorded mode, and with it who gets input; it enables or
    /// disables no camera.
    /// </summary>
    public EBattleCameraMode CameraMode { get => m_cameraMode; set => m_cameraMode = value; }

    public KyPlayerCamera PlayerCamera => m_PlayerCamera;
    public Transform PlayerCameraTrans => m_PlayerCamera.Transform;
    public Transform AnimationCameraTrans => m_PlayerCamera.AnimationTransform;
    public Transform PlayerCameraBaseTrans => m_PlayerCamera.m_Camera.Transform;
    /// <summary>
    /// Null while no player camera is assigned, whereas the properties around it that read the
    /// player camera need one.
    /// </summary>
    public KyMasterDataHeroCameraRecord? PlayerCameraParam => m_PlayerCamera == null ? null : m_PlayerCamera.GetCameraParam();
    public Transform? PlayerOwner => m_playerTarget.owner;
    public Transform? TargetTrans1 => m_playerTarget.target1;
    public Transform? TargetTrans2 => m_playerTarget.target2;
    public KyCutinPlayerCamera CutinCamera => m_CutinCamera;
    public Transform? CutinOwner => m_cutinTarget.owner;
    public Transform? CutinTargetTrans1 => m_cutinTarget.target1;
    public Transform? CutinTargetTrans2 => m_cutinTarget.target2;
    public bool IsPlayDead => m_PlayerCamera.IsPlayDead;
    public Vector3 CameraPosition => m_Camera.Transform.Position;
    public Vector3 CameraUpVector => m_Camera.Transform.Up;
    public Camera? Camera2d => m_Camera2D;

    public Quaternion PlayerCameraTargetRotation
    {
        get => m_PlayerCamera.GetTargetRotation();
        set => m_PlayerCamera.SetTargetRotation(value);
    }

    protected override void CreationStep()
    {
        // StopCameraAnimation and Rest work on these transforms, so they have to be known before a
        // clip is played.
        m_playerTarget.animTrans = m_PlayerCameraAnimation.Transform;
        m_cutinTarget.animTrans = m_CutinCameraAnimation.Transform;
        if (m_FreeCamera != null) m_FreeCamera.SetTargetTransform(m_FreeCameraBodyTrans);
        ReserveAnimetionClip = null;
    }

    protected override void AfterFrameStep()
    {
        UpdateRig(m_playerTarget, m_PlayerCameraPivotTrans, m_PlayerCameraAnimation, m_PlayerCamera);
        if (m_CutinCameraPivotTrans.SceneObject.ActiveSelf)
            UpdateRig(m_cutinTarget, m_CutinCameraPivotTrans, m_CutinCameraAnimation, m_CutinCamera);
    }

    /// <summary>
    /// Projects through the player's camera in every mode, while CameraPosition and CameraUpVector
    /// read m_Camera.
    /// </summary>
    public Vector3 WorldToScreenPos(Vector3 aPos) => m_PlayerCamera.m_Camera.WorldToScreenPoint(aPos);

    /// <param name="aIsCheckHeight">a target that is back from a fall is not eased after</param>
    public void EnablePositionInterpolation(float aInt, bool aIsCheckHeight)
    {
        // Ignored under other anchors, so that the request cannot pull the rig away from an
        // overhead or free view.
        if (m_playerTarget.anchor is Target or TargetInter) SetAnchorTargetInter(m_playerTarget, aInt, aIsCheckHeight);
    }

    /// <summary>
    /// The rig then lands on its goal at the next update instead of gliding there.
    /// </summary>
    public void DisablePositionInterpolation() => m_playerTarget.anchor = Arrived(m_playerTarget.anchor);

    private static Anchor Arrived(Anchor anchor) => anchor switch
    {
        WorldInter => World,
        TargetInter => Target,
        OverheadInter => Overhead,
        _ => anchor,
    };

    private void SetAnchorTargetInter(CameraInfo aInfo, float aInterPos, bool aIsCheckHeight)
    {
        if (aInfo.target1 == null) return;
        Vector3 point = aInfo.TargetPoint;
        // A last point at height -25 and a new one at 0 count as a return from a fall, so the rate
        // becomes 0 and the rig jumps. From -10 to 0 the given rate holds.
        bool isBackFromFall = aIsCheckHeight && aInfo.preTargetPivotPos.Y < FallenHeight && point.Y >= StageHeight;
        aInfo.anchor = TargetInter;
        // Takes the new point as the last one, so that Follow does not add the target's leap to
        // the pivot and leave nothing to ease.
        aInfo.preTargetPivotPos = point;
        m_interPos = isBackFromFall ? 0 : aInterPos;
    }

    private void UpdateRig(CameraInfo info, Transform pivot, ClipPlayer animation, KyPlayerCameraBase camera)
    {
        // None, FreeCamera and LiveCamera have no case, so the pivot stays where it is.
        switch (info.anchor)
        {
            case World: pivot.Position = Vector3.Zero; break;
            case WorldInter: Ease(info, pivot, Vector3.Zero, m_interPos); break;
            // The condition covers both anchors and guards TargetPoint, which needs target1.
            case Target or TargetInter when info.target1 != null: Follow(info, pivot, camera); break;
            case Overhead: pivot.Position = m_OverheadPos; break;
            case OverheadInter: Ease(info, pivot, m_OverheadPos, m_interPos); break;
        }
        if (!info.isPlayAnimation) return;
        // Clears the clip's movement each frame rather than stopping the clip, so it can show
        // again, further on, when the player camera returns.
        if (info.isIgnoreAnimation) Rest(info.animTrans);
        if (!animation.IsPlaying) StopCameraAnimation(animation, info, camera);
    }

    private void Follow(CameraInfo info, Transform pivot, KyPlayerCameraBase camera)
    {
        Vector3 point = info.TargetPoint;
        // A record with IsNoInterpolationReset turns easing off; having no record leaves it on.
        bool isEased = info.anchor == TargetInter && camera.GetCameraParam() is not { IsNoInterpolationReset: true };
        // Carries the pivot along with the target first, so easing closes only the old gap. With
        // the pivot at 0 and the target going from 10 to 12, the pivot moves to 2 and still has 10
        // to ease.
        pivot.Position += point - info.preTargetPivotPos;
        Ease(info, pivot, point, isEased ? m_interPos : 0);
        info.preTargetPivotPos = point;
    }

    private static void Ease(CameraInfo info, Transform pivot, Vector3 goal, float rate)
    {
        pivot.Position = KyGameUtility.CalcInterpolation(pivot.Position, goal, rate, KyGameTimer.Game.unscaledDeltaTime, 0);
        // Nearer than 0.05 the anchor settles, and the next update covers the rest in one step.
        // Settled anchors map to themselves, so this changes nothing for them.
        if (Vector3.Distance(pivot.Position, goal) < INTER_END_DIST) info.anchor = Arrived(info.anchor);
    }

    /// <summary>What a rig follows, and whether a clip moves it.</summary>
    public sealed class CameraInfo
    {
        public Anchor anchor;

        /// <summary>The hero whose camera it is.</summary>
        public Transform? owner;
        public Transform? target1, target2;
        public Transform animTrans = null!;
        public bool isPlayAnimation;

        /// <summary>The clip runs on, unseen.</summary>
        public bool isIgnoreAnimation;
        /// <summary>
        /// The followed point at the last update, from which Follow measures the target's movement.
        /// </summary>
        public Vector3 preTargetPivotPos;

        /// <summary>
        /// With two targets this is the middle: (0, 0, 0) and (4, 0, 2) give (2, 0, 1).
        /// </summary>
        public Vector3 TargetPoint => target2 == null ? target1!.Position : (target1!.Position + target2.Position) / 2;
    }
}

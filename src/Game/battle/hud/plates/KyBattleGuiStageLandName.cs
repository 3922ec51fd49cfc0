/*
 * Shows one land's state on the canvas, following the land from frame to frame. SetupStageLand
 * must come first, on a plate that already has a RectTransform as parent; it places the plate and
 * sets the state to Running, without which both steps return early. FrameStep then reads the land
 * and updates colours, warnings and signs, while AfterFrameStep chooses the camera, projects the
 * land's position and scales the contents. Place and the scaling work on m_containtsRoot, not on
 * the plate's own object.
 */
namespace Vandrix;

/// <summary>Floats above a land: whose it is, and whether it grows, lies open or is being taken.</summary>
public sealed class KyBattleGuiStageLandName : KyBattleGuiNameBase
{
    /// <summary>
    /// Place switches this child off and leaves the plate's own object active, so the steps go on
    /// and can show it again.
    /// </summary>
    [TemplateField(Required = true)] public SceneObject m_containtsRoot = null!, m_goEnteredWaringEffect = null!;
    [TemplateField(Required = true)] public Image m_imgIcon = null!, m_imgArrow = null!, m_imgEnterdWarningEffect = null!;

    /// <summary>The sign of growth, and the ring that empties while the owners cannot guard.</summary>
    [TemplateField(Required = true)] public Image m_imgBoot = null!, m_imgCooldownTimer = null!;
    [TemplateField(Required = true)] public TextLabel m_txtWarning = null!;
    public KyUguiTweenGroup m_twgrpEnableCoolDown = new(), m_twgrpEnableBarrier = new();

    private KyStageLand? m_stageLandLink;
    /// <summary>
    /// Running is reached at the end of SetupStageLand, and Dead ends the work of both steps.
    /// </summary>
    private ERunningState m_runningState;
    /// <summary>
    /// Goes from Waiting to Complete once and is not set back, so the change to the battle camera
    /// is final.
    /// </summary>
    private EBattleStartWaitState m_battleStartWaitState;
    private RectTransform m_parentRectTrans = null!;
    /// <summary>
    /// Looked up in FrameStep until it is found. Until then the plate is placed, but neither
    /// updated nor scaled.
    /// </summary>
    private KyBattlePlayer? m_ownerBattlePlayerLink;
    /// <summary>
    /// The group in whose colours the plate was last painted.
    /// </summary>
    private int m_lastGroupId;
    private float m_minScale, m_scalingThreshold, m_invisibleAll;
    private Vector3 m_posOffsetPlayer, m_posOffsetOverhead, m_scaleOverhead = Vector3.One;
    /// <summary>
    /// The first is kept for the battle and gives the roll in an AR replay; the second is the one
    /// used for projection, at first the stage's camera if there is one.
    /// </summary>
    private Camera? m_battleCameraLink, m_currentCameraLink;

    public enum ERunningState { Wait, Setupping, Running, Dead }

    /// <summary>Until it is complete, the stage's camera places the plate.</summary>
    public enum EBattleStartWaitState { Waiting, Complete }

    public KyStageLand? StageLandLink => m_stageLandLink;
    public Image LandIconImage => m_imgIcon;
    public RectTransform ContaintsRootRectTransform => (RectTransform)m_containtsRoot.Transform;

    private bool IsRunning => m_runningState == ERunningState.Running && m_stageLandLink != null;

    /// <param name="aScalingThreshold">up to this distance from the hero it has its full size</param>
    /// <param name="aInvisibleAll">beyond this distance from the camera it is hidden</param>
    public bool SetupStageLand(KyStageLand? aStageLand, float aMinScale, float aScalingThreshold, float aInvisibleAll, Sprite? aSprite,
        Vector3 aPosOffsetPlayer, Vector3 aPosOffsetOverhead, Vector3 aScaleOverhead, Camera? aBattleCamera, Camera? aStageCamera)
    {
        if (aStageLand == null) return false;
        m_stageLandLink = aStageLand;
        m_runningState = ERunningState.Setupping;
        (m_minScale, m_scalingThreshold, m_invisibleAll) = (aMinScale, aScalingThreshold, aInvisibleAll);
        (m_posOffsetPlayer, m_posOffsetOverhead, m_scaleOverhead) = (aPosOffsetPlayer, aPosOffsetOverhead, aScaleOverhead);
        m_battleCameraLink = aBattleCamera;
        m_currentCameraLink = aStageCamera != null ? aStageCamera : aBattleCamera;
        m_imgIcon.Sprite = aSprite;
        // A land without a sprite shows no icon image at all.
        m_imgIcon.Enabled = aSprite != null;

        // Goes with the free colours set next: a land of group 0 is not repainted, and any other
        // is painted in the first FrameStep that has an owner.
        m_lastGroupId = 0;
        m_imgIcon.Color = m_imgArrow.Color = KyColorDefine.GetTeamSideColorIcon(ETeamSide.Free);
        // All signs start switched off, so that Show sees a change and plays the entrance when one
        // first appears.
        YbUtility.SetIsSceneObjectActiveParams(false,
            m_imgBoot.SceneObject, m_txtWarning.SceneObject, m_imgCooldownTimer.SceneObject, m_goEnteredWaringEffect);
        m_parentRectTrans = (RectTransform)Transform.Parent!;
        // Placed at once, so that the plate does not wait at the template's position for its first
        // AfterFrameStep.
        Place(aStageLand, KyBattleController.GetCameraMode());
        m_runningState = ERunningState.Running;
        return true;
    }

    protected override void _onAwake()
    {
        base._onAwake();
        m_twgrpEnableCoolDown.Initialize();
        m_twgrpEnableBarrier.Initialize();
    }

    protected override void _onDestroy() => m_runningState = ERunningState.Dead;

    protected override void FrameStep()
    {
        m_ownerBattlePlayerLink ??= KyBattlePlayerManager.GetBattlePlayerOwner();
        if (!IsRunning || m_ownerBattlePlayerLink is not { } owner) return;
        KyStageLand land = m_stageLandLink!;
        if (land.GroupId != m_lastGroupId) Paint(land.GroupId);

        // A free land that is being taken gives no warning, as nobody loses it.
        bool isThreatened = land.IsCapturingArea && land.GroupId != (int)EGroupId.Free;
        m_txtWarning.SceneObject.SetActive(isThreatened);
        // The effect is kept for captures by another group; when the player's own group is
        // capturing, only the text appears.
        m_goEnteredWaringEffect.SetActive(isThreatened && land.CapturingGroupId != owner.m_groupId);
        Show(m_imgCooldownTimer, land.CooldownTimer > 0, m_twgrpEnableCoolDown);
        // The part of the time that is left: with a full time of 10, a timer at 4 fills 0.4 of the
        // ring.
        m_imgCooldownTimer.FillAmount = land.CooldownTimer / KyBattleParam.Instance.CAPTURE_BARRIER_COOLDOWN_TIME;
        Show(m_imgBoot, land.IsIncraseArea, m_twgrpEnableBarrier);
    }

    protected override void AfterFrameStep()
    {
        if (!IsRunning) return;
        EBattleCameraMode mode = KyBattleController.GetCameraMode();
        // Checked before placing, so that the frame in which the battle camera takes over is
        // already projected with it.
        if (m_battleStartWaitState == EBattleStartWaitState.Waiting && HasBattleCameraBegun(mode))
        {
            m_currentCameraLink = m_battleCameraLink;
            m_battleStartWaitState = EBattleStartWaitState.Complete;
        }
        Place(m_stageLandLink!, mode);
        // Without a hero there is no distance to measure; the plate has been placed and keeps its
        // last scale.
        if (m_ownerBattlePlayerLink is not { } owner || owner.m_heroControlLink == null) return;
        // With a threshold of 10 and a minimum of 0.3, 5 m gives 2 and is cut to 1, 20 m gives
        // 0.5, and 50 m gives 0.2 and is raised to 0.3. A distance of zero divides to infinity,
        // which is also cut to 1.
        float scale = Math.Clamp(m_scalingThreshold / LevelDistance(m_stageLandLink!, owner.HeroPosition), m_minScale, 1);
        m_containtsRoot.Transform.LocalScale = mode == EBattleCameraMode.Overhead ? m_scaleOverhead : new Vector3(scale);
    }

    /// <summary>
    /// In stage mode the countdown must be on and the scene manager closed; any other mode except
    /// None counts at once.
    /// </summary>
    private static bool HasBattleCameraBegun(EBattleCameraMode mode) => mode == EBattleCameraMode.Stage
        ? KyBattleController.IsCountdown && KySceneManager.Instance.IsClosed()
        : mode != EBattleCameraMode.None;

    /// <summary>
    /// Height is ignored: a land 3 m across, 4 m ahead and 9 m up is 5 m away.
    /// </summary>
    private static float LevelDistance(KyStageLand land, Vector3 place) => ((land.Transform.Position - place) with { Y = 0 }).Length();

    private static void Show(Image sign, bool isShown, KyUguiTweenGroup entrance)
    {
        // Called each frame, so without this the entrance would start over again and again.
        if (sign.SceneObject.ActiveSelf == isShown) return;
        sign.SceneObject.SetActive(isShown);
        if (isShown) entrance.Play(true);
    }

    private void Paint(int groupId)
    {
        m_lastGroupId = groupId;
        m_imgIcon.Color = m_imgArrow.Color = KyColorDefine.GetTeamSideColorIcon((EGroupId)groupId);
        // Warnings wear the colour of the group opposed to the land's holder, whoever the player
        // is.
        Color rivals = KyColorDefine.GetTeamSideColorIcon(KyBattleUtility.GetGroupIdInverse((EGroupId)groupId));
        m_txtWarning.Color = m_imgEnterdWarningEffect.Color = rivals;
    }

    private void Place(KyStageLand land, EBattleCameraMode mode)
    {
        if (m_currentCameraLink == null) return;
        bool isOverhead = mode == EBattleCameraMode.Overhead, isFront = false;
        // The two offsets live in different spaces: this one is added in the world before
        // projection, the overhead one on the canvas after it.
        Vector3 inWorld = land.Transform.Position + (isOverhead ? Vector3.Zero : m_posOffsetPlayer);
        // Also fills isFront and m_sortPosZ, the depth kept by the base class.
        Vector2 place =
            KyBattleUtility.ConvertWorldToGuiPosition(inWorld, ref isFront, ref m_sortPosZ, m_parentRectTrans, null, m_currentCameraLink);
        Transform contents = m_containtsRoot.Transform;
        contents.LocalPosition = new Vector3(place, 0) + (isOverhead ? m_posOffsetOverhead : Vector3.Zero);
        // Turns against the camera's roll to stay level: a roll of 15 degrees gives -15.
        if (!isOverhead && KyBattleController.IsARReplay() && m_battleCameraLink != null)
            contents.LocalEulerAngles = new Vector3(0, 0, -m_battleCameraLink.Transform.EulerAngles.Z);
        bool isNear = LevelDistance(land, m_currentCameraLink.Transform.Position) <= m_invisibleAll;
        // An AR replay lifts the distance limit, but a land behind the camera stays hidden even
        // there.
        m_containtsRoot.SetActive(isFront && (isNear || KyBattleController.IsARReplay()));
    }
}

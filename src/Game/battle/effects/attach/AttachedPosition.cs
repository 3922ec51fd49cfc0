/*
 * Places an effect each step at another transform, plus an offset and, if wanted, a smoothed pull
 * towards a second transform. FollowingUpdate does the work and is called from the fixed step or
 * after the frame, as CreationStep has chosen. Derived classes shape the result through Lift and
 * Settle and decide the timing through EmitsByDistance. The smoothed pull is kept from one update
 * to the next.
 */
namespace Vandrix;

/// <summary>Keeps an effect at a transform whose child it is not.</summary>
public abstract class AttachedPosition : Component
{
    public Transform? m_rotationTransform, m_attachTransform;
    public Vector3 m_offsetPosition;
    public FollowParam m_followParam = new();

    /// <summary>
    /// The eased distance from the attach transform towards the followed one, not a place in the
    /// world.
    /// </summary>
    private Vector3 m_followOffset;
    private UpdateType m_followingUpdateType = UpdateType.Late;

    public enum UpdateType { Normal = 0, Fixed = 1, Late = 2 }

    /// <summary>It turns the offset.</summary>
    public Transform? RotationTransform { get => m_rotationTransform; set => m_rotationTransform = value; }
    public Transform? AttachTransform { get => m_attachTransform; set => m_attachTransform = value; }
    public Vector3 OffsetPosition { get => m_offsetPosition; set => m_offsetPosition = value; }
    public FollowParam FollowParam { get => m_followParam; set => m_followParam = value; }

    /// <summary>Once hidden it follows no more until somebody enables it again.</summary>
    [TemplateField] public bool IsAutoDisable { get; set; }
    public Vector3 LocalPositionOrg { get; set; }

    /// <summary>Particles that are left along a way need even steps.</summary>
    protected abstract bool EmitsByDistance { get; }

    /// <summary>
    /// Takes over only what to follow and how. IsAutoDisable, LocalPositionOrg and the eased offset
    /// stay this component's own.
    /// </summary>
    public void Copy(KyAttachPosition source)
    {
        m_rotationTransform = source.m_rotationTransform;
        m_attachTransform = source.m_attachTransform;
        m_offsetPosition = source.m_offsetPosition;
        m_followParam = source.m_followParam;
    }

    public void FollowingUpdate()
    {
        // With nothing to attach to, the effect stays where it is.
        if (m_attachTransform == null) return;
        Vector3 place = m_attachTransform.Position;
        if (m_followParam.followTransform != null)
        {
            // The gap is measured from the attach transform before any offset is added. If that is
            // at height 1 and the followed one at 3, the pull aims at Lift(2).
            Follow(m_followParam.followTransform.Position - place);
            place += m_followOffset;
        }
        // The offset runs along the axes of the rotation transform, or of the world if there is
        // none.
        place += m_rotationTransform == null ? m_offsetPosition : m_rotationTransform.TransformDirection(m_offsetPosition);
        Transform.Position = Settle(place);
    }

    /// <summary>How far the effect rises when what it follows is so much higher than what it is attached to.</summary>
    protected virtual float Lift(float height) => height;

    protected virtual Vector3 Settle(Vector3 place) => place;

    protected override void CreationStep()
    {
        LocalPositionOrg = Transform.LocalPosition;
        // Asked once, at creation; a later change of EmitsByDistance has no effect.
        m_followingUpdateType = EmitsByDistance ? UpdateType.Fixed : UpdateType.Late;
    }

    protected override void FixedStep()
    {
        if (m_followingUpdateType == UpdateType.Fixed) FollowingUpdate();
    }

    protected override void AfterFrameStep()
    {
        if (m_followingUpdateType == UpdateType.Late) FollowingUpdate();
    }

    protected override void DisablingStep()
    {
        if (!IsAutoDisable) return;
        // Disabling the component itself keeps it still when its object is shown again, and the
        // next line puts the effect back where it was at creation.
        Enabled = false;
        Transform.LocalPosition = LocalPositionOrg;
    }

    private void Follow(Vector3 gap)
    {
        FollowFlag axes = m_followParam.flag;
        float lift = Lift(gap.Y);
        // An axis without its flag aims at 0, so an offset it already has eases away instead of
        // staying.
        var target = new Vector3(
            (axes & FollowFlag.X) != 0 ? gap.X : 0,
            (axes & FollowFlag.Y) != 0 ? lift : 0,
            (axes & FollowFlag.Z) != 0 ? gap.Z : 0);
        float dt = m_followParam.isIgnoreTimeScale ? KyGameTimer.System.unscaledDeltaTime : KyGameTimer.System.deltaTime;
        m_followOffset = KyGameUtility.CalcInterpolation(m_followOffset, target, m_followParam.followInter, dt, 0);
    }
}

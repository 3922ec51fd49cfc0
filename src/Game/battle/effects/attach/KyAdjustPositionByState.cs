/*
 * Every fixed step moves the target's local place and its turn about Y a part of the way towards
 * one pose. CreationStep files the configured poses by the hash of their state names, SetState
 * picks one by such a hash, and FixedStep uses the default pose while none is picked. A state set
 * before CreationStep has run finds nothing.
 */
namespace Vandrix;

/// <summary>Eases an object to the place that belongs to the present state of an animator.</summary>
public sealed class KyAdjustPositionByState : Component
{
    /// <summary>
    /// The first limit is compared with a squared length, so 0.0001 means a distance of 0.01.
    /// </summary>
    private const float SmallestSquaredWay = 0.0001f, SmallestAngle = 0.01f;

    public AdjustParam m_defaultAdjustParam = new();
    public List<AdjustParam> m_adjustParams = [];
    public Transform? m_targetTransform;

    private readonly Dictionary<int, AdjustParam> m_adjustParamByStateHash = [];
    private AdjustParam? m_currentAdjustParam;
    private float m_timeScale = 1;

    public void SetState(int stateHash) => m_currentAdjustParam = m_adjustParamByStateHash.GetValueOrDefault(stateHash);
    public void SetTimescale(float timeScale) => m_timeScale = timeScale;

    protected override void CreationStep()
    {
        // Of two poses with the same state name the later one wins.
        foreach (AdjustParam pose in m_adjustParams) m_adjustParamByStateHash[Animator.StringToHash(pose.StateName)] = pose;
    }

    protected override void FixedStep()
    {
        if (m_targetTransform == null) return;
        AdjustParam pose = m_currentAdjustParam ?? m_defaultAdjustParam;
        float dt = Time.FixedStep * m_timeScale;
        Vector3 way = pose.Position - m_targetTransform.LocalPosition;
        // The step is a share of the remaining gap, so the movement slows as it nears the pose:
        // with dt at 0.02 a gap of 1 shrinks to 0.98, then to about 0.96.
        if (way.LengthSquared() > SmallestSquaredWay) m_targetTransform.LocalPosition += way * dt;
        float turn = Maths.DeltaAngle(m_targetTransform.LocalEulerAngles.Y, pose.RotationY);
        if (MathF.Abs(turn) > SmallestAngle) m_targetTransform.LocalEulerAngles += new Vector3(0, turn * dt, 0);
    }

    [TemplateRecord]
    public sealed class AdjustParam
    {
        public string StateName = "";
        public Vector3 Position;
        public float RotationY;
    }
}

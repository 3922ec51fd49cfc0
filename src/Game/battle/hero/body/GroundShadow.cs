using System.Collections;

namespace Vandrix;

/// <summary>A blot on the ground below one of a body's bones, which shrinks as the body rises.</summary>
/// <remarks>It lies in a marker that stands at the body's feet, with its x and y along the world's x and z, and its z downwards.</remarks>
[StepOrder(100)]
public abstract class GroundShadow : Component
{
    private const float FarthestFromCamera = 25, HighestAboveGround = 8, RayLift = 0.1f;

    /// <summary>So long after a landing the ground is still searched by a ray.</summary>
    private const float SettleSeconds = 0.5f;

    public HumanBone m_attachBone = HumanBone.Spine;
    public Image? m_image;

    /// <summary>At the greatest height.</summary>
    public float m_minScale = 0.1f;

    protected Transform? m_attachTrans;
    protected Transform m_trans = null!;
    protected float m_baseScale = 1;
    private int m_layerMask;
    private float airShadowTimer;

    protected abstract KyBattleHeroBase? Body { get; }
    protected abstract bool IsBodyReady { get; }

    protected bool IsNearCamera =>
        App.MainCamera == null
        || Vector3.DistanceSquared(App.MainCamera.Transform.Position, m_trans.Position) <= FarthestFromCamera * FarthestFromCamera;

    protected override void CreationStep()
    {
        m_trans = Transform;
        m_baseScale = m_trans.LocalScale.X;
        m_layerMask = LayerMask.Of("Default", "StageColliderNoHitHero");
        if (m_image == null) m_image = GetComponent<Image>();
    }

    protected override void EnablingStep()
    {
        if (Body == null || m_image == null) Enabled = false;
        else RestartWait();
    }

    /// <summary>For when the body has been told.</summary>
    protected void Begin()
    {
        if (m_image != null) Enabled = true;
        if (IsActiveAndEnabled) RestartWait();
    }

    /// <returns>whether there is ground to lie on</returns>
    protected bool Project(Transform bone, bool isGrounded, Vector3 groundNormal, float scaleOnGround)
    {
        Vector3 feet = Body!.Transform.Position, offset = bone.Position - feet;
        if (isGrounded && airShadowTimer > SettleSeconds)
        {
            Lay(new Vector3(offset.X, offset.Z, 0), groundNormal, scaleOnGround);
            return true;
        }
        airShadowTimer = isGrounded ? airShadowTimer + KyGameTimer.Game.deltaTime : 0;

        Vector3 start = bone.Position with { Y = feet.Y + RayLift };
        if (!Physics.RayCast(start, -Vector3.UnitY, out RayHit hit, HighestAboveGround + RayLift, m_layerMask, TriggerHits.Ignore))
            return false;
        float height = hit.Distance - RayLift;
        Lay(new Vector3(offset.X, offset.Z, height), hit.Normal, Maths.Lerp(scaleOnGround, m_minScale, height / HighestAboveGround));
        return true;
    }

    protected virtual void Lay(Vector3 place, Vector3 groundNormal, float scale)
    {
        m_trans.LocalPosition = place;
        m_trans.LocalRotation = Maths.FromTo(-Vector3.UnitZ, new Vector3(groundNormal.X, groundNormal.Z, -groundNormal.Y));
        m_trans.LocalScale = new Vector3(scale);
    }

    private void RestartWait()
    {
        StopRoutine(nameof(WaitInit));
        StartRoutine(WaitInit());
    }

    private IEnumerator WaitInit()
    {
        while (Body != null && !IsBodyReady) yield return null;
        if (Body == null) yield break;
        Transform? bone = Body.animator!.GetBone(m_attachBone);
        m_attachTrans = bone != null ? bone : Body.Transform;
    }
}

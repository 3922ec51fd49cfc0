/*
 * Initialize must be called first, as FrameStep does nothing without a body. From then on a
 * downward ray looks for ground every fifth frame, and the first miss turns gravity on and ends
 * the checks.
 */
namespace Vandrix;

/// <summary>Holds a placed thing still until the ground under it is gone.</summary>
public sealed class KyBattleFxMayFall : Component
{
    private const int FramesPerCheck = 5;
    /// <summary>
    /// The ray starts 0.1 above the position and so ends 1.0 below it.
    /// </summary>
    private const float RayAbove = 0.1f, RayLength = 1.1f;

    private RigidBody? m_body;
    private bool isFallen;
    private int groundCheckFrameCounter;

    /// <summary>Called once, when it begins to fall.</summary>
    public Action? OnFallen { get; set; }

    public void Initialize()
    {
        isFallen = false;
        groundCheckFrameCounter = FramesPerCheck;
        m_body = SceneObject.GetOrAddComponent<RigidBody>();
        m_body.UseGravity = false;
        m_body.Velocity = Vector3.Zero;
    }

    protected override void FrameStep()
    {
        if (isFallen || m_body == null || --groundCheckFrameCounter > 0) return;
        groundCheckFrameCounter = FramesPerCheck;
        Vector3 above = Transform.Position + Vector3.UnitY * RayAbove;
        if (Physics.RayCast(above, -Vector3.UnitY, out _, RayLength, LayerFlag.DefaultAndStageCollider)) return;
        m_body.UseGravity = true;
        isFallen = true;
        Action? onFallen = OnFallen;
        // Cleared before the call, so a handler that sets OnFallen anew keeps its new value.
        OnFallen = null;
        onFallen?.Invoke();
    }
}

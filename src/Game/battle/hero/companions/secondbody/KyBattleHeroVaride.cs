/*
 * Moves and animates the healing companion's body on top of WalkingBody. Init binds the model, and
 * until the body is ready onUpdate stops after the base step. Then it looks at the ground ahead,
 * updates the movement amounts, chooses how deep the next ground check reaches and feeds the
 * animator. CheckGroundStatus and UpdateProbe share m_GroundCheckDistance: one casts with it, the
 * other shortens or restores it.
 */
using System.Collections;

namespace Vandrix;

/// <summary>The body of the companion that runs beside one of the heroes and heals her. It moves only when its control asks.</summary>
[StepOrder(10)]
public sealed class KyBattleHeroVaride : WalkingBody
{
    /// <summary>How far below the feet ground is found while the body rises.</summary>
    private const float ProbeOnRise = 0.01f;

    public static readonly int bool_healHash = Animator.StringToHash("bool_heal"), trg_healHash = Animator.StringToHash("trg_heal");
    public static readonly int HealHash = Animator.StringToHash("Heal");

    private SceneObject? m_prefub;
    private bool m_isHeal;

    protected override SceneObject? ModelObject => m_prefub;
    protected override bool StaysInWorld => true;

    public void Init(KvBattleHeroAnimationEventReceiver receiver, KvBattleHeroCustomEventReceiver customReceiver, SceneObject model) =>
        StartRoutine(WaitInit(receiver, customReceiver, model));

    public IEnumerator WaitInit(
        KvBattleHeroAnimationEventReceiver receiver, KvBattleHeroCustomEventReceiver customReceiver, SceneObject? model)
    {
        while (model == null) yield return null;
        m_prefub = model;
        BindModel(model, receiver, customReceiver);
    }

    public bool IsHeal() => IsName(HealHash);

    public void Heal(bool isHeal)
    {
        // Acts on a change alone, so a control may call this repeatedly without firing the trigger
        // again.
        if (isHeal == m_isHeal) return;

        if (isHeal) Model.SetTrigger(trg_healHash);
        else Model.ResetTrigger(trg_healHash);
        m_isHeal = isHeal;
    }

    /// <summary>It counts as in the air until it has found ground again.</summary>
    public override void Warp(Vector3 aPos)
    {
        base.Warp(aPos);
        m_IsGrounded = false;
    }

    protected override void onUpdate()
    {
        base.onUpdate();
        if (!IsReady()) return;

        float dt = deltaTime;
        UpdateFrontGround(dt);
        UpdateMoveAmounts();
        UpdateProbe();
        UpdateAnimator(dt);
        // The flag goes to the animator in each update in which it is not stopped, whereas the
        // trigger is set once in Heal.
        if (!ShouldStopAnimator()) Model.SetBool(bool_healHash, m_isHeal);
        NoteState();
        UpdateStash(dt);
    }

    /// <summary>No slope is too steep for it.</summary>
    protected override void CheckGroundStatus(float dt)
    {
        // Starts from "in the air, ground level", so a missing hit or a probe of zero length
        // leaves that result.
        m_IsGrounded = false;
        m_GroundNormal = Vector3.UnitY;
        if (m_GroundCheckDistance <= float.Epsilon || !CastDown(out RayHit hit)) return;

        m_IsGrounded = true;
        m_GroundNormal = hit.Normal;
        // Landing ends the short probe of a rise, so that the body keeps its hold on ground that
        // falls away.
        m_GroundCheckDistance = m_OrigGroundCheckDistance;
    }

    private void UpdateFrontGround(float dt)
    {
        m_IsFrontGrounded = IsCheckGroundedFrontWall = false;
        // In the air there is nothing to look ahead along, and both flags stay false.
        if (m_IsGrounded) LookAhead(dt, 0);
    }

    private void UpdateProbe()
    {
        bool isRising = Velocity.Y > float.Epsilon;
        // While it rises the probe reaches just 0.01, so the ground it is leaving does not catch
        // it again; once it falls, the full length returns.
        if (!m_IsGrounded) m_GroundCheckDistance = isRising ? ProbeOnRise : m_OrigGroundCheckDistance;
        if (IsHeroActionAfter())
            m_GroundCheckDistance = isRising ? ProbeOnRise : MathF.Min(ProbeAfterHeroAction, m_OrigGroundCheckDistance);
    }
}

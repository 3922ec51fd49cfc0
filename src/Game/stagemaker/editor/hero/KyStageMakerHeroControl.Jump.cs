/*
 * Handles the builder's jump, its steering in the air and the return after a fall. StageMakerJump
 * pushes the hero up and starts DetectLanding, which clears the jump flags once the hero is down
 * again. While those flags are set, collisions note floor contact and UpdateMoveAir replaces the
 * usual air movement. A fall or a second wall report leads to ComeBack, which moves the hero to
 * the respawn place behind a closed transition.
 */
using System.Collections;

namespace Vandrix;

// Jumping, twice if need be, and coming back after a fall.
public sealed partial class KyStageMakerHeroControl
{
    private const float FallProbe = 0.1f, RestSpeed = 0.1f, FloorNormal = 0.5f;

    public float m_jumpYPushPow = 7;

    /// <summary>Metres a second, by the stick.</summary>
    public float m_jumpInputPushPow = 2.5f;

    private bool m_isStageMakerJumping, m_isDoubleJumping, m_isOnFloor, m_isDuringRepop;
    private Routine? m_detectLandingRoutine;

    public void StageMakerJump()
    {
        // The first jump starts from standing idle on the ground, the second only in the air
        // during a first one.
        bool isFirst = m_hero.IsGround() && m_hero.IsIdle() && !m_hero.IsMoving();
        bool isSecond = m_isStageMakerJumping && !m_isDoubleJumping && !m_hero.IsLanding() && !m_hero.IsGround();
        if (!isFirst && !isSecond) return;
        // Without this the second push would add to the speed of the fall or rise.
        m_hero.ClearAirSpeed();
        m_hero.AddForce(new Vector3(0, m_jumpYPushPow, 0));
        m_hero.trg_stagemaker_jump();
        // Has to come before the next line: it takes the old flag, false on the first jump and
        // true on the second, which rules out a third.
        m_isDoubleJumping = m_isStageMakerJumping;
        m_isStageMakerJumping = true;
        KyStageMakerActiveStageItem.Instance.OnHeroJump();
        StopRoutine(m_detectLandingRoutine);
        m_detectLandingRoutine = StartRoutine(DetectLanding());
    }

    protected override void CollisionStayStep(Collision collision)
    {
        base.CollisionStayStep(collision);
        if (!m_isStageMakerJumping) return;
        // A normal with Y above 0.5 belongs to a surface tilted less than 60 degrees from level.
        foreach (ContactPoint contact in collision.Contacts) m_isOnFloor |= contact.Normal.Y > FloorNormal;
    }

    /// <summary>A jump is steered by the stick; who hangs on an edge slides off it.</summary>
    protected override Vector3 UpdateMoveAir(float dt)
    {
        if (!m_isStageMakerJumping) return base.UpdateMoveAir(dt);
        Vector3 velocity = m_hero.Speed;
        // Almost at rest with floor contact means hanging on an edge, so the hero slides backwards
        // at one metre a second.
        if (velocity.Length() < RestSpeed && m_isOnFloor) velocity = -Transform.Forward;
        else if (IsInputMove && !Walls.IsTouching) velocity = MoveDir * m_jumpInputPushPow;
        // Contact has to be reported anew by CollisionStayStep before the next slide.
        m_isOnFloor = false;
        velocity.Y = m_hero.Speed.Y;
        Copy.Advance(velocity * dt);
        return velocity;
    }

    /// <summary>Lifted out of the wall first, and brought back to the start if that is no help.</summary>
    protected internal override bool onInWall(bool isSecond)
    {
        // True after the lift of one metre, false once the hero is sent back to the start.
        if (isSecond) repop();
        else Warp(Position + Vector3.UnitY, updateTargetPosition: false, isResetMove: true);
        return !isSecond;
    }

    /// <summary>
    /// Being low is not enough: ground within the cast's reach below still counts as support.
    /// </summary>
    private bool HasFallen() => Position.Y < KyStageMakerDefine.FALLING_HEIGHT && !Physics.SphereCast(
        Position + new Vector3(0, FallProbe, 0),
        FallProbe,
        -Vector3.UnitY,
        out _,
        KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT_Y_POS,
        LayerFlag.BG);

    private void repop()
    {
        if (!m_isDuringRepop) StartRoutine(ComeBack());
    }

    private IEnumerator ComeBack()
    {
        // Keeps FrameStep idle and a second repop from starting until the picture is being opened
        // again.
        m_isDuringRepop = true;
        KySceneManager scenes = KySceneManager.Instance;
        scenes.PlayCloseTransition();
        while (!scenes.IsClosed()) yield return null;
        float yaw = 0;
        Vector3 place = KyStageMakerBuildManager.Instance.GetHeroRespawnPos(ref yaw);
        Warp(place, Maths.Euler(0, yaw, 0), updateTargetPosition: false);
        KyBattleController.CancelInput();
        // Another ground that is on its way uncovers the picture when it is there.
        if (KyBattleManagerSwitcher.battleManager is not KyBattleManagerStageMaker { IsChangingGround: true })
            scenes.PlayOpenTransition(ignoreTimeScale: false);
        m_isDuringRepop = false;
    }

    private IEnumerator DetectLanding()
    {
        yield return null;
        bool hasLeft = false;
        // Ground contact counts only after the hero has been off the ground, since it may still
        // touch it just after the push. Ground, air, ground ends the loop at the third.
        while (!m_hero.IsLanding() && !(hasLeft && m_hero.IsGround()))
        {
            hasLeft |= !m_hero.IsGround();
            yield return null;
        }
        m_isStageMakerJumping = m_isDoubleJumping = false;
        m_hero.Resettrg_stagemaker_jump();
        // Put triggers left over from the air are cleared, so that none fires late on landing.
        m_hero.Resettrg_stagemaker_put();
        m_hero.Resettrg_stagemaker_put_fail();
    }
}

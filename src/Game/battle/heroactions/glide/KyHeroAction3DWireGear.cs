/*
 * Runs the hero's flight as a state machine over m_gravityState, stepped by UpdateGravity in each
 * Update. A hold that reaches the charge time leads to TakeOff, whose thrust turns into a glide
 * when its time is up. Assault, called by Found on the owner's client and by SendSkillForSync on
 * copies, replaces this with a second thrust towards the target. Touching the ground, or the end
 * of the hero's after-action phase, ends the flight through EndFlight. m_isTakeOff stays true for
 * as long as the flight lasts, and search and strike depend on it.
 */
namespace Vandrix;

/// <summary>
/// Takes off, glides, and dives at the first enemy that it passes over. The flight goes on after the action has ended. Only a player's
/// own client looks for the enemy, and tells the copies where to dive.
/// </summary>
public sealed partial class KyHeroAction3DWireGear(KySkillParamGrowth m_skillParamGrowth) : KyHeroAction
{
    /// <summary>
    /// In order: no flight, the take-off thrust, the glide, and the thrust of a dive.
    /// </summary>
    public enum GravityState { GravityNomal, GravityInjection, GravityOverride, GravityInjectionAttack }
    /// <summary>
    /// The number is sent to the copies as the attribute of the skill, so all clients must agree on
    /// the order.
    /// </summary>
    public enum ATTR_3DWire { Air, Ground }

    /// <summary>After so many seconds in a state of the flight without flying, the hero is made to land.</summary>
    private const float StuckSeconds = 3;

    /// <summary>The hop that carries a landing on: from which speed, how far, and at which angle.</summary>
    private const float HopSpeed = 0.5f, HopLength = 3, HopAngle = 20;

    private StrikeRow m_airStrike = null!, m_groundStrike = null!;
    private float m_currentChargeTimer, m_injectionTimer, m_attackStartTimer, m_heroActionTimer, m_resetAbnormalityTimer;
    /// <summary>
    /// m_isInjection is true during either thrust; m_prepAttackGround is true from the start of a
    /// dive to the ground until its strike is set off.
    /// </summary>
    private bool m_prepAttackGround, m_isCharged, m_isTakeOff, m_ignorePositionSync, m_isInjection, m_isTargetAir;
    private GravityState m_gravityState;
    private Vector3 m_assaultStartPosition;

    public override bool IsChargeComplete => IsStarted && m_currentChargeTimer >= m_chargeTime;

    private float m_chargeTime => m_skillParamGrowth.Skill01Param01;
    private float m_forcePowner => m_skillParamGrowth.Skill01Param02;
    private float m_angle => m_skillParamGrowth.Skill01Param03;
    private float m_InjectionTime => m_skillParamGrowth.Skill01Param04;
    private float m_attackStartTimeGround => m_skillParamGrowth.Skill02Param04;
    private float m_overrideGravity => m_skillParamGrowth.Skill03Param01;
    private float m_assaultForcePowerGround => m_skillParamGrowth.Skill03Param02;
    private float m_assaultInjectionTime => m_skillParamGrowth.Skill03Param03;
    private float m_assaultForcePowerAir => m_skillParamGrowth.Skill03Param04;

    public override void Initialize()
    {
        m_airStrike = StrikeRow.Of(heroControl, Record.id + 1, type: KySkillParamGrowth.Type.Card);
        m_groundStrike = StrikeRow.Of(heroControl, Record.id + 2, type: KySkillParamGrowth.Type.Card);
        InitializeSearch();
    }

    public override void Update(float elapsedTime)
    {
        base.Update(elapsedTime);
        UpdateGravity(elapsedTime);
        UpdateSearch(elapsedTime);
        // Comes after UpdateGravity, so that a flight which has just ended there takes its ball
        // along in the same frame.
        if (!m_isTakeOff && m_isAttack) DesiableAttackArea();
        UpdateOtherState(elapsedTime);
    }

    /// <param name="attribute">an <see cref="ATTR_3DWire"/></param>
    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType) =>
        Assault(attribute, to);

    protected override void StartInternal()
    {
        m_currentChargeTimer = 0;
        m_isCharged = m_isTakeOff = m_isInjection = false;
        EndSerarch();
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        m_currentChargeTimer += elapsedTime;
        if (m_isCharged || m_currentChargeTimer < m_chargeTime) return;
        m_isCharged = true;
        ShowActionRange();
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        // Comes before the test of the time, so that a hold let go too early also hides its range.
        // Such a hold has no other effect and counts no use.
        CancelInternal();
        if (totalElapsedTime < m_chargeTime) return;
        // A copy may stand elsewhere, so it is first put where its owner took off.
        if (!heroControl.IsLocalPlayer) heroControl.Warp(fromPosition, updateTargetPosition: false, isResetMove: true);
        SetHeroDirection(toPosition);
        ResetAnimatorFlg();
        m_heroActionTimer = 0;
        TakeOff();
        CountUse();
    }

    protected override void CancelInternal()
    {
        HideActionRange();
        m_isCharged = false;
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        foreach (KyBattleObject target in GetAffectObjects(m_groundStrike)) Attack(target);
    }

    private void ResetAnimatorFlg()
    {
        Hero.Resettrg_hero_action_air_target();
        Hero.Resettrg_hero_action_ground_target();
        Hero.Resettrg_hero_action_air_end();
        Hero.Resettrg_hero_action_gliding();
        Hero.Resettrg_hero_action_langing();
    }

    private void TakeOff()
    {
        m_isTakeOff = true;
        m_isTargetAir = m_prepAttackGround = false;
        StartInjection(GetTakeOffDirection() * m_forcePowner, m_InjectionTime, assault: false);
        m_searchStartTimer = m_searchStartTime;
        Hero.HeroActionAfter();
    }

    private Vector3 GetTakeOffDirection()
    {
        Vector3 flat = Hero.Transform.Forward with { Y = 0 };
        // Height is the flat length times the tangent, so the angle holds however far the hero
        // looks up or down. At 45 degrees a flat length of 1 gets a height of 1. The normalized
        // result keeps the cosine of the angle as its flat part, on which InitializeSearch relies.
        return (flat with { Y = flat.Length() * MathF.Tan(m_angle * Maths.DegreesToRadians) }).Normalized();
    }

    /// <summary>A thrust, during which the hero flies straight.</summary>
    private void StartInjection(Vector3 takeOffVelocity, float time, bool assault)
    {
        Launch(takeOffVelocity);
        m_injectionTimer = time;
        m_isInjection = true;
        Hero.IsOverrideGravity = true;
        // Zero gravity keeps the course straight until HasThrustEnded sets the pull of the glide.
        Hero.OverrodeGravity = Vector3.Zero;
        m_gravityState = assault ? GravityState.GravityInjectionAttack : GravityState.GravityInjection;
    }

    private void Launch(Vector3 velocity) => heroControl.Push(velocity, 0, aIsOverride: true, aIsIgnorePushGuardBuff: true);

    private void Assault(int Attr3dManuver, Vector3 assaultPosition)
    {
        if (Hero.IsDeading()) return;
        m_isTakeOff = true;
        m_assaultStartPosition = Position;
        // Must be set before EnableAttackArea, which makes the ball only for a target in the air.
        // Attack also chooses its row by it.
        m_isTargetAir = Attr3dManuver == (int)ATTR_3DWire.Air;
        Vector3 way = assaultPosition - Position;
        float speed = m_isTargetAir ? m_assaultForcePowerAir : m_assaultForcePowerGround;
        StartInjection(way.Normalized() * speed, m_assaultInjectionTime, assault: true);
        if (m_isTargetAir) Hero.trg_hero_action_air_target();
        else
        {
            Hero.trg_hero_action_ground_target();
            // The time until arrival: 12 away at a speed of 30 gives 0.4 seconds. It is kept above
            // 0 because _GravityInjectionAttack ignores a timer at 0.
            m_attackStartTimer = MathF.Max(0.001f, speed > 0 ? way.Length() / speed : 0);
            m_prepAttackGround = true;
        }
        EnableAttackArea();
    }

    private void Attack(KyBattleObject target)
    {
        StrikeRow row = m_isTargetAir ? m_airStrike : m_groundStrike;
        AttackParam attack = NewAttackAhead(target, StrikeAttr, row.Effects);
        attack.power = row.Power(1, StrikeAttr);
        attack.hit_pos = target.Transform.Position;
        if (KyBattleController.IsAttackReduceObjEnable) attack.from_pos = m_assaultStartPosition;
        Send(target, attack);
    }

    private void UpdateGravity(float dt)
    {
        // While this effect lasts the whole state machine stands still, its timers included.
        if (Hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_BALLOON_FLY_DEAD)) return;
        // Whatever takes the hero out of the after-action phase breaks off a glide or a dive. The
        // take-off thrust is exempt and runs its time.
        if (m_gravityState != GravityState.GravityInjection && !Hero.IsHeroActionAfter())
        {
            Hero.IsOverrideGravity = false;
            EndFlight();
        }
        // Counts only while the hero is still in the phase although the flight is over; otherwise
        // it goes back to 0.
        m_resetAbnormalityTimer = Hero.IsHeroActionAfter() && !m_isTakeOff ? m_resetAbnormalityTimer + dt : 0;
        if (m_resetAbnormalityTimer > StuckSeconds)
        {
            Hero.trg_hero_action_gliding();
            ForceLanding();
        }
        // The state is read once here, so a glide that begins in this frame is not tested for
        // landing until the next.
        switch (m_gravityState)
        {
            case GravityState.GravityInjection when HasThrustEnded(dt): Hero.trg_hero_action_gliding(); break;
            case GravityState.GravityOverride when Hero.IsGround(): Land(); break;
            case GravityState.GravityInjectionAttack: _GravityInjectionAttack(dt); break;
        }
    }

    /// <summary>The glide begins when it has.</summary>
    private bool HasThrustEnded(float dt)
    {
        m_injectionTimer -= dt;
        // Answers true once for each thrust, because the lines below change the state that leads
        // here.
        if (m_injectionTimer >= 0) return false;
        m_isInjection = false;
        Hero.OverrodeGravity = -Vector3.UnitY * (Hero.Mass * m_overrideGravity);
        m_gravityState = GravityState.GravityOverride;
        return true;
    }

    private void Land()
    {
        EndFlight();
        Hero.trg_hero_action_langing();
        // Normal gravity must be back before the hop, whose speed is worked out from
        // Physics.Gravity.
        Hero.IsOverrideGravity = false;
        Vector3 forward = Hero.Transform.Forward;
        // Only speed along the hero's view counts; one who drops straight down or drifts sideways
        // lands without a hop.
        if (Vector3.Dot(Hero.Speed, forward) <= HopSpeed) return;
        Launch(PhysicsEx.GetBallisticVelocityByFixedAngle(Position, Position + forward * HopLength, HopAngle, Physics.Gravity.Length()));
    }

    private void _GravityInjectionAttack(float dt)
    {
        // When the thrust ends, the state is already the glide, so the rest of this method runs
        // for the last time in this dive.
        if (HasThrustEnded(dt) && m_isTargetAir)
        {
            Hero.trg_hero_action_air_end();
            DesiableAttackArea();
        }
        // With 0.4 seconds to arrival and a start time of -0.1 the strike is due once the timer is
        // below 0.1, a little over 0.3 seconds into the dive.
        bool isDue = m_attackStartTimer > 0 && (m_attackStartTimer -= dt) + m_attackStartTimeGround < 0;
        if (Hero.IsGround())
        {
            EndFlight();
            if (m_isTargetAir) ForceLanding();
            else
            {
                heroControl.ForceMoveStop();
                Hero.IsOverrideGravity = false;
                // Touching the ground sets off the strike at once, however much of the timer is
                // left.
                isDue = true;
            }
        }
        // m_prepAttackGround lets the strike through once for each dive, and never in a dive
        // through the air.
        if (!isDue || !m_prepAttackGround) return;
        Hero.trg_hero_action_langing();
        m_attackStartTimer = 0;
        m_prepAttackGround = false;
    }

    private void EndFlight()
    {
        // IsOverrideGravity is left as it is; a caller that needs normal gravity at once clears it
        // itself.
        m_isTakeOff = false;
        m_gravityState = GravityState.GravityNomal;
    }

    private void ForceLanding()
    {
        Hero.trg_hero_action_air_end();
        Hero.trg_hero_action_langing();
    }

    /// <summary>In its flight the hero passes through others, and a copy is not drawn to where its owner was.</summary>
    private void UpdateOtherState(float dt)
    {
        bool isFlying = m_isTakeOff || Hero.IsHeroActionAfter();
        // Written during the flight and once more after it, to clear both. From then on they are
        // left alone, so values set elsewhere are not overwritten.
        if (isFlying || m_ignorePositionSync) heroControl.IgnorePositionSync = heroControl.IgnoreDischarge = isFlying;
        m_ignorePositionSync = isFlying;
        if (isFlying)
        {
            m_heroActionTimer += dt;
            // The timer runs from the release, not from the touch of the ground. A copy that is on
            // the ground after 3 seconds while still counted as flying is made to land.
            if (!heroControl.IsLocalPlayer && Hero.IsGround() && m_heroActionTimer > StuckSeconds) ForceLanding();
        }
        // Takes back triggers that were set but not yet used, so that none of them plays on a
        // dying hero.
        if (Hero.IsDeading()) ResetAnimatorFlg();
    }
}

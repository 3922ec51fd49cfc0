/*
 * Gives the animator of a body typed properties in place of raw parameter hashes. The properties
 * store nothing themselves: each getter and setter goes straight to the animator through Model, so
 * a value that the animator or other code changes is seen at the next read. SetGait is the
 * exception to the plain writes, as it eases four of the floats towards a mover's values over
 * time. Model hides the null check on animator, so code has to wait for the body to be ready, as
 * GroundShadow does before it looks up a bone.
 */
namespace Vandrix;

/// <summary>An animated body, with an accessor for each parameter of its animator. They may be used once the body is ready.</summary>
public abstract partial class KyBattleHeroBase : KyBattleObject
{
    /// <summary>
    /// The damping time that SetGait gives to all four gait values, so they ease at the same pace.
    /// </summary>
    private const float ParameterDampSeconds = 0.1f;

    /// <summary>The velocity without the body's own time scale.</summary>
    public virtual Vector3 Speed => Vector3.Zero;

    /// <summary>The animator of a body that is ready.</summary>
    protected Animator Model => animator!;

    /// <summary>
    /// This setter takes effect at once, without the easing of SetGait. Where SetGait runs for the
    /// same body, its next call pulls the value back towards the mover's, so a direct write does
    /// not last. The same goes for move_side, move_turn and move_speed.
    /// </summary>
    public float move_front
    {
        get => Model.GetFloat(move_frontHash);
        set => Model.SetFloat(move_frontHash, value);
    }

    public float move_side
    {
        get => Model.GetFloat(move_sideHash);
        set => Model.SetFloat(move_sideHash, value);
    }

    public float move_turn
    {
        get => Model.GetFloat(move_turnHash);
        set => Model.SetFloat(move_turnHash, value);
    }

    /// <summary>
    /// A parameter that the animator reads, not its playback rate. A hit stop sets the rate,
    /// Model.Speed, to 0 and leaves this value as it is.
    /// </summary>
    public float move_speed
    {
        get => Model.GetFloat(move_speedHash);
        set => Model.SetFloat(move_speedHash, value);
    }

    public float dir_damage
    {
        get => Model.GetFloat(dir_damageHash);
        set => Model.SetFloat(dir_damageHash, value);
    }

    public float param_variation
    {
        get => Model.GetFloat(param_variationHash);
        set => Model.SetFloat(param_variationHash, value);
    }

    /// <summary>
    /// Held as a float, yet HeroBoneSwitch compares it exactly with a whole number. A value on its
    /// way from 1 to 2, such as 1.5, matches neither mode, so rules for both would be out of force.
    /// </summary>
    public float param_mode_change
    {
        get => Model.GetFloat(param_mode_changeHash);
        set => Model.SetFloat(param_mode_changeHash, value);
    }

    public float fatigue
    {
        get => Model.GetFloat(fatigueHash);
        set => Model.SetFloat(fatigueHash, value);
    }

    public int param_attack_type
    {
        get => Model.GetInteger(param_attack_typeHash);
        set => Model.SetInteger(param_attack_typeHash, value);
    }

    /// <summary>
    /// Separate from param_skill_type: writing one leaves the other unchanged, so code that starts
    /// a skill with both has to set both.
    /// </summary>
    public int param_skill_event_type
    {
        get => Model.GetInteger(param_skill_event_typeHash);
        set => Model.SetInteger(param_skill_event_typeHash, value);
    }

    public int param_skill_type
    {
        get => Model.GetInteger(param_skill_typeHash);
        set => Model.SetInteger(param_skill_typeHash, value);
    }

    public int int_sp_skill_param
    {
        get => Model.GetInteger(int_sp_skill_paramHash);
        set => Model.SetInteger(int_sp_skill_paramHash, value);
    }

    public int int_tuant_type
    {
        get => Model.GetInteger(int_tuant_typeHash);
        set => Model.SetInteger(int_tuant_typeHash, value);
    }

    /// <summary>
    /// Has its own hash, so it neither follows nor replaces param_attack_type.
    /// </summary>
    public int int_attack_type_or
    {
        get => Model.GetInteger(int_attack_type_orHash);
        set => Model.SetInteger(int_attack_type_orHash, value);
    }

    /// <summary>
    /// Not the same parameter as param_hero_action_charged below, despite the name. Each has its
    /// own hash, and a write to one is not seen through the other.
    /// </summary>
    public int hero_action_charged
    {
        get => Model.GetInteger(hero_action_chargedHash);
        set => Model.SetInteger(hero_action_chargedHash, value);
    }

    /// <summary>
    /// HeroBoneSwitch looks for an exact match, not a minimum: a rule for level 2 lets go of its
    /// bone at level 3. A change of this number can therefore hide or show bones as well as change
    /// the animation.
    /// </summary>
    public int int_hero_custom_level
    {
        get => Model.GetInteger(int_hero_custom_levelHash);
        set => Model.SetInteger(int_hero_custom_levelHash, value);
    }

    public int param_stagemaker_erase_type
    {
        get => Model.GetInteger(param_stagemaker_erase_typeHash);
        set => Model.SetInteger(param_stagemaker_erase_typeHash, value);
    }

    public int param_hero_action_charged
    {
        get => Model.GetInteger(param_hero_action_chargedHash);
        set => Model.SetInteger(param_hero_action_chargedHash, value);
    }

    /// <summary>
    /// Like the other flags, this keeps its value until it is written again, so whoever sets it
    /// must also clear it. Setting it does not clear bool_damage_down.
    /// </summary>
    public bool bool_damage_up
    {
        get => Model.GetBool(bool_damage_upHash);
        set => Model.SetBool(bool_damage_upHash, value);
    }

    public bool bool_damage_down
    {
        get => Model.GetBool(bool_damage_downHash);
        set => Model.SetBool(bool_damage_downHash, value);
    }

    public bool bool_attack
    {
        get => Model.GetBool(bool_attackHash);
        set => Model.SetBool(bool_attackHash, value);
    }

    public bool bool_down
    {
        get => Model.GetBool(bool_downHash);
        set => Model.SetBool(bool_downHash, value);
    }

    /// <summary>
    /// While this is set, a freeze is ignored if the animator is in a transition or in the state of
    /// GameStartWaitHash. Clearing it too early would let the freeze stop the animator there.
    /// </summary>
    public bool bool_dead
    {
        get => Model.GetBool(bool_deadHash);
        set => Model.SetBool(bool_deadHash, value);
    }

    public bool bool_stan
    {
        get => Model.GetBool(bool_stanHash);
        set => Model.SetBool(bool_stanHash, value);
    }

    /// <summary>
    /// DisableIsGround sets this together with clearing the ground flags, so that the animation and
    /// the physics agree that the body has left the ground.
    /// </summary>
    public bool bool_air
    {
        get => Model.GetBool(bool_airHash);
        set => Model.SetBool(bool_airHash, value);
    }

    /// <summary>
    /// Independent of bool_dash: neither setter touches the other flag, and neither touches the
    /// gait floats.
    /// </summary>
    public bool bool_move
    {
        get => Model.GetBool(bool_moveHash);
        set => Model.SetBool(bool_moveHash, value);
    }

    public bool bool_dash
    {
        get => Model.GetBool(bool_dashHash);
        set => Model.SetBool(bool_dashHash, value);
    }

    public bool bool_touch_wall
    {
        get => Model.GetBool(bool_touch_wallHash);
        set => Model.SetBool(bool_touch_wallHash, value);
    }

    public bool bool_capture_fast
    {
        get => Model.GetBool(bool_capture_fastHash);
        set => Model.SetBool(bool_capture_fastHash, value);
    }

    public bool bool_quit_dash_damage
    {
        get => Model.GetBool(bool_quit_dash_damageHash);
        set => Model.SetBool(bool_quit_dash_damageHash, value);
    }

    public bool bool_gamestart
    {
        get => Model.GetBool(bool_gamestartHash);
        set => Model.SetBool(bool_gamestartHash, value);
    }

    public bool bool_heroskill_jd
    {
        get => Model.GetBool(bool_heroskill_jdHash);
        set => Model.SetBool(bool_heroskill_jdHash, value);
    }

    /// <summary>
    /// Only this flag is written here; bool_special_skill_cancel_nh is a parameter of its own and
    /// has to be set separately.
    /// </summary>
    public bool bool_skill_cancel
    {
        get => Model.GetBool(bool_skill_cancelHash);
        set => Model.SetBool(bool_skill_cancelHash, value);
    }

    public bool bool_hero_action
    {
        get => Model.GetBool(bool_hero_actionHash);
        set => Model.SetBool(bool_hero_actionHash, value);
    }

    public bool bool_respawn_other
    {
        get => Model.GetBool(bool_respawn_otherHash);
        set => Model.SetBool(bool_respawn_otherHash, value);
    }

    public bool bool_hero_action_after_end
    {
        get => Model.GetBool(bool_hero_action_after_endHash);
        set => Model.SetBool(bool_hero_action_after_endHash, value);
    }

    public bool bool_forced_idle
    {
        get => Model.GetBool(bool_forced_idleHash);
        set => Model.SetBool(bool_forced_idleHash, value);
    }

    public bool bool_special_skill_cancel_nh
    {
        get => Model.GetBool(bool_special_skill_cancel_nhHash);
        set => Model.SetBool(bool_special_skill_cancel_nhHash, value);
    }

    /// <summary>Eases the animator's gait towards the movement of a body, which may be another one.</summary>
    protected void SetGait(WalkingBody mover, float dt)
    {
        // Each call moves the values only part of the way, by an amount that depends on dt, so it
        // has to be repeated from frame to frame with the time since the last call. A read of
        // move_front straight afterwards gives the eased value, not mover.ForwardAmount. The mover
        // supplies only the targets; the animator written to is this body's own, which lets a
        // rider or mount copy another's gait.
        Model.SetFloat(move_frontHash, mover.ForwardAmount, ParameterDampSeconds, dt);
        Model.SetFloat(move_turnHash, mover.TurnAmount, ParameterDampSeconds, dt);
        Model.SetFloat(move_speedHash, mover.MoveSpeed, ParameterDampSeconds, dt);
        Model.SetFloat(move_sideHash, mover.SlideAmount, ParameterDampSeconds, dt);
    }
}

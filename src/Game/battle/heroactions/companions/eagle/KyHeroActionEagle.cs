/*
 * Runs the flyer's life from Setup to Dispose: it binds the flyer to its owner, steps it each
 * frame, warps it, plays its event clips, turns skill events of the clips into blows and exchanges
 * its status with the copies. FrameStep ties the class together, calling the state, turning,
 * moving and speed steps in a fixed order over the shared CurrentState, Enemy and steering. Setup
 * must come first; until there is an Owner, the frame steps return at once. PrepareSync writes the
 * enemy and the special's data, and ApplySync hands them to a copy, which does not choose enemies
 * itself.
 */
namespace Vandrix;

/// <summary>A flyer that follows its hero overhead, and hunts the enemy that the hero points out.</summary>
public sealed partial class KyHeroActionEagle : AnimatedCompanion, IHeroCompanion
{
    /// <summary>
    /// Length of the ray that looks for ground in GetLandPosition.
    /// </summary>
    private const float DeepestLand = 100;

    /// <summary>
    /// Clips during which the flyer counts as being in an event; IsEvent compares their hashes with
    /// the state on the animator's first layer.
    /// </summary>
    private static readonly int[] s_eventStates =
        Array.ConvertAll(["game_start_front", "game_win_1st", "game_win_1st_loop", "game_win_2nd", "game_win_3rd"], Animator.StringToHash);

    /// <summary>The child that carries the model.</summary>
    public Transform m_PositionAdjuster = null!;

    /// <summary>
    /// Filled once in Setup and passed along with all three kinds of blow.
    /// </summary>
    private readonly List<float> m_AttackParamBuffer = [];
    private SceneObject m_EagleObject = null!;
    private KyHeroActionEagle_IntelFreeFly m_IntelFreeFly = null!;
    private bool m_IsInvisibleTimelineEvent;
    private float m_DualAttackPowerRate, m_SoloAttackPowerRate, m_DiveAttackPowerRate;
    /// <summary>
    /// Where the special's target stood when the special began; a target that moves on does not
    /// take this point with it.
    /// </summary>
    private Vector3 m_SpecialSkillEmitPosition;

    public enum State { None, Follow, Move, NearAttack, Event }

    /// <summary>What a skill event of its clips stands for.</summary>
    private enum Blow { Dual, Solo, Dive }

    public State CurrentState { get; private set; }
    public KyBattleHeroControl? Enemy { get; private set; }
    /// <summary>
    /// Falls back to the owner, so the code for distance, height and circle works the same with or
    /// without an enemy.
    /// </summary>
    public KyBattleHeroControl Target => Enemy != null ? Enemy : Owner;

    /// <summary>Whom it was with when the owner's special began, and whom that special is aimed at.</summary>
    public KyBattleObject? TargetAsOfSpecialSkill { get; private set; }
    public KyBattleObject? SpecialSkillTarget { get; private set; }

    /// <summary>
    /// The owner and the steering have to be in place before WarpWith, because Warp reads the
    /// height of Target and moves the steering along. The growth must carry a SkillParamLink and
    /// the owner a KyHeroActionEagleControlParam, as both are read without a null check.
    /// </summary>
    public void Setup(KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth)
    {
        JoinOwner(owner);
        m_IntelFreeFly = GetComponent<KyHeroActionEagle_IntelFreeFly>()!;
        m_DualAttackPowerRate = skillParamGrowth.Skill01Param01;
        m_SoloAttackPowerRate = skillParamGrowth.Skill01Param03;
        m_SoloAttackTimeLimit = skillParamGrowth.Skill01Param04;
        m_DiveAttackPowerRate = skillParamGrowth.Skill02Param01;
        m_EnemyFollowTimeLimit = skillParamGrowth.Skill02Param02;
        m_AttackParamBuffer.AddEffect(skillParamGrowth.EffectAt(0));
        m_AttackParamBuffer.AddEffect(skillParamGrowth.EffectAt(1));
        m_AttackParamBuffer.Add(skillParamGrowth.SkillParamLink!.id);
        m_EagleObject = CreateAnimatedModel(owner.GetComponent<KyHeroActionEagleControlParam>()!.TemplateEagle, m_PositionAdjuster);
        WarpWith(owner);
        owner.Companions.Join(this);
    }

    /// <summary>
    /// Takes the flyer off its owner's list and removes the steering's agent. The scene object is
    /// left to KyHeroActionEagleControl, which destroys it after this call.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        Owner.Companions.Leave(this);
        m_IntelFreeFly.DestroyAgent();
    }

    /// <summary>
    /// A dive counts by its clip, since it can play while CurrentState is still Move or Follow.
    /// </summary>
    public bool IsAttacking() => CurrentState == State.NearAttack || IsPlaying(Hash.dive_attack);
    public bool IsEvent() => s_eventStates.AsSpan().Contains(m_animator.GetCurrentState(0).ShortNameHash);

    public void WarpAlong()
    {
        if (!Owner.Hero.IsVuvudiruStun()) WarpWith(Owner);
    }

    /// <summary>One that hunts stays where it is, unless the match is over.</summary>
    public void WarpWith(KyBattleHeroControl hero)
    {
        if (KyBattleController.IsGameResultCutting)
        {
            // Set before Warp, which then leaves out the height overhead and puts the flyer at the
            // hero's feet. Copies drop their enemy here too, without waiting for a sync record.
            CurrentState = State.Event;
            SetEnemy(null, allowRemoteUpdate: true);
            Warp(hero.Transform.Position, hero.Transform.Rotation);
        }
        else if (Enemy == null)
        {
            Warp(hero.Transform.Position, hero.Transform.Rotation);
            m_animator.SetTrigger(Hash.trg_force_idle);
        }
    }

    public void Warp(Vector3 position, Quaternion rotation)
    {
        // Callers pass a point on the ground. With a head height of 2 and an offset of 1, a warp
        // to height 0 ends at height 3.
        if (CurrentState != State.Event) position += Overhead;
        Transform.Position = position;
        Transform.Rotation = rotation;
        m_IntelFreeFly.Warp(position, rotation);
    }

    public void SpecialSkill()
    {
        TargetAsOfSpecialSkill = Target.Hero;
        // A special without a target is aimed at the owner itself, so the emit position below
        // always has an object to come from.
        SpecialSkillTarget = Owner.LastSpecialSkillTargetObj != null ? Owner.LastSpecialSkillTargetObj : Owner.Hero;
        m_SpecialSkillEmitPosition = SpecialSkillTarget.Transform.Position;
        // Asks for a sync at once, so that the copies learn the target and position of this
        // special.
        Owner.SetNeedSyncNow();
    }

    public Vector3 GetHeroSkillEmitPosition() => GetLandPosition(m_SpecialSkillEmitPosition);

    /// <summary>
    /// The ray starts 0.1 above the point, so a point lying exactly on the floor still finds it.
    /// From height 3 over a floor at 0 it starts at 3.1 and returns height 0. If nothing is hit,
    /// the point comes back unchanged.
    /// </summary>
    public static Vector3 GetLandPosition(Vector3 pos) =>
        Physics.RayCast(pos + Vector3.UnitY * 0.1f, -Vector3.UnitY, out RayHit land, DeepestLand, LayerFlag.DefaultAndStageCollider)
            ? land.Point
            : pos;

    public void GameStart(bool isFront) => AnimationGameStart(isFront);
    public void GameWin(int rank, bool isOther) => AnimationGameWin(rank);
    public void GameLose() => SceneObject.SetActive(false);

    public void AnimationGameStart(bool isFront) => PlayEvent(isFront ? "trg_game_start_front" : "trg_game_start_back");

    /// <summary>
    /// Any rank other than 1 or 2 plays the clip for third place.
    /// </summary>
    public void AnimationGameWin(int rank) =>
        PlayEvent(rank switch { 1 => "trg_game_win_1st", 2 => "trg_game_win_2nd", _ => "trg_game_win_3rd" });

    public override void SetAnimationUpdateAlways(bool isAlways)
    {
        base.SetAnimationUpdateAlways(isAlways);
        if (m_EagleObject.TryGetComponentInChildren(out SkinnedMeshRenderer? skin)) skin.UpdateWhenOffscreen = isAlways;
    }

    /// <summary>
    /// The clip's index picks both the target and the rate: 0 is Dual, 1 Solo, 2 Dive. Any other
    /// index, or a target cleared in the meantime, strikes nobody. The rates multiply, so 1.5 from
    /// the skill and 0.5 from the clip give 0.75.
    /// </summary>
    public override void SendSkill(int aIndex, float aAtkRate, int aAttr)
    {
        (KyBattleHeroControl? target, float rate) = (Blow)aIndex switch
        {
            Blow.Dual => (m_AttackTarget, m_DualAttackPowerRate),
            Blow.Solo => (m_AttackTarget, m_SoloAttackPowerRate),
            Blow.Dive => (m_DiveAttackTarget, m_DiveAttackPowerRate),
            _ => (null, 0),
        };
        if (target != null) Flight.Strike(Owner, target, rate * aAtkRate, m_AttackParamBuffer);
    }

    public override void SendCustom(string aCommand, string[] aStringParams, int[] aIntParams, float[] aFloatParams)
    {
        // Other commands leave the flag as it was, so the flyer stays hidden until "visible"
        // arrives.
        if (aCommand is "invisible" or "visible") m_IsInvisibleTimelineEvent = aCommand == "invisible";
    }

    public override void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.eagleStatus = new structure.EagleStatus
    {
        id = Owner.Hero.Id,
        position = Transform.Position.ToPosition(),
        rotationY = Transform.EulerAngles.Y,
        target = Enemy != null ? KyNetworkUtility.CreateTargetId(Enemy.Hero) : null,
        targetAsOfSpecialSkill = KyNetworkUtility.CreateTargetId(TargetAsOfSpecialSkill),
        specialSkillTarget = KyNetworkUtility.CreateTargetId(SpecialSkillTarget),
        specialSkillPosition = m_SpecialSkillEmitPosition.ToPosition(),
    };

    public override void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        // Records without a flyer's status, or with the status of another hero's flyer, are passed
        // over.
        if (syncInfo.eagleStatus is not { } status || status.id != Owner.Hero.Id) return;
        // A missing target ends the copy's hunt, while an unchanged one leaves its timers running.
        SetEnemy(ControlOf(KyBattleController.GetTargetObject(status.target)), allowRemoteUpdate: true);
        TargetAsOfSpecialSkill = KyBattleController.GetTargetObject(status.targetAsOfSpecialSkill);
        SpecialSkillTarget = KyBattleController.GetTargetObject(status.specialSkillTarget);
        Vector3 emitPosition = status.specialSkillPosition.ToVector3();
        // A NaN or infinite coordinate makes the squared length non-finite; the last good position
        // is then kept.
        if (float.IsFinite(emitPosition.LengthSquared())) m_SpecialSkillEmitPosition = emitPosition;
        Flight.CatchUp(Transform, status.position, status.rotationY, m_ForcePositionSyncDistanceThreshold);
    }

    protected override void FrameStep()
    {
        if (Owner == null) return;
        float dt = KyGameTimer.Obj.deltaTime;
        // The order matters: the state sets the destination, turning comes before moving because
        // Move flies along Forward, the speed is measured after the move, and the model is placed
        // last so that it shows this frame's position. The measured speed feeds the next frame's
        // state.
        Update_State(dt);
        Update_Rotate(dt);
        Update_Move(dt);
        Update_Velocity(dt);
        Update_Adjuster();
        UpdateAura(CurrentState == State.Event);
    }

    protected override void AfterFrameStep()
    {
        if (Owner == null) return;
        // Zero scale hides the model while the object stays active, so the frame steps go on.
        m_PositionAdjuster.LocalScale = m_IsInvisibleTimelineEvent || Flight.IsUnderSpecialCamera(Target) ? Vector3.Zero : Vector3.One;
    }

    private bool IsPlaying(int state) => m_animator.GetCurrentState(0).ShortNameHash == state;

    private void PlayEvent(string trigger)
    {
        m_animator.SetTrigger(trigger);
        // An idle trigger left over from a warp could otherwise cut the event clip short.
        m_animator.ResetTrigger(Hash.trg_force_idle);
    }

    /// <summary>The parameters and states of its animator.</summary>
    private static class Hash
    {
        /// <summary>
        /// The field names are the animator's own names, taken through nameof. Renaming a field
        /// changes its hash and breaks the link to the animator.
        /// </summary>
        public static readonly int
            bool_move = Animator.StringToHash(nameof(bool_move)),
            bool_turning = Animator.StringToHash(nameof(bool_turning)),
            bool_dual_attack = Animator.StringToHash(nameof(bool_dual_attack)),
            bool_dive_attack = Animator.StringToHash(nameof(bool_dive_attack)),
            bool_enemy_target = Animator.StringToHash(nameof(bool_enemy_target)),
            float_solo_attack_time = Animator.StringToHash(nameof(float_solo_attack_time)),
            blend_follow_move = Animator.StringToHash(nameof(blend_follow_move)),
            blend_assault_move = Animator.StringToHash(nameof(blend_assault_move)),
            trg_dive_attack = Animator.StringToHash(nameof(trg_dive_attack)),
            trg_force_idle = Animator.StringToHash(nameof(trg_force_idle)),
            flap = Animator.StringToHash(nameof(flap)),
            move = Animator.StringToHash(nameof(move)),
            turning = Animator.StringToHash(nameof(turning)),
            dive_attack = Animator.StringToHash(nameof(dive_attack));
    }
}

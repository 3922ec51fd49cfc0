/*
 * Shows what a hero's guard is doing, through its animator, a flame and smoke. CreateLooks has to
 * run first, since it builds the model on whose bones the effects hang. UpdateAnimator turns the
 * guard's own movement into a gait and copies air, turn and jump from the hero it is with, while
 * ShowReadiness switches between flame and smoke. Both are meant to be called again and again:
 * they compare with what is already shown before they start an effect or a jump. Dead and Rebirth
 * merely switch the renderers.
 */
namespace Vandrix;

// Its clips, and the signs of whether it can be lent.
public sealed partial class KyHeroActionTrunk : IAnimatorHolder, IHeroCompanion
{
    private const string LeftRoot = "Left_Root", RightRoot = "Right_Root";
    private const int SpecialEndVoices = (int)MASTER_SOUND_ID.VO_SP;

    /// <summary>A squared speed, and the seconds in which its gait follows.</summary>
    private const float Resting = 0.001f, GaitDamping = 0.1f;

    private SceneObject m_trunkObject = null!;
    private SceneObject? m_trunkEffect;
    private KyBattleFxInOutEffect? m_rechargeSmokeInOutEffect;
    /// <summary>
    /// True while the smoke is wanted, not while it fades; ShowReadiness compares with it to notice
    /// a change.
    /// </summary>
    private bool m_rechargeSmokeFade;

    /// <summary>It has gone with its fallen hero.</summary>
    public bool IsDeathVoxel { get; private set; }

    /// <summary>
    /// Covers the start and the loop, so the whole special counts, up to its end clip.
    /// </summary>
    private bool IsInSpecialClip => IsIn(Hash.SpecialSkill_Start) || IsIn(Hash.SpecialSkill_Loop);

    /// <summary>
    /// The short name's hash, without the layer, which is why it can be compared with the plain
    /// state names in Hash.
    /// </summary>
    public int GetStateHash() => m_animator.GetShownState().ShortNameHash;
    public int GetStateTagHash() => m_animator.GetShownState().TagHash;
    public bool IsDamaging() => false;
    public string? GetCurrentClipName() => m_animator.GetMostWeightedClipName();
    public bool GetAnimatorEnabled() => m_animator.Enabled;

    public void HeroAction(bool heroActionEnabled) => m_animator.SetBool(Hash.bool_hero_action, heroActionEnabled);
    /// <summary>
    /// Plays the leap whether or not it is lent. UpdateAnimator uses this one; calls through
    /// IHeroCompanion go to the guarded version below.
    /// </summary>
    public void Jump() => m_animator.SetTrigger(Hash.trg_jump);
    public void CancelJump() => m_animator.ResetTrigger(Hash.trg_jump);
    public void GameStart(bool isFront) => m_animator.SetTrigger(isFront ? "trg_ganestart_event" : "trg_gamestart_event_back");

    public void GameLose() => SceneObject.SetActive(false);

    /// <summary>
    /// Every rank other than 1 and 2 gets the third clip, 0 and 4 included.
    /// </summary>
    public void GameWin(int rank, bool isOther) =>
        m_animator.SetTrigger(rank switch { 1 => "trg_gamewin1st", 2 => "trg_gamewin2nd", _ => "trg_gamewin3rd" });

    // One that is lent to a friend leaps with him.
    void IHeroCompanion.Jump()
    {
        // A lent one ignores its owner's leap here; UpdateAnimator makes it leap with the hero it
        // stands by.
        if (IsFree) Jump();
    }

    void IHeroCompanion.CancelJump()
    {
        if (IsFree) CancelJump();
    }

    public void Dead()
    {
        SceneObject? burst = SkillFx.At(Transform.Position, Transform.Rotation, "fx_death_cube_new");
        // Any group that is not blue gets the red burst.
        if (burst != null) burst.SendTeamColor(GroupId == (int)EGroupId.Blue ? EGroupId.Blue : EGroupId.Red);
        // Only the renderers go off. The object stays active, so it can go on being placed and
        // Rebirth has just to show it again.
        YbUtility.SetRendererEnable(SceneObject, false);
        IsDeathVoxel = true;
    }

    public void Rebirth()
    {
        YbUtility.SetRendererEnable(SceneObject, true);
        IsDeathVoxel = false;
    }

    /// <summary>It speaks with its hero's voice.</summary>
    public override void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach) =>
        Owner.SendVoice(aName, aGroupId, aFlag, aBase, aIsAttach);

    private bool IsIn(int state) => GetStateHash() == state;

    private void CreateLooks(SceneObject template, bool isRight)
    {
        // Comes before the flames, because CreateOnModel searches this object for the bone.
        m_trunkObject = CreateAnimatedModel(template, Transform);
        if (m_trunkObject.TryGetComponent(out KyBattleFxTeamMaterial? material)) material.SetParam(GroupId == (int)EGroupId.Blue);
        // Each side has its own flame, bone and offset, and the right one is rolled by 90 degrees.
        // Neither is shown or hidden here; ShowReadiness does that.
        m_trunkEffect = isRight
            ? CreateOnModel("fx_tm00_trunk_02_fire", RightRoot, new Vector3(-0.3f, 0, 0), roll: 90, selfManage: true)
            : CreateOnModel("fx_tm00_trunk_01_fire", LeftRoot, new Vector3(-0.3f, -0.15f, -0.08f), roll: 0, selfManage: true);
        if (m_trunkEffect != null) m_trunkEffect.SendTeamColor((EGroupId)GroupColorId, Owner.UserId);
    }

    private SceneObject? CreateOnModel(string name, string bone, Vector3 offset, float roll, bool selfManage)
    {
        Transform? parent = m_trunkObject.Transform.FindDeepChild(bone);
        // A model without the bone simply gets no effect, so callers must reckon with null.
        if (parent == null) return null;
        return KyBattleFactory.CreateEffect(name, offset, Maths.Euler(0, 0, roll), Vector3.One, 1, parent, aIsLocal: true, selfManage);
    }

    private void ShowReadiness(bool isReady)
    {
        // Dark during the opening clip even when it could be lent.
        bool isLit = isReady && !IsIn(Hash.GameStart_Event);
        // Switched only on a change, not set anew in each call.
        if (m_trunkEffect != null && m_trunkEffect.ActiveSelf != isLit) m_trunkEffect.SetActive(isLit);
        // With a fallen hero there is no smoke either, so a guard that is not ready then shows
        // neither sign.
        bool smokes = !isReady && !Owner.IsDead;
        // Without this return every call would create another smoke effect. Past it, the change to
        // true makes one and the change to false plays it out.
        if (smokes == m_rechargeSmokeFade) return;
        m_rechargeSmokeFade = smokes;
        if (smokes) CreateRechargeEffect();
        else if (m_rechargeSmokeInOutEffect != null) m_rechargeSmokeInOutEffect.PlayOut(true, 0, false);
    }

    private void CreateRechargeEffect()
    {
        // Makes a new effect for each recharge and keeps the latest, so that ShowReadiness can
        // play out the right one.
        m_rechargeSmokeInOutEffect = CreateOnModel("fx_tm00_trunk_smoke", RightRoot, new Vector3(-0.5f, 0, 0), roll: 90, selfManage: false)
            .Part<KyBattleFxInOutEffect>();
        if (m_rechargeSmokeInOutEffect != null) m_rechargeSmokeInOutEffect.PlayIn(true);
    }

    private void UpdateAnimator(float dt)
    {
        // The step is a divisor below, and in a paused frame the last gait should stand.
        if (dt <= 0) return;
        // Velocity in the guard's own axes, taken from the place it had before this frame's move.
        // UpdateTrunkPos must therefore have run already. Moving 0.1 along its own Z in 0.02 s
        // gives a Z of 5.
        Vector3 velocity = Vector3.Transform((Transform.Position - m_prePosition) / dt, Quaternion.Inverse(Transform.Rotation));
        bool isMoving = velocity.LengthSquared() > Resting;
        // Speeds below about 0.03 count as standing, as the limit is squared. Zero is still fed
        // through the damping, so the gait dies away and does not snap.
        if (!isMoving) velocity = Vector3.Zero;
        // Turn, air and leap come from the hero it is with, but death below comes from its owner.
        KyBattleHero followed = Target.Hero;
        m_animator.SetBool(Hash.bool_move, isMoving);
        m_animator.SetFloat(Hash.move_front, velocity.Z, GaitDamping, dt);
        m_animator.SetFloat(Hash.move_side, -velocity.X, GaitDamping, dt);
        m_animator.SetFloat(Hash.move_speed, velocity.Length(), GaitDamping, dt);
        m_animator.SetFloat(Hash.move_turn, followed.move_turn, GaitDamping, dt);
        m_animator.SetBool(Hash.bool_air, followed.IsAir());
        m_animator.SetBool(Hash.bool_dead, Owner.Hero.IsDeading());
        // 0 at its owner's side, 1 when lent.
        m_animator.SetFloat(Hash.param_mode_change, Target == Owner ? 0 : 1);
        // The test for the Jump state keeps the trigger from being set again throughout the hero's
        // leap.
        if (followed.IsJump() && !IsIn(Hash.Jump)) Jump();
    }

    /// <summary>The parameters and states of its animator, which are called like a hero's.</summary>
    private static class Hash
    {
        /// <summary>
        /// Each hash is made from the field's own name, so renaming a field cuts its link to the
        /// animator. The values are computed once, when the class is first used.
        /// </summary>
        public static readonly int
            move_front = Animator.StringToHash(nameof(move_front)),
            move_side = Animator.StringToHash(nameof(move_side)),
            move_turn = Animator.StringToHash(nameof(move_turn)),
            move_speed = Animator.StringToHash(nameof(move_speed)),
            param_mode_change = Animator.StringToHash(nameof(param_mode_change)),
            bool_move = Animator.StringToHash(nameof(bool_move)),
            bool_air = Animator.StringToHash(nameof(bool_air)),
            bool_dead = Animator.StringToHash(nameof(bool_dead)),
            bool_hero_action = Animator.StringToHash(nameof(bool_hero_action)),
            trg_jump = Animator.StringToHash(nameof(trg_jump)),
            trg_hero_action_after = Animator.StringToHash(nameof(trg_hero_action_after)),
            trg_hero_action_guard = Animator.StringToHash(nameof(trg_hero_action_guard)),
            trg_hero_action_end = Animator.StringToHash(nameof(trg_hero_action_end)),
            trg_sp_skill = Animator.StringToHash(nameof(trg_sp_skill)),
            trg_sp_skill_end = Animator.StringToHash(nameof(trg_sp_skill_end)),
            Jump = Animator.StringToHash(nameof(Jump)),
            HeroActionAfter = Animator.StringToHash(nameof(HeroActionAfter)),
            HeroActionGuard = Animator.StringToHash(nameof(HeroActionGuard)),
            HeroActionEnd = Animator.StringToHash(nameof(HeroActionEnd)),
            SpecialSkill_Start = Animator.StringToHash(nameof(SpecialSkill_Start)),
            SpecialSkill_Loop = Animator.StringToHash(nameof(SpecialSkill_Loop)),
            GameStart_Event = Animator.StringToHash(nameof(GameStart_Event));
    }
}

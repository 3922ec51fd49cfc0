/*
 * Initialize makes the pod's model, reads its skill rows and only then lets the frame steps run.
 * Each frame first follows the owner's fall, return or special, then works, moves and turns, so
 * that a change of mode takes effect in the same frame. The mode itself is kept in the animator's
 * integer, and ChangeMode is the one place that writes it. The owner's client raises syncCounter
 * with its choices, PrepareSync sends them, and ApplySync takes over only what has a higher count
 * than its own.
 */
namespace Vandrix;

/// <summary>
/// Leads the pod that hovers beside its hero and shoots, repairs or slashes. The owner's client chooses its mode and its target;
/// every client lets it work.
/// </summary>
public sealed partial class KyBattleHeroPdControl : Component, ISynchronizableHeroComponent
{
    /// <summary>In radians: the most that it turns in a frame.</summary>
    private const float ROTY_LIMIT = 5 * Maths.DegreesToRadians;

    private static readonly int s_modeHash = Animator.StringToHash("Mode");
    /// <summary>
    /// In the order of the modes' numbers. "Other" has none; LeaveWork sets its trigger by name.
    /// </summary>
    private static readonly string[] s_modeTriggers = ["TrgTransGatling", "TrgTransRepair", "TrgTransBlade"];

    /// <summary>
    /// Filled anew and handed out again by each PrepareSync, so what it holds is good only until
    /// the next call.
    /// </summary>
    private readonly structure.PodStatus m_status = new();
    private readonly structure.Target m_toldTarget = new();

    /// <summary>The rows of the three working modes, by their numbers: the passive's own and the two after it.</summary>
    private readonly StrikeRow[] m_skills = new StrikeRow[3];
    private KyBattleHeroControl owner = null!;
    private SceneObject pdObject = null!;
    private Animator animator = null!;
    private KyBattleFxHeroExecSkillAura? skillAura;
    private SphereCollider collider = null!;
    private Vector3 HSPositionOffset, RespwanPositionOffset, currentModeTargetPosition, modeChangeStartPosition;
    private float modeChangePositionMoveTime = 0.5f, updateMoveTimer;
    private bool isInited, isDead, isSpecialSkill, isReswapn;
    /// <summary>
    /// The mode to go back to after "Other".
    /// </summary>
    private Mode lastModeBeforeOtherMode;

    /// <summary>Counts the owner's changes of mode and target.</summary>
    private int syncCounter;

    /// <summary>In "Other" it follows its owner's fall, return or special.</summary>
    public enum Mode { Gatling = 0, Repair = 1, Blade = 2, Other = 3 }

    public Mode CurrentMode => (Mode)animator.GetInteger(s_modeHash);

    private KyBattleHero Hero => owner.Hero;
    private Transform Pod => pdObject.Transform;

    public void Initialize(KyBattleHeroControl heroControl, KyBattleSkillN9PodSetting setting, int heroVariation)
    {
        owner = heroControl;
        owner.PdControl = this;
        pdObject = Copy(setting.podPrefab!, Transform.Position, Transform.Rotation, Transform);
        // Has to come before PlaceIn and the radius, which both read the rows.
        ReadSkills();
        // Start and target are the same place, so Move keeps the pod still until the first change
        // of mode.
        Pod.LocalPosition = currentModeTargetPosition = modeChangeStartPosition = PlaceIn(Mode.Gatling);

        animator = pdObject.GetComponent<Animator>()!;
        m_heroAnim = pdObject.GetComponent<KyBattleHeroAnimation>()!;
        m_heroAnim.SetEventReciver(this);
        m_effect = pdObject.GetComponent<KyBattleHeroEffect>()!;
        m_effect.SetupInfo(owner, (EGroupId)Hero.GroupId, isSubHero: false);
        skillAura = KyBattleFxSetupper.AddAuraOf(owner, SceneObject);

        collider = SceneObject.AddComponent<SphereCollider>();
        collider.IsTrigger = true;
        collider.Radius = SkillOf(Mode.Gatling).Growth.AreaRange;
        SceneObject.Layer = LayerId.BattleArea;
        SceneObject.Tag = "BattleArea/N9PodAttackArea";
        CreateUniqueEffects(setting, heroVariation);
        // Set before Synchronize, because ApplySync ignores whatever arrives while it is false.
        isInited = true;
        owner.Equipment.Synchronize(this);
    }

    /// <summary>The player's switch to the next of the three modes.</summary>
    public void ModeChange()
    {
        if (!isInited || !owner.IsLocalPlayer || CurrentMode == Mode.Other) return;

        // Goes round: 0, 1, 2 and back to 0.
        ChangeMode(CurrentMode == Mode.Blade ? Mode.Gatling : CurrentMode + 1);
        syncCounter++;
    }

    public bool IsIdle() => IsIn(s_idleHash) || IsIn(s_bladeHash);

    public void PrepareSync(structure.SyncHeroInfo syncInfo)
    {
        m_status.id = Hero.Id;
        m_status.syncCounter = syncCounter;
        m_status.status = (int)CurrentMode;
        if (gatlingTarget != null) (m_toldTarget.type, m_toldTarget.id) = ((int)gatlingTarget.Hero.m_Type, gatlingTarget.Hero.Id);
        // Without a target null is sent, so the last one's type and id, still in m_toldTarget, do
        // not go out.
        m_status.gatlingModeTarget = gatlingTarget != null ? m_toldTarget : null;
        syncInfo.podStatus = m_status;
    }

    /// <summary>A copy enters and leaves "Other" by its own hero's state alone.</summary>
    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (!isInited || owner.IsLocalPlayer || syncInfo.podStatus is not { } told || told.id != Hero.Id) return;

        var mode = (Mode)told.status;
        // With a count of 4, a told 4 is old news and a 5 is taken. In "Other" the count is left
        // alone too, so news that arrives then is still new once the copy is back at work.
        if (told.syncCounter <= syncCounter || CurrentMode == Mode.Other || mode is < Mode.Gatling or > Mode.Blade) return;

        syncCounter = told.syncCounter;
        // An unchanged mode is left alone, since ChangeMode would start the move, the work timer
        // and the trigger over; often only the target is new.
        if (mode != CurrentMode) ChangeMode(mode);
        gatlingTarget = told.gatlingModeTarget is { } target ? KyBattleController.GetPlayerHero(target.id) : null;
    }

    protected override void FrameStep()
    {
        if (!isInited) return;

        if (skillAura != null && owner.BattlePlayer.m_battlePlayerSkillGauge.GetFillRatio() >= 1) skillAura.StartAura(false);
        else if (skillAura != null) skillAura.EndAura(false);
        FollowOwnersState();
        Work();
        Move();
        Turn();
    }

    protected override void FixedStep()
    {
        // Whoever has left the sphere drops out this way, as nothing removes a single hero.
        enterdList.Clear();

        // A stop of time moves everything below the hero's model to other layers.
        if (isInited && SceneObject.Layer != LayerId.BattleArea) SceneObject.Layer = LayerId.BattleArea;
    }

    /// <summary>
    /// Only for the three working modes; "Other" would lie beyond the array.
    /// </summary>
    private StrikeRow SkillOf(Mode mode) => m_skills[(int)mode];
    private bool IsIn(int stateHash) => animator.GetCurrentState(0).ShortNameHash == stateHash;

    private void ReadSkills()
    {
        int id = owner.PassiveSkillId;
        for (int i = 0; i < m_skills.Length; i++) m_skills[i] = StrikeRow.Of(owner, id + i, type: KySkillParamGrowth.Type.HeroPassive);
        // With a passive of 100, rows 100 to 102 are the modes', 103 holds the place during a
        // special and 104 the one during a return. A missing row gives no offset.
        HSPositionOffset = PlaceInRow(id + 3);
        RespwanPositionOffset = PlaceInRow(id + 4);

        static Vector3 PlaceInRow(int rowId) => KyMasterDataCardSkill.Instance.GetRecordById(rowId) is { } row
            ? new Vector3(row.skill_type3_param1_max, row.skill_type3_param2_max, row.skill_type3_param3)
            : Vector3.Zero;
    }

    private Vector3 PlaceIn(Mode mode)
    {
        // Reads the flags of the owner's state, so FollowOwnersState has to set them before it
        // changes the mode. A fallen owner has neither flag, which leaves the pod at the zero
        // offset.
        if (mode == Mode.Other) return isSpecialSkill ? HSPositionOffset : isReswapn ? RespwanPositionOffset : Vector3.Zero;

        KySkillParamGrowth skill = SkillOf(mode).Growth;
        return new Vector3(skill.Skill03Param01, skill.Skill03Param02, skill.Skill03Param03);
    }

    private void FollowOwnersState()
    {
        // A fall or its end goes before the end of a return, and that before a special; one change
        // is handled a frame.
        if (isDead != Hero.IsDeading())
        {
            isDead = !isDead;
            // The end of the fall opens the return, which lasts until the hero is no longer
            // respawning; only then does the pod work again.
            isReswapn = !isDead;
            isSpecialSkill = false;
            LeaveWork(isDead ? "TrgDead" : "TrgRespawn");
        }
        else if (isReswapn && !Hero.IsRespawning())
        {
            isReswapn = false;
            ResumeWork();
        }
        else if (!isDead && !isReswapn && isSpecialSkill != Hero.IsSpecialAttaking())
        {
            isSpecialSkill = !isSpecialSkill;
            if (isSpecialSkill) LeaveWork("TrgSpecialSkill");
            else ResumeWork();
        }
    }

    private void LeaveWork(string trigger)
    {
        // "Other" is not noted: a hero that falls during its special still gets back the mode from
        // before the special.
        if (CurrentMode != Mode.Other) lastModeBeforeOtherMode = CurrentMode;
        ChangeMode(Mode.Other);
        animator.SetTrigger(trigger);
    }

    private void ResumeWork()
    {
        ChangeMode(lastModeBeforeOtherMode);
        // The higher count makes the copies take the owner's mode and target again, which they
        // ignored during "Other".
        if (owner.IsLocalPlayer) syncCounter++;
    }

    private void ChangeMode(Mode mode)
    {
        // Starts from where the pod is now, so a change in the middle of a move makes no jump.
        modeChangeStartPosition = Pod.LocalPosition;
        currentModeTargetPosition = PlaceIn(mode);
        // A move time of 0 stays for "Other", which puts the pod in its new place at once.
        modeChangePositionMoveTime = updateMoveTimer = m_workTimer = 0;
        animator.SetInteger(s_modeHash, (int)mode);
        if (mode == Mode.Other) return;

        animator.SetTrigger(s_modeTriggers[(int)mode]);
        modeChangePositionMoveTime = SkillOf(mode).Growth.Skill03Param04;
        // Repairing looks for nobody in the sphere, so its radius stays as it was.
        if (mode == Mode.Repair) return;

        collider.Radius = SkillOf(mode).Growth.AreaRange;
        // These were found with the old radius; the next physics step lists them anew.
        enterdList.Clear();
    }

    private void Move()
    {
        updateMoveTimer += KyGameTimer.Game.deltaTime;
        // After 0.2 of 0.5 seconds the pod is 0.4 of the way. A move time of 0 fails the
        // comparison, so nothing is divided by it.
        Pod.LocalPosition = updateMoveTimer < modeChangePositionMoveTime
            ? Maths.Lerp(modeChangeStartPosition, currentModeTargetPosition, updateMoveTimer / modeChangePositionMoveTime)
            : currentModeTargetPosition;
    }

    private void Turn()
    {
        // The height is taken out so that the pod turns without tilting towards its target.
        Vector3 way = gatlingTarget != null ? (gatlingTarget.Transform.Position - Pod.Position) with { Y = 0 } : Hero.Transform.Forward;
        // A target straight above or below gives no direction, and the pod keeps its own. The
        // limit is per frame, whatever the frame's length: a quarter turn takes 18 frames.
        if (way != Vector3.Zero) Pod.Rotation = Maths.LookRotation(Maths.RotateTowards(Pod.Forward, way.Normalized(), ROTY_LIMIT, 0));
    }
}

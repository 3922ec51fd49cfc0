/*
 * Drives the figure by the states of its animator. SetUp readies body, tracking and hit area but
 * holds the figure still; in the start state AfterFrameStep pins it to its owner, and entering the
 * loop state sets it off. A hero met by the HitArea leads to Fire, which triggers the end and
 * tells the other clients; the end states clear up the effect and the range. Clip events fill
 * m_trigSpecialSkills, and onUpdate turns them into a strike. Each record in the sync data is
 * found by m_objId.
 */
using battle;

namespace Vandrix;

/// <summary>The figure that rises beside its hero, stalks the nearest enemy and strikes by the events of its own clips.</summary>
/// <remarks>Without a set-up it only keeps its hero company, at a win or a respawn.</remarks>
public sealed partial class KyBattleSkillLayerStand : KyBattleObject, ISynchronizableHeroComponent
{
    /// <summary>The end that it plays when it has reached somebody.</summary>
    private const int EndAtTarget = 1;

    /// <summary>
    /// Short name hashes, as GetStateHash returns them; the names must match the states in the
    /// animator.
    /// </summary>
    private static readonly int StartHash = Animator.StringToHash("SpecialSkill_Start");
    private static readonly int LoopHash = Animator.StringToHash("SpecialSkill_Loop");
    private static readonly int End01Hash = Animator.StringToHash("SpecialSkill_End01");
    private static readonly int EndHash = Animator.StringToHash("SpecialSkill_End");
    private static readonly int RespawnHash = Animator.StringToHash("Respawn");

    [TemplateField(Required = true)] public KyBattleHeroAnimation m_battleHeroAnimation = null!;
    [TemplateField(Required = true)] public KyBattleHeroEffect m_HeroEffect = null!;
    [TemplateField(Required = true)] public KyBattleSkillTracking m_tracking = null!;

    private readonly List<HeroSkillTrig> m_trigSpecialSkills = [];
    private readonly structure.LayerHSState m_layerStateCache = new();
    /// <summary>
    /// Null until SetUp. A figure that only keeps company never gets one, hence the tests for null.
    /// </summary>
    private KyBattleHeroControl m_owner = null!;
    private KySkillParamGrowth m_skillParamGrowth = null!;
    private KyBattleSkillRange? m_skillRangeLink;
    private RigidBody m_rigidbody = null!;
    /// <summary>
    /// Created to be managed from here, so Enter has to destroy it.
    /// </summary>
    private SceneObject? m_moveingEffect;
    /// <summary>
    /// m_preStateHash is the state last seen by AfterFrameStep. HitArea reads it too.
    /// </summary>
    private int m_objId, m_preStateHash;

    public int ObjId => m_objId;
    public Animator standAnimator => m_battleHeroAnimation.AnimatorLink;

    /// <param name="parameter">seconds of stalking; speed; the radius at which it has reached somebody</param>
    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth, KySkillParamGrowth.Parameter parameter, int objId,
        KyBattleSkillRange skillRangeLink, RigidBody rigidbody)
    {
        m_owner = owner;
        m_skillParamGrowth = skillParamGrowth;
        m_layerStateCache.id = m_objId = objId;
        m_skillRangeLink = skillRangeLink;
        // Needed before GetNearPlayer is called below, because IsPrey compares groups.
        m_GroupId = owner.Hero.GroupId;
        m_GroupColorId = owner.Hero.GroupColorId;

        m_rigidbody = rigidbody;
        rigidbody.UseGravity = false;
        rigidbody.Velocity = Vector3.Zero;
        // Kinematic until SetOff: the tracking leaves such a body alone, so AfterFrameStep can
        // place it.
        rigidbody.IsKinematic = true;
        rigidbody.Interpolation = BodyInterpolation.Extrapolate;
        rigidbody.Detection = BodyDetection.ContinuousDynamic;

        m_HeroEffect.SetupInfo(owner, (EGroupId)GroupId, isSubHero: true);
        // Starts stopped; SetOff releases it. trg_sp_end and ReTarget are handed over as
        // callbacks.
        m_tracking.SetUp(owner, skillParamGrowth, GetNearPlayer(), trackingTime: parameter.param1, maxSpeed: parameter.param2, rigidbody,
            trg_sp_end, stopTracking: true, trackStartVoice: false, ReTarget);
        m_battleHeroAnimation.SetEventReciver(this);
        // The same radius then scales the range: with a param3 of 1 and an AreaRange of 4 the
        // scale is 0.25.
        CreateHitArea(radius: parameter.param3);
        // The row's range is that of its blow; the figure goes on until it is much nearer.
        skillRangeLink.UpdateRangeScale(parameter.param3 / skillParamGrowth.AreaRange, 0);
        // Has PrepareSync and ApplySync called with the owner's data; DestructionStep undoes it.
        owner.Equipment.Synchronize(this);
    }

    public void Win1Effect() => standAnimator.SetTrigger(KyBattleHeroBase.trg_gamewin1stHash);
    public void RespawnEffect() => standAnimator.SetTrigger(KyBattleHeroBase.trg_respawnHash);

    public void RemoteFire()
    {
        // The mode is set before the trigger, so that the transition finds it when it fires.
        standAnimator.SetInteger(Animator.StringToHash("param_sp_end_mode"), EndAtTarget);
        trg_sp_end();
        m_tracking.SetStopTracking(true);
    }

    /// <summary>Only the client that runs the target decides that it is reached.</summary>
    public void Fire(KyBattleObject target)
    {
        KyBattleHeroControl? reached = KyBattleUtility.ControlOf(target);
        // The hit area works on each client, so without this test several would announce the same
        // hit.
        if (reached == null || !reached.IsLocalPlayer) return;
        // Acts here at once, without waiting for the message that makes the others do the same.
        RemoteFire();
        Vector3 here = Transform.Position;
        KyNetworkController.SendActionSkillLayerFire(TARGET_TYPE.PLAYER, m_owner.Hero.Id, here, here, reached.UserId, 0, m_objId);
    }

    public void RemoteReTarget(KyBattleObject? target) => m_tracking.SetNewTarget(target);

    /// <summary>Of equally near enemies the first.</summary>
    public KyBattleObject? GetNearPlayer()
    {
        // Squared distances do for comparing: of 9, 4 and 4 the second hero wins. Without any prey
        // the result is null.
        KyBattleObject? nearest = null;
        float shortest = float.MaxValue;
        foreach (KyBattleHeroControl other in KyBattleController.GetAllPlayer())
        {
            float distance = Vector3.DistanceSquared(other.Transform.Position, Transform.Position);
            if (IsPrey(other.Hero) && distance < shortest) (nearest, shortest) = (other.Hero, distance);
        }
        return nearest;
    }

    public void PrepareSync(structure.SyncHeroInfo syncInfo)
    {
        m_layerStateCache.time = m_tracking.GetTrackingTimer();
        m_layerStateCache.position = Transform.Position.ToPosition();
        // The list may still hold the cache from an earlier call. Its new values are then already
        // in it, and adding it again would double the record.
        if (RecordIn(syncInfo) is null) syncInfo.layerHSState.Add(m_layerStateCache);
    }

    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        // No record for this figure, or one without a position, leaves the tracking as it is.
        if (RecordIn(syncInfo) is not { position: not null } told) return;
        m_tracking.UpdateRemotePos(told.position.ToVector3());
        m_tracking.UpdateRemoteTrackingTimer(told.time);
    }

    protected override void onUpdate()
    {
        if (m_owner == null) return;
        if (m_trigSpecialSkills.Count > 0) Strike();
        if (KyBattleController.IsGameEnded && m_skillRangeLink != null) m_skillRangeLink.SkillDestroy();
    }

    protected override void AfterFrameStep()
    {
        int state = GetStateHash();
        if (state != m_preStateHash)
        {
            // Leave also runs without an owner, because it is what removes a company figure after
            // its respawn clip. Enter needs what SetUp provides.
            Leave(m_preStateHash);
            m_preStateHash = state;
            if (m_owner != null) Enter(state);
        }
        if (state != StartHash || m_owner == null) return;
        // Done after the frame step, so that the figure takes up where its owner has moved in this
        // frame.
        m_rigidbody.Transform.Position = m_owner.Transform.Position;
        m_rigidbody.Transform.Rotation = m_owner.Transform.Rotation;
    }

    protected override void DestructionStep()
    {
        if (m_owner != null) m_owner.Equipment.Unsynchronize(this);
        base.DestructionStep();
    }

    private void trg_sp_end() => standAnimator.SetTrigger(Animator.StringToHash("trg_sp_end"));

    private bool IsPrey(KyBattleObject other) => other.GroupId != GroupId && !other.IsHide() && !other.IsDead() && !other.IsInvisible();

    private structure.LayerHSState? RecordIn(structure.SyncHeroInfo syncInfo)
    {
        foreach (structure.LayerHSState record in syncInfo.layerHSState)
            if (record.id == m_objId) return record;
        return null;
    }

    private void CreateHitArea(float radius)
    {
        // A trigger, so it reports contacts without pushing. With the centre at half the height, a
        // hero 1.8 tall gets a capsule from 0 to 1.8 above the figure's feet.
        var area = new SceneObject("LayerHitArea") { Layer = LayerId.Attack };
        area.Transform.SetParent(Transform, keepWorldPlacement: false);
        var capsule = area.AddComponent<CapsuleCollider>();
        capsule.IsTrigger = true;
        capsule.Height = m_owner.Hero.Height;
        capsule.Radius = radius;
        capsule.Center = Vector3.UnitY * (capsule.Height / 2);
        area.AddComponent<HitArea>().Figure = this;
    }

    private void ReTarget()
    {
        // Only the owner's client chooses; the others get the choice by message, through
        // RemoteReTarget.
        if (!m_owner.IsLocalPlayer) return;
        KyBattleObject? prey = GetNearPlayer();
        // The nearest one may be lost as well, frame after frame; that is no news.
        if (prey != null && prey != m_tracking.Target)
        {
            Vector3 there = prey.Transform.Position;
            KyNetworkController.SendActionSkillLayerReTarget(prey.m_Type, prey.Id, there, there, m_owner.UserId, 0, m_objId);
        }
        RemoteReTarget(prey);
    }

    private void Strike()
    {
        KySkillParamGrowth special = m_skillParamGrowth;
        // Searched from the owner and along the owner's view, not from where the figure stands.
        List<KyBattleObject> targets =
            m_owner.Search.GetSkillAttackRangeObject(special, m_owner.Transform.Forward, special.SkillParamLink!.target);
        KyBattleController.NotifySpecialAttack(m_owner, special, m_owner.IncreaseAttackCount(), targets, this, m_trigSpecialSkills);
        // Cleared after the call has had the list; otherwise the same triggers would strike again
        // in the next frame.
        m_trigSpecialSkills.Clear();
    }

    private void Enter(int state)
    {
        if (state == LoopHash) SetOff();
        else if (state == End01Hash) Destroy(m_moveingEffect);
        else if (state == EndHash && m_skillRangeLink != null) m_skillRangeLink.SkillDestroy();
    }

    private void Leave(int state)
    {
        // Whatever ends the loop, be it a hit or time, the stalking ends with it.
        if (state == LoopHash) m_tracking.SetStopTracking(true);
        else if (state == RespawnHash) Destroy(SceneObject);
    }

    private void SetOff()
    {
        // Move steers only a body that is not kinematic, so both this and the release below are
        // needed.
        m_rigidbody.IsKinematic = false;
        m_tracking.SetStopTracking(false);
        Transform? spine = m_battleHeroAnimation.FindTransform("Character1_Spine");
        // Skips only the effect: the figure stalks without it, and a second loop keeps the one it
        // has.
        if (m_moveingEffect != null || spine == null) return;
        m_moveingEffect = KyBattleFactory.CreateEffect(
            "fx_la00_special_07", spine.Position, Transform.Rotation, Transform.LocalScale, 1, spine, selfManage: true);
        m_moveingEffect.DressFor(m_owner);
    }

    /// <summary>Tells the figure whom it has reached on its way.</summary>
    private sealed class HitArea : KyBattleSkillFieldBase<KyBattleHero, bool>
    {
        public KyBattleSkillLayerStand Figure { get; set; } = null!;

        protected override bool IsValidTarget(KyBattleHero targetObject) =>
            Figure.m_preStateHash == LoopHash && Figure.IsPrey(targetObject);
        protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper) => Figure.Fire(targetObjectWrapper.TargetObject);
    }
}

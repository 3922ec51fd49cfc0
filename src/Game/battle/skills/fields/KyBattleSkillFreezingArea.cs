/*
 * Lays a trail of round freezing patches for the length of a hero's skill and freezes the enemies
 * who touch it. SetUp must come first; FreezeStart then switches the laying on, and FrameStep
 * renews freezes, ages patches and lays new ones until SkillEnd. Every patch carries a
 * HitCheckFreezingArea that reports to EnterEnemy and ExitEnemy, which keep one shared list of the
 * enemies inside. Spent patches move from the active list to a stack and are laid again from
 * there.
 */
using System.Collections;

namespace Vandrix;

/// <summary>A hero's trail of round patches. An enemy in any of them is frozen, and again six times a second while it stays.</summary>
public sealed class KyBattleSkillFreezingArea : Component
{
    /// <summary>
    /// The first is a squared distance: more than 30 units in one frame (30 * 30 = 900) counts as a
    /// jump. The second is in seconds.
    /// </summary>
    private const float WARP_THRESHOLD_SQR = 900, m_stopMoveEffectTime = 3.5f;
    /// <summary>
    /// The squared speed of 0.5 is a speed of about 0.71; anything slower counts as standing.
    /// </summary>
    private const float RenewalInterval = 1 / 6f, StandingSpeedSquared = 0.5f, SoundFade = 0.5f;
    private const float ProbeLift = 0.1f, DeepestFloor = 50;

    private readonly Stack<FreezingArea> m_cacheFreezingArea = [];
    private readonly List<FreezingArea> m_activeFreezingArea = [];
    /// <summary>
    /// An enemy is listed once, however many patches it touches, so overlapping patches do not
    /// freeze it more often.
    /// </summary>
    private readonly List<KyBattleHeroControl> m_enteringFreezingEnemy = [];
    private KyBattleHeroControl m_owner = null!;
    private KySkillParamGrowth m_skillParamGrowth = null!;
    private float m_skillTime, m_freezingAreaSetRate, m_freezingAreaLifeTime;
    private float m_freezingAttackTimer, m_skillTimer, m_skillSetTimer, m_lastEffectTime;
    private bool m_enable;
    private Vector3 m_prePos;
    private SceneObject? m_goPlace;
    private int m_skillSeId = KyAudioManager.NoSe;
    private List<float> m_paramList = [];
    private ParticleSystem[] m_freezingEffectParticleSystems = [];

    private KyBattleHero Hero => m_owner.Hero;

    /// <exception cref="InvalidOperationException">the skill's area is no circle; the component then never lays a trail</exception>
    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth, float skillTime, float freezingAreaSetRate,
        float freezingAreaLifeTime, float freezingTime)
    {
        m_owner = owner;
        m_skillParamGrowth = skillParamGrowth;
        m_skillTime = skillTime;
        m_freezingAreaSetRate = freezingAreaSetRate;
        m_freezingAreaLifeTime = freezingAreaLifeTime;
        KyMasterDataCardSkillRecord record = skillParamGrowth.SkillParamLink!;
        // Thrown before m_goPlace is made. FreezeStart and FrameStep return while that is null, so
        // a refused skill stays idle.
        if (record.area_shape != (int)MASTER_HERO_ID.AREA_CIRCLE) throw new InvalidOperationException("Invalid area type.");

        m_goPlace = new SceneObject("FreezingArea");
        m_goPlace.Transform.SetParent(Transform.Parent);
        m_paramList = [];
        // Freeze hands this one list to each attack, so a later change to it would reach all
        // attacks that follow. The record id goes last.
        m_paramList.AddEffect(MASTER_CARD_ID.SKILL_FREEZE, freezingTime);
        m_paramList.AddEffect(skillParamGrowth.EffectAt(1));
        m_paramList.Add(record.id);
    }

    public void FreezeStart()
    {
        if (m_goPlace == null) return;
        m_enable = true;
        // The timer starts full, so the first frame lays a patch at once and not after a whole
        // interval.
        m_skillSetTimer = m_freezingAreaSetRate;
        m_lastEffectTime = m_freezingAttackTimer = m_skillTimer = 0;
        m_prePos = Transform.Position;
        StopFreezingEffect();

        SceneObject? trail = CreateLastingEffect("fx_ib00_special_01", Transform.Position);
        if (trail != null)
        {
            var attach = trail.GetOrAddComponent<KyAttachPosition>();
            attach.AttachTransform = Transform;
            attach.FollowParam.isFloorTracking = true;
            m_freezingEffectParticleSystems = trail.GetComponentsInChildren<ParticleSystem>();
        }
        // Without this a second start would overwrite the id of the running loop, and nothing here
        // could stop it any more.
        KyAudioManager.StopSeById(m_skillSeId);
        m_skillSeId = KyAudioManager.PlaySe3D("se_ib00_sp01", Transform.Position, isLoop: true, aBase: Transform);
    }

    /// <summary>Keeps the trail from being drawn across a jump.</summary>
    public void Warp(Vector3 prevPosition)
    {
        if (!m_enable) return;
        // Lay measures its jump from m_prePos, so moving it here keeps a jump reported from
        // outside from being handled twice.
        m_prePos = Transform.Position;
        // FrameStep ends the skill of a hero stunned in this way, so there is nothing to pause and
        // resume.
        if (!m_owner.IsVuvudiruStun())
        {
            foreach (ParticleSystem particles in m_freezingEffectParticleSystems) particles.Pause();
            StartRoutine(NextFrameReStartFreezingEffect());
        }
        ShowStopMoveEffect(prevPosition);
    }

    /// <summary>No more patches are laid; those that lie there work until their time is over.</summary>
    public void SkillEnd()
    {
        // FrameStep calls this in each frame while the hero is dead or the battle stands still;
        // the flag lets the closing effects and the fade run only once.
        if (!m_enable) return;
        m_enable = false;
        StopFreezingEffect();
        Transform? spine = Hero.HeroAnimation.FindTransform("Character1_Spine");
        if (spine != null) KyBattleFactory.CreateEffect("fx_ib00_special_09", spine.Position, spine.Rotation, Vector3.One, 1, Transform);
        ShowStopMoveEffect(Transform.Position);
        KyAudioManager.StopSeById(m_skillSeId, SoundFade);
    }

    protected override void FrameStep()
    {
        if (m_goPlace == null) return;
        // Not tied to m_enable, because patches left over after SkillEnd go on freezing.
        RenewFreezes();
        // Comes before Lay, so a hero who has just died or been stunned lays no patch in this
        // frame.
        if (!KyBattleUtility.IsBattleRunning() || m_owner.IsDead || m_owner.IsVuvudiruStun()) SkillEnd();

        float dt = KyGameTimer.Game.deltaTime;
        // Runs backwards because InactiveFreezingArea takes the patch out of this list, which
        // shifts the ones behind it.
        for (int i = m_activeFreezingArea.Count - 1; i >= 0; i--)
        {
            FreezingArea area = m_activeFreezingArea[i];
            area.freezingAreaLifeTimer -= dt;
            if (area.freezingAreaLifeTimer <= 0) InactiveFreezingArea(area);
        }
        if (m_enable) Lay(dt);
    }

    /// <summary>A hero who has lost is switched off, and takes its trail with it.</summary>
    protected override void DisablingStep()
    {
        m_enable = false;
        KyAudioManager.StopSeById(m_skillSeId);
        StopFreezingEffect();
    }

    /// <summary>
    /// m_goPlace hangs beside this object and not below it, so it has to be destroyed by hand; the
    /// patches and lasting effects are its children and go with it.
    /// </summary>
    protected override void DestructionStep() => Destroy(m_goPlace);

    /// <summary>
    /// The ray starts 0.1 above the point, so a point right on the floor still finds it, and is
    /// 50.1 long, so it reaches 50 below. Without a floor there the point itself is returned.
    /// </summary>
    private static Vector3 FloorBelow(Vector3 point) => Physics.RayCast(point + Vector3.UnitY * ProbeLift, -Vector3.UnitY,
        out RayHit floor, DeepestFloor + ProbeLift, LayerFlag.DefaultAndStageCollider, TriggerHits.Ignore) ? floor.Point : point;

    private void RenewFreezes()
    {
        // Counts unscaled time, while the patches age by the scaled game time, so a change of game
        // speed alters how long a patch lies but not the pause between renewals.
        m_freezingAttackTimer += KyGameTimer.Game.unscaledDeltaTime;
        if (m_freezingAttackTimer < RenewalInterval) return;
        // The remainder keeps the rhythm, but missed beats are dropped: a timer at 0.4 s gives one
        // renewal and carries 0.4 - 2/6 = 0.07 s over.
        m_freezingAttackTimer %= RenewalInterval;
        foreach (KyBattleHeroControl enemy in m_enteringFreezingEnemy) Freeze(enemy);
    }

    private void Freeze(KyBattleHeroControl enemy)
    {
        // An enemy that already has the freeze buff is skipped unless its IsEndingFrozenTime is
        // set. The null test is for one that is gone while still on the list.
        if (enemy == null || (enemy.Hero.IsFreezeTimeBuff && !enemy.Rule.IsEndingFrozenTime)) return;
        var attack = new AttackParam { owner = Hero, sender = Hero, attr = battle.ATK_ATTR.SKILL, param = m_paramList };
        attack.hit_pos = enemy.Hero.GetHitPosition();
        KyBattleController.NotifyAttack(m_owner, enemy.Hero, ref attack, null);
    }

    private void Lay(float dt)
    {
        m_skillTimer += dt;
        m_skillSetTimer += dt;
        // Lays at most one patch a frame and keeps the surplus. With a rate of 0.5, a timer at 1.2
        // lays one now and, left at 0.7, another in the next frame.
        if (m_skillSetTimer >= m_freezingAreaSetRate)
        {
            CreateFreezingArea(FloorBelow(Transform.Position), Transform.Rotation);
            m_skillSetTimer -= m_freezingAreaSetRate;
        }
        if (m_skillTimer >= m_skillTime) SkillEnd();
        if (Vector3.DistanceSquared(Transform.Position, m_prePos) > WARP_THRESHOLD_SQR) Warp(m_prePos);
        m_prePos = Transform.Position;

        // The trail is drawn by the way that is gone, so a hero who stands needs a puddle of its own.
        bool stands = Hero.Speed.LengthSquared() < StandingSpeedSquared;
        // Moving renews m_lastEffectTime in each frame, so a puddle needs more than 3.5 s of
        // standing. A hero who stops at 2.0 gets one just after 5.5, and the next 3.5 s later.
        if (stands && m_skillTimer <= m_lastEffectTime + m_stopMoveEffectTime) return;
        if (stands) ShowStopMoveEffect(Transform.Position);
        m_lastEffectTime = m_skillTimer;
    }

    private void CreateFreezingArea(Vector3 position, Quaternion rotation)
    {
        if (!m_cacheFreezingArea.TryPop(out FreezingArea? area)) area = NewArea();
        // Placed before it is switched on, so a used patch does not come alive at its old place.
        area.effect.Transform.Position = position;
        area.effect.Transform.Rotation = rotation;
        area.effect.SetActive(true);
        area.freezingAreaLifeTimer = m_freezingAreaLifeTime;
        m_activeFreezingArea.Add(area);
    }

    private FreezingArea NewArea()
    {
        var patch = new SceneObject("freezingArea") { Layer = LayerId.BattleArea, Tag = "BattleArea/BuffDebuffArea" };
        patch.Transform.SetParent(m_goPlace!.Transform);
        var collider = patch.AddComponent<SphereCollider>();
        // Set only here: a patch taken from the stack keeps the radius it was made with.
        collider.Radius = m_skillParamGrowth.AreaRange;
        collider.IsTrigger = true;
        var hitCheck = patch.AddComponent<HitCheckFreezingArea>();
        hitCheck.SetUp(this);
        return new FreezingArea(hitCheck, patch);
    }

    private void InactiveFreezingArea(FreezingArea freezingArea)
    {
        freezingArea.effect.SetActive(false);
        m_cacheFreezingArea.Push(freezingArea);
        m_activeFreezingArea.Remove(freezingArea);
    }

    private void EnterEnemy(KyBattleHeroControl enemy)
    {
        if (m_enteringFreezingEnemy.Contains(enemy)) return;
        m_enteringFreezingEnemy.Add(enemy);
        // Only the first patch touched freezes at once; further ones end at the test above, and
        // RenewFreezes does the rest.
        Freeze(enemy);
    }

    private void ExitEnemy(KyBattleHeroControl enemy, HitCheckFreezingArea exitArea)
    {
        // The patch being left is passed over, since it can still be in the active list. The enemy
        // is dropped only if no other active patch holds it, so leaving one of two overlapping
        // patches changes nothing.
        foreach (FreezingArea area in m_activeFreezingArea)
            if (area.hitCheckFreezingArea != exitArea && area.hitCheckFreezingArea.Contain(enemy)) return;
        m_enteringFreezingEnemy.Remove(enemy);
    }

    private void ShowStopMoveEffect(Vector3 prevPosition) => CreateLastingEffect("fx_ib00_special_06", FloorBelow(prevPosition));

    private SceneObject? CreateLastingEffect(string name, Vector3 position)
    {
        SceneObject? effect =
            KyBattleFactory.CreateEffect(name, position, Transform.Rotation, Vector3.One, 1, m_goPlace!.Transform, selfManage: true);
        effect.DressFor(m_owner);
        var life = effect.Part<KyBattleFxParticleLifeTime>();
        if (life != null) life.SetParticleLife(m_skillTime, m_freezingAreaLifeTime);
        return effect;
    }

    private void StopFreezingEffect()
    {
        foreach (ParticleSystem particles in m_freezingEffectParticleSystems)
            if (particles != null) particles.Stop();
        // With the array emptied, a restart still waiting in NextFrameReStartFreezingEffect finds
        // no particles of the ended skill to play.
        m_freezingEffectParticleSystems = [];
    }

    private IEnumerator NextFrameReStartFreezingEffect()
    {
        yield return null;
        ShowStopMoveEffect(Transform.Position);
        foreach (ParticleSystem particles in m_freezingEffectParticleSystems) particles.Play();
    }

    private sealed class FreezingArea(HitCheckFreezingArea hitCheck, SceneObject patch)
    {
        public readonly HitCheckFreezingArea hitCheckFreezingArea = hitCheck;
        public readonly SceneObject effect = patch;
        public float freezingAreaLifeTimer;
    }

    /// <summary>Tells the trail who enters and leaves one patch.</summary>
    public sealed class HitCheckFreezingArea : KyBattleSkillFieldBase<KyBattleHeroControl, bool>
    {
        private const float HeadRoom = 0.2f;

        private KyBattleSkillFreezingArea m_parentClass = null!;

        public void SetUp(KyBattleSkillFreezingArea parentClass) => m_parentClass = parentClass;

        protected override bool IsValidTarget(KyBattleHeroControl targetObject)
        {
            KyBattleHero hero = targetObject.Hero;
            if (m_parentClass == null || targetObject.IsDead || hero.IsMuteki(true)) return false;
            if (hero.GroupId == m_parentClass.Hero.GroupId || targetObject.Rule.IsEndingFrozenTime) return false;
            // Limits how far the patch may lie above the hero's position: for a height of 1.8, up
            // to 1.8 + 0.2 = 2. A hero on a floor further down is not caught, even inside the
            // sphere.
            return Transform.Position.Y - hero.Transform.Position.Y <= hero.Height + HeadRoom;
        }

        protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper) =>
            m_parentClass.EnterEnemy(targetObjectWrapper.TargetObject);

        protected override void OnObjectExit(ObjectWrapper targetObjectWrapper) =>
            m_parentClass.ExitEnemy(targetObjectWrapper.TargetObject, this);
    }
}

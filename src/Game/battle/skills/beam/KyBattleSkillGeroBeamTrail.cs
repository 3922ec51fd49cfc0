/*
 * Follows a beam by its living particles. Each frame FrameStep sorts them by distance from the
 * muzzle, sweeps a sphere between neighbours and reports the heroes found to the manager, which
 * decides on the hits. Hit effects on enemies are wound up here and run down when the manager
 * calls UpdateHitEffect. Particle collisions give the nearest wall point, which places the wall
 * effect and shrinks the range sphere at the next FrameStep. Setup must have run first; until then
 * the trail finds nothing.
 */
namespace Vandrix;

/// <summary>Finds the heroes between the particles of a beam, and shows where it strikes them or a wall.</summary>
[Requires(typeof(ParticleSystem))]
public sealed class KyBattleSkillGeroBeamTrail : Component
{
    /// <summary>The share of the way to a wall that the range's sphere covers.</summary>
    private const float RangeShare = 0.7f;

    public string HitEffectParent = "Character1_Hips", BeamHitFxName = "fx_mc00_HA_beam_hit";
    public float baseColliderScale = 1.5f, scaleOutTime = 0.2f, defaultRange = 300;
    public SphereCollider? rangeArea;

    private readonly Dictionary<KyBattleHero, KyBattleFxGeroBeamHitEffect?> hitEffectList = new(5);
    /// <summary>
    /// Bounds one cast: at most 16 hits are read for each pair of particles.
    /// </summary>
    private readonly RayHit[] raycastHitsCache = new RayHit[16];
    private readonly List<ParticleHit> particleCollisionEvents = [];
    private List<KyBattleHero> hitList = new(5), beforeHitList = new(5);
    private KyBattleSkillGeroBeamBulletManager manager = null!;
    private ParticleSystem particleSystem = null!;
    private Comparison<LivingParticle> particleSystemComparer = null!;
    private LivingParticle[] particles = [];
    private KyBattleFxGeroBeamHitEffect? wallHitFx;
    private Vector3 wallHitPosition, m_muzzle;
    /// <summary>
    /// needsUpdateRange tells that wallHitPosition was set since the last FrameStep; without it
    /// that point is stale.
    /// </summary>
    private bool isInitialized, needsUpdateRange;

    public float ScaleOutTime => scaleOutTime;
    public SphereCollider? RangeArea => rangeArea;

    private bool IsShooting => isInitialized && manager != null && manager.IsShooting;

    /// <summary>Its particles lie in the world, and fly as fast and as far as the action's row says.</summary>
    public void Initialize(KyBattleSkillGeroBeamBulletManager manager)
    {
        this.manager = manager;
        particleSystem = GetComponent<ParticleSystem>()!;
        particleSystem.StartSpeed = manager.BulletSpeed;
        // A range of 30 at speed 60 gives a life of 0.5 seconds. A speed of zero leaves the
        // lifetime as it was, which avoids the division.
        if (manager.BulletSpeed > 0) particleSystem.StartLifetime = manager.Range / manager.BulletSpeed;
        if (rangeArea != null) rangeArea.Radius = defaultRange;
        // Farthest first, since b is compared with a. Squared distances give the same order as
        // real ones.
        particleSystemComparer = (a, b) => FromMuzzle(b.Position).CompareTo(FromMuzzle(a.Position));
        isInitialized = true;
    }

    /// <summary>
    /// A later call changes nothing: the first manager and its values stay.
    /// </summary>
    public void Setup(KyBattleSkillGeroBeamBulletManager manager)
    {
        if (!isInitialized) Initialize(manager);
    }

    public void CreateOrEnableHitEffect(KyBattleHero hero)
    {
        // A null is stored as well, so an effect that could not be made is not tried again for
        // this hero.
        if (!hitEffectList.TryGetValue(hero, out KyBattleFxGeroBeamHitEffect? effect))
            hitEffectList[hero] = effect = Dress(SkillFx.Under(hero.m_heroAnim.FindTransform(HitEffectParent), BeamHitFxName));
        Refresh(effect);
    }

    public void DisableHitEffect(KyBattleHero hero) => Hide(hitEffectList.GetValueOrDefault(hero));

    public void DisableHitEffectAll()
    {
        foreach (KyBattleFxGeroBeamHitEffect? effect in hitEffectList.Values) Hide(effect);
        Hide(wallHitFx);
    }

    public void UpdateHitEffect()
    {
        foreach (KyBattleFxGeroBeamHitEffect? effect in hitEffectList.Values)
            if (effect != null) effect.UpdateTimer(Time.Delta);
        if (wallHitFx != null) wallHitFx.UpdateTimer(Time.Delta);
    }

    protected override void FrameStep()
    {
        (beforeHitList, hitList) = (hitList, beforeHitList);
        // After the swap this list holds the heroes of two frames ago; those of the last frame are
        // in beforeHitList.
        hitList.Clear();
        if (IsShooting) FindHeroes();
        // Friends are reported to the manager as well, but show no effect.
        foreach (KyBattleHero hero in hitList)
            if (hero.GroupId != manager.Owner.Hero.GroupId) CreateOrEnableHitEffect(hero);
        // Who has left the beam loses the effect at once, without waiting for its timer.
        foreach (KyBattleHero hero in beforeHitList)
            if (!hitList.Contains(hero)) DisableHitEffect(hero);

        // The root undoes the square: a wall 10 away gives a radius of 7. Without a wall hit, or
        // when not shooting, the default returns.
        if (rangeArea != null)
            rangeArea.Radius = needsUpdateRange && IsShooting ? RangeShare * MathF.Sqrt(FromMuzzle(wallHitPosition)) : defaultRange;
        needsUpdateRange = false;
    }

    protected override void ParticleCollisionStep(SceneObject other)
    {
        if (!IsShooting) return;

        particleSystem.GetCollisions(other, particleCollisionEvents);
        foreach (ParticleHit hit in particleCollisionEvents)
        {
            // The first point since the last FrameStep replaces the stale one; after that only a
            // point nearer to the muzzle does.
            if (!needsUpdateRange || FromMuzzle(hit.Point) < FromMuzzle(wallHitPosition)) wallHitPosition = hit.Point;
            needsUpdateRange = true;
        }
        if (!needsUpdateRange) return;

        if (wallHitFx == null) wallHitFx = Dress(SkillFx.At(wallHitPosition, Quaternion.Identity, BeamHitFxName, selfManage: true));
        if (wallHitFx == null) return;

        wallHitFx.Transform.Position = wallHitPosition;
        wallHitFx.Transform.Rotation = Quaternion.Inverse(manager.Owner.Transform.Rotation);
        Refresh(wallHitFx);
    }

    protected override void DisablingStep()
    {
        // A trail that is disabled in the middle of a shot stays registered with the manager.
        if (isInitialized && manager != null && !manager.IsShooting) manager.Remove(this);
    }

    protected override void DestructionStep()
    {
        // The effects on heroes hang under the heroes' own bodies, so they would outlive the trail
        // if they were not destroyed here.
        foreach (KyBattleFxGeroBeamHitEffect? effect in hitEffectList.Values.Append(wallHitFx))
            if (effect != null) Destroy(effect.SceneObject);
    }

    private static void Hide(KyBattleFxGeroBeamHitEffect? effect)
    {
        if (effect != null) effect.SetActive(false);
    }

    /// <summary>Squared.</summary>
    private float FromMuzzle(Vector3 point) => Vector3.DistanceSquared(point, m_muzzle);

    private void FindHeroes()
    {
        if (particles.Length < particleSystem.ParticleCount) particles = new LivingParticle[particleSystem.MaxParticles];
        // Only the filled part of the buffer is used; beyond it lie particles of earlier frames.
        Span<LivingParticle> living = particles.AsSpan(0, particleSystem.GetParticles(particles));
        // Has to be set before the sort, because the comparer measures from it.
        m_muzzle = manager.RifleTrans.Position;
        living.Sort(particleSystemComparer);
        // The wider of the two scales counts: a base of 1.5 with scales 1 and 2 gives a radius of
        // 3.
        float radius = baseColliderScale * MathF.Max(manager.ParticleScale.X, manager.ParticleScale.Y);
        // Starts at the second particle, as each step needs a pair; with fewer than two, nobody is
        // found.
        for (int i = 1; i < living.Length; i++)
        {
            Vector3 from = living[i - 1].Position, way = living[i].Position - from;
            // Sweeps from the farther particle towards the nearer one and as far again beyond it:
            // a gap of 3 is cast over 6.
            int count = Physics.SphereCastAll(from, radius, way.Normalized(), raycastHitsCache, 2 * way.Length(), LayerFlag.BattleObj);
            foreach (RayHit hit in raycastHitsCache.AsSpan(0, count))
            {
                if (!hit.SceneObject.TryGetComponent(out KyBattleHero? hero) || hero == manager.Owner.Hero) continue;

                manager.Enter(hero);
                // Neighbouring sweeps overlap and may find the same hero, who is listed once.
                if (!hitList.Contains(hero)) hitList.Add(hero);
            }
        }
    }

    private KyBattleFxGeroBeamHitEffect? Dress(SceneObject? effect)
    {
        effect.DressFor(manager.Owner);
        return effect.Part<KyBattleFxGeroBeamHitEffect>();
    }

    private void Refresh(KyBattleFxGeroBeamHitEffect? effect)
    {
        if (effect == null) return;

        // Wound up to one full hit interval, so the effect lasts until the next hit is due and
        // goes out if nothing renews it.
        effect.Time = manager.HitInterval;
        effect.SetActive(true);
    }
}

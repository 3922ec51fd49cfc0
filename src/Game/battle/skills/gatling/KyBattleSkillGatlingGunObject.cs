/*
 * Runs one placed gun from set-up to removal. Initialize reads its life from the skill, builds the
 * holder that fires and the field that detects, and leaves the gun off; from then on the field's
 * events call TurnOn and TurnOff. FrameStep counts life down and lets owner and copy behave
 * differently, while FixedStep refits the detection collider. Life running out has no effect in
 * here: the keeper reads it and calls Destroy, which goes through Vanish.
 */
using static Vandrix.KyBattleSkillGatlingGunHolder;

namespace Vandrix;

/// <summary>A gun that stands where it was set down, and fires while a hero is before it. Its keeper takes it away.</summary>
public partial class KyBattleSkillGatlingGunObject : Component
{
    // What works while it fires
    public ParticleSystem[] EffectParticleSystems = [];
    public KyBattleFxVibration[] Vibrations = [];
    public KyUvScroller? magazineUvScroller;
    public string SeName = "";
    public float SeFadeOutDuration;

    public Transform EmitTransform = null!, HolderRootTransform = null!;
    public Vector3 EmitOffset;

    /// <summary>Where it is set down, seen from its hero.</summary>
    public Vector3 SpawnPositionOffset;

    /// <summary>They last as long as the gun.</summary>
    public ParticleSystem? particleHeat, particleSmoke;

    // For the template's own events
    public ParticleSystem? BarrelParticleSystem;
    public float BarrelRotationSpeed = 720;
    public ExplosionContext? ExplosionContextInstance;

    /// <summary>
    /// The looping sound now playing, or NoSe. An override of PlaySe must store its id here, or
    /// StopSe cannot end the loop.
    /// </summary>
    protected int seId = KyAudioManager.NoSe;
    /// <summary>
    /// Null until Initialize; the frame steps test for that, other code goes through Context and
    /// relies on it.
    /// </summary>
    private KyBattleSkillGatlingGunContext? context;
    private KyBattleSkillGatlingGunHolder gatlingGunHolder = null!;
    private float life;
    private bool isTurnOn;

    public int Id { get; set; }

    /// <summary>The seconds that it has left.</summary>
    public float Life { get => life; set => life = value; }
    public Transform TransformCache => Transform;

    private KyBattleSkillGatlingGunContext Context => context!;
    /// <summary>
    /// A gun whose hero is gone counts as a copy.
    /// </summary>
    private bool IsOwnersGun => Context.HeroControl != null && Context.HeroControl.IsLocalPlayer;

    public void Initialize(int id, KyBattleSkillGatlingGunContext context)
    {
        Id = id;
        life = LifeOf(context.SkillParamGrowth);
        Replay(particleHeat, heat => heat.StartLifetime = life);
        Replay(particleSmoke, smoke => smoke.Duration = life);

        // From here on Context may be used, which the field, the ownership test and the rotation
        // below need.
        this.context = context;
        // The muzzle and cast height go in before Create receives the context.
        context.EmitTransforms = [EmitTransform];
        context.EmitOffset = EmitOffset;
        context.CastStartHeight = RayCastHeight;
        gatlingGunHolder = Create(HolderRootTransform, EmitTransform.Position with { Y = Sight.Position.Y }, context);
        CreateDetectField();
        FollowOwnership();
        FitDetectFieldCollider();
        // Copies take their rotation from the owner's record instead.
        if (IsOwnersGun) FindInitialRotation();
        // Forced, because isTurnOn is still false and an unforced call would return without
        // stopping what the template has running.
        TurnOff(force: true);
    }

    public void TurnOn()
    {
        // Without this a second call would start another loop and overwrite seId, and the first
        // loop could no longer be stopped.
        if (isTurnOn) return;

        foreach (ParticleSystem particles in EffectParticleSystems) particles.Play();
        foreach (KyBattleFxVibration vibration in Vibrations) vibration.Play();
        if (magazineUvScroller != null) magazineUvScroller.Enabled = true;
        gatlingGunHolder.TurnOn();
        PlaySe();
        isTurnOn = true;
    }

    public void TurnOff(bool force)
    {
        if (!isTurnOn && !force) return;

        foreach (ParticleSystem particles in EffectParticleSystems) particles.Stop();
        foreach (KyBattleFxVibration vibration in Vibrations) vibration.Stop();
        if (magazineUvScroller != null) magazineUvScroller.Enabled = false;
        gatlingGunHolder.TurnOff(force: false);
        StopSe();
        isTurnOn = false;
    }

    public virtual void PlaySe()
    {
        if (SeName.Length > 0) seId = KyAudioManager.PlaySe3D(SeName, Transform.Position, isLoop: true);
    }

    public void StopSe()
    {
        KyAudioManager.StopSeById(seId, SeFadeOutDuration);
        // Tells FrameStep that there is no sound left to move.
        seId = KyAudioManager.NoSe;
    }

    public virtual void Destroy() => Vanish();

    public void PlayBarrelRotation() => SpinBarrel(BarrelRotationSpeed);
    public void StopBarrelRotation() => SpinBarrel(0);

    /// <summary>Throws its loose parts about.</summary>
    public void PlayExplosion()
    {
        if (ExplosionContextInstance is not { } blast) return;

        // Drawn once, so all parts fly from one blast. The centre is in the gun's own space;
        // without one it is the gun's position.
        Vector3 centre = Transform.TransformPoint(blast.LocalCenter?.EvaluateRandom() ?? Vector3.Zero);
        float force = blast.Force?.EvaluateRandom() ?? 0, upward = blast.UpwardModifier?.EvaluateRandom() ?? 0;
        foreach (Collider part in blast.Colliders)
        {
            part.Enabled = true;
            part.SceneObject.GetOrAddComponent<RigidBody>().AddBlast(force, centre, blast.Radius, upward);
        }
    }

    /// <returns>the effect that it leaves</returns>
    protected SceneObject? Vanish()
    {
        // Off first, while the object is still active. The Destroy with an argument removes the
        // scene object; it is not the virtual one that leads here.
        TurnOff(force: false);
        SceneObject.SetActive(false);
        Destroy(SceneObject);
        return KyBattleFactory.CreateEffect(Context.DestroyEffectName, Transform.Position, Transform.Rotation, Transform.LocalScale);
    }

    protected override void FrameStep()
    {
        if (context is null) return;

        float dt = KyGameTimer.Obj.deltaTime;
        // Comes first, so that the rest of the frame works with the present owner.
        FollowOwnership();
        life -= dt;
        if (seId != KyAudioManager.NoSe) KyAudioManager.SetSe3dPosition(seId, Transform.Position);
        // The owner's gun raises its barrels only on demand, a copy in each frame.
        if (needRotate || !IsOwnersGun) RaiseBarrels(dt);
        if (!IsOwnersGun) WaitForOwner(dt);
    }

    protected override void FixedStep()
    {
        if (context is not null) FitDetectFieldCollider();
    }

    /// <summary>
    /// Covers a gun that goes without Destroy, as when the scene ends; its loop would play on.
    /// </summary>
    protected override void DestructionStep() => StopSe();

    private static float LifeOf(KySkillParamGrowth skill)
    {
        // The first slot with the skill wins: if slot 2 holds it, the life is EffectAt(2).param1.
        // Without the skill it is 0, and the first frame takes it below that.
        for (int slot = 0; slot < KyGameDefine.SKILL_TYPE_MAX; slot++)
            if (skill.GetSkillId(slot) == (int)MASTER_CARD_ID.SKILL_HERO_GATLINGGUN_SETTING) return skill.EffectAt(slot).param1;
        return 0;
    }

    private static void Replay(ParticleSystem? particles, Action<ParticleSystem> change)
    {
        if (particles == null) return;

        // Stopped and emptied before the change, so that no particles born under the old value
        // linger.
        particles.Stop();
        particles.Clear();
        change(particles);
        particles.Play();
    }

    private void SpinBarrel(float degreesPerSecond)
    {
        if (BarrelParticleSystem != null) BarrelParticleSystem.RotationOverLifetime = degreesPerSecond;
    }

    /// <summary>The parts that fly apart, and how.</summary>
    [TemplateRecord]
    public sealed class ExplosionContext
    {
        public Collider[] Colliders = [];
        public MinMaxVector3? LocalCenter;
        public float Radius;
        public MinMaxFloat? Force, UpwardModifier;
    }
}

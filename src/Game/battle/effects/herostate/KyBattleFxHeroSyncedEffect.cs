/*
 * Passes the hero's localTimeScale on to the particles, timers, animators and movers below the
 * effect. CreationStep collects these parts, Initialize names the hero and applies the scale, and
 * FrameStep applies it again whenever it has changed. The link lasts until the effect is disabled.
 */
namespace Vandrix;

/// <summary>Lets an effect run in the time of the hero who has sent it: it is slowed, hurried and stopped with that hero.</summary>
public sealed class KyBattleFxHeroSyncedEffect : Component, IHeroDependEffect
{
    private KyBattleHeroControl? heroControl;
    private ParticleSystem[] particleSystemsCache = [];
    private KyDestroyTimer[] destroyTimersCache = [];
    private KyBattleFxInOutEffect[] inOutEffectsCache = [];
    private Animator[] animatorsCache = [];
    private KySmMoveThis[] moveThisCache = [];
    private KyRotateThis[] rotateThisCache = [];
    /// <summary>
    /// The scale last handed out, which FrameStep compares to avoid setting every part in each
    /// frame.
    /// </summary>
    private float currentTimeScale;

    public void Initialize(KyBattleHeroControl heroControl)
    {
        this.heroControl = heroControl;
        // Applied without comparing, because currentTimeScale may still hold the value from an
        // earlier hero.
        Apply();
    }

    /// <summary>A new effect gets its hero before its first frame, and must find its parts by then.</summary>
    protected override void CreationStep()
    {
        particleSystemsCache = GetComponentsInChildren<ParticleSystem>();
        destroyTimersCache = GetComponentsInChildren<KyDestroyTimer>();
        inOutEffectsCache = GetComponentsInChildren<KyBattleFxInOutEffect>();
        animatorsCache = GetComponentsInChildren<Animator>();
        moveThisCache = GetComponentsInChildren<KySmMoveThis>();
        rotateThisCache = GetComponentsInChildren<KyRotateThis>();
    }

    protected override void FrameStep()
    {
        if (heroControl != null && heroControl.Hero.localTimeScale != currentTimeScale) Apply();
    }

    protected override void DisablingStep()
    {
        Apply();
        // From here on FrameStep and Apply do nothing until Initialize names a hero again.
        heroControl = null;
    }

    private void Apply()
    {
        if (heroControl == null) return;
        float scale = currentTimeScale = heroControl.Hero.localTimeScale;
        // The scale replaces the speed a part had and is not multiplied with it: at 0.5 the
        // particles run at half speed, at 0 they stand still.
        foreach (ParticleSystem particles in particleSystemsCache) particles.SimulationSpeed = scale;
        foreach (KyDestroyTimer timer in destroyTimersCache) timer.SetTimeScale(scale);
        foreach (KyBattleFxInOutEffect inOut in inOutEffectsCache) inOut.SetTimeScale(scale);
        foreach (Animator animator in animatorsCache) animator.Speed = scale;
        foreach (KySmMoveThis mover in moveThisCache) mover.TimeScale = scale;
        foreach (KyRotateThis rotator in rotateThisCache) rotator.TimeScale = scale;
    }
}

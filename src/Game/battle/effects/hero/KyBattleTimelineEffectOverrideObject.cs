/*
 * Times the visibility of an effect's renderers and sets the speed of its particles. Play starts
 * the clock with the values already in the public fields, FrameStep switches the renderers when
 * the times are reached, and DisablingStep puts everything back on at speed 1. CreationStep must
 * have filled the caches before, or Play finds nothing to change.
 */
namespace Vandrix;

/// <summary>Carries out an override on its effect, and takes it back when the effect ends.</summary>
public sealed class KyBattleTimelineEffectOverrideObject : Component
{
    public bool IsShowingTimeEnabled, IsHidingTimeEnabled, IsChangingParticleSystemSpeedEnabled;
    public float ShowingTime, HidingTime, ParticleSystemSpeed = 1;

    private Renderer[] renderersCache = [];
    private ParticleSystem[] particleSystemsCache = [];
    private float currentTime;

    public void Play()
    {
        // DisablingStep switches the component off, so a reused effect needs it on again for
        // FrameStep to run.
        Enabled = true;
        currentTime = 0;
        if (IsShowingTimeEnabled) ChangeRenderersEnabled(false);
        if (IsChangingParticleSystemSpeedEnabled) ChangeParticleSystemSpeed(ParticleSystemSpeed);
    }

    protected override void CreationStep()
    {
        renderersCache = GetComponentsInChildren<Renderer>();
        particleSystemsCache = GetComponentsInChildren<ParticleSystem>();
    }

    protected override void FrameStep()
    {
        currentTime += KyGameTimer.Obj.deltaTime;
        // Clearing the flag makes the switch happen once. With showing at 0.5 and hiding at 2, the
        // renderers are off until 0.5, on until 2 and then off.
        if (IsShowingTimeEnabled && currentTime >= ShowingTime)
        {
            IsShowingTimeEnabled = false;
            ChangeRenderersEnabled(true);
        }
        // Tested second, so hiding wins when one long frame passes both times.
        if (IsHidingTimeEnabled && currentTime >= HidingTime)
        {
            IsHidingTimeEnabled = false;
            ChangeRenderersEnabled(false);
        }
    }

    protected override void DisablingStep()
    {
        Enabled = false;
        ChangeRenderersEnabled(true);
        ChangeParticleSystemSpeed(1);
    }

    private void ChangeRenderersEnabled(bool enabled)
    {
        // A cached child may have been destroyed in the meantime.
        foreach (Renderer renderer in renderersCache)
            if (renderer != null) renderer.Enabled = enabled;
    }

    private void ChangeParticleSystemSpeed(float speed)
    {
        foreach (ParticleSystem particles in particleSystemsCache)
            if (particles != null) particles.SimulationSpeed = speed;
    }
}

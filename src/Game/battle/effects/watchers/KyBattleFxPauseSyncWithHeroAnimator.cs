/*
 * Reads the speed of the hero's animator each frame and, when it stops or returns to normal,
 * switches the destroy timer and the particle systems gathered at creation. Nothing happens before
 * Initialize has given an owner, or without a KyDestroyTimer.
 */
namespace Vandrix;

/// <summary>Holds an effect while its hero's animator is held by anything but a hit stop.</summary>
public sealed class KyBattleFxPauseSyncWithHeroAnimator : Component, IHeroDependEffect
{
    private const float Tolerance = 1e-6f;

    private KyDestroyTimer? destroyTimer;
    private ParticleSystem[] particleSystems = [];
    private KyBattleHeroControl? owner;
    private bool isPause;

    public void Initialize(KyBattleHeroControl heroControl)
    {
        owner = heroControl;
        isPause = false;
    }

    protected override void CreationStep()
    {
        destroyTimer = GetComponent<KyDestroyTimer>();
        particleSystems = GetComponentsInChildren<ParticleSystem>();
    }

    protected override void FrameStep()
    {
        if (destroyTimer == null || owner == null) return;

        float speed = owner.Hero.animator!.Speed;
        // The present state picks the test: a speed near 0 pauses, and only one near 1 resumes, so
        // 0.5 changes nothing either way.
        bool changes = isPause ? MathF.Abs(speed - 1) < Tolerance : MathF.Abs(speed) < Tolerance && !owner.Hero.IsInHitStop();
        if (!changes) return;

        isPause = !isPause;
        destroyTimer.SetTimeScale(isPause ? 0 : 1);
        foreach (ParticleSystem particles in particleSystems)
        {
            if (isPause) particles.Pause(withChildren: false);
            else if (particles.IsPaused) particles.Play(withChildren: false);
        }
    }
}

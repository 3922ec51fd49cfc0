namespace Vandrix;

/// <summary>The particles of a placed object's effect. They stop when it plays out, and the effect goes with the last of them.</summary>
public class KyBattleSkillRangeParticle : Component, IInOutEffectHandler
{
    /// <summary>Left empty, it is all those on and below the object.</summary>
    public ParticleSystem[] m_particleList = [];

    private bool m_bEmission;

    public virtual void PlayIn(bool reset) => Play();
    public virtual void PlayOut(bool reset, int outEffectIndex, bool isIgnoreTimeScale) => Stop();

    public virtual void Play()
    {
        SceneObject.SetActive(true);
        SetParticleEmissionEnable(true);
    }

    public virtual void Stop() => SetParticleEmissionEnable(false);

    public virtual void SetParticleEmissionEnable(bool isEnabled)
    {
        if (m_particleList.Length == 0) return;
        foreach (ParticleSystem particles in m_particleList)
        {
            if (particles == null) continue;
            if (isEnabled) particles.Play();
            else particles.Stop();
        }
        m_bEmission = isEnabled;
    }

    protected override void CreationStep()
    {
        if (m_particleList.Length == 0) m_particleList = GetComponentsInChildren<ParticleSystem>(includeInactive: true);
    }

    protected override void StartStep() => Play();

    protected override void FrameStep()
    {
        if (m_bEmission) return;
        foreach (ParticleSystem particles in m_particleList)
            if (particles != null && particles.IsAlive(withChildren: false)) return;
        Destroy(SceneObject);
    }
}

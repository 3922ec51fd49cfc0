using System.Collections;

namespace Vandrix;

/// <summary>An effect that ends, or hides to be used again, when its time is over.</summary>
public class YbLinkModelParticle : YbLinkModel
{
    /// <summary>So many seconds after its start nothing more comes; 0: it does not stop.</summary>
    [TemplateField] private float m_stopParticleEmitterTime;
    [TemplateField] private float m_lifeTime;
    [TemplateField] private bool m_isAutoDestroy = true;
    private ParticleSystem[]? m_particleList;

    /// <summary>In seconds of game time.</summary>
    public float LifeTime => m_lifeTime;
    public bool IsAutoDestroy => m_isAutoDestroy;

    /// <summary>Somebody keeps the effect: it hides at its end.</summary>
    public bool IsCached { get; set; }
    public bool IsActive => SceneObject.ActiveSelf;

    public virtual void Play()
    {
        SceneObject.SetActive(true);
        SetParticleEmissionEnable(true);
        if (IsCached) StartRoutine(SuspendLater());
        else if (m_isAutoDestroy) Destroy(SceneObject, m_lifeTime);
        if (m_stopParticleEmitterTime > 0) StartRoutine(StopEmissionLater());
    }

    public virtual void SetParticleEmissionEnable(bool enable)
    {
        if (m_particleList is null) return;
        foreach (ParticleSystem particle in m_particleList)
            if (particle != null) particle.Emission = enable;
    }

    public void Suspend() => SceneObject.SetActive(false);

    public void Resume()
    {
        SceneObject.SetActive(true);
        Play();
    }

    protected override void StartStep()
    {
        m_particleList = GetComponentsInChildren<ParticleSystem>();
        Play();
    }

    private IEnumerator SuspendLater()
    {
        yield return new WaitSeconds(m_lifeTime);
        Suspend();
    }

    private IEnumerator StopEmissionLater()
    {
        yield return new WaitSeconds(m_stopParticleEmitterTime);
        SetParticleEmissionEnable(false);
    }
}

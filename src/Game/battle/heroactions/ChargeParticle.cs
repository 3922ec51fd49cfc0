namespace Vandrix;

/// <summary>A particle system in one of a hero's lasting effects, which grows with the charge of an action.</summary>
public sealed class ChargeParticle(string effectName, string systemName)
{
    private LivingParticle[] m_particles = [];

    public ParticleSystem System { get; private set; } = null!;

    /// <summary>An object inside one of the hero's lasting effects.</summary>
    public static Transform? PartOf(KyBattleHeroControl hero, string effectName, string partName)
    {
        var holder = hero.GetComponentInChildren<KyBattleFxUniqueHeroEffect>();
        if (holder == null) return null;
        foreach (KyBattleFxUniqueHeroEffect.EffectWrapper effect in holder.Effects)
            if (effect.EffectName == effectName && effect.EffectTransform != null) return effect.EffectTransform.FindDeepChild(partName);
        return null;
    }

    /// <returns>whether the hero has it</returns>
    public bool Find(KyBattleHeroControl hero)
    {
        if (System != null) return true;
        Transform? part = PartOf(hero, effectName, systemName);
        if (part == null || !part.SceneObject.TryGetComponent(out ParticleSystem? found)) return false;
        System = found;
        m_particles = new LivingParticle[found.MaxParticles];
        return true;
    }

    /// <summary>For the particles that show and for those to come.</summary>
    public void Resize(float size, float? alpha = null)
    {
        System.StartSize = size;
        System.StartColor = System.StartColor with { A = alpha ?? System.StartColor.A };
        int count = System.GetParticles(m_particles);
        foreach (ref LivingParticle particle in m_particles.AsSpan(0, count))
        {
            particle.StartSize = size;
            if (alpha is not null) particle.StartColor = System.StartColor;
        }
        System.SetParticles(m_particles, count);
    }
}

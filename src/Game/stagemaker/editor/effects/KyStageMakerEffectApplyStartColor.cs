namespace Vandrix;

/// <summary>Lets an effect burst in the colour of the piece that breaks.</summary>
public sealed class KyStageMakerEffectApplyStartColor : Component
{
    /// <summary>Without one, that of the object itself.</summary>
    public ParticleSystem? m_particle;

    public void ApplyColor(Color color)
    {
        if (m_particle == null) m_particle = GetComponent<ParticleSystem>();
        if (m_particle == null) return;
        m_particle.StartColor = color;
        m_particle.StartColorTo = null;
    }
}

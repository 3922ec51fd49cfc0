namespace Vandrix;

/// <summary>A key on the floor that sounds and sparkles when anything touches it.</summary>
public sealed class KyBattleFxPianoKey : Component
{
    public ParticleSystem? m_particle;
    public AudioClip? m_se;
    public BoxCollider? m_collider;
    public float m_minDistance = -1, m_maxDistance = -1;

    protected override void TriggerEnterStep(Collider other)
    {
        Vector3 place = Transform.TransformPoint(m_collider == null ? Vector3.Zero : m_collider.Center);
        if (m_se != null) KyAudioManager.PlaySe3D(m_se, place, 0, 0, false, false, null, m_minDistance, m_maxDistance);
        if (m_particle == null) return;
        m_particle.Stop();
        m_particle.Play();
    }
}

namespace Vandrix;

/// <summary>Gives particles coarser meshes the farther they are from the player's camera.</summary>
public sealed class KyBattleFxParticleSystemLod : Component
{
    /// <summary>The distance is told from the skin of this sphere.</summary>
    public float boundingSphereRadius = 1;

    public Vector3 boundingSphereCenter;

    /// <summary>Where each band ends, from near to far.</summary>
    public float[] boundingDistances = [];

    public ParticleSystemItem[] items = [];

    private Transform? m_viewer;
    private int m_band = -1;

    /// <summary>Bands beyond an item's last mesh keep that one.</summary>
    public void OnStateChanged(int band)
    {
        m_band = band;
        foreach (ParticleSystemItem item in items)
            if (item.ParticleSystemRenderer != null && item.Meshes.Length > 0)
                item.ParticleSystemRenderer.Mesh = item.Meshes[Math.Min(item.Meshes.Length - 1, band)];
    }

    protected override void StartStep()
    {
        Camera? camera = KyBattleController.GetPlayerCamera();
        m_viewer = camera != null ? camera.Transform : null;
    }

    protected override void FrameStep()
    {
        if (m_viewer == null) return;
        float distance = Vector3.Distance(m_viewer.Position, Transform.TransformPoint(boundingSphereCenter)) - boundingSphereRadius;
        int band = 0;
        while (band < boundingDistances.Length && distance > boundingDistances[band]) band++;
        if (band != m_band) OnStateChanged(band);
    }

    [TemplateRecord]
    public sealed class ParticleSystemItem
    {
        public ParticleRenderer? ParticleSystemRenderer;

        /// <summary>One for each band.</summary>
        public Mesh?[] Meshes = [];
    }
}

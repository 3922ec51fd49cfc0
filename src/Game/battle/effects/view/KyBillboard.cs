namespace Vandrix;

/// <summary>Points its object at the camera.</summary>
public sealed class KyBillboard : YbComponent
{
    public bool m_isLookX = true, m_isLookY = true, m_isLookZ = true;

    /// <summary>Nothing turns while nobody sees it; none: the first one here or below.</summary>
    public Renderer? m_TargetRenderer;

    public void ForceUpdate()
    {
        if (m_TargetRenderer != null && !m_TargetRenderer.IsVisible) return;
        Camera? camera = EffectView.Viewer;
        if (camera != null)
            Transform.LookAt(EffectView.Restrict(camera.Transform.Position, Transform.Position, m_isLookX, m_isLookY, m_isLookZ));
    }

    protected override void _onAwake()
    {
        if (m_TargetRenderer == null) m_TargetRenderer = GetComponentInChildren<Renderer>();
    }

    protected override void AfterFrameStep() => ForceUpdate();
}

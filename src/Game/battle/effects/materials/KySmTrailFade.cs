namespace Vandrix;

/// <summary>The fade of a trail, which begins without what is left of its last use.</summary>
public sealed class KySmTrailFade : MaterialFade
{
    public TrailRenderer? m_trailRenderer;

    protected override Renderer? Faded => m_trailRenderer;

    protected override void EnablingStep()
    {
        base.EnablingStep();
        if (IsReuse && m_trailRenderer != null) m_trailRenderer.Reset(this);
        IsReuse = true;
    }
}

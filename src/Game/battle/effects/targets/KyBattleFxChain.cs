/*
 * Each frame the line is laid anew between the two transforms last given to SetPositions, after
 * the ordinary frame steps, so that it follows movement made in them.
 */
namespace Vandrix;

/// <summary>Draws a line between two transforms.</summary>
public sealed class KyBattleFxChain : Component
{
    private LineRenderer? m_lineRenderer;
    private Transform? m_startTransform, m_endTransform;

    public void SetPositions(Transform? startTransform, Transform? endTransform)
    {
        m_startTransform = startTransform;
        m_endTransform = endTransform;
    }

    protected override void CreationStep() => m_lineRenderer = GetComponentInChildren<LineRenderer>();

    protected override void AfterFrameStep()
    {
        // If an end is missing, the line keeps its last points.
        if (m_lineRenderer == null || m_startTransform == null || m_endTransform == null) return;
        m_lineRenderer.SetPositions([m_startTransform.Position, m_endTransform.Position]);
    }
}

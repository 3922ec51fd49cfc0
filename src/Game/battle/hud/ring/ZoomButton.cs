namespace Vandrix;

/// <summary>Tells the ring for how long its button for the view from above is held.</summary>
public sealed class ZoomButton : Component, IPointerDown, IPointerUp
{
    public KyBattleVandrix m_ring = null!;

    public void OnPointerDown(PointerEvent e) => m_ring.OnPressZoom();
    public void OnPointerUp(PointerEvent e) => m_ring.OnReleaseZoom();
}

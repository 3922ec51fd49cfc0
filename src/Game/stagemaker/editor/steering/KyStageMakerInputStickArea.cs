namespace Vandrix;

/// <summary>Lets the builder jump when the ground of the stick is tapped. It lies on that ground itself.</summary>
public sealed class KyStageMakerInputStickArea : Singleton<KyStageMakerInputStickArea>, IPointerDown, IPointerUp, IDrag
{
    /// <summary>Other fingers count for nothing meanwhile.</summary>
    private int? m_firstPointerDownId;
    private bool m_isDrag;

    public void OnPointerDown(PointerEvent e) => m_firstPointerDownId ??= e.PointerId;

    public void OnPointerUp(PointerEvent e)
    {
        if (e.PointerId != m_firstPointerDownId) return;
        if (!m_isDrag && KyBattleController.GetManualPlayer() is KyStageMakerHeroControl hero) hero.StageMakerJump();
        m_firstPointerDownId = null;
        m_isDrag = false;
    }

    public void OnDrag(PointerEvent e) => m_isDrag |= e.PointerId == m_firstPointerDownId;
}

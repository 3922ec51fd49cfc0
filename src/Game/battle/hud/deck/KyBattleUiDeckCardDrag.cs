namespace Vandrix;

/// <summary>Measures a flick up or down, in pixels: from where the finger came down, and from where it last turned.</summary>
/// <param name="threshold">a flick is longer</param>
public sealed class KyBattleUiDeckCardDrag(float threshold = KyBattleUiDeckCardDrag.THRESHOLD_SKILL_USE_UP)
{
    public const float THRESHOLD_SKILL_USE_UP = 30, THRESHOLD_SKILL_USE_DOWN = THRESHOLD_SKILL_USE_UP;

    private Vector2 m_dragStartPos, m_dragTurnPos;

    public Vector2 DragStartPos => m_dragStartPos;
    public Vector2 DragTurnPos => m_dragTurnPos;

    public void Begin(PointerEvent e) => Begin(e.Position);
    public void Begin(Vector2 position) => m_dragStartPos = position;
    public void Turn(PointerEvent e) => m_dragTurnPos = e.Position;

    /// <summary>Beyond the start at all.</summary>
    public bool IsDragUpStart(PointerEvent e) => e.Position.Y > m_dragStartPos.Y;
    public bool IsDragDownStart(PointerEvent e) => e.Position.Y < m_dragStartPos.Y;

    /// <summary>Far enough from the start for a flick.</summary>
    public bool IsDargUp(PointerEvent e) => e.Position.Y - m_dragStartPos.Y > threshold;
    public bool IsDargDown(PointerEvent e) => e.Position.Y - m_dragStartPos.Y < -threshold;

    /// <summary>Beyond the turning point at all.</summary>
    public bool IsDragTurnUpStart(PointerEvent e) => e.Position.Y > m_dragTurnPos.Y;
    public bool IsDragTurnDownStart(PointerEvent e) => e.Position.Y < m_dragTurnPos.Y;

    /// <summary>Far enough from the turning point for a flick.</summary>
    public bool IsDargTurnUp(PointerEvent e) => e.Position.Y - m_dragTurnPos.Y > threshold;
    public bool IsDargTurnDown(PointerEvent e) => e.Position.Y - m_dragTurnPos.Y < -threshold;
}

namespace Vandrix;

/// <summary>Measures a flick up or down, in pixels: from where the finger came down, and from where it last turned.</summary>
public sealed class KyBattleUiDeckCardDrag
{
    private const float THRESHOLD_SKILL_USE_UP = 30, THRESHOLD_SKILL_USE_DOWN = 30;

    private Vector2 m_dragStartPos, m_dragTurnPos;

    public void Begin(PointerEvent e) => m_dragStartPos = e.Position;
    public void Turn(PointerEvent e) => m_dragTurnPos = e.Position;

    /// <summary>Far enough from the start for a flick.</summary>
    public bool IsDargUp(PointerEvent e) => e.Position.Y - m_dragStartPos.Y > THRESHOLD_SKILL_USE_UP;
    public bool IsDargDown(PointerEvent e) => e.Position.Y - m_dragStartPos.Y < -THRESHOLD_SKILL_USE_DOWN;

    /// <summary>Beyond the turning point at all.</summary>
    public bool IsDragTurnUpStart(PointerEvent e) => e.Position.Y > m_dragTurnPos.Y;
    public bool IsDragTurnDownStart(PointerEvent e) => e.Position.Y < m_dragTurnPos.Y;

    /// <summary>Far enough from the turning point for a flick.</summary>
    public bool IsDargTurnUp(PointerEvent e) => e.Position.Y - m_dragTurnPos.Y > THRESHOLD_SKILL_USE_UP;
    public bool IsDargTurnDown(PointerEvent e) => e.Position.Y - m_dragTurnPos.Y < -THRESHOLD_SKILL_USE_DOWN;
}

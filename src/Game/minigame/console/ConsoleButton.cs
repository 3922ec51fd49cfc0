namespace Vandrix;

/// <summary>A button of the console. It tells the body when it is pressed and let go, for as long as a finger holds it.</summary>
public sealed class ConsoleButton : Component, IPointerDown, IPointerUp
{
    public KyMiniGameBody m_body = null!;

    /// <summary>Select 0, Start 1, A 2, B 3.</summary>
    public int m_id;

    public void OnPointerDown(PointerEvent e) => m_body.OnPressButton(m_id);
    public void OnPointerUp(PointerEvent e) => m_body.OnReleaseButton(m_id);
}

/*
 * Remembers the anchored position its rectangle has at creation. Whenever a bottom offset can be
 * taken, the height becomes that first Y plus the offset, so offsets do not add up.
 */
namespace Vandrix;

/// <summary>Moves its rectangle up with the lower band.</summary>
public sealed class KyBattleGuiBottomMenuOffset : Component
{
    private readonly EdgeOffsets m_offsets = new();
    private RectTransform m_trans = null!;
    private Vector2 m_initialPos;

    protected override void CreationStep()
    {
        m_trans = (RectTransform)Transform;
        m_initialPos = m_trans.AnchoredPosition;
    }

    protected override void FrameStep()
    {
        if (m_offsets.TryTakeBottom(out float up)) m_trans.SetAnchoredY(m_initialPos.Y + up);
    }
}

/*
 * Overrides the drag and wheel handlers to ignore their input, so that the scroll position is left
 * to code.
 */
namespace Main.Common;

/// <summary>A scroll view that only code moves.</summary>
public sealed class UnDragScrollRect : ScrollView
{
    protected override bool IsMovedByHand => false;

    public override void OnBeginDrag(PointerEvent e) { }
    public override void OnDrag(PointerEvent e) { }
    public override void OnEndDrag(PointerEvent e) { }
    public override bool OnWheel(PointerEvent e) => false;
}

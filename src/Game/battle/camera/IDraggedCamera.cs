namespace Vandrix;

/// <summary>A camera that hears of fingers on the picture.</summary>
public interface IDraggedCamera
{
    void OnBeginDrag(PointerEvent e);
    void OnDragging(PointerEvent e);
    void OnEndDrag(PointerEvent e);
}

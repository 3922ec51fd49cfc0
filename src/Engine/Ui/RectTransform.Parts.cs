namespace Engine.Ui;

public partial class RectTransform
{
    /// <summary>The root canvas that drew this rectangle last, and wants to know when it changes.</summary>
    internal Canvas? ShownBy { get; set; }

    // The running components that drawing, touches and layout ask for at every object.
    internal Graphic? Graphic { get; set; }
    internal CanvasGroup? Group { get; set; }
    internal RectMask? Mask { get; set; }

    /// <summary>Also while it is disabled: then nothing below is shown.</summary>
    internal Canvas? OwnCanvas { get; set; }
    internal LayoutGroup? Layout { get; set; }
    internal LayoutElement? Element { get; set; }
    internal ContentSizeFitter? Fitter { get; set; }

    // Kept by the layout pass.
    internal bool IsLayoutMarked { get; set; }
    internal bool IsLayoutChecked { get; set; }

    /// <summary>The size for which its content was last arranged.</summary>
    internal Vector2 ArrangedSize { get; set; }

    /// <param name="axis">0 for the width, 1 for the height</param>
    internal void SetSize(int axis, float size)
    {
        Vector2 delta = SizeDelta;
        delta[axis] += size - Rect.Size[axis];
        SizeDelta = delta;
    }

    /// <summary>For layouts: the anchors go to the parent's upper left corner, and places are counted from there.</summary>
    internal void PlaceFromUpperLeft(int axis, float place, float size)
    {
        Vector2 corner = new(0, 1), delta = Rect.Size, position = AnchoredPosition;
        delta[axis] = size;
        position[axis] = axis == 0 ? place + size * Pivot.X : -place - size * (1 - Pivot.Y);
        (AnchorMin, AnchorMax, SizeDelta, AnchoredPosition) = (corner, corner, delta, position);
    }

    protected internal override void EnablingStep()
    {
        if (Parent is RectTransform above) LayoutPass.Mark(above);
        for (Transform? t = Parent; t is not null && ShownBy is null; t = t.Parent) ShownBy = (t as RectTransform)?.ShownBy;
        ShownBy?.MarkDirty();
    }

    protected internal override void DisablingStep()
    {
        if (Parent is RectTransform above) LayoutPass.Mark(above);
        ShownBy?.MarkDirty();
        ShownBy = null;
    }

    private protected override void WhenChildrenChanged()
    {
        LayoutPass.Mark(this);
        ShownBy?.MarkDirty();
    }
}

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

    protected internal override void EnablingStep()
    {
        for (Transform? t = Parent; t is not null && ShownBy is null; t = t.Parent) ShownBy = (t as RectTransform)?.ShownBy;
        ShownBy?.MarkDirty();
    }

    protected internal override void DisablingStep()
    {
        ShownBy?.MarkDirty();
        ShownBy = null;
    }

    private protected override void WhenChildrenChanged() => ShownBy?.MarkDirty();
}

namespace Engine.Ui;

/// <summary>Nothing below it is seen or touched outside its rectangle.</summary>
[Requires(typeof(RectTransform))]
public sealed class RectMask : Component
{
    protected internal override void EnablingStep() => Set(this);
    protected internal override void DisablingStep() => Set(null);

    private void Set(RectMask? mask)
    {
        var rect = (RectTransform)Transform;
        rect.Mask = mask;
        rect.ShownBy?.MarkDirty();
    }
}

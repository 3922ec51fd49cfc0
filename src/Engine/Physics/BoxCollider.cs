namespace Engine;

/// <summary>A box that turns with its object.</summary>
public sealed class BoxCollider : CenteredCollider
{
    public BoxCollider() : base(ShapeKind.Box) { }

    /// <summary>From side to side.</summary>
    [TemplateField]
    public Vector3 Size
    {
        get => Shape.Size;
        set
        {
            Shape.Size = value;
            MarkChanged();
        }
    }
}

namespace Engine;

/// <summary>A box that turns with its object.</summary>
public sealed class BoxCollider : Collider
{
    public BoxCollider() : base(ShapeKind.Box) { }

    [TemplateField]
    public Vector3 Center
    {
        get => Shape.Center;
        set
        {
            Shape.Center = value;
            MarkChanged();
        }
    }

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

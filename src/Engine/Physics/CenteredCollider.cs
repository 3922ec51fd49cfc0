namespace Engine;

/// <summary>A collider of a simple form that can lie beside its object's origin.</summary>
public abstract class CenteredCollider : Collider
{
    private protected CenteredCollider(ShapeKind kind) : base(kind) { }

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
}

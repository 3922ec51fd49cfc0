namespace Engine;

/// <summary>A ball; of an uneven scale it takes the largest part.</summary>
public sealed class SphereCollider : CenteredCollider
{
    public SphereCollider() : base(ShapeKind.Sphere) { }

    [TemplateField]
    public float Radius
    {
        get => Shape.Radius;
        set
        {
            Shape.Radius = value;
            MarkChanged();
        }
    }
}

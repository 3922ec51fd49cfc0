namespace Engine;

/// <summary>A ball; of an uneven scale it takes the largest part.</summary>
public sealed class SphereCollider : Collider
{
    public SphereCollider() : base(ShapeKind.Sphere) { }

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

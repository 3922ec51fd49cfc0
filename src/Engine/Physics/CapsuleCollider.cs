namespace Engine;

/// <summary>A rod with round ends.</summary>
public sealed class CapsuleCollider : CenteredCollider
{
    public CapsuleCollider() : base(ShapeKind.Capsule) { }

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

    /// <summary>With both ends; below twice the radius it is a ball.</summary>
    [TemplateField]
    public float Height
    {
        get => Shape.Height;
        set
        {
            Shape.Height = value;
            MarkChanged();
        }
    }

    /// <summary>The axis along which it lies: 0 x, 1 y, 2 z.</summary>
    [TemplateField]
    public int Direction
    {
        get => Shape.Axis;
        set
        {
            Shape.Axis = Math.Clamp(value, 0, 2);
            MarkChanged();
        }
    }
}

namespace Engine;

/// <summary>
/// A surface of triangles, solid from their front. A convex one is a closed shape of at most 32 of its corners, and so is one
/// that a moving body carries.
/// </summary>
public sealed class MeshCollider : Collider
{
    public MeshCollider() : base(ShapeKind.Mesh) { }

    [TemplateField]
    public Mesh? SharedMesh
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    }

    [TemplateField]
    public bool Convex
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    }

    private protected override void Prepare(Vector3 scale)
    {
        Mesh? mesh = SharedMesh == null ? null : SharedMesh;
        Shape.Kind = Convex || Shape.Body is { IsKinematic: false } ? ShapeKind.Hull : ShapeKind.Mesh;
        Shape.Mesh = mesh is not null && Shape.Kind == ShapeKind.Mesh ? MeshShapes.Surface(mesh, scale) : null;
        Shape.Points = mesh is not null && Shape.Kind == ShapeKind.Hull ? MeshShapes.Hull(mesh) : [];
    }
}

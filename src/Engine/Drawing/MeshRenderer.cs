namespace Engine;

/// <summary>Shows a stiff mesh.</summary>
public sealed class MeshRenderer : Renderer
{
    [TemplateField] public Mesh? Mesh { get; set; }

    public override Bounds Bounds =>
        Mesh is { IsDestroyed: false } mesh ? mesh.Bounds.Transform(Transform.LocalToWorld) : new Bounds(Transform.Position, default);

    public override void AddTo(RenderList list)
    {
        if (Mesh is not { IsDestroyed: false } mesh) return;
        AddParts(list, mesh, Transform.LocalToWorld, Bounds);
    }
}

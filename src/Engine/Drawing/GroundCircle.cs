namespace Engine;

/// <summary>
/// Marks the ground around it in its material's colour, at whatever height that ground lies. It is as wide as its scale along x.
/// Level faces of materials with "_Circles" show it, seven at most.
/// </summary>
public sealed class GroundCircle : Renderer
{
    public override Bounds Bounds => new(Transform.Position, default);

    public override void AddTo(RenderList list)
    {
        if (SharedMaterial is { } material) list.AddCircle(Transform.Position, Transform.WorldScale.X / 2, material.Color * Tint);
    }
}

namespace Engine;

/// <summary>Casts a picture along its +z onto the solid, stiff things before it, such as a mark onto the floor.</summary>
public sealed class Projector : Component, IDrawn
{
    /// <summary>Of an effect shader.</summary>
    [TemplateField] public Material? Material { get; set; }
    [TemplateField] public bool Orthographic { get; set; } = true;

    /// <summary>Half the picture's height on what it meets, when it is orthographic.</summary>
    [TemplateField] public float OrthographicSize { get; set; } = 5;
    [TemplateField] public float FieldOfView { get; set; } = 60;

    /// <summary>The picture's width for a height of 1.</summary>
    [TemplateField] public float AspectRatio { get; set; } = 1;
    [TemplateField] public float Near { get; set; } = 0.1f;
    [TemplateField] public float Far { get; set; } = 100;

    /// <summary>A bit for each layer that it passes by.</summary>
    [TemplateField] public int IgnoreLayers { get; set; }

    /// <summary>From the world to the picture, as a camera's view.</summary>
    internal CameraView View => Orthographic
        ? CameraView.Orthographic(Transform.Position, Transform.Rotation, MathF.Max(OrthographicSize, 1e-3f), AspectRatio, Near,
            MathF.Max(Far, Near + 0.01f))
        : CameraView.Perspective(Transform.Position, Transform.Rotation, Math.Clamp(FieldOfView, 1, 179), AspectRatio,
            MathF.Max(Near, 1e-3f), MathF.Max(Far, Near + 0.01f));

    public void AddTo(RenderList list)
    {
        if (Material is { IsDestroyed: false } material) list.AddProjector(material, View, SceneObject.Layer, IgnoreLayers);
    }
}

namespace Engine;

public enum LightKind { Directional, Point, Spot }

/// <summary>
/// A light. The brightest directional one shines on everything along its +z; a few points add to it on high quality levels.
/// </summary>
public sealed class Light : Component
{
    [TemplateField] public LightKind Kind { get; set; }
    [TemplateField] public Color Color { get; set; } = Color.White;
    [TemplateField] public float Intensity { get; set; } = 1;

    /// <summary>How far a point reaches.</summary>
    [TemplateField] public float Range { get; set; } = 10;
}

namespace Engine;

/// <summary>Holds the settings of a whole-body solver. Without effect so far.</summary>
public sealed class BodyIk : Component
{
    [TemplateField] public int Iterations { get; set; } = 2;
    [TemplateField] public float Weight { get; set; } = 1;
}

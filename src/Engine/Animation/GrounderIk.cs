namespace Engine;

/// <summary>Holds the settings of a solver that puts feet on uneven ground. Without effect so far.</summary>
public sealed class GrounderIk : Component
{
    [TemplateField] public float MaximumStep { get; set; } = 0.5f;
    [TemplateField] public float Weight { get; set; } = 1;
}

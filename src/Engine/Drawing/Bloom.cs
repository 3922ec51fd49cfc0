namespace Engine;

/// <summary>What is brighter than a threshold glows.</summary>
public sealed class Bloom : PictureEffect
{
    [TemplateField] public float Threshold { get; set; } = 0.75f;
    [TemplateField] public float Intensity { get; set; } = 1;

    /// <summary>How far one blur reaches, and how often it is done.</summary>
    [TemplateField] public float BlurSize { get; set; } = 3;
    [TemplateField] public int BlurIterations { get; set; } = 2;
}

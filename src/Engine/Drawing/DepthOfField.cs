namespace Engine;

/// <summary>Only what lies about one distance is sharp.</summary>
public sealed class DepthOfField : PictureEffect
{
    [TemplateField] public float FocusDistance { get; set; } = 12;

    /// <summary>How far from there things are still sharp.</summary>
    [TemplateField] public float FocusRange { get; set; } = 10;
}

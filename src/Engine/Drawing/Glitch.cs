namespace Engine;

/// <summary>Shakes the picture's lines, as on a worn tape.</summary>
public sealed class Glitch : PictureEffect
{
    /// <summary>0 to 1.</summary>
    [TemplateField] public float ScanLineJitter { get; set; }
}

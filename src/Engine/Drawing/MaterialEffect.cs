namespace Engine;

/// <summary>
/// Draws the camera's picture through a material, which gets the picture as "_MainTex" and its depths as "_Depth"; no other effect shows
/// then.
/// </summary>
public class MaterialEffect : PictureEffect
{
    /// <summary>Of a shader for whole pictures, such as "Depth_Grey".</summary>
    [TemplateField] public Material? Material { get; set; }
}

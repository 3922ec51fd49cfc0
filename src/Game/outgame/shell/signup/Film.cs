namespace Vandrix;

/// <summary>The root of a film: a small world of its own that moves from the moment it is active, and the camera that sees it.</summary>
public sealed class Film : Component
{
    [TemplateField(Required = true)] public Camera m_camera = null!;

    /// <summary>In seconds.</summary>
    public float Length = 1;

    /// <summary>Of its picture, in pixels.</summary>
    public int Width = 1080, Height = 1920;
    public string Music = "";
}

namespace Vandrix;

/// <summary>The settings for large pictures of a scene. It belongs to the authoring tool and goes as soon as it is created.</summary>
public sealed class YbScreenShot : Component
{
    public float m_size = 4096;
    public Action? ResultHandler;
    public string outputPath = "Screenshots";
    public string? sceneName;

    protected override void CreationStep() => Destroy(this);
}

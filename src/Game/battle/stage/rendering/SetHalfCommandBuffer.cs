/*
 * Before m_Camera renders, makes a texture of half its size once DistortionObjectCount has reached
 * 1, and hands it to the camera and to all shaders. It stays when the count falls back to 0, and
 * disabling this component takes it away.
 */
namespace Vandrix;

/// <summary>Once something that distorts has appeared, keeps a copy of its camera's picture at half the size for all shaders.</summary>
public sealed class SetHalfCommandBuffer : Component
{
    private static readonly int s_halfGrab = Shader.PropertyId("_HalfGrabTexture");

    [TemplateField(Required = true)] public Camera m_Camera = null!;

    private RenderTexture? m_copy;

    protected override void BeforeRenderStep(Camera camera)
    {
        if (camera != m_Camera || (m_copy == null && SetHalfCommandBufferManager.DistortionObjectCount < 1)) return;
        (int width, int height) = (Math.Max(1, camera.PixelWidth / 2), Math.Max(1, camera.PixelHeight / 2));
        // Widths of 1920 and 1921 both halve to 960, so not every change of size needs a new
        // texture.
        if (m_copy != null && m_copy.Width == width && m_copy.Height == height) return;
        Destroy(m_copy);
        camera.PictureCopy = m_copy = new RenderTexture(width, height, depthBits: 0) { Name = "Half grab screen" };
        Shader.SetGlobal(s_halfGrab, m_copy);
    }

    protected override void DisablingStep()
    {
        if (m_copy == null) return;
        if (m_Camera != null) m_Camera.PictureCopy = null;
        Shader.SetGlobal(s_halfGrab, null);
        DestroyNow(m_copy);
    }
}

/*
 * Readies the mask's camera every frame but keeps it disabled, and draws with it by hand when the
 * main camera is about to render. Each of two shaders draws the other layers in the ground colour,
 * then the chosen ones in the layer colour, into one texture.
 */
namespace Vandrix;

/// <summary>The mask on the main camera: it draws through a second camera just before the main one does.</summary>
public sealed class RenderColorMask : ColorMask
{
    private readonly Shader colorMaskShader = Shader.Find("Hidden/ColorMaskShader")!;
    private readonly Shader colorMaskShaderAlpha = Shader.Find("Hidden/ColorMaskShaderAlpha")!;

    protected override float SizeFactor => 0.25f;

    protected override void EnablingStep()
    {
        mainCamera = GetComponent<Camera>();
        colorEffect = GetComponent<ColorTable>();
    }

    protected override void StartStep() => FrameStep();

    protected override void FrameStep()
    {
        if (FollowMainCamera()) maskCamera!.Enabled = false;
    }

    protected override void BeforeRenderStep(Camera camera)
    {
        if (camera != mainCamera || !FollowMainCamera()) return;
        Render(maskCamera!, camera.CullingMask, colorMaskShader);
        // The first pass left the clear mode at Nothing, so this one adds to its picture; only
        // FollowMainCamera sets it back to Color.
        Render(maskCamera!, camera.CullingMask, colorMaskShaderAlpha);
    }

    private void Render(Camera camera, int seenLayers, Shader shader)
    {
        DrawIn(GroundColor);
        camera.CullingMask = seenLayers & ~layerMask;
        camera.Render(shader);
        camera.Clear = ClearMode.Nothing;
        DrawIn(LayerColor);
        camera.CullingMask = seenLayers & layerMask;
        camera.Render(shader);
    }
}

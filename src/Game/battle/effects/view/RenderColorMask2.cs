namespace Vandrix;

/// <summary>The mask on a camera of its own, which draws the chosen layers by itself ahead of the main one.</summary>
public sealed class RenderColorMask2 : ColorMask
{
    private readonly Shader colorMaskShader = Shader.Find("Hidden/ColorMaskShader2")!;

    protected override float SizeFactor => 0.5f;

    /// <summary>Draws the mask at once.</summary>
    public void Render(Shader shader)
    {
        if (maskCamera != null) maskCamera.Render(shader);
    }

    protected override void EnablingStep()
    {
        maskCamera = GetComponent<Camera>();
        colorEffect = mainCamera == null ? null : mainCamera.GetComponent<ColorTable>();
        AfterFrameStep();
    }

    protected override void AfterFrameStep()
    {
        if (!FollowMainCamera()) return;
        maskCamera!.CullingMask = layerMask;
        maskCamera.Depth = mainCamera!.Depth - 1;
        maskCamera.ReplacementShader = colorMaskShader;
    }

    protected override void BeforeRenderStep(Camera camera)
    {
        if (camera == maskCamera) DrawIn(LayerColor);
    }
}

namespace Vandrix;

/// <summary>A small picture in which chosen layers are black and all else is white: colours are graded only where it is white.</summary>
public abstract class ColorMask : Component
{
    private static readonly int s_maskColor = Shader.PropertyId("_COLORMASK_Color");

    public Camera? mainCamera, maskCamera;
    public LayerMask layerMask;

    /// <summary>Only the chosen layers are graded.</summary>
    public bool invertMask;

    protected ColorTable? colorEffect;
    protected RenderTexture? maskTexture;
    private int width, height;

    /// <summary>The mask's size in parts of the main camera's picture.</summary>
    protected abstract float SizeFactor { get; }

    protected Color GroundColor => invertMask ? Color.Black : Color.White;
    protected Color LayerColor => invertMask ? Color.White : Color.Black;

    protected static void DrawIn(Color color) => Shader.SetGlobal(s_maskColor, color);

    /// <summary>Makes the mask fit the main camera, hands it to the grading, and lets the mask's camera see as the main one does.</summary>
    /// <returns>false without both cameras</returns>
    protected bool FollowMainCamera()
    {
        if (mainCamera == null || maskCamera == null) return false;
        if (mainCamera.PixelWidth != width || mainCamera.PixelHeight != height) Resize(mainCamera.PixelWidth, mainCamera.PixelHeight);
        if (colorEffect != null) colorEffect.Mask = maskTexture;
        maskCamera.CopyFrom(mainCamera);
        maskCamera.TargetTexture = maskTexture;
        maskCamera.PictureCopy = null;
        maskCamera.ViewportRect = new Rect(0, 0, 1, 1);
        maskCamera.Clear = ClearMode.Color;
        maskCamera.BackgroundColor = GroundColor;
        maskCamera.AllowHdr = maskCamera.Shadows = false;
        return true;
    }

    protected override void DisablingStep()
    {
        if (colorEffect != null) colorEffect.Mask = null;
    }

    protected override void DestructionStep()
    {
        if (maskCamera != null) maskCamera.TargetTexture = null;
        DestroyNow(maskTexture);
    }

    private void Resize(int newWidth, int newHeight)
    {
        width = newWidth;
        height = newHeight;
        DestroyNow(maskTexture);
        int texWidth = Math.Max(1, (int)(width * SizeFactor)), texHeight = Math.Max(1, (int)(height * SizeFactor));
        maskTexture = new RenderTexture(texWidth, texHeight) { Name = "MaskTexture" };
    }
}

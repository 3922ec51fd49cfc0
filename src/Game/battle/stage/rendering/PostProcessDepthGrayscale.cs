namespace Vandrix;

/// <summary>Draws its camera's picture through a material that shows how far things are.</summary>
public sealed class PostProcessDepthGrayscale : MaterialEffect
{
    public Material? mat;

    /// <summary>Without one, that of its own object.</summary>
    public Camera? cam;

    protected override void StartStep()
    {
        if (cam == null) cam = GetComponent<Camera>();
        if (mat == null) Log.Warning("マテリアルが null です");
    }

    protected override void BeforeRenderStep(Camera camera) => Material = camera == cam ? mat : null;
}

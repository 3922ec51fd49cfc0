namespace Vandrix;

/// <summary>Gives a camera the field of view that suits the screen's shape.</summary>
public sealed class AdjustCameraFovByAspectRatio : ScreenShapeFollower
{
    /// <summary>None: the one on the own object.</summary>
    public Camera? camera;

    /// <summary>From width by height to degrees.</summary>
    [TemplateField(Required = true)] public AnimationCurve fovCurve = null!;

    protected override void Fit(float width, float height)
    {
        if (camera == null) camera = GetComponent<Camera>();
        if (camera != null) camera.FieldOfView = fovCurve.Evaluate(width / height);
    }
}

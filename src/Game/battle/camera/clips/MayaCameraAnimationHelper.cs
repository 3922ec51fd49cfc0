/*
 * Compares the three public lens fields with the values last passed on, once per frame step, and
 * writes to TargetCamera just those that differ.
 */
namespace Vandrix;

/// <summary>Hands a camera those values of its lens that a clip changes here.</summary>
public sealed class MayaCameraAnimationHelper : YbComponent
{
    [TemplateField(Required = true)] public Camera TargetCamera = null!;
    public float NearClipPlane = 0.3f, FarClipPlane = 10000, FieldOfView = 60;

    private float mLastNearClipPlane, mLastFarClipPlane, mLastFieldOfView;

    /// <summary>
    /// The starting values count as already passed on, so the camera keeps its own lens until a
    /// field moves away from them.
    /// </summary>
    protected override void _onAwake() =>
        (mLastNearClipPlane, mLastFarClipPlane, mLastFieldOfView) = (NearClipPlane, FarClipPlane, FieldOfView);

    protected override void FrameStep()
    {
        if (NearClipPlane != mLastNearClipPlane) TargetCamera.Near = mLastNearClipPlane = NearClipPlane;
        if (FarClipPlane != mLastFarClipPlane) TargetCamera.Far = mLastFarClipPlane = FarClipPlane;
        if (FieldOfView != mLastFieldOfView) TargetCamera.FieldOfView = mLastFieldOfView = FieldOfView;
    }
}

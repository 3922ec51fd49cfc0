/*
 * Compares the source camera's field of view, far and near with those last seen after each frame,
 * and writes only what differs. A value set on dstCam by others therefore stands until the
 * source's own changes.
 */
namespace Vandrix;

/// <summary>Hands every change of one camera's lens on to another.</summary>
public sealed class LinkCamera : Component
{
    public Camera? srcCam, dstCam;

    private float oldSrcCamFov, oldSrcCamFar, oldSrcCamNear;

    public void SetCamera(Camera? srcCam, Camera? dstCam) => (this.srcCam, this.dstCam) = (srcCam, dstCam);

    protected override void AfterFrameStep()
    {
        if (srcCam == null || dstCam == null) return;
        if (srcCam.FieldOfView != oldSrcCamFov) dstCam.FieldOfView = oldSrcCamFov = srcCam.FieldOfView;
        if (srcCam.Far != oldSrcCamFar) dstCam.Far = oldSrcCamFar = srcCam.Far;
        if (srcCam.Near != oldSrcCamNear) dstCam.Near = oldSrcCamNear = srcCam.Near;
    }
}

namespace Vandrix;

/// <summary>Makes a camera's pose of what a camera clip writes: such a clip looks backwards, and has its lens in the scale.</summary>
[StepOrder(KyCameraManager.Order)]
public sealed class KyMayaCamera : Component, IDrawn
{
    private const float Margin = 0.00001f;

    private Camera? cameraCache;
    private Transform transformCache = null!;

    protected override void CreationStep()
    {
        cameraCache = GetComponent<Camera>();
        transformCache = Transform;
    }

    protected override void AfterFrameStep() => TurnRound();

    /// <summary>In the frame in which it comes into the scene, it is drawn before its first step.</summary>
    void IDrawn.AddTo(RenderList list) => TurnRound();

    private void TurnRound()
    {
        Vector3 lens = transformCache.LocalScale;
        if (Vector3.LessThanOrEqualAll(Vector3.Abs(lens - Vector3.One), new Vector3(Margin))) return;
        if (cameraCache != null) cameraCache.FieldOfView = lens.Z;
        transformCache.LocalScale = Vector3.One;
        transformCache.Rotate(new Vector3(0, 180, 0));
    }
}

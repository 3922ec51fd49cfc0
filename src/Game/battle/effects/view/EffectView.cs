namespace Vandrix;

/// <summary>The cameras that effects adapt to.</summary>
internal static class EffectView
{
    /// <summary>None outside battles.</summary>
    public static KyCameraManager? Cameras => KyBattleController.IsValid ? KyBattleController.Instance.m_CameraManager : null;

    /// <summary>The stage's own during its introduction, otherwise the main one.</summary>
    public static Camera? Viewer => KyBattleController.IsValid && KyBattleController.GetCameraMode() == EBattleCameraMode.Stage
        ? KyBattleController.GetStageCamera()
        : App.MainCamera;

    /// <summary>The point with those of its coordinates replaced by the object's own along which it is not to look.</summary>
    public static Vector3 Restrict(Vector3 point, Vector3 own, bool looksX, bool looksY, bool looksZ) =>
        new(looksX ? point.X : own.X, looksY ? point.Y : own.Y, looksZ ? point.Z : own.Z);
}

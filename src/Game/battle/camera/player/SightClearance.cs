namespace Vandrix;

/// <summary>Lets whatever stands between a camera and the hero that it follows dissolve.</summary>
[StepOrder(KyCameraManager.Order + 3)]
public sealed class SightClearance : Component
{
    /// <summary>
    /// In metres: the free space around the hero's chest, with room for whom it fights, and the height of what it could step over.
    /// </summary>
    public float Radius = 2.2f, Chest = 1, Sill = 0.4f;

    private Camera _camera = null!;
    private KyPlayerCameraBase _rig = null!;
    private KyLiveCamera? _live;

    protected override void CreationStep()
    {
        _camera = GetComponent<Camera>()!;
        _rig = GetComponentInParent<KyPlayerCameraBase>()!;
        _live = GetComponentInParent<KyLiveCamera>();
    }

    protected override void AfterFrameStep()
    {
        Transform? shown = _live != null && _live.Enabled ? _live.Watched : _rig.Enabled ? _rig.Target : null;
        _camera.Sight = shown == null ? default : new Sight(shown.Position + Vector3.UnitY * Chest, Radius, shown.Position.Y + Sill);
    }
}

namespace Vandrix;

/// <summary>A place from which the live camera watches.</summary>
public sealed class KyStageLiveCameraSetting : Component
{
    public LiveCameraSetting m_setting = new();

    public LiveCameraSetting setting => m_setting;
    public Transform trans => Transform;

    /// <summary>A camera here only helps to place it.</summary>
    protected override void CreationStep() => YbUtility.SetComponentEnable(GetComponent<Camera>(), false);
}

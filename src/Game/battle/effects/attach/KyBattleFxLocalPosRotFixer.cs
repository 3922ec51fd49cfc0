/*
 * Each lifecycle step hands its own switch to PoseIf, which writes the local place and rotation
 * only if that switch is on; with setOnUpdate the pose is written again every frame and replaces
 * changes made in between.
 */
namespace Vandrix;

/// <summary>Puts its object into a pose at chosen moments.</summary>
public sealed class KyBattleFxLocalPosRotFixer : Component
{
    public bool setOnAwake, setOnStart, setOnEnable, setOnUpdate;
    public Vector3 localPosition;
    public Quaternion localRotation = Quaternion.Identity;

    protected override void CreationStep() => PoseIf(setOnAwake);
    protected override void EnablingStep() => PoseIf(setOnEnable);
    protected override void StartStep() => PoseIf(setOnStart);
    protected override void FrameStep() => PoseIf(setOnUpdate);

    private void PoseIf(bool isWanted)
    {
        if (!isWanted) return;
        Transform.LocalPosition = localPosition;
        Transform.LocalRotation = localRotation;
    }
}

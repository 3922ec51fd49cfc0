namespace Vandrix.ContentTool;

/// <summary>The measures of a body in metres. All figures have the same bones; a build only moves their joints.</summary>
public sealed record Build
{
    public float Leg { get; init; } = 0.56f;        // from the sole to the hip joint
    public float Torso { get; init; } = 0.40f;      // from the hip joint to the neck
    public float Arm { get; init; } = 0.37f;        // from the shoulder to the wrist
    public float Head { get; init; } = 0.47f;       // from the chin to the crown
    public float Shoulder { get; init; } = 0.145f;  // half the distance of the arm joints
    public float Chest { get; init; } = 0.120f;     // half widths
    public float Waist { get; init; } = 0.095f;
    public float Hip { get; init; } = 0.115f;
    public float Belly { get; init; } = 0.085f;     // half depth
    public float ArmGirth { get; init; } = 0.040f;
    public float LegGirth { get; init; } = 0.062f;
    public float Hand { get; init; } = 1;
    public float Foot { get; init; } = 1;
}

using System.Reflection;

namespace Vandrix.ContentTool;

/// <summary>The measures of a body in metres. All figures have the same bones; a build only moves their joints.</summary>
public sealed record Build
{
    // Legs and their girth, torso, arms and their girth, head; shoulder, chest, waist, hip and belly; hands; paunch.
    private static readonly Dictionary<string, Build> s_kinds = new()
    {
        [""] = new Build(),
        ["child"] = Of((0.48f, 0.050f), 0.32f, (0.32f, 0.034f), 0.48f, (0.114f, 0.100f, 0.092f, 0.102f, 0.080f), 1.15f),
        ["youth"] = Of((0.59f, 0.056f), 0.37f, (0.36f, 0.037f), 0.47f, (0.130f, 0.108f, 0.084f, 0.106f, 0.080f), 1.25f),
        ["slim"] = Of((0.68f, 0.056f), 0.42f, (0.41f, 0.038f), 0.44f, (0.140f, 0.116f, 0.084f, 0.114f, 0.084f), 1.22f),
        ["lanky"] = Of((0.78f, 0.050f), 0.47f, (0.48f, 0.035f), 0.43f, (0.142f, 0.108f, 0.090f, 0.100f, 0.080f), 1.35f),
        ["sturdy"] = Of((0.60f, 0.072f), 0.44f, (0.42f, 0.052f), 0.45f, (0.182f, 0.152f, 0.120f, 0.138f, 0.106f), 1.42f),
        ["burly"] = Of((0.55f, 0.084f), 0.54f, (0.50f, 0.072f), 0.43f, (0.262f, 0.228f, 0.176f, 0.166f, 0.150f), 1.75f),
        ["plump"] = Of((0.51f, 0.076f), 0.43f, (0.40f, 0.054f), 0.46f, (0.180f, 0.162f, 0.166f, 0.190f, 0.142f), 1.32f),
        ["stout"] = Of((0.49f, 0.086f), 0.51f, (0.46f, 0.060f), 0.44f, (0.218f, 0.204f, 0.226f, 0.206f, 0.172f), 1.55f, 0.06f),
        ["elder"] = Of((0.47f, 0.054f), 0.36f, (0.36f, 0.038f), 0.46f, (0.138f, 0.126f, 0.124f, 0.138f, 0.108f), 1.25f),
    };

    public float Leg { get; init; } = 0.56f;        // from the sole to the hip joint
    public float Torso { get; init; } = 0.40f;      // from the hip joint to the neck
    public float Arm { get; init; } = 0.37f;        // from the shoulder to the wrist
    public float Head { get; init; } = 0.47f;       // from the chin to the crown
    public float Shoulder { get; init; } = 0.145f;  // half the distance of the arm joints
    public float Chest { get; init; } = 0.120f;     // half widths
    public float Waist { get; init; } = 0.095f;
    public float Hip { get; init; } = 0.115f;
    public float Belly { get; init; } = 0.085f;     // half depth
    public float Paunch { get; init; }              // how much more in front, at the waist
    public float ArmGirth { get; init; } = 0.040f;
    public float LegGirth { get; init; } = 0.062f;
    public float Hand { get; init; } = 1;
    public float Foot { get; init; } = 1;

    /// <summary>"build stout leg=0.52": a kind of body, and the measures in which this one differs.</summary>
    public static Build Of(RecipeLine line)
    {
        if (!s_kinds.TryGetValue(line.Style, out Build? kind))
            line.Mistake($"no build \"{line.Style}\"{NearestName.Hint(line.Style, s_kinds.Keys)}");
        Build build = (kind ?? s_kinds[""]) with { };
        foreach (PropertyInfo property in typeof(Build).GetProperties())
            property.SetValue(build, line.Number(property.Name.ToLowerInvariant(), (float)property.GetValue(build)!));
        line.CheckAllAsked();
        return build;
    }

    private static Build Of(
        (float Length, float Girth) legs,
        float torso,
        (float Length, float Girth) arms,
        float head,
        (float Shoulder, float Chest, float Waist, float Hip, float Belly) trunk,
        float hands,
        float paunch = 0) => new()
        {
            Leg = legs.Length,
            LegGirth = legs.Girth,
            Torso = torso,
            Arm = arms.Length,
            ArmGirth = arms.Girth,
            Head = head,
            Shoulder = trunk.Shoulder,
            Chest = trunk.Chest,
            Waist = trunk.Waist,
            Hip = trunk.Hip,
            Belly = trunk.Belly,
            Paunch = paunch,
            Hand = hands,
            Foot = MathF.Min(hands, 1.5f),
        };
}

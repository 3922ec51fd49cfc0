namespace Vandrix.ContentTool;

/// <summary>
/// A body position in words that fit every build: places in leg and arm lengths, angles in degrees.
/// Left and right are told alike: x, yaw and elbow grow away from the body's middle.
/// </summary>
public sealed class Pose
{
    /// <summary>The names that clips use, each with its values; Lag: how many frames the group trails behind the hips.</summary>
    public static readonly (string Name, int Count, float Lag)[] Groups =
    [
        ("turn", 1, 0),     // the whole figure's yaw
        ("hip", 6, 0),      // x, y, z from standing; yaw, pitch, roll
        ("chest", 3, 0.5f), // yaw, pitch, roll
        ("head", 3, 0),     // yaw, pitch, roll
        ("lf", 5, 0),       // foot: x, z, lift, yaw, heel (above 0 heel up, below 0 toes up)
        ("rf", 5, 0),
        ("lh", 6, 0.9f),    // hand seen from the shoulder: yaw, pitch, reach, elbow; then roll and bend of the hand
        ("rh", 4, 0.7f),    // yaw, pitch, reach, elbow
        ("aim", 3, 1.1f),   // where the weapon points: yaw, pitch; roll about itself
        ("both", 1, 0),     // 1: the left hand holds the weapon too
        ("drop", 1, 0),     // 1: the weapon lies on the ground below the hand, along its aim
        ("own1", 6, 1),     // the first three bones of the hero's own: yaw, pitch, roll; x, y, z in metres
        ("own2", 6, 1),
        ("own3", 6, 1),
        ("mood", 1, 0),     // face id
    ];

    public static int Size { get; } = Groups.Sum(group => group.Count);

    public float[] Values { get; } = new float[Size];

    public static (int First, int Count) Find(string name)
    {
        int first = 0;
        foreach ((string Name, int Count, float Lag) group in Groups)
        {
            if (group.Name == name) return (first, group.Count);
            first += group.Count;
        }
        return (-1, 0);
    }

    private static readonly Dictionary<string, int> s_first = Groups.ToDictionary(group => group.Name, group => Find(group.Name).First);

    public float this[string group, int index = 0]
    {
        get => Values[s_first[group] + index];
        set => Values[s_first[group] + index] = value;
    }

    public Vector3 Vector(string group, int index = 0) => new(this[group, index], this[group, index + 1], this[group, index + 2]);

    public Pose Copy()
    {
        var copy = new Pose();
        Values.CopyTo(copy.Values, 0);
        return copy;
    }
}

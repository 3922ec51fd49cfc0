namespace Engine;

/// <summary>
/// Ground that carries walkers along: an upright box about its object, whose +Z is the way of the flow. Paths go with it and avoid going
/// against it.
/// </summary>
public sealed class NavCurrent : Component
{
    /// <summary>Of a usual walker, and how far apart a way is looked at.</summary>
    private const float Pace = 6, Step = 2;

    /// <summary>A way against the flow counts at most so many times its length.</summary>
    private const float Worst = 5;

    private static readonly List<NavCurrent> s_all = [];

    /// <summary>Metres a second; below 0 it flows backward.</summary>
    [TemplateField]
    public float Speed { get; set; }

    /// <summary>A way over it counts so many times its length, whichever way it leads: for ground that is about to give way.</summary>
    [TemplateField]
    public float Toll { get; set; } = 1;

    [TemplateField]
    public Vector3 Size { get; set; } = Vector3.One;

    [TemplateField]
    public Vector3 Center { get; set; }

    internal static bool IsAny => s_all.Count > 0;

    /// <summary>The length of a straight way, told as that of still ground on which one walks as long.</summary>
    internal static float LengthOf(Vector3 from, Vector3 to)
    {
        float length = Vector3.Distance(from, to);
        if (s_all.Count == 0 || length < 0.01f) return length;
        int steps = (int)MathF.Ceiling(length / Step);
        Vector3 way = (to - from) / length;
        float sum = 0;
        for (int i = 0; i < steps; i++) sum += Factor(Vector3.Lerp(from, to, (i + 0.5f) / steps), way);
        return length * sum / steps;
    }

    /// <summary>No way is shorter than so many times its length.</summary>
    internal static float LeastFactor()
    {
        float fastest = 0;
        foreach (NavCurrent current in s_all) fastest = MathF.Max(fastest, MathF.Abs(current.Speed));
        return Pace / (Pace + fastest);
    }

    internal static void Reset() => s_all.Clear();

    protected internal override void EnablingStep() => s_all.Add(this);
    protected internal override void DisablingStep() => s_all.Remove(this);

    private static float Factor(Vector3 place, Vector3 way)
    {
        foreach (NavCurrent current in s_all)
        {
            Vector3 inside = Vector3.Abs(current.Transform.InverseTransformPoint(place) - current.Center) * 2;
            if (inside.X > current.Size.X || inside.Y > current.Size.Y || inside.Z > current.Size.Z) continue;
            float pace = Pace + Vector3.Dot(way, current.Transform.Forward) * current.Speed;
            return MathF.Min(current.Toll * Pace / MathF.Max(pace, 0.01f), Worst);
        }
        return 1;
    }
}

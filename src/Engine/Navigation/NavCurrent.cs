namespace Engine;

/// <summary>
/// Ground that carries walkers along: an upright box about its object, whose +Z is the way of the flow. Paths go with it and avoid going
/// against it.
/// </summary>
public sealed class NavCurrent : Component
{
    /// <summary>Of a usual walker, in metres a second.</summary>
    internal const float UsualPace = 6;

    /// <summary>Whoever is slower counts as this fast, and how far apart a way is looked at.</summary>
    private const float LeastPace = 2, Step = 2;

    /// <summary>A way against the flow counts at most so many times its length.</summary>
    private const float Worst = 20;

    private static readonly List<NavCurrent> s_all = [];

    /// <summary>Those that now make ways longer or shorter.</summary>
    private static readonly List<NavCurrent> s_felt = [];

    private static float s_pace = UsualPace;

    private Matrix4x4 _toBox;
    private Vector3 _flow, _low, _high;                 // metres a second, and the corners of what it covers in the world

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

    internal static bool IsAnyFelt => s_felt.Count > 0;

    /// <summary>Looks up once for a search which of them are felt, and where.</summary>
    /// <param name="pace">that of the walker: one who is slower than the flow never gets ahead against it</param>
    internal static void TakeChanges(float pace)
    {
        s_pace = MathF.Max(pace, LeastPace);
        s_felt.Clear();
        foreach (NavCurrent current in s_all)
        {
            if (current.Speed == 0 && current.Toll == 1) continue;
            current.Place();
            s_felt.Add(current);
        }
    }

    /// <summary>The length of a straight way, told as that of still ground on which the latest search's walker takes as long.</summary>
    internal static float LengthOf(Vector3 from, Vector3 to)
    {
        float length = Vector3.Distance(from, to);
        if (length < 0.01f || !IsFeltBetween(from, to)) return length;
        int steps = (int)MathF.Ceiling(length / Step);
        Vector3 way = (to - from) / length;
        float sum = 0;
        for (int i = 0; i < steps; i++) sum += Factor(Vector3.Lerp(from, to, (i + 0.5f) / steps), way);
        return length * sum / steps;
    }

    /// <summary>How much shorter the flow can make a way, if one current helps on it.</summary>
    internal static float MostSaved(Vector3 from, Vector3 to)
    {
        float most = 0;
        foreach (NavCurrent current in s_felt)
            if (current.Speed != 0) most = MathF.Max(most, current.SavedBetween(from, to));
        return most;
    }

    internal static void Reset()
    {
        s_all.Clear();
        s_felt.Clear();
    }

    protected internal override void EnablingStep() => s_all.Add(this);
    protected internal override void DisablingStep() => s_all.Remove(this);

    private static bool IsFeltBetween(Vector3 from, Vector3 to)
    {
        Vector3 low = Vector3.Min(from, to), high = Vector3.Max(from, to);
        foreach (NavCurrent current in s_felt)
        {
            Vector3 apart = Vector3.Max(low - current._high, current._low - high);
            if (apart.X <= 0 && apart.Y <= 0 && apart.Z <= 0) return true;
        }
        return false;
    }

    private static float Factor(Vector3 place, Vector3 way)
    {
        foreach (NavCurrent current in s_felt)
        {
            if (current.Outside(place) != Vector3.Zero) continue;
            float pace = s_pace + Vector3.Dot(way, current._flow);
            return MathF.Min(current.Toll * s_pace / MathF.Max(pace, 0.01f), Worst);
        }
        return 1;
    }

    private void Place()
    {
        _toBox = Transform.WorldToLocal;
        _flow = Transform.Forward * Speed;
        Matrix4x4 toWorld = Transform.LocalToWorld;
        Vector3 middle = Vector3.Transform(Center, toWorld);
        Vector3 reach = (Vector3.Abs(Vector3.TransformNormal(Vector3.UnitX * Size.X, toWorld))
            + Vector3.Abs(Vector3.TransformNormal(Vector3.UnitY * Size.Y, toWorld))
            + Vector3.Abs(Vector3.TransformNormal(Vector3.UnitZ * Size.Z, toWorld))) / 2;
        (_low, _high) = (middle - reach, middle + reach);
    }

    /// <summary>How far a place lies outside the box, along each of its sides.</summary>
    private Vector3 Outside(Vector3 place) =>
        Vector3.Max(Vector3.Abs(Vector3.Transform(place, _toBox) - Center) - Size / 2, Vector3.Zero);

    private float SavedBetween(Vector3 from, Vector3 to)
    {
        float straight = Vector3.Distance(from, to), speed = MathF.Abs(Speed), ahead = Vector3.Dot(to - from, _flow) / speed;
        if (ahead <= 0) return 0;
        float saved = MathF.Min(ahead, Size.Z) * speed / (s_pace + speed * ahead / straight);
        float around = Outside(from).Length() + Outside(to).Length();
        return MathF.Max(0, MathF.Min(saved, straight - around));
    }
}

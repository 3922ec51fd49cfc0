namespace Vandrix.ContentTool;

/// <summary>What a hero holds, so that one clip fits every prop: metres along the weapon from the right hand.</summary>
public sealed record Prop(float Tip = 0.5f, float SecondGrip = -0.12f)
{
    /// <summary>How far it reaches behind the hand.</summary>
    public float Butt { get; init; } = 0.1f;

    /// <summary>Half its width at the far end.</summary>
    public float Girth { get; init; } = 0.1f;

    /// <summary>How far the left hand's hold lies ahead of the right one's knuckles.</summary>
    public float SecondDrop { get; init; }

    /// <summary>Its reach and girth are taken from its points.</summary>
    public bool IsMeasured { get; init; }

    /// <summary>Its outermost points, from the weapon's bone at rest.</summary>
    public Vector3[] Outline { get; private init; } = [];

    /// <summary>How it lies on the ground while it points ahead: the way in which its middle is lowest.</summary>
    public Quaternion Lying { get; private init; } = Quaternion.Identity;

    /// <param name="points">all of it, from the weapon's bone at rest</param>
    public Prop With(IReadOnlyCollection<Vector3> points)
    {
        Prop whole = this with { Outline = OutlineOf(points) };
        if (points.Count == 0) return whole;
        if (IsMeasured) whole = whole.Measured();
        Vector3 middle = points.Aggregate(Vector3.Add) / points.Count;
        IEnumerable<Quaternion> turns =
            from roll in Enumerable.Range(0, 24) from pitch in Enumerable.Range(-15, 31) select Turn(0, pitch * 2, roll * 15);
        return whole with { Lying = turns.MinBy(turn => Vector3.Transform(middle, turn).Y - whole.Lowest(default, turn)) };
    }

    /// <summary>The height of its lowest point in a pose.</summary>
    public float Lowest(Vector3 place, Quaternion turn)
    {
        float lowest = float.MaxValue;
        foreach (Vector3 point in Outline) lowest = MathF.Min(lowest, place.Y + Vector3.Transform(point, turn).Y);
        return lowest;
    }

    private Prop Measured()
    {
        float tip = MathF.Max(0.2f, Outline.Max(static point => point.Z)), butt = MathF.Max(0.1f, -Outline.Min(static point => point.Z));
        float girth = Outline.Max(point => point.Z > tip / 2 ? (point with { Z = 0 }).Length() : 0);
        return this with { Tip = tip, Butt = butt, Girth = Math.Clamp(girth * 0.7f, 0.08f, 0.3f) };
    }

    /// <summary>The points that lie farthest to any side.</summary>
    public static Vector3[] OutlineOf(IReadOnlyCollection<Vector3> points)
    {
        const int Sides = 200;
        var outline = new HashSet<Vector3>();
        for (int i = 0; i < Sides && points.Count > 0; i++)
        {
            float y = 1 - 2 * (i + 0.5f) / Sides, flat = MathF.Sqrt(1 - y * y);
            (float s, float c) = MathF.SinCos(i * 2.39996f);
            var way = new Vector3(c * flat, y, s * flat);
            outline.Add(points.MaxBy(point => Vector3.Dot(point, way)));
        }
        return [.. outline];
    }
}

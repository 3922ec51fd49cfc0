/*
 * Casts a ray downwards in each frame and sets the object's height to the highest hit that counts
 * as ground, plus an offset.
 */
namespace Vandrix;

/// <summary>Keeps its object on the ground below it.</summary>
public sealed class TestEagleTargetPositionAdjustment : Component
{
    private const float Above = 5, Reach = 40;
    private const int MostHits = 32;

    public float m_HeightOffset;

    /// <summary>Objects that are no ground.</summary>
    public string[] ngnames = ["Sky", "LandPoint"];
    private readonly RayHit[] m_hits = new RayHit[MostHits];

    protected override void FrameStep()
    {
        Vector3 place = Transform.Position;
        // Starting 5 above the object and reaching 40, the ray ends 35 below it.
        int count = Physics.RayCastAll(place + Vector3.UnitY * Above, -Vector3.UnitY, m_hits, Reach, LayerMask.Of("Default"));
        float? ground = null;
        for (int i = 0; i < count; i++)
            if (Array.IndexOf(ngnames, m_hits[i].Collider.Name) < 0) ground = Math.Max(ground ?? float.MinValue, m_hits[i].Point.Y);
        // Without ground the object stays where it is.
        if (ground is { } height) Transform.Position = place with { Y = height + m_HeightOffset };
    }
}

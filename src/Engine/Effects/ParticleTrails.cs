/*
 * Keeps recent positions of each particle in a ring of slots, all rings side by side in one array.
 * MoveAll calls Add for each particle that lives on after a step and Move when one changes its
 * index, and Read gives the points back.
 */
namespace Engine;

/// <summary>The ways that the particles of one system have come, a fixed number of points for each.</summary>
internal sealed class ParticleTrails
{
    public const int Points = 20;

    private struct Trail { public int Newest, Count; public float SinceNewest; }

    private Trail[] _trails = [];
    private Vector3[] _points = [];

    public void Begin(int particle)
    {
        if (particle >= _trails.Length)
        {
            int size = Math.Max(16, particle * 2);
            Array.Resize(ref _trails, size);
            Array.Resize(ref _points, size * Points);
        }
        // A count of 0 is enough to forget the old points, which stay in the array unread.
        _trails[particle] = default;
    }

    /// <param name="length">of the trail in seconds</param>
    public void Add(int particle, Vector3 position, float seconds, float length)
    {
        if (particle >= _trails.Length) Begin(particle);
        ref Trail trail = ref _trails[particle];
        trail.SinceNewest += seconds;
        // With a length of 1 second the next point is stored no sooner than 0.05 seconds after the
        // last; the first is stored at once.
        if (trail.Count > 0 && trail.SinceNewest < length / Points) return;
        trail.SinceNewest = 0;
        trail.Newest = (trail.Newest + 1) % Points;
        trail.Count = Math.Min(Points, trail.Count + 1);
        _points[particle * Points + trail.Newest] = position;
    }

    public void Move(int from, int to)
    {
        if (from == to || from >= _trails.Length) return;
        _trails[to] = _trails[from];
        _points.AsSpan(from * Points, Points).CopyTo(_points.AsSpan(to * Points, Points));
    }

    /// <summary>Newest first.</summary>
    public int Read(int particle, Span<Vector3> points)
    {
        if (particle >= _trails.Length) return 0;
        Trail trail = _trails[particle];
        // Adding Points keeps the index from going below 0: with Newest at 2, i = 5 gives slot 17.
        for (int i = 0; i < trail.Count; i++) points[i] = _points[particle * Points + (trail.Newest - i + Points) % Points];
        return trail.Count;
    }
}

namespace Engine;

/// <summary>How far the walkers of a grid jump and drop.</summary>
/// <param name="Reach">the width of a gap, from edge to edge</param>
/// <param name="Spacing">one link for so many units of a ledge</param>
/// <param name="Barriers">the layers of what nobody jumps through</param>
internal readonly record struct JumpLimits(float Reach, float Up, float Down, float Spacing, LayerMask Barriers = default);

internal sealed partial class NavGrid
{
    /// <summary>Finds where one can jump over a gap, up a low ledge or down a high one, and adds links there.</summary>
    public void PlaceJumps(in JumpLimits limits, List<NavJump> placed)
    {
        Refresh();
        int spacing = Math.Max(1, (int)(limits.Spacing / _cell)), before = placed.Count;
        for (int z = 0; z < _depth; z++)
            for (int x = 0; x < _width; x++)
                for (int i = _columns[z * _width + x]; i < _columns[z * _width + x + 1]; i++)
                {
                    if (_regionOf[i] < 0) continue;
                    for (int d = 0; d < 4; d++)
                    {
                        if ((d % 2 == 0 ? z : x) % spacing != 0) continue;          // not from every place of a ledge
                        var edge = new Spot(i, x, z);
                        if (!IsWalked(Next(edge, d), -1) && JumpFrom(edge, d, limits) is { } jump) placed.Add(jump);
                    }
                }
        if (placed.Count == before) return;
        _jumps.AddRange(placed.Skip(before));
        RefreshJumps();
    }

    private NavJump? JumpFrom(in Spot edge, int direction, in JumpLimits limits)
    {
        float y = _heights[edge.Place], highest = float.MinValue;           // what one has to pass on the way
        int reach = (int)((limits.Reach + _settings.Radius * 2) / _cell) + 1;
        for (int k = 1; k <= reach; k++)
        {
            int x = edge.X + s_x[direction] * k, z = edge.Z + s_z[direction] * k;
            if (x < 0 || z < 0 || x >= _width || z >= _depth) return null;
            Spot landing = LandingAt(x, z, edge, limits, out float top);
            if (!landing.IsNone && highest <= MathF.Max(y, _heights[landing.Place]) + _step)
            {
                Vector3 start = MiddleOf(edge), end = MiddleOf(landing);
                float rise = MathF.Abs(end.Y - y);
                if (rise <= _step && Move(start, end, -1, out _)) return null;      // one can walk there
                if (limits.Barriers != 0 && IsBarred(start, end, limits.Barriers)) return null;
                return new NavJump { Start = start, End = end, BothWays = rise <= limits.Up };
            }
            highest = MathF.Max(highest, top);
            if (highest > y + limits.Up) return null;
        }
        return null;
    }

    private bool IsBarred(Vector3 start, Vector3 end, LayerMask barriers)
    {
        float height = MathF.Max(start.Y, end.Y) + _settings.Height / 2;
        Vector3 from = start with { Y = height }, way = end with { Y = height } - from;
        return Physics.RayCast(from, way.Normalized(), out _, way.Length(), barriers, TriggerHits.Ignore);
    }

    /// <summary>The highest place of a column that the jump reaches, unless something lies above it.</summary>
    /// <param name="top">the highest thing in the way</param>
    private Spot LandingAt(int x, int z, in Spot edge, in JumpLimits limits, out float top)
    {
        int found = -1, column = z * _width + x;
        top = float.MinValue;
        for (int i = _columns[column]; i < _columns[column + 1]; i++)
        {
            float rise = _heights[i] - _heights[edge.Place];
            if (rise < _settings.Height + limits.Up) top = MathF.Max(top, _heights[i]);
            if (_regionOf[i] >= 0 && _regionOf[i] != _regionOf[edge.Place] && rise <= limits.Up && rise >= -limits.Down) found = i;
        }
        return new Spot(found >= 0 && _heights[found] >= top - 0.01f ? found : -1, x, z);
    }
}

using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Partial: it leads to the nearest place that can be reached.</summary>
public enum PathStatus { Complete, Partial, Invalid }

/// <summary>A way over the navigation mesh. It can be filled again and again.</summary>
public sealed class NavPath
{
    private readonly List<Vector3> _corners = [];
    private readonly List<(int Corner, float Length)> _jumps = [];      // corners from which a link leads to the next one

    public PathStatus Status { get; internal set; }

    /// <summary>From the start to the end, both included; none for an invalid path.</summary>
    public ReadOnlySpan<Vector3> Corners => CollectionsMarshal.AsSpan(_corners);

    /// <summary>Along the corners. A link counts for its own length.</summary>
    public float Length
    {
        get
        {
            float length = 0;
            for (int i = 1; i < _corners.Count; i++) length += Vector3.Distance(_corners[i - 1], _corners[i]);
            foreach ((int corner, float own) in _jumps) length += own - Vector3.Distance(_corners[corner], _corners[corner + 1]);
            return length;
        }
    }

    /// <summary>The length that a way over still ground has on which one walks as long.</summary>
    public float Effort
    {
        get
        {
            float effort = Length;
            for (int i = 1; i < _corners.Count; i++)
                if (!IsJump(i - 1))
                    effort += NavCurrent.LengthOf(_corners[i - 1], _corners[i]) - Vector3.Distance(_corners[i - 1], _corners[i]);
            return effort;
        }
    }

    internal List<Vector3> Points => _corners;

    internal void Clear(PathStatus status)
    {
        Status = status;
        _corners.Clear();
        _jumps.Clear();
    }

    /// <summary>A link leads from the last corner to this one.</summary>
    internal void AddJump(Vector3 end, float length)
    {
        _jumps.Add((_corners.Count - 1, length));
        _corners.Add(end);
    }

    internal bool IsJump(int corner)
    {
        foreach ((int from, _) in _jumps)
            if (from == corner) return true;
        return false;
    }

    internal void Drop(int corner)
    {
        _corners.RemoveAt(corner);
        for (int i = _jumps.Count - 1; i >= 0; i--)
        {
            (int from, float length) = _jumps[i];
            if (from == corner) _jumps.RemoveAt(i);
            else if (from > corner) _jumps[i] = (from - 1, length);
        }
    }
}

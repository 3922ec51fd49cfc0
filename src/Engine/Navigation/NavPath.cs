using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Partial: it leads to the nearest place that can be reached.</summary>
public enum PathStatus { Complete, Partial, Invalid }

/// <summary>A way over the navigation mesh. It can be filled again and again.</summary>
public sealed class NavPath
{
    private readonly List<Vector3> _corners = [];
    private readonly List<int> _jumpsAt = [];           // corners from which a link leads to the next one

    public PathStatus Status { get; internal set; }

    /// <summary>From the start to the end, both included; none for an invalid path.</summary>
    public ReadOnlySpan<Vector3> Corners => CollectionsMarshal.AsSpan(_corners);

    /// <summary>Along the corners.</summary>
    public float Length
    {
        get
        {
            float length = 0;
            for (int i = 1; i < _corners.Count; i++) length += Vector3.Distance(_corners[i - 1], _corners[i]);
            return length;
        }
    }

    internal List<Vector3> Points => _corners;
    internal bool HasJumps => _jumpsAt.Count > 0;

    internal void Clear(PathStatus status)
    {
        Status = status;
        _corners.Clear();
        _jumpsAt.Clear();
    }

    /// <summary>A link leads from the last corner to this one.</summary>
    internal void AddJump(Vector3 end)
    {
        _jumpsAt.Add(_corners.Count - 1);
        _corners.Add(end);
    }

    internal bool IsJump(int corner) => _jumpsAt.Contains(corner);

    internal void DropFirst()
    {
        _corners.RemoveAt(0);
        for (int i = _jumpsAt.Count - 1; i >= 0; i--)
            if (--_jumpsAt[i] < 0) _jumpsAt.RemoveAt(i);
    }
}

namespace Engine;

/// <summary>One side of a solid surface; the normal points out of it.</summary>
internal struct Triangle
{
    public Vector3 A, B, C, Normal;

    public readonly Triangle Turn(Quaternion rotation, Vector3 position) => new()
    {
        A = Vector3.Transform(A, rotation) + position,
        B = Vector3.Transform(B, rotation) + position,
        C = Vector3.Transform(C, rotation) + position,
        Normal = Vector3.Transform(Normal, rotation),
    };
}

/// <summary>Is shown the triangles that a sweep may touch; returns how far the search still has to look.</summary>
internal interface ITriangleVisitor
{
    float Visit(in Triangle triangle, float limit);
}

/// <summary>The triangles of a collision mesh with a tree over them. They never change; whoever carries them may move.</summary>
internal sealed class TriangleMesh
{
    private const int LeafSize = 4;
    private readonly Triangle[] _triangles;
    private readonly Node[] _nodes;
    private int _used = 1;

    /// <summary>Without a count it is an inner node with the children First and First + 1.</summary>
    private struct Node
    {
        public AxisBox Box;
        public int First, Count;
    }

    /// <summary>Corners run clockwise seen from outside, as they are drawn; triangles without area are dropped.</summary>
    public TriangleMesh(ReadOnlySpan<Vector3> corners, ReadOnlySpan<int> indices)
    {
        var list = new List<Triangle>(indices.Length / 3);
        for (int i = 0; i + 2 < indices.Length; i += 3)
        {
            Vector3 a = corners[indices[i]], b = corners[indices[i + 1]], c = corners[indices[i + 2]], normal = Vector3.Cross(b - a, c - a);
            float length = normal.Length();
            if (length > 1e-7f) list.Add(new Triangle { A = a, B = b, C = c, Normal = normal / length });
        }
        _triangles = [.. list];
        _nodes = new Node[Math.Max(1, _triangles.Length * 2)];
        var centers = new Vector3[_triangles.Length];
        for (int i = 0; i < centers.Length; i++) centers[i] = (_triangles[i].A + _triangles[i].B + _triangles[i].C) / 3;
        _nodes[0] = new Node { Box = BoxOf(0, _triangles.Length), Count = _triangles.Length };
        Split(0, centers);
    }

    public AxisBox Box => _nodes[0].Box;
    public ReadOnlySpan<Triangle> Triangles => _triangles;

    /// <summary>Nearer boxes first. Sweep and triangles are those of the world, in which the mesh has this place.</summary>
    public void Visit<TVisitor>(Vector3 position, Quaternion rotation, in Sweep sweep, ref TVisitor visitor, float limit)
        where TVisitor : struct, ITriangleVisitor, allows ref struct
    {
        bool isPlaced = position != default || !rotation.IsIdentity;        // stages mostly lie as they were modelled
        Sweep own = isPlaced ? sweep.SeenFrom(position, rotation) : sweep;
        Span<(int Node, float At)> stack = stackalloc (int, float)[96];
        int top = 0;
        if (_triangles.Length > 0) stack[top++] = (0, own.Enter(_nodes[0].Box, limit));
        while (top > 0)
        {
            (int i, float at) = stack[--top];
            if (at > limit) continue;
            Node n = _nodes[i];
            if (n.Count > 0)
            {
                foreach (ref readonly Triangle t in _triangles.AsSpan(n.First, n.Count))
                    limit = MathF.Min(limit, isPlaced ? visitor.Visit(t.Turn(rotation, position), limit) : visitor.Visit(t, limit));
                continue;
            }
            float first = own.Enter(_nodes[n.First].Box, limit), second = own.Enter(_nodes[n.First + 1].Box, limit);
            if (second > first && second <= limit) stack[top++] = (n.First + 1, second);
            if (first <= limit) stack[top++] = (n.First, first);
            if (second <= first && second <= limit) stack[top++] = (n.First + 1, second);
        }
    }

    /// <summary>The point of the surface nearest to p.</summary>
    public Vector3 Closest(Vector3 p)
    {
        Vector3 nearest = p;
        float best = float.MaxValue;
        Span<int> stack = stackalloc int[96];
        int top = 0;
        if (_triangles.Length > 0) stack[top++] = 0;
        while (top > 0)
        {
            Node n = _nodes[stack[--top]];
            if (n.Box.DistanceSquared(p) >= best) continue;
            if (n.Count == 0)
            {
                bool isFirstNearer = _nodes[n.First].Box.DistanceSquared(p) < _nodes[n.First + 1].Box.DistanceSquared(p);
                stack[top++] = isFirstNearer ? n.First + 1 : n.First;
                stack[top++] = isFirstNearer ? n.First : n.First + 1;
                continue;
            }
            foreach (ref readonly Triangle t in _triangles.AsSpan(n.First, n.Count))
            {
                Vector3 on = Convex.ClosestOnTriangle(p, t.A, t.B, t.C);
                float distance = Vector3.DistanceSquared(on, p);
                if (distance < best) (best, nearest) = (distance, on);
            }
        }
        return nearest;
    }

    private AxisBox BoxOf(int first, int count)
    {
        AxisBox box = AxisBox.Empty;
        foreach (ref readonly Triangle t in _triangles.AsSpan(first, count))
        {
            box.Add(t.A);
            box.Add(t.B);
            box.Add(t.C);
        }
        return box;
    }

    private void Split(int index, Vector3[] centers)
    {
        Node n = _nodes[index];
        if (n.Count <= LeafSize) return;
        int left = Partition(n, centers), child = _used;
        _used += 2;
        _nodes[child] = new Node { First = n.First, Count = left, Box = BoxOf(n.First, left) };
        _nodes[child + 1] = new Node { First = n.First + left, Count = n.Count - left, Box = BoxOf(n.First + left, n.Count - left) };
        _nodes[index].First = child;
        _nodes[index].Count = 0;
        Split(child, centers);
        Split(child + 1, centers);
    }

    /// <summary>Sorts a node's triangles into two halves of its longest side; gives the number in the first.</summary>
    private int Partition(in Node n, Vector3[] centers)
    {
        AxisBox spread = AxisBox.Of(centers.AsSpan(n.First, n.Count), 0);
        Vector3 size = spread.Size;
        int axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        float middle = spread.Center[axis];
        int left = n.First, right = n.First + n.Count - 1;
        while (left <= right)
        {
            if (centers[left][axis] < middle)
            {
                left++;
                continue;
            }
            (centers[left], centers[right]) = (centers[right], centers[left]);
            (_triangles[left], _triangles[right]) = (_triangles[right], _triangles[left]);
            right--;
        }
        int count = left - n.First;
        return count == 0 || count == n.Count ? n.Count / 2 : count;
    }
}

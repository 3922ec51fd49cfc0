namespace Engine;

/// <summary>Is shown the shapes that a sweep may touch; returns how far the search still has to look.</summary>
internal interface IShapeVisitor
{
    float Visit(CollisionShape shape, float limit);
}

/// <summary>
/// Finds the shapes of the world by their boxes. Its boxes are a little larger than the shapes, so that a slow shape
/// changes the tree only now and then.
/// </summary>
internal sealed class ShapeTree
{
    private const float Margin = 0.1f;

    private Node[] _nodes = new Node[256];
    private int _root = -1, _free = -1, _used;

    private struct Node
    {
        public AxisBox Box;
        public int Parent, Left, Right, Height;
        public CollisionShape? Shape;
    }

    /// <summary>Gives the leaf by which the shape is moved and removed.</summary>
    public int Add(CollisionShape shape, in AxisBox box)
    {
        int leaf = NewNode();
        _nodes[leaf].Shape = shape;
        _nodes[leaf].Box = box.Grow(Margin);
        Insert(leaf);
        return leaf;
    }

    public void Remove(int leaf)
    {
        Detach(leaf);
        Release(leaf);
    }

    public void Move(int leaf, in AxisBox box)
    {
        if (_nodes[leaf].Box.Contains(box)) return;
        Detach(leaf);
        _nodes[leaf].Box = box.Grow(Margin);
        Insert(leaf);
    }

    public void Visit<TVisitor>(in Sweep sweep, ref TVisitor visitor) where TVisitor : struct, IShapeVisitor, allows ref struct
    {
        if (_root < 0) return;
        Span<int> stack = stackalloc int[128];
        int top = 0;
        stack[top++] = _root;
        float limit = sweep.Length;
        while (top > 0)
        {
            ref Node n = ref _nodes[stack[--top]];
            if (sweep.Enter(n.Box, limit) > limit) continue;
            if (n.Left < 0)
            {
                limit = MathF.Min(limit, visitor.Visit(n.Shape!, limit));
                continue;
            }
            stack[top++] = n.Left;
            stack[top++] = n.Right;
        }
    }

    private int NewNode()
    {
        int i = _free;
        if (i >= 0) _free = _nodes[i].Parent;
        else
        {
            if (_used == _nodes.Length) Array.Resize(ref _nodes, _used * 2);
            i = _used++;
        }
        _nodes[i] = new Node { Parent = -1, Left = -1, Right = -1 };
        return i;
    }

    private void Release(int i)
    {
        _nodes[i] = new Node { Parent = _free, Height = -1 };
        _free = i;
    }

    private void Insert(int leaf)
    {
        if (_root < 0)
        {
            _root = leaf;
            _nodes[leaf].Parent = -1;
            return;
        }
        int beside = BestNeighbour(_nodes[leaf].Box), parent = NewNode(), above = _nodes[beside].Parent;
        _nodes[parent].Left = beside;
        _nodes[parent].Right = leaf;
        _nodes[beside].Parent = _nodes[leaf].Parent = parent;
        Replace(above, beside, parent);
        Refit(parent);
    }

    /// <summary>The node beside which a new box makes the tree's boxes grow least.</summary>
    private int BestNeighbour(in AxisBox box)
    {
        int at = _root;
        while (_nodes[at].Left >= 0)
        {
            ref Node n = ref _nodes[at];
            float joined = n.Box.Union(box).Area, inherited = 2 * (joined - n.Box.Area);
            float left = Growth(n.Left, box) + inherited, right = Growth(n.Right, box) + inherited;
            if (2 * joined < left && 2 * joined < right) break;
            at = left < right ? n.Left : n.Right;
        }
        return at;
    }

    private float Growth(int i, in AxisBox box)
    {
        float area = _nodes[i].Box.Union(box).Area;
        return _nodes[i].Left < 0 ? area : area - _nodes[i].Box.Area;
    }

    private void Detach(int leaf)
    {
        int parent = _nodes[leaf].Parent;
        if (parent < 0)
        {
            _root = -1;
            return;
        }
        int other = _nodes[parent].Left == leaf ? _nodes[parent].Right : _nodes[parent].Left, above = _nodes[parent].Parent;
        Replace(above, parent, other);
        if (above >= 0) Refit(above);
        Release(parent);
    }

    /// <summary>Hangs another node where one hung, below a node or as the root.</summary>
    private void Replace(int above, int before, int now)
    {
        _nodes[now].Parent = above;
        if (above < 0) _root = now;
        else if (_nodes[above].Left == before) _nodes[above].Left = now;
        else _nodes[above].Right = now;
    }

    private void Refit(int i)
    {
        while (i >= 0)
        {
            i = Balance(i);
            Enclose(i);
            i = _nodes[i].Parent;
        }
    }

    private void Enclose(int i)
    {
        ref Node n = ref _nodes[i];
        n.Box = _nodes[n.Left].Box.Union(_nodes[n.Right].Box);
        n.Height = 1 + Math.Max(_nodes[n.Left].Height, _nodes[n.Right].Height);
    }

    /// <summary>Lifts the taller child when the two sides differ by more than one level; gives the node that is now on top.</summary>
    private int Balance(int a)
    {
        int left = _nodes[a].Left, right = _nodes[a].Right, difference = _nodes[right].Height - _nodes[left].Height;
        if (difference is >= -1 and <= 1) return a;
        int up = difference > 1 ? right : left, f = _nodes[up].Left, g = _nodes[up].Right;
        int keep = _nodes[f].Height > _nodes[g].Height ? f : g, give = keep == f ? g : f;
        Replace(_nodes[a].Parent, a, up);
        _nodes[up].Left = a;
        _nodes[up].Right = keep;
        _nodes[a].Parent = up;
        if (difference > 1) _nodes[a].Right = give;
        else _nodes[a].Left = give;
        _nodes[give].Parent = a;
        Enclose(a);
        return up;
    }
}

/*
 * Keeps the tree of transforms, in which a child's _parent and its parent's _children must agree.
 * SetParent checks the move, lets Attach change both links, restores the placement and then has
 * the scene object follow with its scene and activity. SceneObject calls Detach when it is
 * removed, LetGo to cut the links of what is destroyed, and HandOver when one kind of transform
 * replaces another.
 */
namespace Engine;

public partial class Transform
{
    private readonly List<Transform> _children = [];
    private Transform? _parent;

    /// <summary>Setting it keeps the place in the world.</summary>
    public Transform? Parent
    {
        get => _parent;
        set => SetParent(value);
    }

    public Transform Root => _parent?.Root ?? this;
    public int ChildCount => _children.Count;
    public IEnumerable<Transform> Children => _children;

    /// <summary>The place among the parent's children, or among the roots of the scene.</summary>
    public int SiblingIndex
    {
        get => _parent is not null ? _parent._children.IndexOf(this) : SceneObject.Scene?.IndexOf(SceneObject) ?? 0;
        set
        {
            if (_parent is null) { SceneObject.Scene?.Move(SceneObject, value); return; }
            // The value is the final index: among A, B, C, int.MaxValue becomes 2, and A, taken
            // out and inserted at 2, ends last.
            value = Math.Clamp(value, 0, _parent._children.Count - 1);
            if (ReferenceEquals(_parent._children[value], this)) return;
            _parent._children.Remove(this);
            _parent._children.Insert(value, this);
            _parent.WhenChildrenChanged();
        }
    }

    public void SetAsFirstSibling() => SiblingIndex = 0;
    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;
    public Transform GetChild(int index) => _children[index];

    /// <summary>Becomes the last child. Keeps either the place in the world or the local values.</summary>
    public void SetParent(Transform? parent, bool keepWorldPlacement = true)
    {
        if (parent is not null && parent.IsDestroyed) parent = null;
        if (parent == _parent) return;
        // IsChildOf is also true for the transform itself. A loop would keep Root and IsChildOf
        // from ending.
        if (parent is not null && parent.IsChildOf(this)) throw new InvalidOperationException($"\"{Name}\" cannot lie below itself.");
        if (parent is not null && parent.SceneObject.IsTemplate != SceneObject.IsTemplate)
            throw new InvalidOperationException($"\"{Name}\" and \"{parent.Name}\": templates are copied into a scene, not placed there.");

        // Read before Attach, after which both would be computed from the new parent.
        Matrix4x4 world = LocalToWorld;
        Quaternion rotation = Rotation;
        Transform? before = _parent;
        Attach(parent);
        if (keepWorldPlacement)
        {
            // Without rotations, a child at x = 10 with scale 1, put below a root at x = 4 with
            // scale 2, gets x = (10 - 4) / 2 = 3 and scale 0.5. Rotation is set first because
            // ScaleOf needs the new LocalRotation to turn the matrix back.
            Matrix4x4 local = parent is null ? world : world * parent.WorldToLocal;
            Rotation = rotation;
            LocalScale = ScaleOf(local, LocalRotation);
            LocalPosition = local.Translation;
        }
        // Comes last, since a change of activity can start or stop components, and these then find
        // the new placement.
        SceneObject.ParentChanged(before);
    }

    /// <summary>For one that is destroyed.</summary>
    internal void LetGo()
    {
        _children.Clear();
        _parent = null;
    }

    /// <summary>A direct child by its name, inactive ones included; "A/B/C" walks down.</summary>
    public Transform? Find(string nameOrPath)
    {
        int slash = nameOrPath.IndexOf('/');
        ReadOnlySpan<char> name = slash < 0 ? nameOrPath : nameOrPath.AsSpan(0, slash);
        foreach (Transform child in _children)
        {
            if (!name.SequenceEqual(child.SceneObject.Name)) continue;
            if (slash < 0) return child;
            // With two children named A, "A/B" goes on to the second when the first has no B.
            if (child.Find(nameOrPath[(slash + 1)..]) is { } found) return found;
        }
        return null;
    }

    /// <summary>True for the transform itself too.</summary>
    public bool IsChildOf(Transform other)
    {
        for (Transform? t = this; t is not null; t = t._parent)
            if (ReferenceEquals(t, other)) return true;
        return false;
    }

    /// <summary>Changes the parent and nothing else.</summary>
    internal void Attach(Transform? parent)
    {
        Transform? before = _parent;
        before?._children.Remove(this);
        _parent = parent;
        parent?._children.Add(this);
        // Both links are changed by now, so the hooks see the finished tree.
        before?.WhenChildrenChanged();
        parent?.WhenChildrenChanged();
        MarkChanged();
    }

    internal void Detach()
    {
        if (_parent is not null) Attach(null);
    }

    /// <summary>Another kind of transform takes this one's place.</summary>
    internal void HandOver(Transform next)
    {
        next._localRotation = _localRotation;
        next._localScale = _localScale;
        next._parent = _parent;
        next._watchers = _watchers;
        _parent?._children[_parent._children.IndexOf(this)] = next;
        next._children.AddRange(_children);
        foreach (Transform child in _children) child._parent = next;
        next.LocalPosition = _localPosition;
        // The new transform starts out dirty, so MarkChanged on it returns before it reaches the
        // children; they are marked here instead.
        foreach (Transform child in _children) child.MarkChanged();
        _children.Clear();
        _parent = null;
    }

    /// <summary>For layouts.</summary>
    private protected virtual void WhenChildrenChanged() { }
}

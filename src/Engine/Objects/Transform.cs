namespace Engine;

/// <summary>Place, rotation and scale of a scene object, and its place in the hierarchy.</summary>
public partial class Transform : Component
{
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _localToWorld = Matrix4x4.Identity, _worldToLocal;
    private bool _isDirty = true, _isInverseDirty = true;
    private List<ITransformWatcher>? _watchers;

    internal Transform() { }

    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (_localPosition == value) return;
            _localPosition = value;
            MarkChanged();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation == value) return;
            _localRotation = value;
            MarkChanged();
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale == value) return;
            _localScale = value;
            MarkChanged();
        }
    }

    /// <summary>In degrees, read as 0 to 360: roll about z first, then pitch about x, then yaw about y.</summary>
    public Vector3 LocalEulerAngles
    {
        get => _localRotation.ToEuler();
        set => LocalRotation = Maths.Euler(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent is { } parent ? parent.InverseTransformPoint(value) : value;
    }

    public Quaternion Rotation
    {
        get => Parent is { } parent ? parent.Rotation * _localRotation : _localRotation;
        set => LocalRotation = Parent is { } parent ? Quaternion.Normalize(Quaternion.Conjugate(parent.Rotation) * value) : value;
    }

    public Vector3 EulerAngles
    {
        get => Rotation.ToEuler();
        set => Rotation = Maths.Euler(value);
    }

    /// <summary>What scales add up to along the own axes; inexact below uneven scales with rotations.</summary>
    public Vector3 WorldScale => Parent is null ? _localScale : ScaleOf(LocalToWorld, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Maths.LookRotation(value);
    }

    /// <summary>For row vectors: world point = local point * matrix.</summary>
    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (!_isDirty) return _localToWorld;
            _isDirty = false;
            _isInverseDirty = true;
            _localToWorld = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
            _localToWorld.Translation = LocalPosition;
            if (Parent is { } parent) _localToWorld *= parent.LocalToWorld;
            return _localToWorld;
        }
    }

    public Matrix4x4 WorldToLocal
    {
        get
        {
            Matrix4x4 forward = LocalToWorld;
            if (!_isInverseDirty) return _worldToLocal;
            _isInverseDirty = false;
            // Something scaled to nothing has no inverse: all of space falls into its origin.
            if (!Matrix4x4.Invert(forward, out _worldToLocal)) _worldToLocal = default;
            return _worldToLocal;
        }
    }

    public Vector3 TransformPoint(Vector3 point) => Vector3.Transform(point, LocalToWorld);
    public Vector3 InverseTransformPoint(Vector3 point) => Vector3.Transform(point, WorldToLocal);

    /// <summary>Turned, but not scaled.</summary>
    public Vector3 TransformDirection(Vector3 direction) => Vector3.Transform(direction, Rotation);
    public Vector3 InverseTransformDirection(Vector3 direction) => Vector3.Transform(direction, Quaternion.Conjugate(Rotation));

    /// <summary>Turned and scaled.</summary>
    public Vector3 TransformVector(Vector3 vector) => Vector3.TransformNormal(vector, LocalToWorld);
    public Vector3 InverseTransformVector(Vector3 vector) => Vector3.TransformNormal(vector, WorldToLocal);

    /// <summary>Moves by a way in the object's own directions, or in the world's.</summary>
    public void Translate(Vector3 way, bool world = false) => Position += world ? way : TransformDirection(way);

    public void Rotate(Vector3 eulerAngles, bool world = false)
    {
        Quaternion turn = Maths.Euler(eulerAngles);
        if (world) Rotation = Quaternion.Normalize(turn * Rotation);
        else LocalRotation = Quaternion.Normalize(_localRotation * turn);
    }

    public void RotateAround(Vector3 point, Vector3 axis, float degrees)
    {
        Quaternion turn = Maths.AngleAxis(degrees, axis);
        Position = point + Vector3.Transform(Position - point, turn);
        Rotation = Quaternion.Normalize(turn * Rotation);
    }

    public void LookAt(Vector3 point, Vector3? up = null) => Rotation = Maths.LookRotation(point - Position, up);

    internal void Watch(ITransformWatcher watcher) => (_watchers ??= []).Add(watcher);
    internal void Unwatch(ITransformWatcher watcher) => _watchers?.Remove(watcher);

    /// <summary>The matrix, and those of all below, are computed anew when they are next read.</summary>
    protected void MarkChanged()
    {
        if (_isDirty) return;                           // then all below is marked as well
        _isDirty = true;
        WhenChanged();
        if (_watchers is not null) for (int i = 0; i < _watchers.Count; i++) _watchers[i].TransformChanged(this);
        for (int i = 0; i < _children.Count; i++) _children[i].MarkChanged();
    }

    /// <summary>For rectangles, whose sizes hang together as their places do.</summary>
    private protected virtual void WhenChanged() { }

    private static Vector3 ScaleOf(in Matrix4x4 matrix, Quaternion rotation)
    {
        Matrix4x4 back = matrix * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(rotation));
        return new Vector3(back.M11, back.M22, back.M33);
    }
}

namespace Engine;

/// <summary>A box, upright but for a turn about the vertical axis, that nobody can walk through.</summary>
public sealed class NavObstacle : Component, ITransformWatcher
{
    private bool _isChanged, _isCut;
    private Vector3 _cutCenter, _cutSize;
    private float _cutYaw;

    [TemplateField]
    public Vector3 Center
    {
        get;
        set
        {
            field = value;
            _isChanged = true;
        }
    }

    [TemplateField]
    public Vector3 Size
    {
        get;
        set
        {
            field = value;
            _isChanged = true;
        }
    } = Vector3.One;

    /// <summary>Cuts the box out of the mesh, so that paths lead round it.</summary>
    [TemplateField]
    public bool Carving
    {
        get;
        set
        {
            field = value;
            _isChanged = true;
        }
    } = true;

    void ITransformWatcher.TransformChanged(Transform transform) => _isChanged = true;

    internal void Follow()
    {
        if (!_isChanged) return;
        _isChanged = false;
        Vector3 center = Transform.TransformPoint(Center), size = Vector3.Abs(Size * Transform.WorldScale);
        float yaw = Transform.EulerAngles.Y * Maths.DegreesToRadians;
        // Cutting is dear: small movements wait until they add up.
        if (_isCut == Carving
            && Vector3.DistanceSquared(center, _cutCenter) + Vector3.DistanceSquared(size, _cutSize) < 0.01f
            && MathF.Abs(yaw - _cutYaw) < 0.1f)
            return;
        Uncut();
        _cutCenter = center;
        _cutSize = size;
        _cutYaw = yaw;
        _isCut = Carving;
        if (_isCut) NavMesh.Carve(center, size, yaw, true);
    }

    /// <summary>For a mesh that was built after the obstacle came.</summary>
    internal void Cut(NavGrid grid)
    {
        if (_isCut) grid.Carve(_cutCenter, _cutSize, _cutYaw, true);
    }

    protected internal override void EnablingStep()
    {
        _isChanged = true;
        Transform.Watch(this);
        NavMesh.Add(this);
    }

    protected internal override void DisablingStep()
    {
        Transform.Unwatch(this);
        NavMesh.Remove(this);
        Uncut();
    }

    private void Uncut()
    {
        if (_isCut) NavMesh.Carve(_cutCenter, _cutSize, _cutYaw, false);
        _isCut = false;
    }
}

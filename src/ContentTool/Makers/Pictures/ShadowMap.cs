namespace Vandrix.ContentTool;

/// <summary>What the light reaches.</summary>
public sealed class ShadowMap
{
    private readonly int _size;
    private readonly DepthMap _depth;
    private readonly Vector3 _side, _up, _toward, _centre;
    private readonly float _scale;

    public ShadowMap(List<Vector3> corners, Vector3 toward, int size)
    {
        (_size, _depth) = (size, new DepthMap(size, size));
        _toward = toward;
        _side = Unit(Vector3.Cross(Vector3.UnitY, toward));
        _up = Vector3.Cross(toward, _side);
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (Vector3 p in corners) (low, high) = (Vector3.Min(low, p), Vector3.Max(high, p));
        _centre = (low + high) / 2;
        _scale = size * 0.98f / (high - low).Length();
        for (int i = 0; i + 2 < corners.Count; i += 3) _depth.Fill(Seen(corners[i]), Seen(corners[i + 1]), Seen(corners[i + 2]));
    }

    /// <summary>Pixels for a metre.</summary>
    public float Scale => _scale;

    private Vector3 Seen(Vector3 p) =>
        new Vector3(Vector3.Dot(p - _centre, _side), Vector3.Dot(p - _centre, _up), -Vector3.Dot(p - _centre, _toward)) * _scale
            + new Vector3(_size / 2f, _size / 2f, 0);

    public float Lit(Vector3 p)
    {
        Vector3 seen = Seen(p);
        int free = 0;
        for (int y = -1; y <= 1; y++)
            for (int x = -1; x <= 1; x++)
                if (_depth.IsFree(seen + new Vector3(x, y, 0), MathF.Max(0.018f * _scale, 2.2f))) free++;
        return Smooth(2, 7, free);
    }
}

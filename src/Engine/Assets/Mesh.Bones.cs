namespace Engine;

public sealed partial class Mesh
{
    private Bounds[] _boneBounds = [];
    private int _boneBoundsVersion;

    /// <summary>For each bone the box, at rest, around all corners that it moves; a negative size when it moves none.</summary>
    internal ReadOnlySpan<Bounds> BoneBounds
    {
        get
        {
            if (_boneBoundsVersion != Version) FindBoneBounds();
            return _boneBounds;
        }
    }

    private void FindBoneBounds()
    {
        _boneBoundsVersion = Version;
        int count = BindPoses.Length;
        var min = new Vector3[count];
        var max = new Vector3[count];
        Array.Fill(min, new Vector3(float.MaxValue));
        Array.Fill(max, new Vector3(float.MinValue));
        foreach (ref readonly MeshVertex v in Corners.AsSpan())
            for (int shift = 0; shift < 32; shift += 8)
            {
                int bone = (int)(v.Bones >> shift & 255);
                if ((v.Weights >> shift & 255) == 0 || bone >= count) continue;
                (min[bone], max[bone]) = (Vector3.Min(min[bone], v.Position), Vector3.Max(max[bone], v.Position));
            }
        _boneBounds = new Bounds[count];
        for (int i = 0; i < count; i++)
            _boneBounds[i] = min[i].X <= max[i].X ? Bounds.FromMinMax(min[i], max[i]) : new Bounds(default, new Vector3(-1));
    }
}

using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Up to four corners of the difference of two cores, and the share that each has in the point nearest to the origin.</summary>
internal struct Simplex
{
    private const float Flat = 1e-7f, Nothing = 1e-7f;
    private Four _corners, _onA, _onB;
    private Vector4 _shares;
    private int _count;

    public Simplex(Vector3 a, Vector3 b)
    {
        Add(a, b);
        _shares = Vector4.UnitX;
    }

    [InlineArray(4)]
    private struct Four
    {
        private Vector3 _first;
    }

    public void Add(Vector3 a, Vector3 b)
    {
        _corners[_count] = a - b;
        _onA[_count] = a;
        _onB[_count] = b;
        _count++;
    }

    public readonly bool Has(Vector3 corner)
    {
        for (int i = 0; i < _count; i++)
            if (Vector3.DistanceSquared(_corners[i], corner) < 1e-12f) return true;
        return false;
    }

    /// <summary>The nearest point as it lies on either core.</summary>
    public readonly void Points(out Vector3 a, out Vector3 b)
    {
        a = b = default;
        for (int i = 0; i < _count; i++)
        {
            a += _onA[i] * _shares[i];
            b += _onB[i] * _shares[i];
        }
    }

    /// <summary>Keeps only the corners that carry the point nearest to the origin; false when the origin is inside.</summary>
    public bool Reduce(out Vector3 nearest)
    {
        if (_count == 2)
        {
            Vector3 d = _corners[1] - _corners[0];
            float t = Math.Clamp(-Vector3.Dot(_corners[0], d) / d.LengthSquared(), 0, 1);
            nearest = _corners[0] + d * t;
            Keep([0, 1], [1 - t, t]);
            return true;
        }
        if (_count == 3)
        {
            nearest = OnFace(0, 1, 2, out Vector3 shares);
            Keep([0, 1, 2], [shares.X, shares.Y, shares.Z]);
            return true;
        }
        return ReduceFour(out nearest);
    }

    /// <summary>The nearest point lies on a face whose far side holds the origin.</summary>
    private bool ReduceFour(out Vector3 nearest)
    {
        ReadOnlySpan<int> faces = [0, 1, 2, 3, 0, 2, 3, 1, 0, 3, 1, 2, 1, 3, 2, 0];
        float best = float.MaxValue;
        int found = 0;
        Vector3 shares = default;
        Vector4 within = default;
        nearest = default;
        for (int i = 0; i < 16; i += 4)
        {
            Vector3 a = _corners[faces[i]], normal = Vector3.Cross(_corners[faces[i + 1]] - a, _corners[faces[i + 2]] - a);
            Vector3 across = _corners[faces[i + 3]] - a;
            float inside = Vector3.Dot(across, normal), origin = -Vector3.Dot(a, normal);
            // A corner in the plane of the others has no side that could be trusted.
            bool isFlat = inside * inside <= Flat * normal.LengthSquared() * across.LengthSquared();
            if (inside * origin > 0 && !isFlat)
            {
                within[faces[i + 3]] = origin / inside;
                continue;
            }
            Vector3 p = OnFace(faces[i], faces[i + 1], faces[i + 2], out Vector3 own);
            if (p.LengthSquared() < best) (best, nearest, shares, found) = (p.LengthSquared(), p, own, i);
        }
        if (best == float.MaxValue)
        {
            _shares = within;
            return false;
        }
        Keep(faces.Slice(found, 3), [shares.X, shares.Y, shares.Z]);
        return true;
    }

    private void Keep(ReadOnlySpan<int> corners, ReadOnlySpan<float> shares)
    {
        Simplex kept = default;
        for (int i = 0; i < corners.Length; i++)
        {
            if (shares[i] <= Nothing) continue;
            kept._corners[kept._count] = _corners[corners[i]];
            kept._onA[kept._count] = _onA[corners[i]];
            kept._onB[kept._count] = _onB[corners[i]];
            kept._shares[kept._count++] = shares[i];
        }
        this = kept;
    }

    private readonly Vector3 OnFace(int i, int j, int k, out Vector3 shares)
    {
        Vector3 a = _corners[i], b = _corners[j], c = _corners[k];
        (float atB, float atC) = Convex.SharesOnTriangle(default, a, b, c);
        shares = new Vector3(1 - atB - atC, atB, atC);
        return a + (b - a) * atB + (c - a) * atC;
    }
}

namespace Vandrix.ContentTool;

/// <summary>
/// The surface of a head. Heights run from 0 at the chin to 1 at the crown, yaw from 0 at the nose to 90 at the left ear.
/// </summary>
public sealed class Skull
{
    /// <summary>Height, half width, front and back; everything in head heights.</summary>
    private readonly (float Height, float Width, float Front, float Back)[] _rows;
    private readonly Vector3 _chin;
    private readonly float _size, _nose;

    public Func<Vector3, Skin> Skin { get; }

    /// <param name="head">jaw: 0.8 pointed, 1.2 square; cheek: their fullness; ball and block: 1 makes it a ball or a post</param>
    public Skull(Rig rig, RecipeLine head)
    {
        float jaw = head.Number("jaw", 1), cheek = head.Number("cheek", 1), ball = head.Number("ball", 0), block = head.Number("block", 0);
        Wide = head.Number("wide", 1);
        _size = rig.Build.Head;
        _chin = rig.At("Head") + new Vector3(0, -0.025f, 0.002f);
        _nose = 0.030f * head.Number("nose", 1);
        Skin = rig.On("Head");
        _rows =
        [
            (0.000f, 0.045f * jaw, 0.300f, 0.100f), (0.030f, 0.135f * jaw, 0.372f, -0.020f), (0.110f, 0.255f * jaw, 0.416f, -0.160f),
            (0.220f, 0.362f * float.Lerp(1, jaw, 0.6f) * cheek, 0.437f, -0.290f), (0.340f, 0.428f * cheek, 0.440f, -0.385f),
            (0.460f, 0.452f, 0.430f, -0.440f),
            (0.600f, 0.455f, 0.436f, -0.468f), (0.740f, 0.420f, 0.412f, -0.452f), (0.870f, 0.325f, 0.318f, -0.370f),
            (0.960f, 0.185f, 0.176f, -0.225f),
            (1.000f, 0.002f, -0.010f, -0.030f),
        ];
        for (int i = 0; i < _rows.Length; i++)
        {
            (float height, float width, float front, float back) = _rows[i];
            float round = 0.48f * MathF.Sqrt(MathF.Max(0, 1 - (2 * height - 1) * (2 * height - 1))) + 0.002f;
            var row = Vector3.Lerp(new(width, front, back), new(round, round * 0.94f, -round * 0.94f), ball);
            if (height is > 0 and < 0.5f) row = Vector3.Lerp(row, new(0.45f, 0.435f, -0.44f), block);
            _rows[i] = (height, row.X * Wide, row.Y, row.Z);
        }
    }

    public float Size => _size;

    /// <summary>Its width against that of the common head.</summary>
    public float Wide { get; }

    private Vector3 Row(float height)
    {
        int i = Math.Clamp(Array.FindIndex(_rows, row => row.Height > height) - 1, 0, _rows.Length - 2);
        if (height >= 1) i = _rows.Length - 2;
        Vector3 Of(int row) => _rows[Math.Clamp(row, 0, _rows.Length - 1)] is var r ? new(r.Width, r.Front, r.Back) : default;
        return Curve(Of(i - 1), Of(i), Of(i + 1), Of(i + 2), (height - _rows[i].Height) / (_rows[i + 1].Height - _rows[i].Height));
    }

    /// <summary>A point in head heights, X to the left, Y up from the chin, Z ahead.</summary>
    public Vector3 Place(float x, float y, float z) => _chin + new Vector3(x, y, z) * _size;

    /// <summary>The point of the head in that direction, moved away from it by grow head heights.</summary>
    public Vector3 At(float yaw, float height, float grow = 0)
    {
        Vector3 row = Row(Math.Clamp(height, 0, 1));
        (float s, float c) = MathF.SinCos(yaw * Degree);
        static float Bend(float v) => MathF.Sign(v) * MathF.Pow(MathF.Abs(v), 0.90f);
        var p = new Vector3(Bend(s) * row.X, height, Bend(c) * (c > 0 ? row.Y : -row.Z));
        if (grow != 0) p += Outward(yaw, height) * grow;
        return _chin + p * _size;
    }

    /// <summary>The face with a nose.</summary>
    public Vector3 Flesh(float yaw, float height)
    {
        Vector3 p = At(yaw, height);
        float x = (p.X - _chin.X) / _size;
        float bump = MathF.Exp(-x * x / 0.0016f) * MathF.Exp(-MathF.Pow(height - 0.315f, 2) / (height < 0.315f ? 0.0012f : 0.004f));
        return p + new Vector3(0, 0, _nose * bump * _size * (MathF.Cos(yaw * Degree) > 0 ? 1 : 0));
    }

    public Vector3 Outward(float yaw, float height)
    {
        if (height > 0.975f) return Vector3.UnitY;
        const float Step = 0.02f;
        Vector3 around = At(yaw + 2, height) - At(yaw - 2, height);
        Vector3 up = At(yaw, Math.Min(height + Step, 0.995f)) - At(yaw, Math.Min(height, 0.995f - Step) - Step * 0.5f);
        return Unit(Vector3.Cross(around, up) is var n && n.LengthSquared() < 1e-12f ? Vector3.UnitY : n);
    }

    /// <summary>Like the head, but hair hangs on below the cheeks instead of running in to the chin.</summary>
    public Vector3 HairAt(float yaw, float height, float grow)
    {
        const float Turn = 0.50f;
        if (height >= Turn) return At(yaw, height, grow);
        Vector3 p = At(yaw, Turn, grow);
        return p with { Y = p.Y + (height - Turn) * _size };
    }
}

namespace Vandrix.ContentTool;

/// <summary>The surface of a torso. Heights run from 0 at the hip joints to 1 at the neck; yaw 0 is the front, 90 the left side.</summary>
public sealed class Trunk
{
    private readonly Build _build;
    private readonly (float Height, float Width, float Front, float Back)[] _rows;

    public Func<Vector3, Skin> Skin { get; }

    public Trunk(Rig rig)
    {
        Build b = _build = rig.Build;
        Skin = rig.Trunk();
        _rows =
        [
            (-0.26f, b.Hip * 0.60f, b.Belly * 0.62f, b.Belly * 0.70f), (-0.08f, b.Hip * 0.95f, b.Belly * 0.94f, b.Belly * 1.08f),
            (0.10f, b.Hip, b.Belly + b.Paunch * 0.7f, b.Belly * 1.10f),
            (0.42f, b.Waist, b.Belly * 0.96f + b.Paunch, b.Belly * 0.84f),
            (0.68f, b.Chest, b.Belly * 1.08f + b.Paunch * 0.3f, b.Belly * 0.98f),
            (0.84f, b.Chest * 0.6f + b.Shoulder * 0.36f, b.Belly * 0.94f, b.Belly * 0.98f),
            (0.94f, b.Shoulder * 0.62f, b.Belly * 0.66f, b.Belly * 0.76f), (1.03f, 0.046f, 0.046f, 0.050f), (1.15f, 0.042f, 0.044f, 0.046f),
        ];
    }

    public Vector3 At(float yaw, float height, float grow = 0)
    {
        int i = Math.Clamp(Array.FindIndex(_rows, row => row.Height > height) - 1, 0, _rows.Length - 2);
        Vector3 Of(int row) => _rows[Math.Clamp(row, 0, _rows.Length - 1)] is var r ? new(r.Width, r.Front, r.Back) : default;
        Vector3 row = Curve(
            Of(i - 1), Of(i), Of(i + 1), Of(i + 2), Math.Clamp((height - _rows[i].Height) / (_rows[i + 1].Height - _rows[i].Height), 0, 1));
        (float s, float c) = MathF.SinCos(yaw * Degree);
        static float Bend(float v) => MathF.Sign(v) * MathF.Pow(MathF.Abs(v), 0.88f);
        return new(Bend(s) * (row.X + grow), _build.Leg + height * _build.Torso, Bend(c) * ((c > 0 ? row.Y : row.Z) + grow));
    }

    /// <summary>Like the torso, but cloth hangs on below the hips.</summary>
    public Vector3 Hang(float yaw, float height, float grow)
    {
        const float Turn = 0.10f;
        return height >= Turn ? At(yaw, height, grow) : At(yaw, Turn, grow) with { Y = _build.Leg + height * _build.Torso };
    }

    public Vector3 Outward(float yaw, float height) => Unit(Vector3.Cross(At(yaw + 3, height) - At(yaw - 3, height),
        At(yaw, height + 0.03f) - At(yaw, height - 0.03f)));
}

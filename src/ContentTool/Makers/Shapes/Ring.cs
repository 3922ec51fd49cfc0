namespace Vandrix.ContentTool;

/// <summary>A cross-section of a loft. Square: 2 is an ellipse, 4 nearly a box. Back scales the half on the side of -Y.</summary>
public readonly record struct Ring(Vector3 Centre, Vector3 X, Vector3 Y, Paint Paint, float Square = 2, float Back = 1)
{
    public Vector3 At(float angle)
    {
        (float s, float c) = MathF.SinCos(angle);
        static float Bend(float v, float square) => MathF.Sign(v) * MathF.Pow(MathF.Abs(v), 2 / square);
        return Centre + X * Bend(c, Square) + Y * (Bend(s, Square) * (s < 0 ? Back : 1));
    }

    public static Ring Between(Ring before, Ring a, Ring b, Ring after, float t) => new(
        Curve(before.Centre, a.Centre, b.Centre, after.Centre, t),
        Curve(before.X, a.X, b.X, after.X, t),
        Curve(before.Y, a.Y, b.Y, after.Y, t),
        a.Paint, float.Lerp(a.Square, b.Square, t), float.Lerp(a.Back, b.Back, t));
}

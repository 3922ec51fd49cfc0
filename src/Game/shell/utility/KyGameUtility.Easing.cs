namespace Vandrix;

/// <summary>
/// The easing of cameras, heroes and markers: each frame goes a part of the way that is left, and the last bit at once. While
/// time stands still nothing moves.
/// </summary>
public static partial class KyGameUtility
{
    private const float SmallestStep = 0.001f, SmallestWay = 1e-5f;

    /// <param name="aInter">the part of the way for each second; 0 is there at once</param>
    public static float CalcInterpolation(float aNow, float aTarget, float aInter, float aDeltaTime)
    {
        if (aInter <= 0) return aTarget;
        if (aDeltaTime <= 0) return aNow;
        float way = aTarget - aNow, step = way * aInter * MathF.Min(aDeltaTime, 1);
        return MathF.Abs(step) >= SmallestStep && MathF.Abs(step) < MathF.Abs(way) ? aNow + step : aTarget;
    }

    /// <param name="aMaxSpeed">the longest step of one frame; 0 for any</param>
    public static Vector3 CalcInterpolation(Vector3 aNow, Vector3 aTarget, float aInter, float aDeltaTime, float aMaxSpeed)
    {
        Vector3 way = aTarget - aNow;
        float length = way.Length(), part = Math.Clamp(aDeltaTime, 0, 1) * aInter, step = length * part;
        if (length < SmallestWay || length < step || aInter <= 0) return aTarget;
        return step > aMaxSpeed && aMaxSpeed > 0 ? aNow + way / length * aMaxSpeed : aNow + way * part;
    }

    public static Quaternion CalcInterpolation(Quaternion aNow, Quaternion aTarget, float aInter, float aDeltaTime) =>
        aInter <= 0 ? aTarget : Maths.Slerp(aNow, aTarget, aInter * aDeltaTime);
}

namespace Vandrix;

/// <summary>Tells effects that leave particles along their way: they must move with the physics.</summary>
public static class ParticleSystemUtility
{
    public static bool IsUseDistance(ParticleSystem? particle)
    {
        if (particle == null || !particle.Emission) return false;
        MinMaxCurve rate = particle.RateOverDistance;
        return rate.Constant > 0 || HasKeyAboveZero(rate.CurveMin) || HasKeyAboveZero(rate.CurveMax);
    }

    /// <summary>Inactive objects count as well.</summary>
    public static bool IsUseDistanceInChildren(SceneObject sceneObject) =>
        Array.Exists(sceneObject.GetComponentsInChildren<ParticleSystem>(includeInactive: true), IsUseDistance);

    private static bool HasKeyAboveZero(AnimationCurve? curve) =>
        curve is not null && Array.Exists(curve.Keys, static key => key.Value > 0);
}

namespace Vandrix;

/// <summary>Which of a particle system's colours code sets: that of the particles, or that of their trails.</summary>
public enum ParticleCustomData { Custom1, Custom2 }

/// <summary>What all components share that colour an effect.</summary>
internal static class EffectColors
{
    public static bool IsBloom => KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_BLOOM);

    public static Gradient Solid(Color color) => Gradient.Of((0, color), (1, color));

    /// <summary>Nobody has set it.</summary>
    public static bool IsClear(Gradient? gradient) => gradient is null
        || (Array.TrueForAll(gradient.AlphaKeys, static key => key.Alpha == 0)
            && Array.TrueForAll(gradient.ColorKeys, static key => key.Color is { R: 0, G: 0, B: 0 }));

    public static void SetCustom(this ParticleSystem particle, ParticleCustomData stream, Color color)
    {
        ColorRange range = Custom(particle, stream);
        range.ColorMin = range.ColorMax = color;
        range.Gradient = null;
    }

    public static void SetCustom(this ParticleSystem particle, ParticleCustomData stream, Gradient? gradient) =>
        Custom(particle, stream).Gradient = gradient;

    /// <summary>The copies of materials that were made below the object go with it.</summary>
    public static void OwnMaterials(SceneObject effect)
    {
        if (effect.GetComponentInChildren<AutoDestroyMaterials>() == null) effect.AddComponent<AutoDestroyMaterials>();
    }

    private static ColorRange Custom(ParticleSystem particle, ParticleCustomData stream) =>
        stream == ParticleCustomData.Custom1 ? particle.CustomColor1 ??= new() : particle.CustomColor2 ??= new();
}

namespace Engine;

public enum FogMode { Linear = 1, Exponential = 2, ExponentialSquared = 3 }

/// <summary><see cref="ThreeColors"/>: one from above, one from the sides, one from below. The others have one for all.</summary>
public enum AmbientMode { Sky = 0, ThreeColors = 1, Flat = 3 }

public enum ReflectionSource { Sky = 0, Custom = 1 }

/// <summary>The sky, the fog and the light in the shade. A stage sets them; code changes them and puts them back.</summary>
public static class SceneLook
{
    static SceneLook() => Reset();

    /// <summary>Null: the usual sky.</summary>
    public static Material? Sky { get; set; }

    public static bool Fog { get; set; }
    public static Color FogColor { get; set; }
    public static FogMode FogMode { get; set; }

    /// <summary>Linear fog begins and is full at these distances.</summary>
    public static float FogStart { get; set; }
    public static float FogEnd { get; set; }

    /// <summary>For the exponential modes.</summary>
    public static float FogDensity { get; set; }

    public static AmbientMode AmbientMode { get; set; }
    public static Color AmbientLight { get; set; }
    public static Color SkyColor { get; set; }
    public static Color EquatorColor { get; set; }
    public static Color GroundColor { get; set; }
    public static float AmbientIntensity { get; set; }

    /// <summary>Nothing mirrors in this look. The settings are kept for code that stores and restores them.</summary>
    public static ReflectionSource ReflectionSource { get; set; }
    public static Texture? CustomReflection { get; set; }
    public static int ReflectionResolution { get; set; }
    public static int ReflectionBounces { get; set; }
    public static float ReflectionIntensity { get; set; }

    public static void Reset()
    {
        Sky = null;
        Fog = false;
        FogMode = FogMode.Linear;
        FogStart = 42;
        FogEnd = 210;
        FogDensity = 0.01f;
        FogColor = new Color(0.79f, 0.89f, 0.92f);
        (AmbientMode, AmbientIntensity) = (AmbientMode.Flat, 1);
        ReflectionSource = ReflectionSource.Sky;
        CustomReflection = null;
        ReflectionResolution = 128;
        ReflectionBounces = 1;
        ReflectionIntensity = 1;
        AmbientLight = SkyColor = EquatorColor = GroundColor = Color.White;
    }
}

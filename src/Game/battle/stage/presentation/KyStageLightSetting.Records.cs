/*
 * Holds the records that the stage's light component works from: one for the scene's look, one for
 * the sun. The look travels both ways, since Apply writes the record into the global SceneLook and
 * Read fills the record from it. The sun's record is plain data, which the component reads when it
 * poses or reverts the light.
 */
namespace Vandrix;

public sealed partial class KyStageLightSetting
{
    /// <summary>A stage's values of <see cref="SceneLook"/>, and what its camera clears with.</summary>
    [TemplateRecord]
    public sealed class LightSetting
    {
        public Material? Skybox;
        public AmbientMode AmbientSource = AmbientMode.Flat;
        public Color SkyColor = Color.White, EquatorColor = Color.White, GroundColor = Color.White, AmbientLight = Color.White;
        public float AmbientIntensity = 1;
        public ReflectionSource ReflectionSource;
        public int ReflectionResolution = 128, ReflectionBounces = 1;
        public float ReflectionIntensity = 1;
        public Texture? CustomReflectionProbe;
        public bool Fog;
        public Color FogColor;
        public FogMode FogMode = FogMode.Linear;
        public float FogStartDistance, FogEndDistance;

        /// <summary>During the game, and before and after it.</summary>
        public float FogDensity, FogDensityStart;
        /// <summary>
        /// Neither Apply nor Read touches the clear mode and background colour; the component hands
        /// them to the main camera itself.
        /// </summary>
        public ClearMode ClearFlag = ClearMode.Sky;
        public Color BackgroundColor;

        /// <summary>
        /// Overwrites the whole shared look, including values left at their defaults, so nothing of
        /// an earlier look remains in the fields listed here.
        /// </summary>
        public void Apply()
        {
            SceneLook.Sky = Skybox;
            SceneLook.AmbientMode = AmbientSource;
            (SceneLook.SkyColor, SceneLook.EquatorColor, SceneLook.GroundColor) = (SkyColor, EquatorColor, GroundColor);
            (SceneLook.AmbientLight, SceneLook.AmbientIntensity) = (AmbientLight, AmbientIntensity);
            (SceneLook.ReflectionSource, SceneLook.ReflectionIntensity) = (ReflectionSource, ReflectionIntensity);
            (SceneLook.ReflectionResolution, SceneLook.ReflectionBounces) = (ReflectionResolution, ReflectionBounces);
            SceneLook.CustomReflection = CustomReflectionProbe;
            (SceneLook.Fog, SceneLook.FogColor, SceneLook.FogMode) = (Fog, FogColor, FogMode);
            (SceneLook.FogStart, SceneLook.FogEnd, SceneLook.FogDensity) = (FogStartDistance, FogEndDistance, FogDensity);
        }

        /// <summary>
        /// Overwrites the record with the current look. When withAmbientMode is false,
        /// AmbientSource keeps its value while the ambient colours are still replaced.
        /// FogDensityStart is left alone too.
        /// </summary>
        public void Read(bool withAmbientMode)
        {
            Skybox = SceneLook.Sky;
            if (withAmbientMode) AmbientSource = SceneLook.AmbientMode;
            (SkyColor, EquatorColor, GroundColor) = (SceneLook.SkyColor, SceneLook.EquatorColor, SceneLook.GroundColor);
            (AmbientLight, AmbientIntensity) = (SceneLook.AmbientLight, SceneLook.AmbientIntensity);
            (ReflectionSource, ReflectionIntensity) = (SceneLook.ReflectionSource, SceneLook.ReflectionIntensity);
            (ReflectionResolution, ReflectionBounces) = (SceneLook.ReflectionResolution, SceneLook.ReflectionBounces);
            // The custom reflection is dropped rather than read, so a later Apply sets none.
            CustomReflectionProbe = null;
            (Fog, FogColor, FogMode) = (SceneLook.Fog, SceneLook.FogColor, SceneLook.FogMode);
            (FogStartDistance, FogEndDistance, FogDensity) = (SceneLook.FogStart, SceneLook.FogEnd, SceneLook.FogDensity);
        }
    }

    /// <summary>The sun and its poses, as angles in degrees.</summary>
    [TemplateRecord]
    public sealed class DirectionalLightSetting
    {
        public Light? TargetLight;
        /// <summary>
        /// Relative to the sun's parent, because they are saved from and put back into its local
        /// angles.
        /// </summary>
        public Vector3 DefaultRotation, WinRotationBlue, WinRotationRed;
        /// <summary>
        /// Multiplied by the caller's light power: 1.5 here with a power of 2 gives an intensity of
        /// 3.
        /// </summary>
        public float IntensityHeroSpecial = 1;
    }
}

/*
 * Applies the stage's look to the scene and camera at start, then moves and dims the sun on
 * request. Win poses and hero skills change the sun at once, while RevertToDefault leads it back
 * over a short routine. Only one such routine may run, so whatever changes the sun stops it first.
 * Destruction resets the shared look.
 */
using System.Collections;

namespace Vandrix;

/// <summary>The sky, the fog and the sun of a stage. The sun turns to the winners and to hero skills, and back.</summary>
public sealed partial class KyStageLightSetting : Component
{
    private const float RevertSeconds = 0.5f;

    public LightSetting m_LightSettings = new();
    public DirectionalLightSetting m_DirectionalLightSettings = new();

    /// <summary>
    /// The sun's intensity as found at start, and the goal of every revert. It stays 1 if there was
    /// no sun then.
    /// </summary>
    private float m_defaultDirectionalLightIntencity = 1;
    private Routine? m_crtnRevertToDefault;

    private Light? Sun => m_DirectionalLightSettings.TargetLight;

    protected override void StartStep()
    {
        // This writes the in-game fog density, so AdatpFogDensityStart has an effect only when
        // called after it.
        m_LightSettings.Apply();
        Camera? camera = App.MainCamera;
        if (camera != null)
        {
            camera.Clear = m_LightSettings.ClearFlag;
            camera.BackgroundColor = m_LightSettings.BackgroundColor;
        }
        if (Sun != null) m_defaultDirectionalLightIntencity = Sun.Intensity;
    }

    /// <summary>The next scene must not find this one's fog.</summary>
    protected override void DestructionStep() => SceneLook.Reset();

    public void AdatpFogDensityStart() => SceneLook.FogDensity = m_LightSettings.FogDensityStart;
    public void AdatpFogDensity() => SceneLook.FogDensity = m_LightSettings.FogDensity;
    /// <summary>
    /// A rate of 1 leaves the intensity as it is; only RevertToDefault restores that as well.
    /// </summary>
    public void AdaptDirectionalLightRotationDefault() => Pose(null, m_DirectionalLightSettings.DefaultRotation, 1);

    /// <param name="winLightRotation">in the world; none for the stage's own</param>
    /// <param name="intensityPowerRate">times the intensity that it has now</param>
    public void AdaptDirectionalLightRotationWinBlue(Quaternion? winLightRotation, float intensityPowerRate) =>
        Pose(winLightRotation, m_DirectionalLightSettings.WinRotationBlue, intensityPowerRate);

    /// <inheritdoc cref="AdaptDirectionalLightRotationWinBlue"/>
    public void AdaptDirectionalLightRotationWinRed(Quaternion? winLightRotation, float intensityPowerRate) =>
        Pose(winLightRotation, m_DirectionalLightSettings.WinRotationRed, intensityPowerRate);

    /// <summary>
    /// Sets the intensity outright, so repeated calls do not add up. A running revert is stopped,
    /// or it would overwrite the value on its next frame.
    /// </summary>
    public void AdaptDirectionalLightIntensityHeroSpecial(float lightPower)
    {
        StopRoutine(m_crtnRevertToDefault);
        if (Sun != null) Sun.Intensity = m_DirectionalLightSettings.IntensityHeroSpecial * lightPower;
    }

    public void RevertToDefault()
    {
        StopRoutine(m_crtnRevertToDefault);
        // An inactive component starts no routine, and the sun then stays as it is.
        if (Sun != null && IsActiveAndEnabled) m_crtnRevertToDefault = StartRoutine(Revert(Sun));
    }

    public Light? GetDirectionalLight() => Sun;
    public void SetDirectionalLight(Light? aLight) => m_DirectionalLightSettings.TargetLight = aLight;
    public DirectionalLightSetting GetDirectionalLightSetting() => m_DirectionalLightSettings;
    public void SetAmbientMode(AmbientMode aMode) => m_LightSettings.AmbientSource = aMode;
    public void SetupLightSettingFromCurrentLighting(bool isChangeAmbientMode) => m_LightSettings.Read(isChangeAmbientMode);

    public void SaveDirectionalLightRotationDefault() => Save(ref m_DirectionalLightSettings.DefaultRotation);
    public void SaveDirectionalLightRotationWinBlue() => Save(ref m_DirectionalLightSettings.WinRotationBlue);
    public void SaveDirectionalLightRotationWinRed() => Save(ref m_DirectionalLightSettings.WinRotationRed);
    public void SaveDirectionalLightRotationDefault(Vector3 aAngles) => m_DirectionalLightSettings.DefaultRotation = aAngles;
    public void SaveDirectionalLightRotationWinBlue(Vector3 aAngles) => m_DirectionalLightSettings.WinRotationBlue = aAngles;
    public void SaveDirectionalLightRotationWinRed(Vector3 aAngles) => m_DirectionalLightSettings.WinRotationRed = aAngles;

    /// <summary>
    /// Without a sun it only warns, and the stored angles remain.
    /// </summary>
    private void Save(ref Vector3 angles)
    {
        if (Sun == null) Log.Warning("TargetLight がセットされていません…");
        else angles = Sun.Transform.LocalEulerAngles;
    }

    /// <summary>
    /// A world rotation wins over the stored local angles.
    /// </summary>
    private void Pose(Quaternion? inWorld, Vector3 angles, float rate)
    {
        if (Sun == null) return;
        StopRoutine(m_crtnRevertToDefault);
        if (inWorld is { } rotation) Sun.Transform.Rotation = rotation;
        else Sun.Transform.LocalEulerAngles = angles;
        // Builds on the present value: from 2, two calls with rate 1.5 give 3 and then 4.5.
        Sun.Intensity *= rate;
    }

    private IEnumerator Revert(Light sun)
    {
        // Start values are taken once, so the sun moves evenly from wherever it was when the
        // revert began.
        Quaternion from = sun.Transform.LocalRotation, to = Maths.Euler(m_DirectionalLightSettings.DefaultRotation);
        float intensity = sun.Intensity;
        // Time is added before the part is worked out, and the part is capped at 1, so the last
        // pass lands exactly on the default. With frames of 0.2 seconds the parts are 0.4, 0.8 and
        // 1.
        for (float elapsed = 0; elapsed <= RevertSeconds;)
        {
            elapsed += Time.Delta;
            float part = MathF.Min(elapsed / RevertSeconds, 1);
            sun.Transform.LocalRotation = Quaternion.Lerp(from, to, part);
            sun.Intensity = Maths.Lerp(intensity, m_defaultDirectionalLightIntencity, part);
            yield return null;
        }
    }
}

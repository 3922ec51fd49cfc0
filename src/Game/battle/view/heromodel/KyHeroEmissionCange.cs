/*
 * Moves one value between 0 and 1 towards the state last asked for and writes it to the hero's
 * materials as both glow and greyness. UseEmission and UnUseEmssion only set the wish; FrameStep
 * does the work, and the materials are those found once in StartStep.
 */
namespace Vandrix;

/// <summary>Fades a hero into a look in which it is grey and only its glowing parts shine, and out of it.</summary>
public sealed class KyHeroEmissionCange : Component
{
    /// <summary>Seconds of a whole fade.</summary>
    public const float EMISSION_TIME = 0.5f;

    private static readonly int s_emission = Shader.PropertyId("_EmissionIntensity"), s_grey = Shader.PropertyId("_GreyscaleIntensity"),
        s_contrast = Shader.PropertyId("_GreyscaleContrast");

    public float m_fixedGrayscaleContrastVal = 1;

    private Material[] m_materials = [];
    private float m_emissionVal;
    private bool m_isUseEmission, m_isLastUseEmission, m_isDirty;

    public void UseEmission() => m_isUseEmission = true;
    public void UnUseEmssion() => m_isUseEmission = false;

    public void SetGrayScaleContrast(float val0_1)
    {
        m_fixedGrayscaleContrastVal = val0_1;
        // The contrast is written only in FrameStep, which would skip it while the fade rests.
        m_isDirty = true;
    }

    protected override void StartStep()
    {
        SkinnedMeshRenderer? renderer = GetComponentInChildren<SkinnedMeshRenderer>();
        if (renderer != null) m_materials = [.. renderer.Materials.OfType<Material>()];
    }

    protected override void FrameStep()
    {
        // A frame of 0.1 seconds moves the value by 0.1 / 0.5 = 0.2.
        float value = Maths.MoveTowards(m_emissionVal, m_isUseEmission ? 1 : 0, KyGameTimer.Game.deltaTime / EMISSION_TIME);
        if (value == m_emissionVal && !m_isDirty) return;
        m_emissionVal = value;
        m_isDirty = false;
        bool isOn = value > 0;
        foreach (Material material in m_materials)
        {
            material.SetFloat(s_emission, value);
            material.SetFloat(s_grey, value);
            material.SetFloat(s_contrast, m_fixedGrayscaleContrastVal);
            // The keywords change only when the value leaves or reaches 0, so they stay on until a
            // fade out has ended. The last state is stored after the loop, so that every material
            // is compared with the same one.
            if (isOn == m_isLastUseEmission) continue;
            material.SetKeyword("_EMISSION_ON", isOn);
            material.SetKeyword("_GREYSCALE_ON", isOn);
        }
        m_isLastUseEmission = isOn;
    }
}

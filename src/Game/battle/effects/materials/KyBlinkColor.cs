/*
 * Multiplies the starting colour by a factor that swings between two bounds and writes it to the
 * material each frame. Glows decides for reading and writing alike whether the emission or the
 * main colour is meant.
 */
namespace Vandrix;

/// <summary>Lets a material's colour, or its glow, swell and ebb.</summary>
public sealed class KyBlinkColor : MaterialAnimator
{
    private const string EmissiveColor = "_EmissionColor";
    private static readonly int m_shaderPropID_EmissionColor = Shader.PropertyId(EmissiveColor);

    public float m_blinkSpeed = 1, m_min, m_max = 1;
    public m_ApplyType ApplyType;

    private Color m_InitColor;

    public enum m_ApplyType { Diffuse = 0, Emission = 1 }

    protected override void CreationStep()
    {
        base.CreationStep();
        // Each frame scales this stored colour, not the last one shown, so the changes do not pile
        // up.
        if (m_mat != null) m_InitColor = Glows(m_mat) ? m_mat.GetColor(m_shaderPropID_EmissionColor) : m_mat.Color;
    }

    protected override void FrameStep()
    {
        Material? material = Shown;
        if (material == null) return;
        // Bounds of 0.2 and 1 swing the factor from 0.2 to 1 and back; a maximum not above the
        // minimum holds it at the minimum.
        float factor = m_min + (m_max > m_min ? Maths.PingPong(Time.Now * m_blinkSpeed, m_max - m_min) : 0);
        Write(material, (m_InitColor * factor) with { A = Glows(material) ? 1 : m_InitColor.A });
    }

    protected override void Restore(Material material) => Write(material, m_InitColor);

    private bool Glows(Material material) => ApplyType == m_ApplyType.Emission && material.HasProperty(m_shaderPropID_EmissionColor);

    private void Write(Material material, Color color)
    {
        if (Glows(material)) material.SetColor(m_shaderPropID_EmissionColor, color);
        else material.Color = color;
    }
}

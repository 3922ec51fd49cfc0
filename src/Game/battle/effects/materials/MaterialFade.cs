/*
 * Drives the alpha of one colour property on the material of the renderer that a subclass gives
 * through Faded. Enabling resolves the property, rewinds the clock and makes the colour
 * transparent. Each frame then works the alpha out from m_timeElapsed alone, and leaves the other
 * channels as they are.
 */
namespace Vandrix;

/// <summary>Fades a colour of a renderer's material in, holds it and fades it out, each time the object is shown.</summary>
public abstract class MaterialFade : YbComponent
{
    private const float ShortestFadeIn = 0.01f;

    public float m_fadeInTime = 0.1f, m_stayTime = 1, m_fadeOutTime = 0.7f;
    public string m_varName = "_TintColor";
    public bool m_isIgnoreTimeScale;

    private float m_timeElapsed;
    private int m_shaderPropID;

    public bool IsIgnoreTimeScale { get => m_isIgnoreTimeScale; set => m_isIgnoreTimeScale = value; }

    /// <summary>It has been shown before.</summary>
    public bool IsReuse { get; set; }

    protected abstract Renderer? Faded { get; }

    protected override void EnablingStep()
    {
        m_shaderPropID = Shader.PropertyId(m_varName);
        m_timeElapsed = 0;
        // FrameStep divides by this time, so it must not be zero.
        m_fadeInTime = MathF.Max(m_fadeInTime, ShortestFadeIn);
        SetAlpha(0);
    }

    protected override void FrameStep()
    {
        m_timeElapsed += m_isIgnoreTimeScale ? KyGameTimer.Game.unscaledDeltaTime : KyGameTimer.Game.deltaTime;
        // Negative until fade-in and stay are both over. With 0.1, 1 and 0.7 the alpha is 0.5 at
        // 0.05 s, 1 until 1.1 s, 0.5 again at 1.45 s and 0 from 1.8 s.
        float afterStay = m_timeElapsed - m_fadeInTime - m_stayTime;
        if (afterStay <= 0) SetAlpha(MathF.Min(1, m_timeElapsed / m_fadeInTime));
        else SetAlpha(afterStay < m_fadeOutTime ? 1 - afterStay / m_fadeOutTime : 0);
    }

    private void SetAlpha(float alpha)
    {
        Material? material = Faded == null ? null : Faded.Material;
        if (material != null) material.SetColor(m_shaderPropID, material.GetColor(m_shaderPropID) with { A = alpha });
    }
}

/*
 * Shifts a texture offset on the material that the base class supplies, a little further each
 * frame. CreationStep resolves the property id once, after the base has looked for the material;
 * FrameStep advances m_uv and writes it through Shown, and Restore sets the offset back to zero
 * when the base ends. An id of 0 turns the writes off.
 */
namespace Vandrix;

/// <summary>Lets a material's picture drift.</summary>
public sealed class KyUvScroller : MaterialAnimator
{
    /// <summary>In pictures a second.</summary>
    public float m_speedX = 0.5f, m_speedY = 0.5f;
    public bool m_isIgnoreTimeScale;
    public bool m_UseOtherThanMainTex;
    public string m_OtherTexProperty = "";

    private Vector2 m_uv;

    /// <summary>0 when another picture than the main one is asked for, but none is named.</summary>
    private int m_textureId;

    /// <summary>
    /// With the renderer kept, Shown takes the material from it on each call and can ask whether it
    /// is visible.
    /// </summary>
    protected override void WhenFound(Renderer renderer) => m_TargetRenderer = renderer;

    protected override void CreationStep()
    {
        base.CreationStep();
        string property = m_UseOtherThanMainTex ? m_OtherTexProperty : "_MainTex";
        if (property.Length > 0) m_textureId = Shader.PropertyId(property);
    }

    protected override void FrameStep()
    {
        if (m_textureId == 0) return;
        float dt = m_isIgnoreTimeScale ? Time.UnscaledDelta : Time.Delta;
        m_uv.X = YbUtility.LimitLoopFloat(m_uv.X + dt * m_speedX, 0, 1);
        m_uv.Y = YbUtility.LimitLoopFloat(m_uv.Y + dt * m_speedY, 0, 1);
        // m_uv has already moved on, so a picture that was out of view returns at the offset it
        // would have reached.
        Material? material = Shown;
        if (material != null) material.SetTextureOffset(m_textureId, m_uv);
    }

    protected override void Restore(Material material)
    {
        if (m_textureId != 0) material.SetTextureOffset(m_textureId, Vector2.Zero);
        else Log.Warning($"KyUvScroller : {material.Name}のマテリアルのUseOtherThanMainTexがONなのに"
            + $"OtherTexProperty{m_OtherTexProperty}が取得できていません");
    }
}

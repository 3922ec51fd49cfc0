namespace Vandrix;

/// <summary>Lets the picture of a belt run as fast as the belt.</summary>
public sealed class KyBeltConveyorUV : Component
{
    /// <summary>The picture's share of a metre.</summary>
    private const float PicturePerMetre = 0.125f;

    public KyBeltConveyor? m_BeltConveyor;

    /// <summary>Its object's own, unless told.</summary>
    public Renderer? m_TargetRenderer;

    /// <summary>The picture is turned over where the belt runs backward.</summary>
    public Vector2 m_scaleFront = Vector2.One, m_scaleBack = new(1, -1);

    private Vector2 m_offset, m_scale = Vector2.One;
    private Material? m_material;

    protected override void CreationStep()
    {
        if (m_BeltConveyor == null) return;
        if (m_TargetRenderer == null) m_TargetRenderer = GetComponent<Renderer>();
        m_material = m_TargetRenderer == null ? null : m_TargetRenderer.Material;
        if (m_material == null) return;
        m_offset = m_material.MainTextureOffset;
        m_scale = m_material.MainTextureScale;
    }

    protected override void FrameStep()
    {
        if (m_BeltConveyor != null && (m_TargetRenderer == null || m_TargetRenderer.IsVisible)) ScrollUV(m_BeltConveyor);
    }

    private void ScrollUV(KyBeltConveyor belt)
    {
        if (belt.m_scrollDirection != KyBeltConveyor.ScrollDirection.Center)
        {
            // A picture repeats, so its offset needs no more than the part after the point, which stays exact.
            m_offset.Y = (m_offset.Y + belt.m_moveSpeed * PicturePerMetre * Time.Delta) % 1;
            m_scale = belt.m_scrollDirection == KyBeltConveyor.ScrollDirection.Back ? m_scaleBack : m_scaleFront;
        }
        if (m_material == null) return;
        m_material.MainTextureOffset = m_offset;
        m_material.MainTextureScale = m_scale;
    }
}

namespace Vandrix;

/// <summary>The word of one buff or debuff, which rises from its hero.</summary>
public sealed class KyBattleGuiBuffDebuffPopup : FloatingText
{
    public float m_duration = 1.5f;
    public Vector3 m_offset = new(0, 0.8f, 0);

    /// <summary>
    /// From the threshold on it shrinks with the distance, down to the least scale; from the last distance on it is not seen.
    /// </summary>
    public float m_minScale, m_scalingThreshold = 7, m_invisibleAll = 1000;

    private Camera? m_mainCameraLink;

    public bool Emit(Transform? aTf, Camera? aMainCameraLink, Camera? aUiCameraLink, string? aText, EBuffOrDebuff aBuffOrDebuff,
        Color aColorBuffLowLevel, Color aColorDebuffLowLevel)
    {
        if (aTf == null) return false;
        m_transformLink = aTf;
        m_mainCameraLink = aMainCameraLink;
        m_uiCameraLink = aUiCameraLink;
        m_txtDamage.Text = aText ?? "";
        if (!KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_FONT_OUTLINE))
            m_txtDamage.Color = aBuffOrDebuff == EBuffOrDebuff.Buff ? aColorBuffLowLevel : aColorDebuffLowLevel;
        UpdateTransform();
        Fly(m_OrigPosFrom + RandomOffset());
        m_LifeTime = m_duration;
        return true;
    }

    public void UpdateTransform()
    {
        Vector3 hero = m_transformLink!.Position;
        if (!PlaceOver(hero + m_offset, m_mainCameraLink)) return;
        float distance = ((hero - m_mainCameraLink!.Transform.Position) with { Y = 0 }).Length();
        m_containtsRoot.SetActive(distance < m_invisibleAll);
        if (distance >= m_invisibleAll) return;
        m_myRectTrans.LocalScale =
            new Vector3(distance < m_scalingThreshold ? 1 : Math.Clamp(m_scalingThreshold / distance, m_minScale, 1));
    }

    protected override void Place() => UpdateTransform();
}

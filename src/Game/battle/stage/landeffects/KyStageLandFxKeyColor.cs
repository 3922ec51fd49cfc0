namespace Vandrix;

/// <summary>Gives a land's key the material of its owner.</summary>
public sealed class KyStageLandFxKeyColor : Component, KyConfigParam.IEventReceiver
{
    public Renderer[] m_TargetRenderers = [];

    private KyStageLand? m_stageLandLink;
    private KyStageLandFxKeyColorMaterials? m_KeyColorMaterials;
    private int m_lastGroupId;

    public void SetStageLand(KyStageLand aStageLand, KyStageLandFxKeyColorMaterials keyColorMaterials)
    {
        m_stageLandLink = aStageLand;
        m_KeyColorMaterials = keyColorMaterials;
        UpdateColor(forceUpdate: true);
    }

    public void UpdateColor(bool forceUpdate)
    {
        if (m_stageLandLink == null || (m_stageLandLink.GroupId == m_lastGroupId && !forceUpdate)) return;
        m_lastGroupId = m_stageLandLink.GroupId;
        OnQualityLevelChanged(KyConfigParam.QualityLevel);
    }

    public void OnQualityLevelChanged(int aLevel)
    {
        if (m_stageLandLink == null || m_KeyColorMaterials is null) return;
        Material material = m_KeyColorMaterials.GetTeamColorMaterial(m_stageLandLink.GroupId, aLevel, m_stageLandLink.EffectTypeParam);
        foreach (Renderer renderer in m_TargetRenderers) renderer.SharedMaterial = material;
    }

    /// <summary>As a rule the breaking key has changed the colour by then; not so for a client that missed the capture.</summary>
    protected override void FrameStep()
    {
        if (m_stageLandLink != null && m_stageLandLink.CompleteGroupId == m_stageLandLink.GroupId) UpdateColor(forceUpdate: false);
    }
}

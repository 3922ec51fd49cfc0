using battle;

namespace Vandrix;

/// <summary>The shading at the edge of the picture, which weak machines and the augmented-reality view do without.</summary>
public sealed class KyBattleCameraFringe : Component, KyConfigParam.IEventReceiver
{
    [TemplateField(Required = true)] public SceneObject m_root = null!;

    /// <summary>The lowest quality level that shows it.</summary>
    public int m_qualityLevel = 2;

    private readonly EFFECT_HIDE_REASON m_hideReason = new();

    public void OnQualityLevelChanged(int aLevel) => SetHidden(EFFECT_HIDE_REASON.GRAPHICLEVEL, aLevel < m_qualityLevel);
    public void SetVisibleInAr(bool isVisible) => SetHidden(EFFECT_HIDE_REASON.ARSETTING, !isVisible);

    protected override void StartStep()
    {
        if (KyConfigParam.IsValid) OnQualityLevelChanged(KyConfigParam.QualityLevel);
    }

    private void SetHidden(int reason, bool isHidden)
    {
        m_hideReason.SetFlag(reason, isHidden);
        m_root.SetActive(m_hideReason.IsDisp);
    }
}

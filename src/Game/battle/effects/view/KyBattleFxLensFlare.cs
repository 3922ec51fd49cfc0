namespace Vandrix;

/// <summary>Lets a lens flare show only at the qualities that have them.</summary>
public sealed class KyBattleFxLensFlare : YbComponent, KyConfigParam.IEventReceiver
{
    /// <summary>None: the one on this object.</summary>
    public LensFlare? m_lensFlare;
    public bool m_isEnableLensFlare = true;

    public void OnQualityLevelChanged(int aLevel)
    {
        if (m_lensFlare == null) m_lensFlare = GetComponent<LensFlare>();
        if (m_lensFlare == null) Destroy(this);
        else if (KyConfigParam.IsValid)
            m_lensFlare.Enabled = KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_LENS_FLARE);
    }

    protected override void _onStart()
    {
        if (m_isEnableLensFlare)
        {
            OnQualityLevelChanged(KyConfigParam.QualityLevel);
            return;
        }
        Destroy(m_lensFlare);
        Destroy(this);
    }
}

/*
 * Swaps the switcher's thresholds between its own, remembered on awakening, and a list for low
 * quality. The level is read once at the start and then follows OnQualityLevelChanged, which acts
 * only when the level crosses the limit.
 */
namespace Vandrix;

/// <summary>Lets a hero change to its coarser meshes sooner while the graphics quality is low.</summary>
public sealed class KyHeroLodSwitchThreshold : YbComponent, KyConfigParam.IEventReceiver
{
    public enum EQualityLevel { High, Low }

    public LodSwitcher? m_lodSwitcher;
    public float[] m_thresholdListLow = [];

    private float[] m_thresholdListHigh = [];
    /// <summary>
    /// Starts as High, which matches the thresholds the switcher comes with.
    /// </summary>
    private EQualityLevel m_currentQualityLevel;

    public void OnQualityLevelChanged(int aLevel)
    {
        EQualityLevel level = aLevel >= KyConfigQualityLevelDefine.ENABLE_HERO_HIGH_POLYGON ? EQualityLevel.High : EQualityLevel.Low;
        if (m_lodSwitcher == null || level == m_currentQualityLevel) return;
        m_lodSwitcher.Thresholds = level == EQualityLevel.High ? m_thresholdListHigh : m_thresholdListLow;
        m_currentQualityLevel = level;
    }

    public void CopyParam(KyHeroLodSwitchThreshold? aDst)
    {
        if (aDst == null) return;
        aDst.m_lodSwitcher = aDst.GetComponentInChildren<LodSwitcher>();
        // An empty list here leaves the target's own in place.
        if (m_thresholdListLow.Length > 0) aDst.m_thresholdListLow = [.. m_thresholdListLow];
    }

    protected override void _onAwake()
    {
        // Must happen before the first change of level, which overwrites the switcher's
        // thresholds.
        if (m_lodSwitcher != null) m_thresholdListHigh = m_lodSwitcher.Thresholds;
    }

    protected override void _onStart()
    {
        if (KyConfigParam.IsValid) OnQualityLevelChanged(KyConfigParam.QualityLevel);
    }
}

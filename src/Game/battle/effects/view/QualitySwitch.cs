namespace Vandrix;

/// <summary>Shows and hides parts of an effect by the quality of the picture.</summary>
public abstract class QualitySwitch : YbComponent, KyConfigParam.IEventReceiver
{
    /// <summary>It follows the player's changes at once.</summary>
    public bool m_realTimeReflection;

    /// <summary>It looks at the level each time it is shown.</summary>
    public bool m_onEnableReflection;

    public void OnQualityLevelChanged(int aLevel)
    {
        if (m_realTimeReflection) Apply(aLevel);
    }

    protected abstract void Apply(int level);

    protected override void EnablingStep()
    {
        if (m_onEnableReflection) Apply(KyConfigParam.QualityLevel);
    }

    protected override void _onStart()
    {
        if (KyConfigParam.IsValid) Apply(KyConfigParam.QualityLevel);
    }
}

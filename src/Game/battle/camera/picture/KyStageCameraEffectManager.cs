/*
 * Has PictureRules switch the stage camera's effects on creation, on a change of quality level and
 * when the device data has loaded; effects may be left null.
 */
namespace Vandrix;

/// <summary>Switches the picture effects of a stage's own camera by quality and device.</summary>
public sealed class KyStageCameraEffectManager : Singleton<KyStageCameraEffectManager>, KyConfigParam.IEventReceiver
{
    public Bloom? m_bloom;
    public Glitch? m_glitch;
    public ColorTable? m_colorfilter;
    public LensAberrations? m_lensAberrations;

    public void OnQualityLevelChanged(int aLevel) => Apply();

    protected override void CreationStep()
    {
        if (CheckInstance()) Apply();
    }

    /// <summary>
    /// The first Apply may come before the device data, so it is repeated then.
    /// </summary>
    protected override void StartStep() => PictureRules.WhenDeviceIsKnown(this, Apply);

    private void Apply() => PictureRules.Apply(m_bloom, m_glitch, m_colorfilter, m_lensAberrations);
}

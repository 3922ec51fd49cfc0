/*
 * Applies the picture rules to the home camera at creation, once the device is known, and at each
 * change of quality, all through Apply, which therefore has to bear being repeated.
 */
namespace Main.World;

/// <summary>Switches the picture effects of the home's camera by quality and device.</summary>
public sealed class CameraEffectManager : Singleton<CameraEffectManager>, KyConfigParam.IEventReceiver
{
    public Bloom? m_bloom;
    public ColorTable? m_colorfilter;
    public LensAberrations? m_lensAberrations;
    [TemplateField(Required = true)] public Camera m_camera = null!;

    public void OnQualityLevelChanged(int aLevel) => Apply();

    protected override void CreationStep()
    {
        // An instance that CheckInstance turns down leaves the effects alone here.
        if (CheckInstance()) Apply();
    }

    protected override void StartStep() => PictureRules.WhenDeviceIsKnown(this, Apply);

    private void Apply()
    {
        PictureRules.Apply(m_bloom, null, m_colorfilter, m_lensAberrations);
        // HDR follows the quality switch of the colour filter.
        m_camera.AllowHdr = KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_COLORFILTER);
    }
}

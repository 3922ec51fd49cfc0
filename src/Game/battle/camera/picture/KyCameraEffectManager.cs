/*
 * Holds the effect components of the battle camera and decides which of them run. Apply does the
 * deciding: it lets PictureRules switch the components, copies the stored bloom values into the
 * bloom, and sets HDR and the colour mask by quality. It runs on creation, on a change of quality
 * level and when the device data reports that it has loaded. What the static switches set on the
 * bloom and the glitch holds until Apply next runs.
 */
using battle;

namespace Vandrix;

/// <summary>Switches the picture effects of the battle's camera by quality and device, and hands them to those who play on them.</summary>
public sealed class KyCameraEffectManager : Singleton<KyCameraEffectManager>, KyConfigParam.IEventReceiver
{
    [TemplateField(Required = true)] public DepthOfField m_dof = null!;
    [TemplateField(Required = true)] public Bloom m_bloom = null!;
    [TemplateField(Required = true)] public Glitch m_glitch = null!;
    [TemplateField(Required = true)] public ColorTable m_colorfilter = null!;
    [TemplateField(Required = true)] public Camera m_camera = null!;
    public LensAberrations? m_lensAberrations;
    public SceneObject? m_colorMask;

    private readonly EFFECT_HIDE_REASON m_hideLensAberrationsReason = new();
    /// <summary>
    /// With these defaults the first Apply already writes 0.75, 1, 3 and 2; a null instead leaves
    /// the bloom's present values alone.
    /// </summary>
    private BloomParameter? bloomParameterHDR = new(), bloomParameterNonHDR = new();

    public static Bloom Bloom => Instance.m_bloom;
    public static Glitch Glitch => Instance.m_glitch;
    public static ColorTable ColorFilter => Instance.m_colorfilter;

    public static void SetIsEnableDof(bool aIsEnable) => YbUtility.SetComponentEnable(IsValid ? Instance.m_dof : null, aIsEnable);
    public static void SetIsEnableBloom(bool aIsEnable) => YbUtility.SetComponentEnable(IsValid ? Bloom : null, aIsEnable);
    public static void SetIsEnableGlitch(bool aIsEnable) => YbUtility.SetComponentEnable(IsValid ? Glitch : null, aIsEnable);
    /// <summary>
    /// Without an instance the left side of the &amp;&amp; is false, so m_dof is not touched and
    /// null is switched off.
    /// </summary>
    public static void SwitchIsEnableDof() => SetIsEnableDof(IsValid && !Instance.m_dof.Enabled);
    public static void SwitchIsEnableBloom() => SetIsEnableBloom(IsValid && !Bloom.Enabled);
    public static void SwitchIsEnableGlitch() => SetIsEnableGlitch(IsValid && !Glitch.Enabled);

    /// <summary>Without effect: the aberrations are off on every machine.</summary>
    public static void SetIsEnableLensAberrationsFromARSetting(bool aIsEnable) { }

    public static void SetBloomParameter(BloomParameter? bloomParameterHDR, BloomParameter? bloomParameterNonHDR)
    {
        // Parameters given while there is no instance are dropped, not kept for a later one.
        if (!IsValid) return;
        Instance.bloomParameterHDR = bloomParameterHDR;
        Instance.bloomParameterNonHDR = bloomParameterNonHDR;
        Instance.Apply();
    }

    public void OnQualityLevelChanged(int aLevel) => Apply();

    protected override void CreationStep()
    {
        if (CheckInstance()) Apply();
    }

    protected override void StartStep() => PictureRules.WhenDeviceIsKnown(this, Apply);

    private void Apply()
    {
        PictureRules.Apply(m_bloom, m_glitch, m_colorfilter, m_lensAberrations);
        // The device's HDR support picks the set, not the camera's AllowHdr below.
        if ((SystemInfoEx.IsHdrSupported ? bloomParameterHDR : bloomParameterNonHDR) is { } bloom)
        {
            m_bloom.Threshold = bloom.Threshold;
            m_bloom.Intensity = bloom.Intensity;
            m_bloom.BlurSize = bloom.BlurSize;
            m_bloom.BlurIterations = bloom.BlurIterations;
        }
        // Quality alone decides here, while the colour table also needs image effects to be
        // allowed on the device, so HDR and mask can be on with the table off.
        bool hasFilters = KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_COLORFILTER);
        m_camera.AllowHdr = hasFilters;
        YbUtility.SetIsSceneObjectActive(m_colorMask, hasFilters);
        m_hideLensAberrationsReason.SetFlag(EFFECT_HIDE_REASON.GRAPHICLEVEL, true);
    }

    /// <summary>How much glows, and how far.</summary>
    [TemplateRecord]
    public sealed class BloomParameter(float threshold, float intensity, float blurSize, int blurIterations)
    {
        public float Threshold = threshold, Intensity = intensity, BlurSize = blurSize;
        public int BlurIterations = blurIterations;

        public BloomParameter() : this(0.75f, 1, 3, 2) { }
    }
}

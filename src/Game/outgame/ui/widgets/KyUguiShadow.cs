namespace Vandrix;

/// <summary>A text's shadow, which is left out at low quality.</summary>
public sealed class KyUguiShadow : ShadowEffect, KyConfigParam.IEventReceiver
{
    public void OnQualityLevelChanged(int aLevel)
    {
        if (KyConfigParam.IsValid) Enabled = KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_FONT_SHADOW);
    }

    /// <summary>One that the template switches off is never wanted.</summary>
    protected override void CreationStep()
    {
        if (!Enabled) Destroy(this);
    }

    protected override void StartStep() => OnQualityLevelChanged(KyConfigParam.QualityLevel);
}

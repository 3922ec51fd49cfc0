namespace Vandrix;

/// <summary>The quality level, which changes the picture at once.</summary>
public sealed class KyConfigMenuContentQualityLevel() : ConfigStepperEntry(
    KyConfigQualityLevelDefine.MIN_LEVEL, KyConfigQualityLevelDefine.MAX_LEVEL)
{
    protected override int Value { get => KyConfigParam.QualityLevel; set => KyConfigParam.QualityLevel = value; }
}

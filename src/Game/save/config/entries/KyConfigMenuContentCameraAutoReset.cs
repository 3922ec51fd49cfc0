namespace Vandrix;

/// <summary>Whether the camera turns back behind the hero.</summary>
public sealed class KyConfigMenuContentCameraAutoReset : ConfigFlagEntry
{
    protected override bool IsOn { get => KyConfigParam.IsCameraAutoReset; set => KyConfigParam.IsCameraAutoReset = value; }
}

namespace Vandrix;

/// <summary>Whether the camera turns back behind the hero.</summary>
public class KyConfigMenuContentCameraAutoReset : ConfigFlagEntry
{
    protected override bool IsOn { get => KyConfigParam.IsCameraAutoReset; set => KyConfigParam.IsCameraAutoReset = value; }
}

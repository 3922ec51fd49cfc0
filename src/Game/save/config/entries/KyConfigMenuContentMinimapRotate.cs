namespace Vandrix;

/// <summary>Whether the minimap turns with the camera.</summary>
public class KyConfigMenuContentMinimapRotate : ConfigFlagEntry
{
    protected override bool IsOn { get => KyConfigParam.IsMinimapRotate; set => KyConfigParam.IsMinimapRotate = value; }
}

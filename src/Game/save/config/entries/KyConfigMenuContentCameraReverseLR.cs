/*
 * Switches the camera's drag direction for the active scene's copy of the settings, with texts of
 * its own for the two directions.
 */
namespace Vandrix;

/// <summary>Which way a drag turns the camera.</summary>
public class KyConfigMenuContentCameraReverseLR : ConfigFlagEntry
{
    protected override bool IsOn { get => KyConfigParam.IsCameraReverseLR; set => KyConfigParam.IsCameraReverseLR = value; }

    protected override string ValueText =>
        ConfigRows.Text(IsOn ? TEXT_ID_COMMON.TX_COMMON_MENU_REBIRTH : TEXT_ID_COMMON.TX_COMMON_MENU_NORMAL);
}

namespace Vandrix;

/// <summary>Whether the device vibrates when a battle starts. One that cannot says so.</summary>
public sealed class KyConfigMenuContentVibrateOnBattleStart : ConfigFlagEntry
{
    protected override bool IsOn { get => KyConfigParam.IsVibrateOnBattleStart; set => KyConfigParam.IsVibrateOnBattleStart = value; }

    public override void OnSwitch()
    {
        if (SystemInfo.SupportsVibration) base.OnSwitch();
        else
        {
            ConfigDialogs.Tell("TX_HOME_MENU_SOUND_VIBRATION", KyMasterDataText.GetText(TEXT_ID_COMMON.TX_HOME_MENU_SOUND_VIBRATION),
                KyMasterDataText.GetText(TEXT_ID_COMMON.TX_HOME_MENU_SOUND_VIBRATION_UNSUPPORTED), "OK");
        }
    }
}

/*
 * Switches the mirrored footer through KyConfigParam and names the current layout in the menu.
 */
namespace Vandrix;

/// <summary>Whether the battle's footer is mirrored.</summary>
public sealed class KyConfigMenuContentBottomUILayoutLR : ConfigFlagEntry
{
    protected override bool IsOn { get => KyConfigParam.IsBottomMenuLayoutReverse; set => KyConfigParam.IsBottomMenuLayoutReverse = value; }

    protected override string ValueText =>
        ConfigRows.Text(
            IsOn
                ? TEXT_ID_COMMON.TX_HOME_MENU_BATTLE_BOTTOM_UI_LAYOUT_LR_REVERSE
                : TEXT_ID_COMMON.TX_HOME_MENU_BATTLE_BOTTOM_UI_LAYOUT_LR_NORMAL);

    public override void OnSwitch()
    {
        base.OnSwitch();
        // The setting alone moves nothing, so a footer that exists is told to lay itself out
        // again; elsewhere there may be none.
        if (KyBattleGuiFooter.IsValid) KyBattleGuiFooter.Instance.UpdateLayoutLR();
    }
}

/*
 * Flips the battle chat between the left and the right side, where true stands for left.
 */
namespace Vandrix;

/// <summary>On which side the battle's chat stands.</summary>
public sealed class KyConfigMenuContentChatLayoutLR : ConfigFlagEntry
{
    protected override bool IsOn { get => KyConfigParam.IsChatWindowLayoutLeft; set => KyConfigParam.IsChatWindowLayoutLeft = value; }

    protected override string ValueText =>
        ConfigRows.Text(IsOn ? TEXT_ID_COMMON.TX_COMMON_MENU_BATTLE_CHAT_LEFT : TEXT_ID_COMMON.TX_COMMON_MENU_BATTLE_CHAT_RIGHT);

    public override void OnSwitch()
    {
        // The base stores the new side first, so UpdateLayout runs with the setting already
        // changed.
        base.OnSwitch();
        KyBattleGuiChatManager.UpdateLayout();
    }
}

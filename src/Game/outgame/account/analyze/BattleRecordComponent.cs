/*
 * Puts one total of the player's battle record into its row, the name and the ready-made value
 * side by side.
 */
using Main.Common;

namespace Main.Account.Analyze;

/// <summary>The row of one total.</summary>
public sealed class BattleRecordComponent : CustomListViewItem<BattleRecordItem>
{
    public TextLabel txtLabel = null!, txtValue = null!;

    public override void SetData(BattleRecordItem item)
    {
        Item = item;
        txtLabel.Text = item.label;
        txtValue.Text = item.value;
    }
}

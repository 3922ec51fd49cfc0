namespace Main.Common;

/// <summary>Shows a line of a list of texts.</summary>
public sealed class StringListPanelComponent : CustomListViewItem<StringListPanelItem>
{
    public TextLabel txtName = null!;

    public override void SetData(StringListPanelItem item)
    {
        Item = item;
        txtName.Text = item.text;
    }
}

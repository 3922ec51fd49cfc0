namespace Main.Common;

/// <summary>A line of a list of texts.</summary>
public sealed class StringListPanelItem
{
    public string text = "";
}

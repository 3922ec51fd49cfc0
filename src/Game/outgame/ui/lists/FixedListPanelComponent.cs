namespace Main.Common;

/// <summary>A row that its panel makes.</summary>
public abstract class FixedListPanelComponent<T> : PanelRow<T>
{
    /// <summary>The place of its item; -1 before it has one.</summary>
    public int Index { get; set; } = -1;
}

namespace Engine.Ui;

/// <summary>All children below one another.</summary>
public sealed class ColumnLayout : LayoutGroup
{
    private protected override int CountInRow(int first, float room) => 1;
}

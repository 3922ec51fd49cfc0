namespace Engine.Ui;

/// <summary>All children side by side.</summary>
public sealed class RowLayout : LayoutGroup
{
    private protected override int CountInRow(int first, float room) => int.MaxValue;
}

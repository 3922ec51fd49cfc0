namespace Engine.Ui;

/// <summary>When a flow layout begins a new row.</summary>
public enum CompactRule
{
    /// <summary>When the next child finds no room.</summary>
    Flexible,

    /// <summary>After so many children.</summary>
    MaxColumnCount,

    /// <summary>So that there are no more than so many rows, filled evenly.</summary>
    MaxRowCount,
}

/// <summary>Children side by side, in as many rows as it takes.</summary>
public sealed class FlowLayout : LayoutGroup
{
    [TemplateField] public CompactRule CompactRule { get; set => Set(ref field, value); }

    /// <summary>Of columns or rows.</summary>
    [TemplateField] public int CompactCount { get; set => Set(ref field, value); } = 1;

    private protected override int CountInRow(int first, float room)
    {
        int most = Math.Max(1, CompactCount);
        if (CompactRule == CompactRule.MaxColumnCount) return most;
        if (CompactRule == CompactRule.MaxRowCount) return (Children.Count + most - 1) / most;
        int count = 0;
        for (float x = 0; first + count < Children.Count; count++)
        {
            x += WidthOf(first + count);
            if (count > 0 && x > room + 0.01f) break;
            x += Spacing.X;
        }
        return count;
    }
}

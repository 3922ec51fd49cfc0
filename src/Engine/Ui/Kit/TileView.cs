/*
 * Lets the list arithmetic of the base class run on rows of cells by converting between items and
 * rows with ItemsPerRow. Counts coming from the base are multiplied by it, counts going there are
 * divided and rounded up.
 */
namespace Engine.Ui;

/// <summary>A list view whose items stand side by side in rows of equal cells.</summary>
public abstract class TileView<TComponent, TItem> : ListView<TComponent, TItem> where TComponent : ListViewItem
{
    /// <summary>How many cells fit beside each other.</summary>
    protected int ItemsPerRow
    {
        get
        {
            if (Layout is FlowLayout { CompactRule: CompactRule.MaxColumnCount } columns) return Math.Max(1, columns.CompactCount);
            float room = ((RectTransform)Container).Rect.Width - Layout.MarginLeft - Layout.MarginRight;
            // The last cell needs no space behind it, hence the added one: room 320, cells of 100
            // and spacing 10 give 330 / 110 = 3.
            return Math.Max(1, (int)((room + Layout.Spacing.X + 0.01f) / MathF.Max(1, ItemWidth + Layout.Spacing.X)));
        }
    }

    protected override void CalculateMaxVisibleItems()
    {
        base.CalculateMaxVisibleItems();
        MaxVisibleItems *= ItemsPerRow;
    }

    /// <summary>Always the first one of its row.</summary>
    public override int GetFirstVisibleIndex(bool strict)
    {
        // Rounds up to full rows: 10 items at 3 per row make 12 cells, so the last, partly filled
        // row can still be reached.
        int perRow = ItemsPerRow, cells = (DataSource.Count + perRow - 1) / perRow * perRow;
        return Math.Clamp(CountWithin(Offset, !strict) / perRow * perRow, 0, Math.Max(0, cells - (strict ? perRow : MaxVisibleItems)));
    }

    public override float GetItemPosition(int index) => base.GetItemPosition(index / ItemsPerRow * ItemsPerRow);

    private protected override int CountWithin(float length, bool whole) =>
        Math.Min(DataSource.Count, base.CountWithin(length, whole) * ItemsPerRow);
    /// <summary>
    /// Rows are taken as equally high, so where the run begins does not matter; 7 items at 3 per
    /// row take 3 rows.
    /// </summary>
    private protected override float GetRoom(int from, int count) => base.GetRoom(0, (count + ItemsPerRow - 1) / ItemsPerRow);
}

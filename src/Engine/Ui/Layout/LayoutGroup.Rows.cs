/*
 * Measures and places the children of a layout group row by row. FindSizes collects wishes for one
 * axis, BreakRows cuts the children into consecutive runs in _rows, Distribute fits sizes to the
 * room, and the Arrange methods place the children. Widths come before heights, because
 * ArrangeHeights uses the rows that ArrangeWidths has left, and heights can depend on widths.
 */
namespace Engine.Ui;

public abstract partial class LayoutGroup
{
    private readonly List<(int First, int Count)> _rows = [];
    /// <summary>
    /// These buffers grow but do not shrink, so entries beyond the present children or rows are
    /// stale; take spans by the current count.
    /// </summary>
    private Item[] _widths = new Item[8], _heights = new Item[8], _rowHeights = new Item[8];

    /// <summary>How many children, from the first one on, make up the next row.</summary>
    /// <param name="room">for them and the spaces between them</param>
    private protected abstract int CountInRow(int first, float room);

    /// <summary>
    /// Holds good once FindSizes has run for axis 0, as it has before BreakRows calls CountInRow.
    /// </summary>
    private protected float WidthOf(int child) => _widths[child].Size;

    private float MeasureWidth()
    {
        FindSizes(0, ref _widths);
        // Without a limit a flexible flow layout puts all children into one row, so this is the
        // width it would like to have.
        BreakRows(float.PositiveInfinity);
        float widest = 0;
        foreach ((int first, int count) in _rows) widest = MathF.Max(widest, Total(_widths.AsSpan(first, count), Spacing.X));
        return widest + MarginLeft + MarginRight + RoomOn(0);
    }

    private float MeasureHeight()
    {
        // While the widths are not arranged yet, rows are broken by the present width as a
        // forecast. Afterwards the rows in _rows are used.
        if (_isDirtyX)
        {
            FindSizes(0, ref _widths);
            BreakRows(RectTransform.Rect.Width - MarginLeft - MarginRight);
        }
        FindRowHeights();
        return Total(_rowHeights.AsSpan(0, _rows.Count), Spacing.Y) + MarginTop + MarginBottom + RoomOn(1);
    }

    private void ArrangeWidths(float room)
    {
        room -= RoomOn(0);
        // Measured anew, because Distribute overwrites the sizes in place.
        FindSizes(0, ref _widths);
        BreakRows(room);
        foreach ((int first, int count) in _rows)
        {
            Span<Item> row = _widths.AsSpan(first, count);
            Distribute(row, room - Spacing.X * (count - 1), ChildrenWidth == ChildSize.FitContainer);
            // The remainder of ChildAlign by 3 is the column: 0, 1 and 2 put none, half or all of
            // the spare room on the left. With 60 to spare, column 1 begins 30 further in.
            float x = MarginLeft + (room - Total(row, Spacing.X)) * ((int)ChildAlign % 3) / 2;
            for (int i = 0; i < count; i++)
            {
                // RoomBefore also records x in RoomStart, so it has to see the place before the
                // reserved room is added.
                x += RoomBefore(Children[first + i], 0, x);
                Children[first + i].PlaceFromUpperLeft(0, x, row[i].Size);
                x += row[i].Size + Spacing.X + RoomBehind(Children[first + i], 0);
            }
        }
    }

    private void ArrangeHeights(float room)
    {
        room -= RoomOn(1);
        FindRowHeights();
        Span<Item> rows = _rowHeights.AsSpan(0, _rows.Count);
        Distribute(rows, room - Spacing.Y * (rows.Length - 1), ChildrenHeight == ChildSize.FitContainer);
        float y = MarginTop + (room - Total(rows, Spacing.Y)) * ((int)ChildAlign / 3) / 2;
        for (int row = 0; row < rows.Length; row++)
        {
            (int first, int count) = _rows[row];
            // The room before counts only if its child begins a row, and the room behind only if
            // its child ends one.
            y += RoomBefore(Children[first], 1, y);
            for (int i = first; i < first + count; i++)
            {
                bool fills = ChildrenHeight == ChildSize.FitContainer || _heights[i].Flexible > 0;
                // A child that does not fill shrinks with its row, but not below its own minimum:
                // size 40 and minimum 35 in a row of 30 give 35.
                float height = fills ? rows[row].Size : MathF.Min(_heights[i].Size, MathF.Max(rows[row].Size, _heights[i].Min));
                Children[i].PlaceFromUpperLeft(1, y + (rows[row].Size - height) * ((int)ChildAlign / 3) / 2, height);
            }
            y += rows[row].Size + Spacing.Y + RoomBehind(Children[first + count - 1], 1);
        }
    }

    private void BreakRows(float room)
    {
        _rows.Clear();
        for (int first = 0; first < Children.Count;)
        {
            // At least 1, or the loop would not advance; at most what is left, so 7 children at 3
            // per row become 3, 3 and 1.
            int count = Math.Clamp(CountInRow(first, room), 1, Children.Count - first);
            _rows.Add((first, count));
            first += count;
        }
    }

    private void FindRowHeights()
    {
        FindSizes(1, ref _heights);
        if (_rowHeights.Length < _rows.Count) _rowHeights = new Item[_rows.Count * 2];
        for (int row = 0; row < _rows.Count; row++)
        {
            var highest = new Item(0, 0, 0);
            // The three maxima may come from different children: 40 with minimum 10 beside 30 with
            // minimum 30 makes a row of 40 with minimum 30.
            foreach (Item item in _heights.AsSpan(_rows[row].First, _rows[row].Count))
                highest = new Item(MathF.Max(highest.Size, item.Size), MathF.Max(highest.Min, item.Min),
                    MathF.Max(highest.Flexible, item.Flexible));
            _rowHeights[row] = highest;
        }
    }

    private void FindSizes(int axis, ref Item[] sizes)
    {
        if (sizes.Length < Children.Count) sizes = new Item[Children.Count * 2];
        ChildSize rule = axis == 0 ? ChildrenWidth : ChildrenHeight;
        float largest = 0;
        for (int i = 0; i < Children.Count; i++)
        {
            RectTransform child = Children[i];
            float size = rule == ChildSize.DoNothing ? OwnSize(child, axis) : LayoutPass.Preferred(child, axis),
                min = child.Element?.Min(axis) ?? -1;
            // No minimum means that the child does not shrink. Capping it at the size keeps Size
            // at or above Min, which Distribute relies on.
            sizes[i] = new Item(size, min < 0 ? size : MathF.Min(min, size), MathF.Max(0, child.Element?.Flexible(axis) ?? 0));
            largest = MathF.Max(largest, size);
        }
        if (rule == ChildSize.MaxPreferred)
            for (int i = 0; i < Children.Count; i++) sizes[i] = sizes[i] with { Size = largest };
    }

    /// <summary>What its layout element or its fitter says, else what it is.</summary>
    private static float OwnSize(RectTransform child, int axis)
    {
        if (child.Fitter is { } fitter && fitter.Fits(axis)) return LayoutPass.Preferred(child, axis);
        if (child.Element is not { } element) return child.Rect.Size[axis];
        if (element.Preferred(axis) >= 0) return MathF.Max(element.Min(axis), element.Preferred(axis));
        // A child that grew once would never shrink again if its present size counted.
        return MathF.Max(element.Min(axis), element.Flexible(axis) > 0 ? 0 : child.Rect.Size[axis]);
    }

    /// <summary>Room that is left goes to those that want it; where some is missing, they shrink as far as they allow.</summary>
    private static void Distribute(Span<Item> items, float room, bool evenly)
    {
        // The room must come without the spaces between the items. Unlimited room leaves the sizes
        // as they are.
        if (float.IsInfinity(room) || items.Length == 0) return;
        float size = 0, min = 0, flexible = 0;
        foreach (Item item in items) (size, min, flexible) = (size + item.Size, min + item.Min, flexible + item.Flexible);
        float left = room - size;
        foreach (ref Item item in items)
        {
            // An even split ignores sizes and minimums. Otherwise 60 left over with shares 1 and 2
            // adds 20 and 40. If 30 are missing for two items of 100 with minimums 40 and 100, the
            // first gives up half of its 60 and becomes 70, and the second stays.
            if (evenly) item.Size = MathF.Max(0, room / items.Length);
            else if (left > 0 && flexible > 0) item.Size += left * item.Flexible / flexible;
            else if (left < 0 && size > min) item.Size -= (item.Size - item.Min) * MathF.Min(1, -left / (size - min));
        }
    }

    private static float Total(ReadOnlySpan<Item> items, float spacing)
    {
        float total = spacing * Math.Max(0, items.Length - 1);
        foreach (Item item in items) total += item.Size;
        return total;
    }

    private record struct Item(float Size, float Min, float Flexible);
}

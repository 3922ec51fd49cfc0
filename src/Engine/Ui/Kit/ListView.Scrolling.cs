namespace Engine.Ui;

public abstract partial class ListView<TComponent, TItem>
{
    /// <summary>Whether rows are only made for what is seen.</summary>
    public virtual bool CanOptimize() => ScrollView != null && ScrollView.Content != null;

    public bool IsHorizontal() => ScrollView != null && ScrollView is { Horizontal: true, Vertical: false };

    private protected int Axis => IsHorizontal() ? 0 : 1;
    private protected float ItemSize => IsHorizontal() ? ItemWidth : ItemHeight;
    private protected float Spacing => _layout is null ? 0 : _layout.Spacing[Axis];
    private protected LayoutGroup Layout => _layout!;
    private protected float ViewSize => ScrollView == null ? 0 : ScrollView.ViewSize[Axis];

    /// <summary>From where the first row would begin to where the view does.</summary>
    private protected float Offset => ScrollView!.GetOffset(Axis) - RowsStart;

    /// <summary>From the content's beginning to where the first row would begin: other things may stand before it.</summary>
    private float RowsStart
    {
        get
        {
            if (ReferenceEquals(Container, ScrollView!.Content)) return Layout.RoomStart;
            var container = (RectTransform)Container;
            RectTransform content = ScrollView.Content!;
            Rect own = container.Rect, area = content.Rect;
            Vector3 corner = content.InverseTransformPoint(container.TransformPoint(new Vector3(own.X, own.MaxY, 0)));
            return Layout.RoomStart + (Axis == 0 ? corner.X - area.X : area.MaxY - corner.Y);
        }
    }

    /// <summary>
    /// The scroll step. Within the same rows nothing happens; rows that have left the view on one side take over the items that
    /// have come into it on the other.
    /// </summary>
    public virtual void ScrollUpdate()
    {
        if (!_isStarted || _isUpdating || IsHeld) return;
        if (!CanOptimize()) { ScrollUpdated.Raise(); return; }
        if (ViewSize != _viewSize) ItemsChanged();      // another number of rows fits now
        int first = FirstRowIndex();
        if (first != TopHiddenItems)
        {
            if (Math.Abs(first - TopHiddenItems) >= Components.Count) BindAll(first);
            else MoveRows(first);
            FillUp();
        }
        ScrollUpdated.Raise();
    }

    /// <param name="strict">the first one that is seen whole</param>
    public virtual int GetFirstVisibleIndex(bool strict) =>
        Math.Clamp(CountWithin(Offset, !strict), 0, Math.Max(0, DataSource.Count - (strict ? 1 : MaxVisibleItems)));

    /// <param name="strict">the last one that is seen whole</param>
    public int GetLastVisibleIndex(bool strict) =>
        Math.Clamp(CountWithin(Offset + ViewSize, strict) - 1, 0, Math.Max(0, DataSource.Count - 1));

    /// <summary>The scroll value at which the item stands at the view's beginning.</summary>
    public virtual float GetItemPosition(int index) => RowsStart + GetRoom(0, index);

    /// <summary>The scroll value at which it stands at the view's end.</summary>
    public virtual float GetItemPositionBottom(int index) => RowsStart + GetRoom(0, index + 1) - Spacing - ViewSize;

    /// <summary>Goes no further than it takes to show the item whole.</summary>
    public virtual void ScrollTo(int index)
    {
        if (!_isStarted || !CanOptimize() || index < 0 || index >= DataSource.Count) return;
        LayoutPass.Settle();
        float offset = ScrollView!.GetOffset(Axis), top = GetItemPosition(index), bottom = GetItemPositionBottom(index);
        float wanted = offset > top ? top : offset < bottom ? MathF.Min(bottom, top) : offset;
        if (wanted != offset) SetScrollValue(IsHorizontal() ? -wanted : wanted, true);
    }

    /// <summary>Moves the content to an anchored position on the list's axis, within its ends.</summary>
    public virtual void SetScrollValue(float value, bool callScrollUpdate)
    {
        if (ScrollView == null || ScrollView.Content == null) return;
        Vector2 position = ScrollView.Content.AnchoredPosition;
        position[Axis] = value;
        ScrollView.Content.AnchoredPosition = position;
        ScrollView.StopMovement();
        ScrollView.HoldInside();
        if (callScrollUpdate) ScrollUpdate();
    }

    protected virtual void CalculateMaxVisibleItems()
    {
        float step = ItemSize + Spacing;
        MaxVisibleItems = step > 0 ? (int)MathF.Ceiling(ViewSize / step) + 1 : DataSource.Count;
    }

    /// <summary>Room for the items before the first row and behind the last.</summary>
    protected void SetFillers(float top, float bottom)
    {
        if (Components.Count == 0) Layout.SetRoom(Axis, null, null, 0, 0);
        else Layout.SetRoom(Axis, (RectTransform)Components[0].Transform, (RectTransform)Components[^1].Transform, top, bottom);
    }

    /// <summary>How many items, from the first on, lie within a length; the last one whole or in part.</summary>
    private protected virtual int CountWithin(float length, bool whole)
    {
        float step = ItemSize + Spacing;
        if (step <= 0) return whole ? 0 : DataSource.Count;
        return (int)Math.Clamp(
            whole ? MathF.Floor((length + Spacing) / step + 1e-4f) : MathF.Ceiling(length / step - 1e-4f), 0, DataSource.Count);
    }

    /// <summary>What so many items take up, with a space behind each.</summary>
    private protected virtual float GetRoom(int from, int count) => count * (ItemSize + Spacing);

    private protected void FillUp()
    {
        if (!CanOptimize()) return;
        int behind = TopHiddenItems + Components.Count;
        SetFillers(GetRoom(0, TopHiddenItems), GetRoom(behind, DataSource.Count - behind));
    }

    private int FirstRowIndex() => Math.Clamp(GetFirstVisibleIndex(false), 0, Math.Max(0, DataSource.Count - 1));
    private int EndOfRows(int first) => CanOptimize() ? Math.Min(DataSource.Count, first + Math.Max(1, MaxVisibleItems)) : DataSource.Count;

    private void MoveRows(int first)
    {
        int end = EndOfRows(first);
        TopHiddenItems = first;
        while (Components[0].Index < first)
        {
            if (Components[^1].Index + 1 < end) MoveRow(forward: true);
            else PutAway(Components[0]);
        }
        while (Components[^1].Index >= end)
        {
            if (Components[0].Index > first) MoveRow(forward: false);
            else PutAway(Components[^1]);
        }
        while (Components[^1].Index + 1 < end) Bind(AddRow(atEnd: true), Components[^2].Index + 1);
        while (Components[0].Index > first) Bind(AddRow(atEnd: false), Components[1].Index - 1);
    }

    /// <summary>The row that leaves at one end takes the item that enters at the other.</summary>
    private void MoveRow(bool forward)
    {
        TComponent row = Components[forward ? 0 : ^1], last = Components[forward ? ^1 : 0];
        if (row != last)
        {
            Components.RemoveAt(forward ? 0 : Components.Count - 1);
            Components.Insert(forward ? Components.Count : 0, row);
            if (forward) MoveBehind(row.Transform, last.Transform);
            else MoveBefore(row.Transform, last.Transform);
        }
        Bind(row, last.Index + (forward ? 1 : -1));
    }
}

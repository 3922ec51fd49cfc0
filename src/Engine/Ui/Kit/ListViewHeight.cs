/*
 * Lets rows differ in height by keeping a height in the items and summing those. Prepare fills in
 * missing heights, with a hidden row or, while the list is inactive, with a guess noted in
 * _guessed. CountWithin, GetRoom and CalculateMaxVisibleItems add these heights up, so they need
 * them filled in before. AfterFrameStep throws guesses away once it runs, and hands rows whose
 * laid-out height differs from their item's to SizeChanged.
 */
namespace Engine.Ui;

/// <summary>A list view whose rows have heights of their own, which their items remember.</summary>
public abstract class ListViewHeight<TComponent, TItem> : ListView<TComponent, TItem> where TComponent : ListViewItem where TItem : IItemHeight
{
    private readonly List<TItem> _guessed = [];
    private TComponent? _measuring;

    /// <summary>
    /// Items without a height are measured by a hidden row, and rows tell when they grow. Otherwise each row gets its item's height.
    /// </summary>
    [TemplateField] public bool MeasureHeights { get; set; } = true;

    /// <summary>A row has another size than its item knows.</summary>
    protected virtual void SizeChanged(int index, Vector2 size)
    {
        DataSource[index].Height = size.Y;
        FillUp();
    }

    /// <summary>As many as the view can ever show at once.</summary>
    protected override void CalculateMaxVisibleItems()
    {
        // A window from first to end slides over the items and drops rows at its front while the
        // rest still fills the view. With a view of 100, no spacing and three rows of 50 it holds
        // two at most; the one added below is for a view that cuts a row at both ends.
        float view = ViewSize, room = 0;
        int most = 0;
        for (int first = 0, end = 0; end < DataSource.Count; end++)
        {
            room += DataSource[end].Height + Spacing;
            while (room - DataSource[first].Height - Spacing >= view && first < end) room -= DataSource[first++].Height + Spacing;
            most = Math.Max(most, end - first + 1);
        }
        MaxVisibleItems = most + 1;
    }

    /// <summary>What was hidden is laid out anew.</summary>
    protected internal override void EnablingStep()
    {
        // AfterFrameStep skips a row in its BoundFrame and the frame after it, so sizes from
        // before the layout are not taken for growth.
        foreach (TComponent row in Components) row.BoundFrame = Time.FrameCount;
    }

    protected internal override void AfterFrameStep()
    {
        if (!MeasureHeights || IsHeld) return;
        if (_guessed.Count > 0)
        {
            // Prepare passes over heights above 0, so a guess must go back to 0 to be measured.
            // The list is emptied before ItemsChanged, so that guesses noted during that call
            // would stay.
            foreach (TItem item in _guessed) item.Height = 0;
            _guessed.Clear();
            ItemsChanged();
        }
        for (int i = 0; i < Components.Count; i++)
        {
            TComponent row = Components[i];
            Vector2 size = ((RectTransform)row.Transform).Rect.Size;
            if (row.BoundFrame + 1 < Time.FrameCount && MathF.Abs(size.Y - DataSource[row.Index].Height) > 0.01f)
                SizeChanged(row.Index, size);
        }
    }

    private protected override void Prepare()
    {
        if (!MeasureHeights) return;
        for (int i = 0; i < DataSource.Count; i++)
        {
            // A height of 0 or less means unknown. An item measured as 0 is therefore measured
            // again next time.
            if (DataSource[i].Height > 0) continue;
            if (SceneObject.ActiveInHierarchy) DataSource[i].Height = Measure(i);
            else
            {
                // What is hidden has no layout: like the default row until the list is shown.
                DataSource[i].Height = ItemHeight;
                _guessed.Add(DataSource[i]);
            }
        }
        if (_measuring != null) _measuring.SceneObject.SetActive(false);
    }

    private protected override void Fit(TComponent row, TItem item)
    {
        // While heights are measured the row sizes itself, and forcing the item's height on it
        // would hide its growth from AfterFrameStep.
        if (MeasureHeights || item.Height <= 0) return;
        if (row.GetComponent<LayoutElement>() is { } element) element.PreferredHeight = item.Height;
        else ((RectTransform)row.Transform).SetSize(1, item.Height);
    }

    private protected override int CountWithin(float length, bool whole)
    {
        // With heights of 40, spacing 10 and length 110, two rows fit whole (the third would end
        // at 140), but three begin before 110. The 0.01 absorbs rounding.
        int count = 0;
        for (float y = 0; count < DataSource.Count; count++)
        {
            float height = DataSource[count].Height;
            if (whole ? y + height > length + 0.01f : y >= length - 0.01f) break;
            y += height + Spacing;
        }
        return count;
    }

    private protected override float GetRoom(int from, int count)
    {
        // Includes the space behind the last row: heights 40 and 60 with spacing 10 give 120.
        float room = count * Spacing;
        for (int i = from; i < from + count; i++) room += DataSource[i].Height;
        return room;
    }

    private float Measure(int index)
    {
        if (_measuring == null)
        {
            _measuring = EngineObject.Copy(DefaultItem, Transform);
            _measuring.Name = ListViewItem.DefaultItemCopyName;
            CanvasGroup group = _measuring.SceneObject.GetOrAddComponent<CanvasGroup>();
            (group.Alpha, group.BlocksTouches) = (0, false);
        }
        var row = (RectTransform)_measuring.Transform;
        _measuring.SceneObject.SetActive(true);
        // The hidden row is reused, so it starts from the default size again and not from what the
        // last item left. Its width must be right before the height is read, since texts wrap by
        // it.
        Vector2 size = ((RectTransform)DefaultItem.Transform).Rect.Size;
        if (Layout.ChildrenWidth == ChildSize.FitContainer)
            size.X = ((RectTransform)Container).Rect.Width - Layout.MarginLeft - Layout.MarginRight;
        (row.AnchorMin, row.AnchorMax, row.SizeDelta) = (Vector2.Zero, Vector2.Zero, size);
        SetData(_measuring, DataSource[index]);
        if (DataSource[index].Height > 0) return DataSource[index].Height;      // the row knows it itself
        LayoutPass.Settle();
        bool isFitted = row.Fitter is { FitHeight: true }
            || row.Element is { PreferredHeight: >= 0 }
            || Layout.ChildrenHeight != ChildSize.DoNothing;
        return isFitted ? LayoutPass.Preferred(row, 1) : row.Rect.Height;
    }
}

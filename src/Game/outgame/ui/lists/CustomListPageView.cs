namespace Main.Common;

/// <summary>A list that is loaded page by page, and tells which page is seen and which one is wanted next.</summary>
public abstract class CustomListPageView<TComponent, TItem> : CustomListView<TComponent, TItem> where TComponent : CustomListViewItem<TItem>
{
    /// <summary>0 turns paging off, like <see cref="listItemLimit"/>.</summary>
    public int PageItemlimit;

    /// <summary>No further page is wanted from so many items on.</summary>
    public int listItemLimit;

    public readonly NotNotifyReactiveProperty<int> OnPageChanged = new();
    public readonly NotNotifyReactiveProperty<int> OnPageAdd = new();
    private int currentLastVisibleIndex = -1, currentPage, skipItemCount;
    private bool m_isPaging;

    public override void StartUp()
    {
        if (!m_isPaging && ScrollView != null && PageItemlimit != 0 && listItemLimit != 0)
        {
            m_isPaging = true;
            ScrollView.ValueChanged.AsObservable().Subscribe(_ => FindPage()).BindTo(this);
        }
        base.StartUp();
    }

    /// <summary>For items that came with a page but are not shown.</summary>
    public void AddSkipItemCount(int count) => skipItemCount += count;

    public override void Clear()
    {
        base.Clear();
        OnPageChanged.SetValueAndNotNotify(0);
        OnPageAdd.SetValueAndNotNotify(0);
        currentLastVisibleIndex = -1;
        currentPage = 0;
        skipItemCount = 0;
    }

    protected override void DestructionStep()
    {
        OnPageChanged.Dispose();
        OnPageAdd.Dispose();
        base.DestructionStep();
    }

    private void FindPage()
    {
        int shown = DataSource.Count, count = shown + skipItemCount;
        if (count == 0) return;
        // At the end it is the item behind the last one that would come next.
        bool isAtEnd = shown == 0 || GetLastVisibleIndex(true) == shown - 1;
        int last = (isAtEnd ? shown : GetLastVisibleIndex(false)) + skipItemCount;
        if (last == currentLastVisibleIndex) return;
        currentLastVisibleIndex = last;
        int page = last / PageItemlimit;
        if (page == currentPage) return;
        if (last < count) OnPageChanged.Value = currentPage = page;
        else if (count >= PageItemlimit * page && count < listItemLimit) OnPageAdd.Value = page;
    }
}

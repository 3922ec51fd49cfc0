using Engine.Reactive;

namespace Engine.Ui;

/// <summary>
/// Shows the items of a list, one below or beside the other. Inside a scroll view there are rows only for what is seen; a row
/// that leaves on one side comes back on the other with another item.
/// </summary>
public abstract partial class ListView<TComponent, TItem> : Component where TComponent : ListViewItem
{
    private ObservableList<TItem> _items = [];
    private LayoutGroup? _layout;
    private bool _isStarted, _isUpdating;
    private float _viewSize = -1;

    /// <summary>The row that all others are copied from. It stays inactive.</summary>
    [TemplateField(Required = true)] public TComponent DefaultItem { get; set; } = null!;

    /// <summary>The rows' parent, with the layout that places them; none: the scroll view's content, or the own object.</summary>
    [TemplateField] public Transform Container { get; set; } = null!;

    /// <summary>Without one there is a row for each item.</summary>
    [TemplateField] public ScrollView? ScrollView { get; set; }

    /// <summary>Raised after each scroll step.</summary>
    [TemplateField] public UiEvent ScrollUpdated { get; private set; } = new();

    public ObservableList<TItem> DataSource
    {
        get => _items;
        set => SetNewItems(value ?? []);
    }

    /// <summary>Puts the items in order whenever they change.</summary>
    public Func<IEnumerable<TItem>, IEnumerable<TItem>>? SortFunction
    {
        get;
        set
        {
            field = value;
            ItemsChanged();
        }
    }

    /// <summary>-1 for none. Only the colouring depends on it.</summary>
    public int SelectedIndex
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (TComponent row in Components) Colour(row);
        }
    } = -1;

    /// <summary>The rows stay as they are, whatever happens to the items and to the view. Letting go draws them anew.</summary>
    public bool IsHeld
    {
        get;
        set
        {
            field = value;
            ItemsChanged();
        }
    }

    /// <summary>The rows that show an item, in the items' order.</summary>
    protected List<TComponent> Components { get; } = [];

    /// <summary>Rows that wait for an item.</summary>
    protected List<TComponent> CachedComponents { get; } = [];

    /// <summary>Taken from the default row at the start, unless it is known by then.</summary>
    protected float ItemHeight { get; set; }
    protected float ItemWidth { get; set; }

    /// <summary>How many rows are kept for the view.</summary>
    protected int MaxVisibleItems { get; set; }

    /// <summary>How many items lie before the first row.</summary>
    protected int TopHiddenItems { get; set; }

    /// <summary>Runs once, whoever calls it first: the creation step of a derived class, or else the start step.</summary>
    public virtual void StartUp()
    {
        if (_isStarted) return;
        _isStarted = true;
        if (Container == null) Container = ScrollView == null || ScrollView.Content == null ? Transform : ScrollView.Content;
        DefaultItem.SceneObject.SetActive(false);
        _layout = Container.GetComponent<LayoutGroup>() ?? Container.SceneObject.AddComponent<ColumnLayout>();
        if (ScrollView != null)
        {
            if (Container == ScrollView.Content) FitContent();
            ScrollView.ValueChanged.AsObservable().Subscribe(_ => ScrollUpdate()).BindTo(this);
        }
        CalculateItemSize();
        _items.Changed += ItemsChanged;
        ItemsChanged();
    }

    public virtual void Clear() => _items.Clear();

    public void Add(TItem item) => _items.Add(item);

    /// <summary>Draws the visible rows anew.</summary>
    public void UpdateItems()
    {
        if (IsHeld) return;
        foreach (TComponent row in Components) Bind(row, row.Index);
    }

    public IReadOnlyList<TComponent> GetVisibleComponents() => Components;

    public void ForEachComponent(Action<TComponent> action)
    {
        foreach (TComponent row in Components) action(row);
    }

    protected internal override void StartStep() => StartUp();

    protected internal override void DestructionStep()
    {
        if (_isStarted) _items.Changed -= ItemsChanged;
    }

    protected virtual void SetNewItems(ObservableList<TItem> items)
    {
        if (ReferenceEquals(items, _items)) return;
        if (_isStarted)
        {
            _items.Changed -= ItemsChanged;
            items.Changed += ItemsChanged;
        }
        _items = items;
        ItemsChanged();
    }

    /// <summary>Fills a row with its item.</summary>
    protected virtual void SetData(TComponent component, TItem item) { }

    protected virtual void CalculateItemSize()
    {
        var row = (RectTransform)DefaultItem.Transform;
        LayoutElement? element = row.GetComponent<LayoutElement>();
        if (ItemHeight <= 0) ItemHeight = element is { PreferredHeight: > 0 } ? element.PreferredHeight : row.Rect.Height;
        if (ItemWidth <= 0) ItemWidth = element is { PreferredWidth: > 0 } ? element.PreferredWidth : row.Rect.Width;
    }

    protected virtual void HighlightColoring(TComponent component) { }
    protected virtual void SelectColoring(TComponent component) { }
    protected virtual void DefaultColoring(TComponent component) { }

    /// <summary>For lists that have to know more about the items before rows are made.</summary>
    private protected virtual void Prepare() { }

    /// <summary>For lists that give rows their size.</summary>
    private protected virtual void Fit(TComponent row, TItem item) { }

    private protected void ItemsChanged()
    {
        if (!_isStarted || _isUpdating || IsHeld) return;
        _isUpdating = true;
        try
        {
            if (SortFunction is not null) _items.Arrange(SortFunction(_items));
            Prepare();
            Rebuild();
        }
        finally { _isUpdating = false; }
    }

    private void Rebuild()
    {
        _viewSize = ViewSize;
        if (CanOptimize()) CalculateMaxVisibleItems();
        BindAll(CanOptimize() ? FirstRowIndex() : 0);
        FillUp();
        if (ScrollView != null) ScrollView.HoldInside();
    }

    private void FitContent()
    {
        if (Container.GetComponent<ContentSizeFitter>() is not null) return;
        var fitter = Container.SceneObject.AddComponent<ContentSizeFitter>();
        (fitter.FitWidth, fitter.FitHeight) = (IsHorizontal(), !IsHorizontal());
    }

    private void BindAll(int first)
    {
        int count = EndOfRows(first) - first;
        TopHiddenItems = first;
        while (Components.Count > count) PutAway(Components[^1]);
        while (Components.Count < count) AddRow(atEnd: true);
        for (int i = 0; i < count; i++) Bind(Components[i], first + i);
    }

    private TComponent AddRow(bool atEnd)
    {
        TComponent row;
        if (CachedComponents.Count > 0)
        {
            row = CachedComponents[^1];
            CachedComponents.RemoveAt(CachedComponents.Count - 1);
        }
        else row = EngineObject.Copy(DefaultItem, Container);
        if (Components.Count == 0)
        {
            if (DefaultItem.Transform.Parent == Container) MoveBehind(row.Transform, DefaultItem.Transform);
        }
        else if (atEnd) MoveBehind(row.Transform, Components[^1].Transform);
        else MoveBefore(row.Transform, Components[0].Transform);
        Components.Insert(atEnd ? Components.Count : 0, row);
        row.SceneObject.SetActive(true);
        return row;
    }

    private void PutAway(TComponent row)
    {
        Components.Remove(row);
        row.Release();
        row.Index = -1;
        row.SceneObject.SetActive(false);
        CachedComponents.Add(row);
    }

    private void Bind(TComponent row, int index)
    {
        row.Release();
        (row.Index, row.BoundFrame) = (index, Time.FrameCount);
        SetData(row, _items[index]);
        Fit(row, _items[index]);
        Colour(row);
    }

    private void Colour(TComponent row)
    {
        if (row.Index == SelectedIndex) SelectColoring(row);
        else DefaultColoring(row);
    }

    /// <summary>Other objects may stand before and behind the rows.</summary>
    private static void MoveBehind(Transform row, Transform other)
    {
        int to = other.SiblingIndex, from = row.SiblingIndex;
        row.SiblingIndex = from < to ? to : to + 1;
    }

    private static void MoveBefore(Transform row, Transform other)
    {
        int to = other.SiblingIndex, from = row.SiblingIndex;
        row.SiblingIndex = from < to ? to - 1 : to;
    }
}

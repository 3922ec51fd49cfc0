namespace Main.Common;

/// <summary>A list whose items stand side by side in rows of equal cells. It is ready as soon as it exists.</summary>
public abstract class CustomTileView<TComponent, TItem> : TileView<TComponent, TItem> where TComponent : CustomListViewItem<TItem>
{
    /// <summary>The items at the last <see cref="CopyItems"/>.</summary>
    protected readonly List<TItem> copyItems = [];
    private bool isStartedTileViewSample;

    public override void StartUp()
    {
        if (isStartedTileViewSample) return;
        isStartedTileViewSample = true;
        base.StartUp();
    }

    public void CopyItems()
    {
        copyItems.Clear();
        copyItems.AddRange(DataSource);
    }

    protected override void CreationStep() => StartUp();

    protected override void SetData(TComponent component, TItem item) => component.SetData(item);

    // Cells look the same whether they are chosen or not.
    protected sealed override void HighlightColoring(TComponent component) { }
    protected sealed override void SelectColoring(TComponent component) { }
    protected sealed override void DefaultColoring(TComponent component) { }
}

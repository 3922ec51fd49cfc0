namespace Main.Common;

/// <summary>A panel that has exactly as many rows as items.</summary>
public abstract class NomalListPanel<TComponent, TItem> : ListPanel<TComponent, TItem> where TComponent : FixedListPanelComponent<TItem>
{
    public override void UpdateItems()
    {
        RowMaker.MakeRows<TComponent, TItem>(components, customItems.Count, DefaultItem!, RowsParent);
        for (int i = components.Count - 1; i >= customItems.Count; i--)
        {
            Destroy(components[i].SceneObject);
            components.RemoveAt(i);
        }
        foreach (TComponent row in components)
        {
            row.SceneObject.SetActive(true);
            row.SetData(customItems[row.Index]);
        }
    }
}

namespace Main.Common;

/// <summary>A panel that keeps the rows that it once needed, hidden while there are fewer items.</summary>
public abstract class FixedListPanel<TComponent, TItem> : ListPanel<TComponent, TItem> where TComponent : FixedListPanelComponent<TItem>
{
    public List<TComponent> Components => components;
    public Transform ComponentRoot => RowsParent;

    public override void UpdateItems()
    {
        RowMaker.MakeRows<TComponent, TItem>(components, customItems.Count, DefaultItem!, ComponentRoot);
        for (int i = 0; i < components.Count; i++)
        {
            TComponent row = components[i];
            bool isUsed = row.Index < customItems.Count;
            row.SceneObject.SetActive(isUsed);
            if (!isUsed) continue;
            row.Dispose();
            row.SetData(customItems[row.Index]);
        }
    }

    public void SetButtonInteractable(bool b)
    {
        foreach (TComponent row in components)
            foreach (Button button in row.GetComponentsInChildren<Button>(includeInactive: true)) button.Interactable = b;
    }
}

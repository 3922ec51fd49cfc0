namespace Main.Common;

/// <summary>Makes the rows that a panel lacks.</summary>
internal static class RowMaker
{
    public static void MakeRows<TComponent, TItem>(List<TComponent> rows, int count, TComponent template, Transform parent)
        where TComponent : FixedListPanelComponent<TItem>
    {
        while (rows.Count < count)
        {
            TComponent row = EngineObject.Copy(template, parent);
            row.Index = rows.Count;
            row.SceneObject.SetActive(true);
            rows.Add(row);
        }
    }
}

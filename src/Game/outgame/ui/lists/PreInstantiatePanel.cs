namespace Main.Common;

/// <summary>A panel whose rows stand in the template, each for an item of its own. Those without one are hidden.</summary>
public abstract class PreInstantiatePanel<TComponent, TItem>
    : ListPanel<TComponent, TItem> where TComponent : PreInstantiatePanelComponent<TItem> where TItem : IItemRelation
{
    public override void UpdateItems()
    {
        foreach (TComponent row in components)
        {
            int found = customItems.FindIndex(item => item.Relation == row.Relation);
            row.SceneObject.SetActive(found >= 0);
            if (found >= 0) row.SetData(customItems[found]);
        }
    }
}

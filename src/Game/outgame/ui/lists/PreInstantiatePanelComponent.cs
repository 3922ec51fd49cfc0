namespace Main.Common;

/// <summary>A row that stands in the template and waits for its item.</summary>
public abstract class PreInstantiatePanelComponent<T> : PanelRow<T>
{
    /// <summary>That of the item.</summary>
    public int Relation;
}

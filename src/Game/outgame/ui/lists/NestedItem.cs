namespace Main.Common;

/// <summary>An item that is shown inside another one's row.</summary>
public abstract class NestedItem<T> : Component
{
    public T Item { get; set; } = default!;

    public abstract void SetData(T item);
}

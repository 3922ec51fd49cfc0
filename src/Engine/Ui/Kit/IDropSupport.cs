namespace Engine.Ui;

/// <summary>Takes what is dragged onto its object.</summary>
public interface IDropSupport<T>
{
    /// <summary>Asked while the finger is over it, and again at its release.</summary>
    bool CanReceiveDrop(T data, PointerEvent e);
    void Drop(T data, PointerEvent e);

    /// <summary>It would have taken it, but the finger has gone on or the drag was cancelled.</summary>
    void DropCanceled(T data, PointerEvent e);
}

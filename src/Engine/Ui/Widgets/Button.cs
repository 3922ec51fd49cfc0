namespace Engine.Ui;

/// <summary>Does something when it is tapped.</summary>
public class Button : Selectable, IPointerClick
{
    /// <summary>Code may raise it too; the listeners run then even if the button is not interactable.</summary>
    [TemplateField]
    public UiEvent Click { get; private set; } = new();

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (IsInteractable) Click.Raise();
    }
}

namespace Engine.Ui;

/// <summary>Fades, disables or opens to touches a whole branch of the interface.</summary>
[Requires(typeof(RectTransform))]
public sealed class CanvasGroup : Component
{
    /// <summary>Multiplied down the hierarchy. Even at 0 the branch catches touches.</summary>
    [TemplateField]
    public float Alpha
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            (Transform as RectTransform)?.ShownBy?.MarkDirty();
        }
    } = 1;

    /// <summary>False: widgets below react to nothing.</summary>
    [TemplateField]
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsRunning) TellWidgets();
        }
    } = true;

    /// <summary>False: touches pass through the whole branch.</summary>
    [TemplateField]
    public bool BlocksTouches { get; set; } = true;

    protected internal override void EnablingStep()
    {
        var rect = (RectTransform)Transform;
        rect.Group = this;
        rect.ShownBy?.MarkDirty();
        if (!Interactable) TellWidgets();
    }

    protected internal override void DisablingStep()
    {
        var rect = (RectTransform)Transform;
        rect.Group = null;
        rect.ShownBy?.MarkDirty();
        if (!Interactable) TellWidgets();
    }

    private void TellWidgets()
    {
        foreach (Selectable widget in GetComponentsInChildren<Selectable>()) widget.ShowState();
    }
}

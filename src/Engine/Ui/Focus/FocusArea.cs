namespace Engine.Ui;

/// <summary>
/// Opens the widgets below it to keyboard and gamepad. The nearest one above a widget decides: disable it where those steer
/// something else, as over a stage. Each screen and window has one, and the focus remembers where it was in it.
/// </summary>
[Requires(typeof(RectTransform))]
[TemplateArguments(nameof(Mark))]
public sealed class FocusArea : Component
{
    /// <summary>Drawn around the widget that has the focus, with its borders kept.</summary>
    [TemplateField] public Sprite? Mark { get; set; }

    /// <summary>By how much the mark is larger on each side.</summary>
    [TemplateField] public float Margin { get; set; } = 14;

    /// <summary>
    /// For what lies around screens, such as their header and foot: the focus begins here only when there is nothing else.
    /// </summary>
    [TemplateField] public bool ComesLast { get; set; }

    /// <summary>All that are shown and enabled, in the order in which they came.</summary>
    internal static List<FocusArea> Running { get; } = [];

    /// <summary>Grows whenever one comes or goes.</summary>
    internal static int Changes { get; private set; }

    /// <summary>None when the widget or scroll view is in no area, or in a disabled one.</summary>
    internal static FocusArea? Of(Component stop) => stop.GetComponentInParent<FocusArea>() is { Enabled: true } area ? area : null;

    protected internal override void EnablingStep()
    {
        Running.Add(this);
        Changes++;
    }

    protected internal override void DisablingStep()
    {
        Running.Remove(this);
        Changes++;
    }
}

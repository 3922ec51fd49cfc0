namespace Engine.Ui;

/// <summary>
/// Opens the widgets below it to keyboard and gamepad. The nearest one above a widget decides: disable it where those steer
/// something else, as over a stage.
/// </summary>
[Requires(typeof(RectTransform))]
[TemplateArguments(nameof(Mark))]
public sealed class FocusArea : Component
{
    /// <summary>Drawn around the widget that has the focus, with its borders kept.</summary>
    [TemplateField] public Sprite? Mark { get; set; }

    /// <summary>By how much the mark is larger on each side.</summary>
    [TemplateField] public float Margin { get; set; } = 14;

    /// <summary>None when the widget is in no area, or in a disabled one.</summary>
    internal static FocusArea? Of(Selectable widget) => widget.GetComponentInParent<FocusArea>() is { Enabled: true } area ? area : null;
}

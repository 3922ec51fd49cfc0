/*
 * Writes the interpolated number as the opacity of a canvas group, or of the object's graphic when
 * there is no group; each sample of the base class goes through Between into Value, which looks
 * the target up afresh.
 */
namespace Engine.Ui;

/// <summary>Fades a group, or else the graphic on its object.</summary>
public class AlphaTween : ValueTweener<float>
{
    public AlphaTween() => From = To = 1;

    /// <summary>None: the one on the own object.</summary>
    [TemplateField]
    public CanvasGroup? Group { get; set; }

    public override float Value
    {
        // With neither a group nor a graphic it reads 1, and a write does nothing.
        get => UsedGroup is { } group ? group.Alpha : GetComponent<Graphic>()?.Color.A ?? 1;
        set
        {
            if (UsedGroup is { } group) group.Alpha = value;
            else if (GetComponent<Graphic>() is { } graphic) graphic.Color = graphic.Color with { A = value };
        }
    }

    private CanvasGroup? UsedGroup => Group == null ? GetComponent<CanvasGroup>() : Group;

    public static AlphaTween Begin(SceneObject target, float from, float to, float duration, float delay = 0) =>
        Begin<AlphaTween>(target, from, to, duration, delay);

    protected override float Between(float from, float to, float t) => from + (to - from) * t;
}

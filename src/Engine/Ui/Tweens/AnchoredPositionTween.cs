/*
 * Slides a rectangle by writing the base class's interpolated vector to its anchored position; the
 * object needs a RectTransform, since both accessors cast to it.
 */
namespace Engine.Ui;

/// <summary>Moves a rectangle from one anchored position to another.</summary>
public class AnchoredPositionTween : ValueTweener<Vector2>
{
    public override Vector2 Value
    {
        get => ((RectTransform)Transform).AnchoredPosition;
        set => ((RectTransform)Transform).AnchoredPosition = value;
    }

    public static AnchoredPositionTween Begin(SceneObject target, Vector2 from, Vector2 to, float duration, float delay = 0) =>
        Begin<AnchoredPositionTween>(target, from, to, duration, delay);

    /// <summary>
    /// A t of 1.1 leads a tenth of the way past the end.
    /// </summary>
    protected override Vector2 Between(Vector2 from, Vector2 to, float t) => from + (to - from) * t;
}

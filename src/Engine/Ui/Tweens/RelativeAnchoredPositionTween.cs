namespace Engine.Ui;

/// <summary>Moves a rectangle to places counted from where it stood at first.</summary>
public class RelativeAnchoredPositionTween : ValueTweener<Vector2>
{
    private Vector2? _origin;

    /// <summary>From the origin.</summary>
    public override Vector2 Value
    {
        get => ((RectTransform)Transform).AnchoredPosition - Origin;
        set => ((RectTransform)Transform).AnchoredPosition = Origin + value;
    }

    private Vector2 Origin => _origin ??= ((RectTransform)Transform).AnchoredPosition;

    /// <summary>Takes the present place as the origin.</summary>
    public void RecordOrigin() => _origin = ((RectTransform)Transform).AnchoredPosition;

    /// <summary>The same, unless it has one already.</summary>
    public void SettleOrigin() => _ = Origin;

    public static RelativeAnchoredPositionTween Begin(SceneObject target, Vector2 from, Vector2 to, float duration, float delay = 0) =>
        Begin<RelativeAnchoredPositionTween>(target, from, to, duration, delay);

    protected override Vector2 Between(Vector2 from, Vector2 to, float t) => from + (to - from) * t;
}

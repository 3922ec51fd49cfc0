namespace Engine.Ui;

/// <summary>Changes the size of a rectangle, beyond what its anchors span.</summary>
public class SizeTween : ValueTweener<Vector2>
{
    public override Vector2 Value
    {
        get => ((RectTransform)Transform).SizeDelta;
        set => ((RectTransform)Transform).SizeDelta = value;
    }

    public static SizeTween Begin(SceneObject target, Vector2 from, Vector2 to, float duration, float delay = 0) =>
        Begin<SizeTween>(target, from, to, duration, delay);

    protected override Vector2 Between(Vector2 from, Vector2 to, float t) => from + (to - from) * t;
}

namespace Main.Common;

/// <summary>A button that does something else when it is held.</summary>
public sealed class LongPressButton : Component
{
    public Button button = null!;
    public UiEvent onLongPress = new();
    public float intervalSecond = 0.5f;

    protected override void StartStep()
    {
        var trigger = button.SceneObject.AddComponent<ObservableLongPointerDownTrigger>();
        trigger.intervalSecond = intervalSecond;
        trigger.OnLongPointerDownAsObservable().Subscribe(_ => onLongPress.Raise()).BindTo(this);
    }
}

namespace Main.Common;

/// <summary>Reports the end of each drag on its object, and whether its last movement was a flick up or down.</summary>
public sealed class ObservableFlickTrriger : ObservableTrigger, IDrag, IEndDrag
{
    /// <summary>A flick goes further than so many pixels between the last drag event and the release.</summary>
    public float IntervalPos = 10;
    private Signal<bool>? onFlick;
    private Vector2? lastPos;

    public IObservable<bool> OnFlickAsObservable() => onFlick ??= new Signal<bool>();

    public void OnDrag(PointerEvent e) => lastPos = e.Position;

    public void OnEndDrag(PointerEvent e)
    {
        Vector2? last = lastPos;
        lastPos = null;
        if (last is null || onFlick is null) return;
        e.PressedObject = null;                         // no click after a drag
        onFlick.OnNext(MathF.Abs(e.Position.Y - last.Value.Y) > IntervalPos);
    }

    protected override void RaiseOnCompletedOnDestroy() => onFlick?.OnCompleted();
}

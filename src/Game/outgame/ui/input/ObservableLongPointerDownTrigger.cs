using System.Reactive;

namespace Main.Common;

/// <summary>Tells when a finger has been held on its object for some time. Only the first finger of all counts.</summary>
public sealed class ObservableLongPointerDownTrigger : ObservableTrigger, IPointerDown, IPointerUp, IBeginDrag
{
    private static int? firstPointerId;

    /// <summary>Of real time.</summary>
    public float intervalSecond = 0.5f;
    private Signal<Unit>? onLongPointerDown;
    private float? raiseTime;
    private bool isLongPointerDown;
    private int? selfPointerId;

    /// <summary>A finger is held on such an object, and its time has not come yet.</summary>
    public static bool IsPressed => firstPointerId is not null;

    public IObservable<Unit> OnLongPointerDownAsObservable() => onLongPointerDown ??= new Signal<Unit>();

    public void OnPointerDown(PointerEvent e)
    {
        isLongPointerDown = false;
        selfPointerId = e.PointerId;
        firstPointerId ??= e.PointerId;
        raiseTime = Time.UnscaledNow + intervalSecond;
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (isLongPointerDown) e.PressedObject = null;          // no click after a long press
        isLongPointerDown = false;
        GiveUp();
    }

    public void OnBeginDrag(PointerEvent e) => GiveUp();

    protected override void FrameStep()
    {
        if (onLongPointerDown is null || selfPointerId is null || selfPointerId != firstPointerId || !(raiseTime <= Time.UnscaledNow))
            return;
        isLongPointerDown = true;
        firstPointerId = null;
        raiseTime = null;
        onLongPointerDown.OnNext(Unit.Default);
    }

    /// <summary>A held object that is hidden hears nothing more of its finger.</summary>
    protected override void DisablingStep()
    {
        if (selfPointerId is not null && selfPointerId == firstPointerId) firstPointerId = null;
        selfPointerId = null;
    }

    protected override void RaiseOnCompletedOnDestroy() => onLongPointerDown?.OnCompleted();

    private void GiveUp() => firstPointerId = selfPointerId = null;
}

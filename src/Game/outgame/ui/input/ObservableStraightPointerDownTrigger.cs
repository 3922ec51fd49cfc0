namespace Main.Common;

/// <summary>
/// Reports each frame in which a finger holds its object: 0 when the hold begins to count, then 1, 2, 3 and so on, and -1 when
/// it ends.
/// </summary>
public sealed class ObservableStraightPointerDownTrigger : ObservableTrigger, IPointerDown, IPointerUp
{
    /// <summary>Of real time, before the first report.</summary>
    public float StartSecond = 0.5f;
    private Signal<long>? onLongPointerDown;
    private float? onPointerDownTime;
    private bool isLongPointerDown;
    private long counter;

    /// <summary>The finger that holds. Further ones do nothing.</summary>
    private int? m_finger;

    public IObservable<long> OnStraightDownAsObservable() => onLongPointerDown ??= new Signal<long>();
    public bool IsLongPointerDown() => isLongPointerDown;

    /// <summary>Forgets the present hold, without a report.</summary>
    public void Init()
    {
        onPointerDownTime = null;
        isLongPointerDown = false;
        counter = 0;
        m_finger = null;
    }

    public void PointerUp()
    {
        bool wasReported = isLongPointerDown;
        Init();
        if (wasReported) onLongPointerDown?.OnNext(-1);
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (m_finger is not null) return;
        m_finger = e.PointerId;
        onPointerDownTime = Time.UnscaledNow;
    }

    public void OnPointerUp(PointerEvent e)
    {
        bool isHolding = e.PointerId == m_finger;
        if (isLongPointerDown || !isHolding) e.PressedObject = null;        // no click after a hold
        if (isHolding) PointerUp();
    }

    protected override void FrameStep()
    {
        if (onLongPointerDown is null) return;
        if (onPointerDownTime + StartSecond <= Time.UnscaledNow)
        {
            counter = 0;
            isLongPointerDown = true;
            onPointerDownTime = null;
            onLongPointerDown.OnNext(0);
        }
        else if (isLongPointerDown) onLongPointerDown.OnNext(++counter);
    }

    protected override void PauseStep(bool isPaused)
    {
        if (isPaused) PointerUp();
    }

    protected override void DisablingStep() => PointerUp();

    protected override void RaiseOnCompletedOnDestroy() => onLongPointerDown?.OnCompleted();
}

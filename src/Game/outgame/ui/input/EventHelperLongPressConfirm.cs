namespace Main.Common;

/// <summary>A button that confirms when it has been held until its gauge is full.</summary>
public sealed class EventHelperLongPressConfirm : Component
{
    public ObservableStraightPointerDownTrigger trigger = null!;

    /// <summary>Holds count only while it reacts.</summary>
    public Selectable btnPress = null!;
    public Image imgFilled = null!;

    /// <summary>Shown while the full gauge waits.</summary>
    public Image? imgFinishFilled;

    /// <summary>Seconds until the gauge is full, and until it then confirms.</summary>
    public float fillSec, finishWait;
    public UiEvent onStartPress = new(), onFill = new(), onStopPress = new(), onFinish = new();
    private float timeElapsed;
    private bool isFinished;

    public void SetLongPressSec(float longPressSec) => fillSec = longPressSec;

    public void Clear() => btnPress.GetComponent<ObservableStraightPointerDownTrigger>()!.Init();

    /// <summary>One frame of holding.</summary>
    public void Charge()
    {
        if (isFinished) return;
        timeElapsed += Time.Delta;
        if (timeElapsed < fillSec)
        {
            imgFilled.FillAmount = timeElapsed / fillSec;
            onFill.Raise();
            return;
        }
        imgFilled.FillAmount = 1;
        if (timeElapsed < fillSec + finishWait)
        {
            ShowFinish(true);
            return;
        }
        isFinished = true;
        onFinish.Raise();
    }

    protected override void StartStep()
    {
        ShowFinish(false);
        trigger.StartSecond = 0;
        trigger.OnStraightDownAsObservable().Subscribe(Report).BindTo(this);
    }

    private void Report(long frames)
    {
        if (!btnPress.Interactable || !btnPress.Enabled) return;
        if (frames > 0) Charge();
        else if (frames < 0) onStopPress.Raise();
        else
        {
            onStartPress.Raise();
            timeElapsed = 0;
            isFinished = false;
            imgFilled.FillAmount = 0;
            ShowFinish(false);
        }
    }

    private void ShowFinish(bool isShown)
    {
        if (imgFinishFilled != null) imgFinishFilled.SceneObject.SetActive(isShown);
    }
}

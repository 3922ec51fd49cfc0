namespace Main.Common;

/// <summary>
/// Pours an amount while its button is held, over a gauge of several steps. What was poured into a step that did not get full
/// flows back when the button is let go.
/// </summary>
public sealed class EventHelperChargeButton : Component
{
    private const float AutoSpeed = 4;

    /// <summary>Its object carries the trigger. Holds count only while it is interactable.</summary>
    public Selectable btnCharge = null!;
    public Image imgFilled = null!;

    /// <summary>Seconds for a step that is poured by hand.</summary>
    public float fillSec;
    public UiEvent onStartCharge = new(), onFillCharge = new(), onStopCharge = new(), onChargeValue = new();
    private List<(int start, int end, int full)> dataList = [];
    private int chargeLevel, chargeValue, chargeValueTotal, chargeValueAll;
    private bool isFinished, isCharged, autocharge;
    private float timeElapsed, timeElapsedReverse;

    /// <summary>What the full steps have brought.</summary>
    private int temptemp;

    public float FillSec => autocharge ? fillSec / AutoSpeed : fillSec;

    /// <summary>
    /// The steps in their order. A step's gauge goes from its start to its end, out of what fills it; only one that ends full
    /// keeps its amount. Setting them begins anew.
    /// </summary>
    public List<(int start, int end, int full)> DataList
    {
        get => dataList;
        set
        {
            List<(int, int, int)> steps = [.. value];
            Clear();
            dataList = steps;
            foreach ((int start, int end, int full) in dataList)
                if (end == full) chargeValueAll += end - start;
        }
    }

    /// <summary>The present step.</summary>
    public int ChargeLevel => chargeLevel;

    /// <summary>The amount in the present step.</summary>
    public int ChargeValue => chargeValue;
    public int ChargeValueTotal => chargeValueTotal;

    /// <summary>What all steps that can get full take.</summary>
    public int ChargeValueAll => chargeValueAll;
    public bool IsFinished => isFinished;
    public bool IsAutoCharge => autocharge;

    public bool IsLongPointerDown() => Trigger.IsLongPointerDown();

    private ObservableStraightPointerDownTrigger Trigger => btnCharge.GetComponent<ObservableStraightPointerDownTrigger>()!;

    public void Clear()
    {
        temptemp = chargeLevel = chargeValue = chargeValueTotal = chargeValueAll = 0;
        dataList.Clear();
        Trigger.Init();
        autocharge = isCharged = false;
    }

    /// <summary>One frame of pouring.</summary>
    public void Charge()
    {
        if (dataList.Count == 0 || isFinished) return;
        (int start, int end, int full) = dataList[chargeLevel];
        timeElapsed += Time.Delta;
        float time = FillSec, from = start / (float)full;
        if (timeElapsed < time)
        {
            float part = timeElapsed / time;
            SetValue((int)(part * (end - start)));
            imgFilled.FillAmount = from + part * (1 - from) * end / full;
            return;
        }
        SetValue(end - start);
        if (end == full)
        {
            imgFilled.FillAmount = 1;
            onFillCharge.Raise();
            temptemp += end - start;
        }
        if (chargeLevel + 1 < dataList.Count)
        {
            chargeLevel++;
            timeElapsed = imgFilled.FillAmount = 0;
            return;
        }
        isFinished = true;
        if (autocharge) StopAuto();
    }

    /// <summary>Pours by itself and faster until the last step, or until it is called again.</summary>
    public void ChargeLimit()
    {
        if (autocharge) StopAuto();
        else
        {
            Start();
            autocharge = true;
        }
    }

    /// <summary>What flows back is gone at once.</summary>
    public void StopImmediate()
    {
        SetValue(0);
        if (chargeLevel < dataList.Count) imgFilled.FillAmount = dataList[chargeLevel].start / (float)dataList[chargeLevel].full;
        isCharged = false;
    }

    protected override void StartStep()
    {
        Trigger.StartSecond = 0;
        Trigger.OnStraightDownAsObservable().Subscribe(Report).BindTo(this);
    }

    protected override void FrameStep()
    {
        if (isCharged) FlowBack();
        if (autocharge && !isFinished) Charge();
    }

    private void Report(long frames)
    {
        if (!btnCharge.Interactable || autocharge) return;
        if (frames > 0) Charge();
        else if (frames == 0) Start();
        else Stop();
    }

    private void Start()
    {
        onStartCharge.Raise();
        timeElapsed = 0;
        isCharged = isFinished = false;
    }

    private void Stop()
    {
        timeElapsedReverse = 0;
        onStopCharge.Raise();
        // A last step that got full has been counted: nothing flows back.
        isCharged = !(isFinished && dataList.Count > 0 && dataList[^1] is (_, var end, var full) && end == full);
    }

    private void StopAuto()
    {
        Stop();
        autocharge = false;
    }

    private void FlowBack()
    {
        if (chargeLevel >= dataList.Count) { isCharged = false; return; }
        timeElapsedReverse += Time.Delta;
        (int start, _, int full) = dataList[chargeLevel];
        float from = start / (float)full;
        if (timeElapsed > timeElapsedReverse)
        {
            SetValue((int)((1 - timeElapsedReverse / timeElapsed) * chargeValue));
            imgFilled.FillAmount = from + (1 - from) * chargeValue / full;
            return;
        }
        SetValue(0);
        imgFilled.FillAmount = from;
        isCharged = false;
    }

    private void SetValue(int value)
    {
        chargeValue = value;
        chargeValueTotal = temptemp + value;
        onChargeValue.Raise();
    }
}

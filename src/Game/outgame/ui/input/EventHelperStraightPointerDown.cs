namespace Main.Common;

/// <summary>Repeats an event while a finger is held, faster and faster.</summary>
public sealed class EventHelperStraightPointerDown : Component
{
    /// <summary>None: the own object.</summary>
    public SceneObject? targetButton;

    /// <summary>Frames until the repeats have their full speed.</summary>
    public long buildInterval = 600;

    /// <summary>Frames between two repeats: at first so many more than in the end.</summary>
    public long startInterval = 15;
    public long finalInterval = 3;
    public UiEvent OnStartDown = new(), OnStraightDown = new(), OnEndDown = new();
    private long lastFrameCnt;

    protected override void StartStep() =>
        (targetButton == null ? SceneObject : targetButton).AddComponent<ObservableStraightPointerDownTrigger>()
            .OnStraightDownAsObservable().Subscribe(Report).BindTo(this);

    private void Report(long frames)
    {
        if (frames < 0) OnEndDown.Raise();
        else if (frames == 0)
        {
            lastFrameCnt = 0;
            OnStartDown.Raise();
        }
        else if (frames - lastFrameCnt >= IntervalAt(frames))
        {
            lastFrameCnt = frames;
            OnStraightDown.Raise();
        }
    }

    private long IntervalAt(long frames) =>
        frames >= buildInterval ? finalInterval : finalInterval + (long)((1 - frames / (float)buildInterval) * startInterval);
}

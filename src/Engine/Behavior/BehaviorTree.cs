namespace Engine;

/// <summary>Runs a behaviour tree: one tick a frame, and from the top again when it has ended. A tick allocates nothing.</summary>
public sealed class BehaviorTree : Component
{
    private BehaviorBuilder? _built;
    private bool _isStarted, _isPaused;

    /// <summary>The component gets tasks and variables of its own from it. They wake here, and none of them runs.</summary>
    public ExternalBehavior? External
    {
        get;
        set
        {
            DisableBehavior();
            field = value;
            _built = value == null ? null : new BehaviorBuilder(value.Outline);
            _built?.Tasks.ForEach(static task => task.OnAwake());
        }
    }

    public bool IsInitialized => _built is not null;

    /// <summary>False: only <see cref="EnableBehavior"/> starts the tree.</summary>
    public bool StartWhenEnabled { get; set; } = true;

    /// <summary>None for a name or a type that the tree does not declare.</summary>
    public SharedVariable<T>? GetVariable<T>(string name) => _built?.Variables.GetValueOrDefault(name) as SharedVariable<T>;

    public void SetVariableValue<T>(string name, T? value) => GetVariable<T>(name)?.Value = value;

    public void EnableBehavior()
    {
        SetPaused(false);
        _isStarted = true;
    }

    /// <param name="pause">the running tasks wait, in place of ending</param>
    public void DisableBehavior(bool pause = false)
    {
        SetPaused(pause);
        _isStarted = false;
        if (!pause) _built?.Root.Stop();
    }

    protected internal override void EnablingStep()
    {
        if (StartWhenEnabled) EnableBehavior();
    }

    protected internal override void FrameStep()
    {
        if (_isStarted) _built?.Root.Tick();
    }

    protected internal override void DestructionStep() => _built?.Tasks.ForEach(static task => task.OnReset());

    private void SetPaused(bool isPaused)
    {
        if (isPaused == _isPaused || _built is null) return;
        _isPaused = isPaused;
        foreach (BehaviorTask task in _built.Tasks)
            if (task.IsRunning) task.OnPause(isPaused);
    }
}

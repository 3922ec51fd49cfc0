namespace Engine;

public enum TaskResult { Failure = 1, Success = 2, Running = 3 }

/// <summary>
/// A node of a behaviour tree. Its public fields of shared variables are set by the tree's text (docs/computer-players.md).
/// </summary>
public abstract class BehaviorTask
{
    /// <summary>It has answered <see cref="TaskResult.Running"/> and has not ended since.</summary>
    internal bool IsRunning { get; private set; }

    /// <summary>Once, before its first update.</summary>
    public virtual void OnAwake() { }

    /// <summary>Each time it begins.</summary>
    public virtual void OnStart() { }

    /// <summary>A task that runs on is asked again in the next tick.</summary>
    public abstract TaskResult OnUpdate();

    /// <summary>When it has answered for good, or is broken off.</summary>
    public virtual void OnEnd() { }

    public virtual void OnPause(bool paused) { }

    /// <summary>Gives its fields their defaults again.</summary>
    public virtual void OnReset() { }

    protected static TaskResult Result(bool hasSucceeded) => hasSucceeded ? TaskResult.Success : TaskResult.Failure;

    internal TaskResult Tick()
    {
        if (!IsRunning) OnStart();
        IsRunning = true;
        TaskResult result = OnUpdate();
        if (result != TaskResult.Running) Stop();
        return result;
    }

    internal void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        OnEnd();
    }
}

/// <summary>A task that does something, at once or over several ticks.</summary>
public abstract class ActionTask : BehaviorTask;

/// <summary>A task that answers a question at once and changes nothing, so that it can be asked again while a branch runs.</summary>
public abstract class ConditionTask : BehaviorTask;

using System.Reactive.Concurrency;
using System.Reactive.Disposables;

namespace minigame.shooting.state;

/// <summary>A state that goes on to the next one by itself.</summary>
public class DelayNextState<TController, Key> : IState where TController : StateController<Key> where Key : notnull
{
    protected readonly SceneObject owner;
    protected readonly CompositeDisposable events = [];
    private readonly TController stateController;
    private readonly Key nextKey;
    private readonly float delaySeconds;
    private readonly IScheduler scheduler;

    /// <param name="owner">nothing happens once it is destroyed</param>
    /// <param name="scheduler">none: game time</param>
    public DelayNextState(SceneObject owner, TController stateController, Key nextKey, float delaySeconds, IScheduler? scheduler)
    {
        (this.owner, this.stateController, this.nextKey, this.delaySeconds) = (owner, stateController, nextKey, delaySeconds);
        this.scheduler = scheduler ?? Streams.GameTime;
    }

    public virtual void Enter() => events.Add(scheduler.Schedule(TimeSpan.FromSeconds(delaySeconds), () =>
    {
        if (owner.IsDestroyed) return;
        stateController.Change(nextKey);
        events.Clear();
    }));

    public virtual void Exit() => events.Clear();
}

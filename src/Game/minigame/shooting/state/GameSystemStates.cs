using System.Reactive.Concurrency;
using System.Reactive.Disposables;
using minigame.shooting.events;
using static minigame.shooting.state.GameSystemStateController;

namespace minigame.shooting.state.gamesystem;

/// <summary>Waits for a button.</summary>
public sealed class Title(ShootingController owner) : IState
{
    private readonly CompositeDisposable events = [];

    public void Enter()
    {
        owner.ScoreController.Reset();
        events.Add(owner.EveryFrame().Subscribe(_ =>
        {
            if (owner.IsTrigOnAny) owner.ChangeState(State.AppearanceHero);
        }));
    }

    public void Exit() => events.Clear();
}

/// <summary>Waits for the ship.</summary>
public sealed class AppearanceHero(ShootingController owner) : IState
{
    private readonly CompositeDisposable events = [];

    public void Enter() => events.Add(owner.Broker.Receive<AppearancedHero>().Subscribe(_ => owner.ChangeState(State.Game)));
    public void Exit() => events.Clear();
}

/// <summary>Shows the ranking for a while, or until a button is let go.</summary>
public sealed class Result(ShootingController controller, GameSystemStateController stateController, IScheduler scheduler)
    : DelayNextState<StateController<State>, State>(controller.SceneObject, stateController, State.Title, Seconds, scheduler)
{
    private const float Seconds = 5;

    public override void Enter()
    {
        base.Enter();
        controller.ScoreController.RegisterRanking();
        events.Add(controller.EveryFrame().Subscribe(_ =>
        {
            if (controller.IsTrigOffAny) controller.ChangeState(State.Title);
        }));
    }
}

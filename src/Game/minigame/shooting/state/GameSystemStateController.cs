using System.Reactive.Concurrency;
using minigame.shooting.events;
using minigame.shooting.state.gamesystem;

namespace minigame.shooting.state;

/// <summary>Leads the game round: title, the ship comes in, the play, its end, the ranking. It tells each change.</summary>
public sealed class GameSystemStateController : StateController<GameSystemStateController.State>
{
    public enum State { Title, AppearanceHero, Game, GameOver, Result }

    private const float GameOverSeconds = 5;
    private readonly ShootingController owner;

    public GameSystemStateController(ShootingController owner)
    {
        this.owner = owner;
        IScheduler scheduler = owner.ActiveMiniGameScheduler;
        states[State.Title] = new Title(owner);
        states[State.AppearanceHero] = new AppearanceHero(owner);
        states[State.Game] = Empty.Instance;
        states[State.GameOver] =
            new DelayNextState<StateController<State>, State>(owner.SceneObject, this, State.Result, GameOverSeconds, scheduler);
        states[State.Result] = new Result(owner, this, scheduler);
    }

    public State Current { get; private set; }

    public override void Change(State next)
    {
        Current = next;
        base.Change(next);
        owner.Broker.Publish(ChangedGameState.Get(owner, next));
    }
}

using minigame.shooting.state;

namespace minigame.shooting.events;

/// <summary>The ship has come in.</summary>
public sealed class AppearancedHero : RxMessage<AppearancedHero>;

/// <summary>The game has entered another state.</summary>
public sealed class ChangedGameState : RxMessage<ChangedGameState, ShootingController, GameSystemStateController.State>
{
    public ShootingController Owner => param1;
    public GameSystemStateController.State State => param2;
}

public sealed class DeadEnemy : RxMessage<DeadEnemy, EnemyController>
{
    public EnemyController Enemy => param1;
}

public sealed class GameLevelUp : RxMessage<GameLevelUp>;

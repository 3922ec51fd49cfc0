using minigame.shooting.events;
using static minigame.shooting.state.GameSystemStateController;

namespace minigame.shooting;

/// <summary>Shown after the hit that ends a game.</summary>
public sealed class GameOverUIController : Component
{
    public ShootingController owner = null!;
    public CanvasGroup canvasGroup = null!;

    protected override void CreationStep() => owner.Broker.Receive<ChangedGameState>()
        .Subscribe(change => canvasGroup.Alpha = change.State == State.GameOver ? 1 : 0).BindTo(this);
}

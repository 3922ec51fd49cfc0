using System.Reactive.Concurrency;
using minigame.shooting.events;
using static minigame.shooting.state.GameSystemStateController;

namespace minigame.shooting;

/// <summary>Tells that the enemies grow faster.</summary>
public sealed class LevelUpUIController : Component
{
    public ShootingController owner = null!;
    public CanvasGroup canvasGroup = null!;
    public AlphaTween tweener = null!;
    public float visibleSeconds;
    private IDisposable? hiddenTimerStream;

    public void HiddenImmediate()
    {
        tweener.Sample(0, finished: false);
        tweener.Enabled = false;
        canvasGroup.Alpha = 0;
    }

    public void StartEffect()
    {
        tweener.PlayFromStart();
        ClearHiddenTimerStream();
        hiddenTimerStream = owner.ActiveMiniGameScheduler.Schedule(TimeSpan.FromSeconds(visibleSeconds), HiddenImmediate).BindTo(this);
        KyAudioManager.PlaySe("se_ui_game_level00");
    }

    public void ClearHiddenTimerStream()
    {
        hiddenTimerStream?.Dispose();
        hiddenTimerStream = null;
    }

    protected override void CreationStep()
    {
        HiddenImmediate();
        owner.Broker.Receive<GameLevelUp>().Subscribe(_ => StartEffect()).BindTo(this);
        owner.Broker.Receive<ChangedGameState>().Subscribe(change =>
        {
            if (change.State == State.Game) return;
            HiddenImmediate();
            ClearHiddenTimerStream();
        }).BindTo(this);
    }
}

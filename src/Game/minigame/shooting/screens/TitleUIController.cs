using minigame.shooting.events;
using static minigame.shooting.state.GameSystemStateController;

namespace minigame.shooting;

/// <summary>The shooter's title.</summary>
public sealed class TitleUIController : Component
{
    public ShootingController owner = null!;
    public CanvasGroup canvasGroup = null!;
    public RectTransform titleObject = null!;
    public Tweener gameStartTweener = null!;

    /// <summary>Hidden here; the title's tweens show it when they have ended.</summary>
    public SceneObject pressStartObject = null!;

    private Tweener[] titleObjectTweeners = [];
    private Vector3 titleObjectInitialPosition;

    public void InvokeTitleTweeners()
    {
        pressStartObject.SetActive(false);
        titleObject.LocalPosition = titleObjectInitialPosition;
        foreach (Tweener tweener in titleObjectTweeners) tweener.PlayFromStart();
    }

    public void InvokeGameStartTweener()
    {
        gameStartTweener.PlayFromStart();
        pressStartObject.SetActive(false);
    }

    public void StopGameStartTweener()
    {
        gameStartTweener.Sample(0, finished: false);
        gameStartTweener.Enabled = false;
    }

    protected override void CreationStep()
    {
        titleObjectTweeners = titleObject.GetComponents<Tweener>();
        titleObjectInitialPosition = titleObject.LocalPosition;
        owner.Broker.Receive<ChangedGameState>().Subscribe(change =>
        {
            canvasGroup.Alpha = change.State == State.Title ? 1 : 0;
            if (change.State == State.AppearanceHero) InvokeGameStartTweener();
            if (change.State != State.Title) return;
            InvokeTitleTweeners();
            StopGameStartTweener();
        }).BindTo(this);
    }
}

using Engine;
using Engine.Testing;
using Engine.Ui;
using Main.CacheData;
using structure;
using Vandrix;

namespace Game.Tests;

/// <summary>A new player who does what the tutorial shows, and knows nothing but the screen: it touches where the hand points.</summary>
public sealed class Pupil : IDisposable
{
    private const int Patience = 900, HeldFrames = 90;

    private string _last = "the start";

    /// <param name="finished">the lessons that the server has recorded before the player comes in</param>
    public Pupil(int width = 540, int height = 960, params TutorialId[] finished)
    {
        Visit = new HomeVisit(world: new BattleStage(width, height, hasTutorial: true));
        Visit.Walk("tap Agree\ntap LinkAccount/Cancel\ntap Random\ntap Submit\ntap SetSail within 1500");
        Stage.Until(static () => ObservableUserData.User is not null, "the player is logged in");
        if (finished.Length == 0) return;
        KyTutorialManager.UpdateTutorialProgress(finished).Subscribe();
        Stage.Until(() => finished.All(KyTutorialManager.IsFinished), "the lessons are recorded");
        Visit.Restart();
    }

    public static bool IsFree => KyTutorialManager.IsFinished(TutorialId.TUTORIAL_HOME_SEQUENTIAL_ID_END);

    /// <summary>How long the machine hangs after each touch.</summary>
    public float HangSeconds { get; init; }

    public HomeVisit Visit { get; }
    public Stage Stage => Visit.World.Stage;

    private static SceneObject? OkButton =>
        ShownObjects.Pressable().Find(static button => button.GetComponentInParent<KyTutorialWindow>() != null);

    private static KyTutorialUIObject? Hand => SceneObject.FindFirst<KyTutorialUIObject>();

    /// <summary>Waits for the next window or hand, and answers it.</summary>
    public void DoNextStep()
    {
        Stage.Until(static () => OkButton != null || Hand != null || IsFree, $"a step after {_last}", Patience);
        Stage.Step(12);
        _last = string.Join(' ', BattleStage.Texts(BattleStage.Find<KyTutorialWindow>())) + $" {KyGameStatus.Instance.tutorials.Max()}";
        if (OkButton != null) Stage.Tap(ShownObjects.MiddleOf(OkButton));
        else if (Hand != null) Copy(Hand);
        if (HangSeconds > 0) Hang();
        Stage.Step(8);
    }

    public void FinishAtHome()
    {
        for (int steps = 0; !IsFree; steps++)
        {
            Assert.That(steps, Is.LessThan(150), "the tutorial does not go on");
            DoNextStep();
        }
    }

    public void Dispose() => Visit.Dispose();

    private void Copy(KyTutorialUIObject hand)
    {
        var at = new Vector2(hand.Transform.Position.X, hand.Transform.Position.Y);
        bool isSwipe = hand.Name.Contains("Swipe", StringComparison.Ordinal);
        int frames = isSwipe ? 6 : hand.Name.Contains("LongPress", StringComparison.Ordinal) ? HeldFrames : 1;
        Stage.Touch(InputKind.TouchDown, at);
        for (int frame = 0; frame < frames; frame++)
        {
            Stage.Step();
            if (isSwipe) Stage.Touch(InputKind.TouchMove, at += new Vector2(0, Application.Screen.Height / 30f));
        }
        Stage.Touch(InputKind.TouchUp, at);
        Stage.Step();
    }

    private void Hang()
    {
        float usual = Stage.FrameSeconds;
        Stage.FrameSeconds = HangSeconds;
        Stage.Step();
        Stage.FrameSeconds = usual;
    }
}

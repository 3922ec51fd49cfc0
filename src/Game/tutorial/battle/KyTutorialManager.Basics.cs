using System.Reactive;
using System.Reactive.Linq;
using Network.WebSocket;
using static Vandrix.SystemTextMaster.SystemTextId;
using static Vandrix.TEXT_ID_TUTORIAL;
using static Vandrix.TutorialWindowType;

namespace Vandrix;

// The four lessons before the first match: walking, attacking, capturing, and taking a land back.
public sealed partial class KyTutorialManager
{
    public IObservable<Unit> PlayBattleMoveTutorial() => Chain.Of(MoveSteps());
    public IObservable<Unit> PlayBattleAttackTutorial() => Chain.Of(AttackSteps());
    public IObservable<Unit> PlayBattleLandTutorial() => Chain.Of(LandSteps());
    public IObservable<Unit> PlayBattleCaptureTutorial() => Chain.Of(CaptureSteps());

    /// <summary>Puts the lesson's template on the stage, and waits until it has set up and opened the picture.</summary>
    private static Awaited<T> Stage<T>(string path) where T : KyBattleTutorialBase => new(
        Streams.NextFrame()     // the lesson before it is gone by then
            .SelectMany(_ => YbAssetBundleLoaderEx.LoadAssetAsObservable<SceneObject>(path, true))
            .SelectMany(static template =>
            {
                SceneObject made = Copy(template!);
                KyBattle3dRoot.Regist(made, aIsWorldPositionStays: true);
                T lesson = made.GetComponent<T>()!;
                return lesson.SetupTutorial().Select(_ => lesson);
            }));

    private static IObservable<Unit> ClosePicture() => KySceneManager.Instance.PlayCloseTransitionWhiteAsObservable();

    private static IEnumerable<IObservable<Unit>> WhileTimeStands(params IObservable<Unit>[] steps)
    {
        KyGameTimer.StopTime();
        try
        {
            foreach (IObservable<Unit> step in steps) yield return step;
        }
        finally
        {
            KyGameTimer.ResumeTime();
        }
    }

    private static IEnumerable<IObservable<Unit>> WithProgress(Awaited<KyTutorialWindow> window,
        Func<KyTutorialProgressBar, IObservable<Unit>> task)
    {
        yield return window;
        window.Value.ShowProgressBar();
        yield return task(window.Value.ProgressBar!);
        yield return window.Value.CloseAsObservable();
    }

    /// <summary>A window says what to do and shows how much of it is done, until the task is over.</summary>
    private IObservable<Unit> Practise(string header, TEXT_ID_TUTORIAL body, Func<KyTutorialProgressBar, IObservable<Unit>> task) =>
        Chain.Of(WithProgress(Ask(Top, header, body), task));

    private Awaited<KyTutorialGuide> RingOn(RectTransform? widget, bool isRectUICameraNull) => new(ShowGuideAsObservable().Do(guide =>
    {
        guide.SetTargetRectTransform(widget, isRectUICameraNull);
        guide.SetScale(GuideSizeNormal);
        guide.SetIsActiveBackgroundRoot(false);
    }));

    private Awaited<KyTutorialGuide> RingOnStick(BasicLesson lesson)
    {
        KyBattleController.EnableStickInput();      // it is hidden otherwise
        Awaited<KyTutorialGuide> ring = RingOn(GetStickSceneObject()!.RectTransform, isRectUICameraNull: false);
        return new(ring.Select(_ => lesson.GuideCacheStick = ring.Value));
    }

    private IEnumerable<IObservable<Unit>> MoveSteps()
    {
        string header = Text(TX_TUTORIAL_MOVE_TITLE, "移動のチュートリアル");
        var staged = Stage<KyBattleInputMoveTutorial>("Tutorial/MoveTutorial");
        ObservableSocketUI.Instance.Loading(true);
        try
        {
            yield return staged;        // the player may skip the lesson meanwhile
        }
        finally
        {
            ObservableSocketUI.Instance.Loading(false);
        }
        KyBattleInputMoveTutorial lesson = staged.Value;
        yield return lesson.ZoomHero();
        yield return Tell(Top, header, TX_TUTORIAL_MOVE_MESSAGE00);
        yield return lesson.ChangePlayerCamera();
        yield return Tell(Top, header, TX_TUTORIAL_MOVE_MESSAGE01);

        KyBattleInputMoveTutorial.ShowInputMoveUI();
        lesson.Pulse(GetStickSceneObject(), Ease.Linear);
        yield return Tell(Top, header, TX_TUTORIAL_MOVE_MESSAGE02);
        lesson.StopPulse();
        Awaited<KyTutorialGuide> stick = RingOnStick(lesson);
        yield return stick;
        yield return Practise(header, TX_TUTORIAL_MOVE_MESSAGE03, lesson.StartInputMove);
        stick.Value.Close();

        yield return Tell(Top, header, TX_TUTORIAL_MOVE_MESSAGE04);
        yield return ClosePicture();
        Destroy(lesson.SceneObject);
    }

    private IEnumerable<IObservable<Unit>> AttackSteps()
    {
        string header = Text(TX_TUTORIAL_ATTACK_TITLE, "攻撃のチュートリアル");
        var staged = Stage<KyBattleAttackTutorial>("Tutorial/AttackTutorial");
        yield return staged;
        KyBattleAttackTutorial lesson = staged.Value;
        yield return Tell(Top, header, TX_TUTORIAL_ATTACK_MESSAGE00);
        lesson.Pulse(GetAttackAreaImage(), Ease.InOutCirc);
        yield return Tell(Top, header, TX_TUTORIAL_ATTACK_MESSAGE01, TX_TUTORIAL_ATTACK_MESSAGE02);

        Awaited<KyTutorialGuide> stick = RingOnStick(lesson);
        yield return stick;
        lesson.StopPulse();
        yield return Practise(header, TX_TUTORIAL_ATTACK_MESSAGE03, lesson.StartAttack);
        yield return Practise(header, TX_TUTORIAL_ATTACK_MESSAGE04, lesson.WaitDestroy);
        stick.Value.Close();

        yield return Tell(Top, header, TX_TUTORIAL_ATTACK_MESSAGE05);
        string title = SystemTextMaster.GetText(TX_TUTORIAL_TITLE_MOVE_AND_ATTACK);
        yield return ShowPage(title, TX_TUTORIAL_ATTACK_MESSAGE06, "Tutorial/tutorial0001");
        yield return ClosePicture();
        yield return lesson.EndTutorial();
        Destroy(lesson.SceneObject);
    }

    private IEnumerable<IObservable<Unit>> LandSteps()
    {
        string header = Text(TX_TUTORIAL_LAND_TITLE, "フラッグのチュートリアル");
        var staged = Stage<KyBattleLandTutorial>("Tutorial/LandTutorial");
        yield return staged;
        KyBattleLandTutorial lesson = staged.Value;
        yield return Tell(Mid, header, TX_TUTORIAL_CAPTURE_MESSAGE00);
        yield return lesson.LookLand();
        yield return Tell(Mid, header, TX_TUTORIAL_CAPTURE_MESSAGE01, TX_TUTORIAL_CAPTURE_MESSAGE02);
        yield return lesson.ShowLandGuideCursor();
        yield return Tell(Mid, header, TX_TUTORIAL_CAPTURE_MESSAGE03);

        yield return RingOnStick(lesson);
        Awaited<KyTutorialGuide> land = RingOn(GetLandNameImage(), isRectUICameraNull: true);
        yield return land;
        lesson.GuideCacheLand = land.Value;
        yield return Practise(header, TX_TUTORIAL_CAPTURE_MESSAGE04, lesson.CaptureLand);
        KyTutorialGuide.CloseAll();

        yield return Tell(Top, header, TX_TUTORIAL_CAPTURE_MESSAGE05, TX_TUTORIAL_CAPTURE_MESSAGE06);
        yield return ClosePicture();
        Destroy(lesson.SceneObject);
    }

    private IEnumerable<IObservable<Unit>> CaptureSteps()
    {
        string header = Text(TX_TUTORIAL_CAPTURE_TITLE, "フラッグ奪取のチュートリアル");
        var staged = Stage<KyBattleCaptureTutorial>("Tutorial/CaptureTutorial");
        yield return staged;
        KyBattleCaptureTutorial lesson = staged.Value;
        yield return Tell(Mid, header, TX_TUTORIAL_CAPTURE_MESSAGE07);
        yield return lesson.LookEnemyCapture();
        yield return Tell(Mid, header, TX_TUTORIAL_CAPTURE_MESSAGE08, TX_TUTORIAL_CAPTURE_MESSAGE09, TX_TUTORIAL_CAPTURE_MESSAGE10);

        yield return RingOnStick(lesson);
        yield return Practise(header, TX_TUTORIAL_CAPTURE_MESSAGE11, lesson.InputDash);
        yield return Tell(Mid, header, TX_TUTORIAL_CAPTURE_MESSAGE12, TX_TUTORIAL_CAPTURE_MESSAGE13);

        yield return RingOn(GetLandNameImage(), isRectUICameraNull: true);
        Awaited<KyTutorialWindow> goThere = Ask(Top, header, TX_TUTORIAL_CAPTURE_MESSAGE14);
        yield return goThere;
        goThere.Value.ShowProgressBar();
        yield return lesson.WaitCaptureBegin(goThere.Value.ProgressBar!);
        KyTutorialGuide.CloseAll();
        yield return Chain.Of(WhileTimeStands(goThere.Value.CloseAsObservable(), Tell(Top, header, TX_TUTORIAL_CAPTURE_MESSAGE15)));
        yield return Practise(header, TX_TUTORIAL_CAPTURE_MESSAGE16, lesson.WaitCaptureComplete);

        yield return Tell(Top, header, TX_TUTORIAL_CAPTURE_MESSAGE17, TX_TUTORIAL_CAPTURE_MESSAGE18, TX_TUTORIAL_CAPTURE_MESSAGE19);
        yield return ShowPage(SystemTextMaster.GetText(TX_TUTORIAL_TITLE_PORTAL_KEY), TX_TUTORIAL_CAPTURE_MESSAGE20,
            "Tutorial/tutorial0002");
        yield return ClosePicture();
        Destroy(lesson.SceneObject);
    }
}

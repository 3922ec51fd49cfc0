using System.Collections;
using System.Reactive;
using static Vandrix.KyBattleGuiFooter;

namespace Vandrix;

/// <summary>The first lesson: a look at the hero, and a walk.</summary>
public sealed class KyBattleInputMoveTutorial : BasicLesson
{
    public CameraParam m_FirstCameraPosition = new(), m_HeroUpCameraPosition = new();
    public float m_needWalkDistance = 50;

    private readonly OneShot<Unit> onZoomHeroCompleteSubject = new(), onChangePlayerCameraCompleteSubject = new();
    private readonly OneShot<Unit> onMoveCompleteSubject = new();

    public static void ShowInputMoveUI() => AllowWalkingOnly();

    public IObservable<Unit> ZoomHero() => Run(StateZoomHero(), onZoomHeroCompleteSubject);

    public IObservable<Unit> ChangePlayerCamera() => Run(StateChangePlayerCamera(), onChangePlayerCameraCompleteSubject);

    public IObservable<Unit> StartInputMove(KyTutorialProgressBar aProgress) => Run(StateInputMove(aProgress), onMoveCompleteSubject);

    protected override IEnumerator StateSetup()
    {
        LockDown(hasLand: false);
        WarpPlayer(m_transPlayerPosition);
        SetTutorialCamera(m_FirstCameraPosition);
        KyBattleController.SkipPlyaerCameraInterporlation();
        yield return null;      // the interface slides in when it sees that the game has begun
        SlideOut(true, SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_SCENE);
        KyBattleGuiHeader.SlideOut();
    }

    protected override void DestructionStep()
    {
        base.DestructionStep();
        ShowBands();
    }

    private static void ShowBands()
    {
        SlideIn(SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_SCENE);
        KyBattleGuiHeader.SlideIn();
    }

    private static IEnumerator StateChangePlayerCamera()
    {
        KyBattleController.SetPlayerCamera(null);
        ShowBands();
        yield return new WaitSeconds(2);
    }

    private IEnumerator StateZoomHero()
    {
        SetTutorialCamera(m_HeroUpCameraPosition);
        yield return new WaitSeconds(2);
    }

    private IEnumerator StateInputMove(KyTutorialProgressBar aProgress)
    {
        AllowWalkingOnly();
        yield return Cover(m_needWalkDistance, aProgress);
    }
}

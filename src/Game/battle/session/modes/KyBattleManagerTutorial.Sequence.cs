using System.Collections;
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using structure;
using static structure.TutorialId;

namespace Vandrix;

// The order of the lessons, and the two skips: to the first match, and to its end.
public sealed partial class KyBattleManagerTutorial
{
    private static readonly TutorialId[] s_basicLessons = [TUTORIAL_ID_MOVE, TUTORIAL_ID_ATTACK, TUTORIAL_ID_LAND, TUTORIAL_ID_CAPTURE];
    private static readonly TutorialId[] s_matchLessons = [TUTORIAL_ID_TEAM, TUTORIAL_ID_LVUP, TUTORIAL_ID_SKILL, TUTORIAL_ID_SPATTACK];

    private readonly OneShot<Unit> m_executeSkipSubject = new();
    private IDisposable m_execTutorial = Disposable.Empty;
    private bool m_isProgressUpdate = true, m_skipIfPlayed = true, m_isInDataChipTutorial;

    public IObservable<Unit> OnExecuteSkipAsObservable => m_executeSkipSubject;

    private static KyTutorialManager Lessons => KyTutorialManager.Instance;

    public void StartSequentialTutorial(bool aIsProgressUpdate, bool aSkipIfPlayed)
    {
        m_isInDataChipTutorial = false;
        m_isProgressUpdate = aIsProgressUpdate;
        m_skipIfPlayed = aSkipIfPlayed;
        Play(FromTheBeginning());
    }

    public void SkipBaseOperationTutorial()
    {
        Lessons.SkipBattleTutorial = static () => { };
        m_isInDataChipTutorial = false;
        Play(AfterBaseSkip());
    }

    public void SkipTeamBattleTutorial()
    {
        Lessons.SkipBattleTutorial = static () => { };
        if (!m_isInDataChipTutorial) Play(AfterTeamSkip());
        StartRoutine(StateSkipTeamBattleTutorial());
    }

    public IEnumerator WaitSkipCoroutine()
    {
        while (KyBattleTutorialBase.IsValid && !KyBattleTutorialBase.Instance.CanSkip()) yield return null;
        m_executeSkipSubject.Fire(Unit.Default);
    }

    /// <summary>Waits for the last lesson to start the clock. That lesson then sees that the match is over.</summary>
    public IEnumerator StateSkipTeamBattleTutorial()
    {
        while (!IsGameStarted || GameTimer <= 0) yield return null;
        SetGameTimer(0);
        foreach (KyStageLand land in KyBattleController.GetAllLandPoint() ?? [])
            if (land.GroupId != GroupOf(m_player!)) land.CaptureLand(m_player!);
    }

    private static IEnumerable<IObservable<Unit>> ClearLesson()
    {
        if (KyBattleTutorialBase.IsValid) Destroy(KyBattleTutorialBase.Instance.SceneObject);
        yield return KyTutorialWindow.CloseAllAsObservable().LastAsync();
        yield return KyTutorialGuide.CloseAllAsObservable().LastAsync();
    }

    /// <summary>The home scene logs a new player in again, which leads back to the lesson that was broken off.</summary>
    private void BreakOff(Exception error)
    {
        Log.Warning($"A lesson was broken off: {error}");
        if (m_isProgressUpdate) KyGameStatus.Instance.ResetUserData();
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
    }

    /// <summary>Ends the steps that run, which lets a stopped time go on.</summary>
    private void Play(IEnumerable<IObservable<Unit>> steps)
    {
        m_execTutorial.Dispose();
        m_execTutorial = Chain.Of(steps).Subscribe(static _ => { }, BreakOff).BindTo(this);
    }

    private IObservable<Unit> Lesson(TutorialId id, Action skip)
    {
        Lessons.SkipBattleTutorial = skip;
        return Lessons.PlayTutorialAsObservable(id, m_skipIfPlayed, m_isProgressUpdate);
    }

    private IEnumerable<IObservable<Unit>> FromTheBeginning()
    {
        foreach (TutorialId id in s_basicLessons) yield return Lesson(id, SkipBaseOperationTutorial);
        yield return Chain.Of(FromTheMatch());
    }

    private IEnumerable<IObservable<Unit>> AfterBaseSkip()
    {
        yield return KySceneManager.Instance.PlayCloseTransitionAsObservable();
        StartRoutine(WaitSkipCoroutine());
        yield return m_executeSkipSubject;
        yield return Chain.Of(ClearLesson());
        RemoveAllDummyPlayer();
        if (m_isProgressUpdate) yield return KyTutorialManager.UpdateTutorialProgress(s_basicLessons);
        yield return Chain.Of(FromTheMatch());
    }

    private IEnumerable<IObservable<Unit>> FromTheMatch()
    {
        foreach (TutorialId id in s_matchLessons) yield return Lesson(id, SkipTeamBattleTutorial);
        yield return Chain.Of(FromTheLastMinute(SkipTeamBattleTutorial));
    }

    private IEnumerable<IObservable<Unit>> AfterTeamSkip()
    {
        yield return Chain.Of(ClearLesson());
        if (m_isProgressUpdate) yield return KyTutorialManager.UpdateTutorialProgress(s_matchLessons);
        yield return Chain.Of(FromTheLastMinute(static () => { }));
    }

    private IEnumerable<IObservable<Unit>> FromTheLastMinute(Action skip)
    {
        m_isInDataChipTutorial = true;
        yield return Lesson(TUTORIAL_ID_DATACHIP, skip);
        if (IsGameEnded) yield break;
        yield return KyTutorialManager.UpdateTutorialProgress(TUTORIAL_SEQUENTIAL_ID_END);
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: true);
    }
}

/*
 * Runs a story from title to ending as a state machine: onFixedUpdate picks the step for m_state,
 * and longer steps run as routines whose enumerators are kept. Title requests a story, Setup fades
 * in and executes its first commands, WaitStart waits for the press, Game goes through the
 * remaining commands, and End shows the ending. ResetGame then clears the shared state and returns
 * to Title. StateSetup and the Game state share m_masterDataIndex, so the story continues where
 * the title's picture left off.
 */
using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>The story game: it draws a story, shows it command by command, and lets the player choose.</summary>
public sealed partial class KyMiniGameLoveVandrix : KyMiniGameBase
{
    public enum State { Title, Setup, WaitStart, Game, End }
    public enum GameStatus { WAIT_GAME, LOCK }

    private const string LOVE_VANDRIX_RESOURCES_PATH = "MiniGame/LoveVandrix/";
    private const string LOVE_VANDRIX_HERO_SPRITE_PATH = LOVE_VANDRIX_RESOURCES_PATH + "Season4_pack/";
    private const int TITLE_TWEEN_GROUPID_IN = 0, TITLE_TWEEN_GROUPID_OUT = 1;

    public SceneObject m_goPressAnyKeyToStart = null!, m_goTitle = null!, m_goEndingRoot = null!;
    public Image m_imageBg = null!;

    /// <summary>Over everything, over the figures, over the background.</summary>
    public KyMiniGameLoveVandrixFade m_allFade = null!, m_heroFade = null!, m_bgFade = null!;
    public KyMiniGameLoveVandrixMessageWindow m_MessageWindow = null!;
    public KyMiniGameLoveVandrixChoose m_Choose = null!;
    public KyMiniGameLoveVandrixHero m_heroL = null!, m_heroR = null!, m_heroC = null!;
    public KyMiniGameLoveVandrixTitleLogo m_titleLogo = null!;

    /// <summary>The lock after a missed tap, and what a tap on it shows.</summary>
    public ClipPlayer m_animLock = null!, m_animLockTap = null!;
    public Tweener m_tweenLockHide = null!;
    public KyMiniGameLoveVandriScenarioAssetsCache m_assetCache = null!;

    // In seconds.
    public float m_defaultFadeTime = 0.5f, m_waitTitle = 1, m_waitLock = 10;

    private Tweener[] m_tweenPressAnyKey = [], m_tweenTitle = [], m_tweenEnding = [];
    private State m_state;

    /// <summary>Started last; it and the title's own go on after the console was hidden.</summary>
    private IEnumerator? m_routine, m_titleRoutine;
    private Routine? m_running, m_titleRunning;
    private int m_masterDataIndex;
    private bool m_isWaitStart;

    /// <summary>The story that is played again after it was lost; 0 for a new one.</summary>
    private int m_restartSelectId;
    private readonly KyMiniGameLoveVandrixFlagManager m_flagManager = new();

    public State CurrentState => m_state;

    public override void onEnable()
    {
        // An enumerator keeps its place, so starting it again goes on after its last yield. The
        // steps set their field back to null when they are done, so finished ones are not started
        // again.
        if (m_titleRoutine is not null) m_titleRunning = StartRoutine(m_titleRoutine);
        if (m_routine is not null) m_running = StartRoutine(m_routine);
        if (!KyMasterDataAll.IsValid || !KyMasterDataAll.Instance.IsReady()) return;
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.LOVE_VANDRIX_SETTING1) is not { } heart) return;
        m_MessageWindow.SetHeartSpeed(heart.param1);
        m_MessageWindow.SetSafeDistance(heart.param2);
    }

    public override IObservable<Unit> BeforeDisPlay() => m_assetCache.LoadResourcesObservable();

    public override void onFixedUpdate(float dt)
    {
        switch (m_state)
        {
            // The state moves on at once, so StateSetup begins at the next update while StateTitle
            // may still be loading. Hence the title's routine has its own field and handle; in
            // m_routine, Begin would overwrite it.
            case State.Title:
                m_goPressAnyKeyToStart.SetActive(false);
                m_titleRoutine = StateTitle();
                m_titleRunning = StartRoutine(m_titleRoutine);
                m_state = State.Setup;
                break;
            case State.Setup:
                Begin(StateSetup());
                m_state = State.WaitStart;
                break;
            // StateSetup shows the prompt as it ends and StateTitleOut hides it, so a second press
            // does not begin the way out again while m_state is still WaitStart.
            case State.WaitStart when IsTrigOffAny && m_goPressAnyKeyToStart.ActiveSelf:
                Begin(StateTitleOut());
                break;
            // Tested before the next case, so ExecCommand is not called with an index past the
            // last command: with 12 commands, index 12 leads to the ending.
            case State.Game when m_masterDataIndex >= KyMasterDataLoveVandrix.Count:
                Begin(StateEnding());
                m_state = State.End;
                break;
            // A command that returns false is called again at the next update, with the same
            // index.
            case State.Game when ExecCommand(m_masterDataIndex):
                m_masterDataIndex++;
                break;
        }
    }

    protected override void StartStep()
    {
        m_heroFade.SetIn();
        m_bgFade.SetIn();
        m_allFade.SetOutBlack();
        m_tweenPressAnyKey = m_goPressAnyKeyToStart.GetComponents<Tweener>();
        m_tweenTitle = m_goTitle.GetComponentsInChildren<Tweener>(includeInactive: true);
        m_tweenEnding = m_goEndingRoot.GetComponentsInChildren<Tweener>(includeInactive: true);
        Sample(m_tweenPressAnyKey, 0);
        KyGameUtility.SampleTweenList(m_tweenTitle, 0, isFinished: false, TITLE_TWEEN_GROUPID_IN);
        m_goEndingRoot.SetActive(false);
        m_isWaitStart = false;
    }

    private static void Sample(Tweener[] tweeners, float factor)
    {
        foreach (Tweener tweener in tweeners) tweener.Sample(factor, finished: false);
    }

    /// <summary>
    /// Keeps the enumerator before starting it, so that steps which end at once can still clear
    /// m_routine. It does not stop what was kept before; the earlier steps must be over.
    /// </summary>
    private void Begin(IEnumerator steps)
    {
        m_routine = steps;
        m_running = StartRoutine(steps);
    }

    /// <summary>Chooses the story.</summary>
    private IEnumerator StateTitle()
    {
        if (m_restartSelectId != 0)
        {
            KyMasterDataLoveVandrix.RequestLoad(m_restartSelectId);
            m_restartSelectId = 0;
        }
        else
        {
            // StateSetup takes a Count other than 0 as a loaded story, so the old one is cleared
            // before the lottery is awaited.
            KyMasterDataLoveVandrix.Instance.Clear();
            KyMasterDataLoveVandrixLotteryScenario lottery = KyMasterDataLoveVandrixLotteryScenario.Instance;
            lottery.StartLoadAsync();
            while (!lottery.IsReady()) yield return null;
            KyMasterDataLoveVandrix.RequestLoad(lottery.LotteryScenario([.. m_flagManager.GetFlag()]));
        }
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.LOVEVANDRIX);
        m_titleRoutine = null;
    }

    /// <summary>Shows the title over the story's first picture, which the commands up to the wait for the start put together.</summary>
    private IEnumerator StateSetup()
    {
        m_allFade.FadeIn(Color.Black, 1);
        while (!m_allFade.IsComplete()) yield return null;
        // Taken when the cover has opened, so loading and the title's tweens count towards
        // m_waitTitle: with 1 second to wait and 0.7 used, the prompt comes 0.3 seconds later.
        float shownAt = Time.UnscaledNow;
        while (KyMasterDataLoveVandrix.Count == 0 || !KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.LOVEVANDRIX)) yield return null;
        while (!m_isWaitStart && m_masterDataIndex < KyMasterDataLoveVandrix.Count)
        {
            if (ExecCommand(m_masterDataIndex)) m_masterDataIndex++;
            else if (!m_isWaitStart) yield return null;
        }
        // A command that returns false while m_isWaitStart gets set leaves the index on itself: if
        // it is number 5, the index becomes 6 and the game does not start on it again.
        if (m_isWaitStart) m_masterDataIndex++;
        KyGameUtility.PlayTweenListGroupBegining(m_tweenTitle, forward: true, TITLE_TWEEN_GROUPID_IN);
        while (KyGameUtility.IsPlayingTweenListGroup(m_tweenTitle, TITLE_TWEEN_GROUPID_IN)) yield return null;
        float elapsed = Time.UnscaledNow - shownAt;
        while (elapsed < m_waitTitle)
        {
            yield return null;
            elapsed += KyGameTimer.System.unscaledDeltaTime;
        }
        m_goPressAnyKeyToStart.SetActive(true);
        m_routine = null;
    }

    private IEnumerator StateTitleOut()
    {
        Sample(m_tweenPressAnyKey, 0);
        m_goPressAnyKeyToStart.SetActive(false);
        KyAudioManager.PlaySe("se_ui_game_start00");
        // Looks at the command the game will run first. If it is the title logo, the logo has to
        // stand there before the title moves away.
        if (KyMasterDataLoveVandrix.GetByIndex(m_masterDataIndex) is KyMasterDataLoveVandrixTitleLogoRecord) m_titleLogo.ShowImmediate();
        KyGameUtility.PlayTweenListGroupBegining(m_tweenTitle, forward: true, TITLE_TWEEN_GROUPID_OUT);
        while (KyGameUtility.IsPlayingTweenListGroup(m_tweenTitle, TITLE_TWEEN_GROUPID_OUT)) yield return null;
        m_state = State.Game;
        m_routine = null;
    }

    private IEnumerator StateEnding()
    {
        m_allFade.FadeOut(Color.Black, 2 * m_defaultFadeTime, 1);
        while (!m_allFade.IsComplete()) yield return null;
        m_goEndingRoot.SetActive(true);
        KyGameUtility.PlayTweenListBegining(m_tweenEnding, forward: true);
        while (KyGameUtility.IsPlayingTweenListGroup(m_tweenEnding, 0)) yield return null;
        m_goEndingRoot.SetActive(false);
        m_routine = null;
        ResetGame();
    }

    private void ResetGame()
    {
        m_allFade.SetOutBlack();
        m_heroFade.SetIn();
        m_bgFade.SetIn();
        m_running?.Stop();
        m_titleRunning?.Stop();
        // Stopping is not enough: an enumerator left here would be started again by onEnable.
        m_routine = m_titleRoutine = null;
        // Both groups go back to their start, the way in last, so where the two move the same
        // value its start pose is the one that stays.
        KyGameUtility.SampleTweenList(m_tweenTitle, 0, isFinished: false, TITLE_TWEEN_GROUPID_OUT);
        KyGameUtility.SampleTweenList(m_tweenTitle, 0, isFinished: false, TITLE_TWEEN_GROUPID_IN);
        m_MessageWindow.ResetGame();
        m_Choose.ResetGame();
        foreach (KyMiniGameLoveVandrixHero figure in (KyMiniGameLoveVandrixHero[])[m_heroL, m_heroR, m_heroC]) figure.ResetGame();
        m_masterDataIndex = 0;
        KyMasterDataLoveVandrix.Instance.Clear();
        m_isWaitStart = false;
        m_messageWaitIndex = m_gameWaitIndex = 0;
        m_gameStatus = GameStatus.WAIT_GAME;
        m_lockTimer = 0;
        m_goEndingRoot.SetActive(false);
        // To replay a story, its id must be set after this call, since it is cleared here and read
        // by StateTitle.
        m_restartSelectId = 0;
        m_state = State.Title;
    }
}

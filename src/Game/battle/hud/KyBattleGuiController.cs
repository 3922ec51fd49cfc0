/*
 * Drives the battle interface through a table of states and gives the rest of the game static
 * calls into it. Calls that need the controller do nothing, or return false, null or 0, when none
 * exists. The table is built on creation, advanced in each frame by the game timer and disposed of
 * at destruction; the state questions read its current state. The two challenge panels are copies
 * hung under one shared root, which is switched on when a panel opens and off when it closes.
 */
using Main.CacheData;

namespace Vandrix;

/// <summary>Leads the battle's interface from the wait for the start to the results.</summary>
public sealed partial class KyBattleGuiController : Singleton<KyBattleGuiController>
{
    /// <summary>
    /// Static, so the value outlives a controller; the creation of the next one sets it back to
    /// false.
    /// </summary>
    public static bool IsSkipDeathVoxel { get; set; }

    public SceneObject? m_pfbGroupBlue, m_pfbGroupRed;
    public SceneObject? m_pfbChallengeStart, m_pfbChallengeResult;
    public Transform m_tfAnnounceGroupRoot = null!;

    /// <summary>Shown only while a challenge's panel is up.</summary>
    public Transform m_tfChallenge = null!;
    public KyBattleGuiControllerGameFinishTimeline m_gameFinishTimeLine = new();
    public float m_delayTeamAnnouncePlay = 3, m_delayTeamAnnounceDestroy = 20, m_delayTeamAnnounceVoice;

    private readonly YbStateTableTask<EBattleState, EBattleStateEvent> m_battleStateTask = new(EBattleState.Exception, EBattleState.Ignore);
    private message.ResFinishBattle? m_battleResult;
    private bool m_isCloseChallengeResult;
    private SceneObject? m_goChallengeStart, m_goChallengeResult;

    public static bool StartWaitGameStart() => IsValid && Instance.Raise(EBattleStateEvent.WaitStart);

    /// <summary>The bands stay away until then. In a scene without a controller they come at once.</summary>
    public static bool IsWaitingForStart() =>
        IsValid && Instance.m_battleStateTask.GetCurrentState() is EBattleState.None or EBattleState.Waiting;

    public static bool IsResultSequenceRunning() => IsValid && Instance.m_battleStateTask.GetCurrentState()
        is EBattleState.WaitResult or EBattleState.FinishSequence or EBattleState.Resulting or EBattleState.Ended
        or EBattleState.ChallengeResulting or EBattleState.ChallengeResultWait;

    public static message.ResFinishBattle? GetBattleResult() => IsValid ? Instance.m_battleResult : null;

    public static float GetDelayWinLoseOpen() => IsValid ? Instance.m_gameFinishTimeLine.DelayWinLoseOpen : 0;

    public static void AdaptBattleResultToUserData()
    {
        // Needs both a result that carries a user and a user already held in the game status;
        // otherwise nothing is written.
        if (GetBattleResult()?.user is { } user && KyGameStatus.Instance.user is not null) ObservableUserData.AdaptUser(user);
    }

    /// <summary>
    /// True means only that a controller exists; whether the state table took the event is not
    /// passed on.
    /// </summary>
    public static bool Rematch()
    {
        if (!IsValid) return false;
        Instance.Raise(EBattleStateEvent.Rematch);
        KyBattleGuiBaseDestruction.Rematch();
        KyBattleGuiGameCallManager.Rematch();
        return true;
    }

    /// <summary>Tells the player, by voice and banner, which side is his.</summary>
    public static void AnnounceGroup()
    {
        if (IsValid) Instance.Announce();
    }

    /// <summary>
    /// The copy is kept so that NotifyCloseChallengeStart can destroy it. Without a template
    /// nothing opens and null is kept. The template must carry a KyBattleGuiChallengeStart, because
    /// its Open is called straight away.
    /// </summary>
    public static void NotifyOpenChallengeStart()
    {
        if (!IsValid) return;
        SceneObject? panel = Instance.m_goChallengeStart = Instance.OpenChallengePanel(Instance.m_pfbChallengeStart);
        if (panel != null) panel.GetComponent<KyBattleGuiChallengeStart>()!.Open();
    }

    public static void NotifyCloseChallengeStart()
    {
        if (!IsValid) return;
        KyBattleController.CloseChallengeStart();
        Instance.CloseChallengePanel(Instance.m_goChallengeStart);
    }

    public static void NotifyOpenChallengeResult()
    {
        if (IsValid) Instance.m_goChallengeResult = Instance.OpenChallengePanel(Instance.m_pfbChallengeResult);
    }

    /// <summary>Leaves the battle.</summary>
    public static void NotifyCloseChallengeResult()
    {
        if (!IsValid) return;
        Instance.CloseChallengePanel(Instance.m_goChallengeResult);
        Instance.m_isCloseChallengeResult = true;
        Scenes.UnloadUnusedAssets();
        KyBattleUtility.ChangeSceneWithCloseTransition(KySceneNameDefine.Main, true, false);
    }

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        BuildStateTable();
        IsSkipDeathVoxel = false;
    }

    protected override void FrameStep()
    {
        // Time in the state table passes as the game timer does, not as the frame's own delta.
        m_battleStateTask.Update(KyTimer.GetTimer(TIMER.GAME).deltaTime);
        // The command is taken only when the key closed something; otherwise it is left untaken.
        if (YbUtility.IsPushAndroidBackKey() && CloseTopmost()) Bindings.Take(Command.Back);
    }

    protected override void DestructionStep()
    {
        base.DestructionStep();
        m_battleStateTask.Dispose();
    }

    /// <returns>whether anything was open</returns>
    private static bool CloseTopmost()
    {
        // One press closes one thing, and the first that is open wins: a dialog, then the other
        // windows, then the settings.
        if (CommonDialogManager.IsValid && CommonDialogManager.Instance.AnyActiveDialog())
            CommonDialogManager.Instance.InvokeDefaultBackButton();
        else if (OutOfWindowManagementWindows.IsOpenSomething()) OutOfWindowManagementWindows.CloseSomething();
        else if (KyConfigMenueWindow.IsOpen()) KyConfigMenueWindow.Close();
        else return false;
        return true;
    }

    /// <summary>
    /// No template means no voice either, so a player outside the red and blue groups gets no
    /// announcement at all. The voice is handed over at once with its own delay, while the banner
    /// waits for a timer.
    /// </summary>
    private void Announce()
    {
        (SceneObject? template, string voice) = ChooseAnnouncement();
        if (template == null) return;
        KyAudioManager.PlaySystemVoice(voice, m_delayTeamAnnounceVoice, 0);
        // The second delay counts from the moment of copying: with the defaults 3 and 20, the
        // banner goes 23 after the call.
        this.CallAfterTime(m_delayTeamAnnouncePlay, () => Destroy(Copy(template, m_tfAnnounceGroupRoot), m_delayTeamAnnounceDestroy));
    }

    private (SceneObject? Template, string Voice) ChooseAnnouncement()
    {
        if (KyBattleController.IsReplayOrSpectate())
        {
            // When watching, the side selected in the watch view is announced instead of the
            // player's own; any id but red's counts as blue.
            bool isRed = KyBattleGuiBattleWatch.GetSelectedGroupId() == (int)EGroupId.Red;
            return (isRed ? m_pfbGroupRed : m_pfbGroupBlue,
                KyBattleController.IsSpectate() ? "vo_sys_replay_start_01" : "vo_sys_replay_start_00");
        }
        return (EGroupId)KyBattlePlayerManager.GetBattlePlayerOwnerGroupId() switch
        {
            EGroupId.Red => (m_pfbGroupRed, "vo_sys_battle_start_red00"),
            EGroupId.Blue => (m_pfbGroupBlue, "vo_sys_battle_start_blue00"),
            _ => (null, ""),
        };
    }

    /// <summary>
    /// A missing template gives null and leaves the root as it was, so no empty root is switched
    /// on.
    /// </summary>
    private SceneObject? OpenChallengePanel(SceneObject? template)
    {
        if (template == null) return null;
        m_tfChallenge.SceneObject.SetActive(true);
        SceneObject panel = Copy(template, m_tfChallenge);
        panel.SetActive(true);
        return panel;
    }

    private void CloseChallengePanel(SceneObject? panel)
    {
        Destroy(panel);
        m_tfChallenge.SceneObject.SetActive(false);
    }
}

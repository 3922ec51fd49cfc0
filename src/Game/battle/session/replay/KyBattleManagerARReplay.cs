/*
 * Plays a recorded battle in AR, from starting the platform to the start call. StateBattleReplay
 * loads the lineup, creates the heroes and sets up the view, then holds the recording back until
 * the watcher presses start. The SequenceContext filled during preparation hands each team's top
 * hero to the entrance routine. A failure of the platform sets m_isExitBattle, which the main
 * routine checks after its longer steps.
 */
using System.Collections;
using static Vandrix.TEXT_ID_BATTLE;

namespace Vandrix;

/// <summary>A recorded battle on a surface that the camera sees. It begins when the watcher has placed the stage.</summary>
public sealed class KyBattleManagerARReplay : KyBattleManagerReplay
{
    /// <summary>
    /// In seconds for each hero, so the two entrances take up to 6.
    /// </summary>
    private const float EntranceTime = 3;

    protected override bool CanBackKeyLeaveInvalidReplay => false;

    public override IEnumerator StateBattleReplay(KyGameStatus.ReplayGame aReplayGame)
    {
        yield return StartPlatform();
        // StartPlatform returns no result; its failure shows only in this flag.
        if (m_isExitBattle) yield break;
        Lineup? lineup = null;
        yield return LoadReplay(aReplayGame, loaded => lineup = loaded);
        // Stays null if loading has handed over no lineup, and nothing can be created without one.
        if (lineup is null) yield break;
        yield return CreateAllHeroes(lineup);
        if (m_isExitBattle) yield break;

        m_isLoadingCompleted = true;
        // Takes the first hero for the camera, so the heroes have to be created before this.
        SetUpView(m_allPlayerList[0]);
        var context = new SequenceContext();
        yield return PrepareSequenceRoutine(lineup.Blue, lineup.Red, context);
        yield return StartArSetupSequenceRoutine();
        // Started only after the setup, or the recording would run on while the stage is still
        // being placed.
        StartReplay(aReplayGame);
        KyNetworkController.FastForwardReplayToFirstTeamAppearance();
        yield return StartInitialHeroAnimationRoutine(context);
        yield return StartGameStartCallRoutine();
    }

    /// <summary>Ends when the watcher has pressed the start button.</summary>
    public static IEnumerator StartArSetupSequenceRoutine()
    {
        ShowLoadingMark(false);
        KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: true);
        RevealStage();
        SceneLook.Fog = false;
        while (!KySceneManager.Instance.IsOpened()) yield return null;
        KyBattleGuiBattleWatchAr viewer = KyBattleGuiBattleWatchAr.Instance;
        viewer.SetSettingPanelVisibility(true);
        viewer.SetAllowWaitingAnchorTimer();
        while (!viewer.IsStartButtonClicked) yield return null;
    }

    /// <summary>
    /// Also stops waiting at the countdown or the start, so a recording without a team appearance
    /// cannot hold it up; Enter then skips both heroes.
    /// </summary>
    public IEnumerator StartInitialHeroAnimationRoutine(SequenceContext context)
    {
        while (!m_isTeamAppearance && !m_isCountdown && !IsGameStarted) yield return null;
        yield return Enter(context.Team1TopHeroControl);
        KyBattleController.AdaptBattleStartDirectionalLight(true);
        yield return Enter(context.Team2TopHeroControl);
        // Reached even if the second entrance is skipped, so the adapted light does not stay on.
        KyBattleController.RevertDirectionalLightDefault();
    }

    protected override void _onDestroy()
    {
        base._onDestroy();
        if (ARManager.IsValid) ARManager.Instance.Shutdown();
    }

    private static void SetUpView(KyBattleHeroControl owner)
    {
        KyBattleGuiHeader.SlideIn();
        KyBattleGuiBattleWatch.Hide();
        KyBattleController.DisableMiniMap();
        KyBattleController.NotifyGameCamera();
        KyBattleController.SetARCamera(owner);
        KyCameraFader.Invisible();
        KyBattleGuiBattleWatchAr.Instance.Initialize();
    }

    private IEnumerator StartPlatform()
    {
        while (!KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.BATTLE) || !KyMasterDataDeviceBlock.Instance.IsReady()) yield return null;
        ARManager.Instance.Initialize();
        IARPlatform? platform = ARManager.Instance.CurrentPlatform;
        while (platform is { Status: ARStatus.Initializing }) yield return null;
        // A null platform passes the wait above at once and is reported as NotSupported; one in
        // error reports its own type.
        if (platform is null or { Status: ARStatus.Error }) ShowArError(platform?.ErrorType ?? ARErrorType.NotSupported);
    }

    private void ShowArError(ARErrorType error)
    {
        // Set before the dialog is answered, so StateBattleReplay stops right after StartPlatform.
        m_isExitBattle = true;
        SendHome(CommonDialogManager.Instance.ShowDialogAsObservable("BATTLE_AR_ERROR", dialog =>
        {
            dialog.TitleText = KyMasterDataText.GetText(TX_BATTLE_UI_AR_ERROR_DIALOG_TITLE);
            dialog.BodyText = KyMasterDataText.GetText(error switch
            {
                ARErrorType.NotSupported => TX_BATTLE_UI_AR_ERROR_NOT_SUPPORTED,
                ARErrorType.CameraNotPermitted => TX_BATTLE_UI_AR_ERROR_CAMERA_NOT_PERMITTED,
                ARErrorType.DependencyNotInstalled => TX_BATTLE_UI_AR_ERROR_DEPENDENCY,
                _ => TX_BATTLE_UI_AR_ERROR_ETC,
            });
            dialog.AddButton(KyMasterDataText.GetText(TX_BATTLE_UI_AR_ERROR_DIALOG_OK_BUTTON), 0, true);
        }, -1, null));
    }

    private IEnumerator Enter(KyBattleHeroControl? hero)
    {
        // Checked for each hero, since the countdown can begin during the first one's 3 seconds;
        // the second then does not enter.
        if (IsGameStarted || m_isCountdown || hero == null) yield break;
        hero.GameStartEvent(true);
        yield return new WaitSeconds(EntranceTime);
    }
}

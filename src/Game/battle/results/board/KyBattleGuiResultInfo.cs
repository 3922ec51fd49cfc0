using System.Collections;

namespace Vandrix;

/// <summary>The score board after a battle: both teams by their points, then the choice of whom to follow and to praise.</summary>
public sealed partial class KyBattleGuiResultInfo : Singleton<KyBattleGuiResultInfo>
{
    /// <summary>No index of a side.</summary>
    private const int NoSide = -1;
    private const string CloseSound = "se_common/se_ui_window_close00";

    /// <summary>The blue team's rows, then as many of the red team's.</summary>
    public KyBattleGuiResultInfoPlayer[] m_resultInfoPlayerList = [];

    // The window, and the tween whose start is its scale until it opens.
    public SceneObject m_goTwTarget = null!;
    public ScaleTween m_twInitialScale = null!;
    public Tweener?[] m_twListOpen = [], m_twListClose = [];

    /// <summary>The bar of buttons.</summary>
    public SceneObject[] m_goResultButtonList = [];
    public Button m_btnResultNext = null!, m_btnResultLikeIt = null!, m_btnResultExit = null!, m_btnResultFollow = null!;
    public KyStageMakerUiStageEvaluate? m_resultStageMakerStage;

    /// <summary>Not played: the rows have their own.</summary>
    public KyUguiTweenGroup m_twgrpResultPointClose = new(), m_twgrpResultButtonOpen = new();

    /// <summary>The teams' columns; the banners for win, loss and draw; the marks for the player's side.</summary>
    public SceneObject[] m_goTeamRootList = [], m_goWinLoseDrawList = [], m_goGroupSideList = [];
    public TextLabel m_txtTime = null!;

    // The warning that the player would follow too many.
    public KyTweenTarget m_twtgtFollowLimit = new();
    public KyUguiTweenGroup m_twgrpFollowLimit = new();

    /// <summary>Its children head the columns of kills and points.</summary>
    public SceneObject m_goSubTitle = null!;

    public SceneObject m_goReplayWindow = null!;

    /// <summary>The gauge of the wait for the next replay; without it none comes by itself.</summary>
    public Image? m_imgAutoReplayDelay;
    public float m_autoReplayDelay = 7;
    public KyUguiTweenGroup m_twgrpReplayWindow = new();

    /// <summary>The board for teams of five.</summary>
    public OverwriteField? m_overwriteField;

    private int m_teamMembersNum = KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM;
    private EWindowState m_windowState;
    private EResultViewState m_resultViewState;

    public enum EWindowState { Close, Opening, Open, Closing }

    public enum EResultViewState { Score, Honor }

    /// <summary>The player has watched a battle in which he was not.</summary>
    private bool IsOthersBattle =>
        KyBattleController.IsReplayOrSpectate() && !Array.Exists(m_resultInfoPlayerList, static row => row.IsOwn);

    private static bool IsReplay => KyBattleController.IsReplay() || KyBattleController.IsARReplay();

    public static bool OpenResult()
    {
        if (!IsValid) return false;
        Instance.Open();
        KyBattleGuiResultInfoBaseDestruction.OpenResult();
        return true;
    }

    /// <summary>The board without its buttons, for a panel that leads on by its own.</summary>
    public static void OpenScoreOnly()
    {
        if (OpenResult()) Instance.m_goResultButtonList.SetActive(false);
    }

    public static bool Close()
    {
        if (IsValid) Instance._close(aIsTweenSkip: true);
        return IsValid;
    }

    public static bool IsOpen() => IsValid && Instance.m_windowState == EWindowState.Open;

    public void OnClickNext()
    {
        if (m_resultViewState == EResultViewState.Score) OpenHonor();
        else if (CanLeave())
        {
            KyGameUtility.RegistTweenListEndCallback(m_twListClose, () => StartRoutine(WaitAndStartSequence()));
            _close(aIsTweenSkip: false);
        }
    }

    public void OnClickExit()
    {
        if (!CanLeave()) return;
        m_autoReplay?.Stop();
        _close(aIsTweenSkip: false);
        StartRoutine(_waitAndChangeScene(KySceneNameDefine.Main, isShowTips: true));
    }

    protected override void CreationStep()
    {
        if (CheckInstance()) StartRoutine(InitializeWithStage());
    }

    protected override void FrameStep()
    {
        if (m_windowState != EWindowState.Open) return;
        bool canExit = m_btnResultExit.SceneObject.ActiveInHierarchy, canGoOn = m_btnResultNext.SceneObject.ActiveInHierarchy;
        if (!(canExit || canGoOn) || !YbUtility.IsPushAndroidBackKey()) return;
        if (canExit) OnClickExit();
        else OnClickNext();
    }

    private static void Show(Component? widget, bool isShown)
    {
        if (widget != null) widget.SceneObject.SetActive(isShown);
    }

    private IEnumerator InitializeWithStage()
    {
        while (!KyBattleController.IsReadyStage()) yield return null;
        _overwriteField();
        _initializeMember();
    }

    private void _initializeMember()
    {
        KyGameUtility.SetIsEnableTweenList(m_twListOpen, false);
        KyGameUtility.SetIsEnableTweenList(m_twListClose, false);
        KyGameUtility.RegistTweenListEndCallback(m_twListOpen, () => m_windowState = EWindowState.Open);
        KyGameUtility.RegistTweenListEndCallback(m_twListClose, () => m_windowState = EWindowState.Close);
        m_goTwTarget.Transform.LocalScale = m_twInitialScale.From;
        m_goResultButtonList.SetActive(false);
        m_goWinLoseDrawList.SetActive(false);
        m_goGroupSideList.SetActive(false);
        m_goReplayWindow.SetActive(false);
        m_twtgtFollowLimit.Initialize(aIsDisableTarget: true);
        m_twgrpFollowLimit.Initialize();
    }

    private void Open()
    {
        m_goResultButtonList.SetActive(true);
        KyGameUtility.SetIsEnableTweenList(m_twListClose, false);
        m_goTwTarget.SetActive(true);
        _setupInfoResult();
        ShowOutcome();
        KyGameUtility.PlayTweenListBegining(m_twListOpen, true);
        KyAudioManager.ScriptOnlyPlayShowScoreWindow();

        bool hasHonorView = KyBattleController.IsMulti() || IsReplay;
        Show(m_btnResultNext, hasHonorView);
        Show(m_btnResultExit, !hasHonorView);
        Show(m_btnResultLikeIt, false);
        Show(m_btnResultFollow, false);
        Show(m_resultStageMakerStage, false);
        if (IsReplay) OpenReplayControls();

        m_resultViewState = EResultViewState.Score;
        m_goGroupSideList.ShowOnly(IsOthersBattle ? NoSide : (int)KyBattlePlayerManager.GetMyGroupSideIndex());
        if (TeamSides.IsLocalRed)
        {
            TeamSides.Swap(m_goGroupSideList[0], m_goGroupSideList[1]);
            TeamSides.Swap(m_goTeamRootList[0], m_goTeamRootList[1]);
        }
        m_windowState = EWindowState.Opening;
    }

    /// <summary>Victory or defeat; to one who has only watched, which team has won.</summary>
    private void ShowOutcome()
    {
        common.BattleResult result = KyBattleController.GetBattleResult();
        if (IsOthersBattle && result != common.BattleResult.BATTLE_RESULT_DRAW)
        {
            result = common.BattleResult.BATTLE_RESULT_WIN;
            m_goWinLoseDrawList[(int)result - 1].GetComponentInChildren<KyTextReplace>(includeInactive: true)!.m_textKey =
                (int)(KyBattleController.WinnerGroupId == (int)EGroupId.Blue
                    ? TEXT_ID_BATTLE.TX_BATTLE_UI_CALL_BLUE_WINS
                    : TEXT_ID_BATTLE.TX_BATTLE_UI_CALL_RED_WINS);
        }
        m_goWinLoseDrawList.ShowOnly((int)result - 1);
    }

    /// <summary>A board is left once: a second press while it closes leads nowhere.</summary>
    private bool CanLeave() => m_windowState is EWindowState.Opening or EWindowState.Open && _checkOverflowFollow();

    private void _close(bool aIsTweenSkip)
    {
        if (m_windowState is EWindowState.Close or EWindowState.Closing) return;
        KyGameUtility.SetIsEnableTweenList(m_twListOpen, false);
        m_goTwTarget.SetActive(true);
        bool isWatched = KyBattleController.IsReplayOrSpectate();
        if (aIsTweenSkip)
        {
            KyGameUtility.PlayTweenListSkip(m_twListClose, true);
            if (isWatched) m_twgrpReplayWindow.PlaySkip(false);
        }
        else
        {
            KyGameUtility.PlayTweenListBegining(m_twListClose, true);
            if (isWatched) m_twgrpReplayWindow.Play(false);
        }
        m_windowState = aIsTweenSkip ? EWindowState.Close : EWindowState.Closing;
        KyAudioManager.PlaySe(CloseSound);
        KyBattleUtility.CloseChat();
        if (NeedsHonorRequest()) SendHonor();
        else m_requestState = ERequestState.Complete;
    }

    private IEnumerator WaitAndStartSequence()
    {
        while (m_requestState != ERequestState.Complete) yield return null;
        KyBattleGuiResultRoot.StartResultSequence();
    }

    private IEnumerator _waitAndChangeScene(string nextSceneName, bool isShowTips)
    {
        while (m_requestState != ERequestState.Complete) yield return null;
        Scenes.UnloadUnusedAssets();
        KyBattleUtility.ChangeSceneWithCloseTransition(nextSceneName, isShowTips, isReturnLobby: true);
    }
}

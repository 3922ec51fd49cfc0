using System.Collections;
using Main.CacheData;
using static Vandrix.MASTER_SINGLE_ID;

namespace Vandrix;

/// <summary>A challenge against computer players, run on this client alone.</summary>
public sealed partial class KyBattleManagerSingle : KyBattleManagerBase
{
    private const float SettleTime = 2;
    private const int Blue = (int)EGroupId.Blue, Red = (int)EGroupId.Red;

    private readonly bool m_reportResult = true;
    private KyMasterDataSingleChallengeRecord? m_mdBoardChallenge;
    private bool m_isChallengeSuccess;

    public override string RuleText => m_mdBoardChallenge?.GetRuleText() ?? "";

    /// <summary>Whether the condition was met at the end, also in a battle that was lost.</summary>
    public override bool IsChallengeSuccess => m_isChallengeSuccess;

    public override bool NeedReportResult() => m_reportResult;

    public void StartSingleBattle(int aHeroId, int aCostumeId, int aChallengeNo) =>
        StartRoutine(StateSingleBattle(aHeroId, aCostumeId, aChallengeNo));

    public IEnumerator StateSingleBattle(int aHeroId, int aCostumeId, int aChallengeNo)
    {
        m_playMode = structure.PlayMode.PLAY_MODE_COOP;
        m_RoomHostId = ObservableUserData.User?.userId ?? 0;
        yield return WaitForSystems();
        InitMasterDataParam();
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.CHALLENGE);
        yield return WaitForTables();
        m_mdBoardChallenge = KyMasterDataSingleChallenge.Instance.GetRecordByKey(aHeroId, aChallengeNo);
        if (m_mdBoardChallenge is not { } challenge || ObservableUserData.User is not { } user
            || KyGameStatus.Instance.singleGame is not { } game)
        {
            ShowLoadError();
            yield break;
        }

        SetSyncGame(new structure.SyncGame { time = challenge.rule_param_1 });
        m_gameRule = new structure.GameRule
        {
            time = challenge.rule_param_1,
            stageId = challenge.stage_id,
            ruleId = challenge.rule_id,
            bgmId = _getHeroBgmId(aHeroId, aCostumeId),
        };
        yield return StateSetupStage(m_gameRule, null);
        if (m_isExitBattle) yield break;
        ReleaseUnused();
        KyBattleController.SetupGuiSingleChallengeCond(challenge);

        yield return CreateOwnHero(OwnPlayer(user, aHeroId, aCostumeId, game.deckInfo));
        if (m_isExitBattle) yield break;
        AddComputerPlayers(challenge, game.friendList);
        while (m_listOtherPlayer.Count < m_cpuCount) yield return null;
        CompleteLoading();
        yield return OpenStartPanel();
    }

    /// <summary>The game starts.</summary>
    public override void CloseChallengeStart()
    {
        m_syncGame?.isStarted = true;
        m_isTeamAppearance = false;
        m_isCountdown = false;
        KyBattleController.NotifyGameStart();
    }

    public override void OnAddPlayerCallback(structure.Player aPlayerInfo) =>
        StartRoutine(CreateHero(aPlayerInfo, EUserType.Other, AddRemotePlayer));

    public void UpdateBattle(float dt)
    {
        if (m_syncGame is not { isStarted: true, isEnded: false }) return;
        UpdateGameTimer(dt);
        UpdateChallengeProgress();
        CheckBattleEndCondition();
    }

    public void UpdateGameTimer(float dt) => m_syncGame!.time = MathF.Max(m_syncGame.time - dt, 0);

    public void CheckBattleEndCondition()
    {
        if (KyBattleController.IsAllLandDestroyed(Blue)) End(Blue);
        else if (KyBattleController.IsAllLandDestroyed(Red)) End(Red);
        else if (GameTimer < float.Epsilon) End(KyBattleController.CalcWinnerGroup());
    }

    protected override void _onStart()
    {
        KySceneManager.Instance.SetStateBlackOut();
        KyConfigMenueWindow.RegistOnExitCallback(static () =>
            KySceneManager.Instance.ChangeSceneWithCloseTransitionWhite(KySceneNameDefine.Main, isShowTips: false));
        if (KyGameStatus.Instance.singleGame is { } game) StartSingleBattle(game.heroId, game.costumeId, game.challengNo);
        else ShowLoadError();
    }

    protected override void _onUpdate() => UpdateBattle(KyGameTimer.Game.deltaTime);

    protected override void _onDestroy()
    {
        base._onDestroy();
        KyMasterDataText.RequestRelease(TEXT_GROUP_INDEX.CHALLENGE);
        KyNetworkController.Reset();
    }

    /// <summary>The computer players' names are read once, so their texts must be there before them.</summary>
    private IEnumerator WaitForTables()
    {
        yield return WaitFor(ObservableMasterData.Load<KyMasterDataSingleChallenge>());
        yield return WaitFor(ObservableMasterData.Load<KyMasterDataSingleBot>());
        yield return WaitFor(ObservableMasterData.LoadText(TEXT_GROUP_INDEX.SINGLE));
    }

    /// <summary>A hero that the player does not own fights without medals.</summary>
    private static structure.Player OwnPlayer(structure.User user, int heroId, int costumeId, structure.BattleDeckInfo deck)
    {
        structure.HeroInfo hero = CopyOfOwnedHero(heroId) ?? new structure.HeroInfo { heroId = heroId };
        hero.costumeNo = costumeId;
        return new structure.Player
        {
            user = user,
            p2p = new structure.P2P { ip = 0, port = KyGameStatus.Instance.GameServerPort },
            heroInfo = hero,
            playerIndex = 1,
            groupId = Blue,
            groupIndex = 1,
            deckId = user.mainDeckNo,
            battleDeckInfo = deck,
        };
    }

    private void AddComputerPlayers(KyMasterDataSingleChallengeRecord challenge, List<structure.FriendDeckInfo> friends)
    {
        if (challenge.support_type == (int)SUPPORT_FREE)
        {
            if (friends.Count > 0) AddFriendCpuPlayer(friends[0], Blue, 2);
            if (friends.Count > 1) AddFriendCpuPlayer(friends[1], Blue, 3);
        }
        else if (challenge.support_type == (int)SUPPORT_FIXED)
        {
            if (challenge.support_bot_id_1 > 0) AddBotPlayer(challenge.support_bot_id_1, Blue, 2);
            if (challenge.support_bot_id_2 > 0) AddBotPlayer(challenge.support_bot_id_2, Blue, 3);
        }
        AddBotPlayer(challenge.enemy_bot_id_1, Red, 1);
        AddBotPlayer(challenge.enemy_bot_id_2, Red, 2);
        AddBotPlayer(challenge.enemy_bot_id_3, Red, 3);
    }

    private void CompleteLoading()
    {
        SortOtherPlayers();
        ReleaseUnused();
        SetGraphicLevel(KyConfigParam.QualityLevel);
        InitChallengeCounters();
        KyBattleController.NotifyGameCamera();
        KyBattleController.SetPlayerCameraFromTeamCamera(null);
        KyCameraFader.Invisible();
        KyBattleGuiStageAndSong.SetIsShow(false);
        KyBattleGuiPlayerNameManager.StartVisible();
        m_isLoadingCompleted = true;
        KyBattleGuiAdvice.StopLoadingTips();
    }

    private static IEnumerator OpenStartPanel()
    {
        yield return new WaitSeconds(SettleTime);
        ReleaseUnused();
        KyBattleController.AdatpFogDensity();
        KyBattleController.AdaptBattleStartDirectionalLight(false);
        KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
        while (!KySceneManager.Instance.IsOpened()) yield return null;
        KyBattleGuiController.NotifyOpenChallengeStart();
    }

    private void End(int winner)
    {
        m_isChallengeSuccess = _isCompleteChallengeCond(CountProgress());
        m_syncGame!.isEnded = true;
        KyBattleController.NotifyGameEnd(winner);
        m_syncGame.result = KyBattleController.WinnerGroupId switch
        {
            Blue => structure.SyncGame.BattleResult.RESULT_BLUE_WIN,
            Red => structure.SyncGame.BattleResult.RESULT_RED_WIN,
            _ => structure.SyncGame.BattleResult.RESULT_DRAW,
        };
        StartRoutine(StateGameResult());
    }
}

using System.Collections;
using Main.CacheData;
using Network.WebSocket;

namespace Vandrix;

/// <summary>A battle that lessons lead: they bring its players, keep its clock and end it.</summary>
public sealed partial class KyBattleManagerTutorial : KyBattleManagerBase
{
    private const int StageId = 1, MusicId = 10, RuleSeconds = 5940;
    private const int OwnIndex = 1, SequenceId = 0;

    private structure.Player m_playerInfo = null!;
    private int m_dummyPlayerIndex = OwnIndex;

    /// <summary>How many players each group has, by its id.</summary>
    private int[] m_groupCount = [0, 1, 0];

    private static KyGameStatus.TutorialGame Game => KyGameStatus.Instance.tutorialGame!;

    public static structure.Player CreatePlayerInfo()
    {
        structure.User user = ObservableUserData.User ?? new structure.User { userId = 1, name = "モブ太" };
        return new structure.Player
        {
            user = user,
            playerIndex = OwnIndex,
            heroInfo = new structure.HeroInfo { heroId = Game.heroId, costumeNo = Game.costumeId },
            groupId = (int)EGroupId.Blue,
            groupIndex = 1,
            battleDeckInfo = Game.deckInfo,
            deckId = user.mainDeckNo,
        };
    }

    public void CreateAndSetGameRule(int heroId) =>
        m_gameRule = new structure.GameRule { time = RuleSeconds, stageId = StageId, bgmId = MusicId };

    public IEnumerator CreateUserPlayer(structure.Player playerInfo) => CreateOwnHero(playerInfo);

    public IEnumerator StartGameCoroutine()
    {
        KyConfigMenueWindow.RegistOnExitCallback(Leave);
        ObservableSocketUI.Instance.LoadingOnSceneChange(false);
        ShowLoadingMark(true);
        KySceneManager.Instance.SetStateBlackOut();
        yield return WaitForSystems();
        InitMasterDataParam();
        yield return WaitFor(ObservableMasterData.LoadText(TEXT_GROUP_INDEX.SINGLE));       // the computer players' names
        m_playerInfo = CreatePlayerInfo();
        CreateAndSetGameRule(Game.heroId);
        yield return StateSetupStage(m_gameRule!, null);
        if (!m_isExitBattle) yield return CreateUserPlayer(m_playerInfo);
        ShowLoadingMark(false);
        if (m_isExitBattle) yield break;

        SetGraphicLevel(KyConfigParam.QualityLevel);
        m_isLoadingCompleted = true;
        KyBattleGuiAdvice.StopLoadingTips();
        ShowField();
        KyBattleController.DisableMiniMap();
        SetSyncGame(new structure.SyncGame { isStarted = true });
        if (Game.tutorialId == SequenceId) StartSequentialTutorial(Game.updateTutorialState, Game.skipIfPlayed);
        else KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
    }

    public void CreateDummyPlayer(structure.Player playerInfo, Vector3 aPos, Quaternion aRot, Action<KyBattleHeroControl> aCallback,
        Action<KyBattleHeroControl>? beforeLoadingCallback) => CreateAiPlayer(playerInfo, aPos, aRot, "", 0, aCallback, beforeLoadingCallback);

    public void CreateAiPlayer(structure.Player playerInfo, Vector3 aPos, Quaternion aRot, string aAiFile, int aAiLevel,
        Action<KyBattleHeroControl> aCallback, Action<KyBattleHeroControl>? beforeLoadingCallback) =>
        StartRoutine(CreateDummyPlayers(playerInfo, aPos, aRot, aAiFile, aAiLevel, aCallback, beforeLoadingCallback));

    /// <summary>Numbers the player and gives it its hero.</summary>
    public IEnumerator CreateDummyPlayers(structure.Player playerInfo, Vector3 aPos, Quaternion aRot, string aAiFile, int aAiLevel,
        Action<KyBattleHeroControl> aCallback, Action<KyBattleHeroControl>? beforeLoadingCallback)
    {
        playerInfo.isBot = true;
        playerInfo.groupIndex = ++m_groupCount[playerInfo.groupId];
        playerInfo.playerIndex = ++m_dummyPlayerIndex;
        playerInfo.user!.userId = m_dummyPlayerIndex + m_playerInfo.user!.userId;
        yield return CreateHero(playerInfo, EUserType.Cpu, aAiFile, aAiLevel, hero =>
        {
            AddComputerPlayer(hero);
            hero.Warp(aPos, aRot, updateTargetPosition: true);
            aCallback(hero);
        }, beforeLoadingCallback);
    }

    public void RemoveAllDummyPlayer()
    {
        foreach (KyBattleHeroControl hero in m_listOtherPlayer.ToArray())
        {
            KyBattleController.LeaveEnteredBattleObjectArea(hero);
            KyBattleController.RemoveAllPlayerAttackTarget(hero.Hero);
            KyBattleController.RemoveMinimapIcon(hero.Hero);
            int userId = hero.UserId;
            hero.SceneObject.SetActive(false);      // it would take further steps in this frame, without its player
            OnRemovePlayerCallback(userId);
            KyBattlePlayerManager.UnregistPlayer(userId);
        }
        m_dummyPlayerIndex = OwnIndex;
        m_groupCount = [0, 1, 0];
    }

    public void StopGame() => m_syncGame!.isStarted = false;

    public void ResumeGame() => m_syncGame!.isStarted = true;

    public void SetGameTimer(float aTime) => m_syncGame?.time = aTime;

    /// <summary>The player's team wins, whatever it holds.</summary>
    public void EndGame()
    {
        m_syncGame!.isEnded = true;
        m_syncGame.result = structure.SyncGame.BattleResult.RESULT_BLUE_WIN;
        KyBattleController.NotifyGameEnd((int)EGroupId.Blue);
        StartRoutine(StateGameResult());
    }

    protected override void _onStart() => StartRoutine(StartGameCoroutine());

    private static void Leave()
    {
        bool goesHome = string.IsNullOrEmpty(Game.sourceSceneName);
        KySceneManager.Instance.ChangeSceneWithCloseTransitionWhite(goesHome ? KySceneNameDefine.Main : Game.sourceSceneName!, goesHome);
    }
}

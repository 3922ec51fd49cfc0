using System.Collections;
using Main.CacheData;
using Network.WebSocket;

namespace Vandrix;

/// <summary>A practice ground without clock or end, where a dummy stands beside every land.</summary>
public sealed class KyBattleManagerTrial : KyBattleManagerBase
{
    private const int StageId = 1;
    private const int FirstDummyIndex = 2, DummyGroupIndex = 2;
    private const float DummyDistance = 5;
    private const float StageCameraTime = 2, CutTime = 1;
    private const string DummyName = "TX_BATTLE_DUMMY_";

    private static KyGameStatus.TrialGame? Game => KyGameStatus.Instance.trialGame;

    public IEnumerator StartGameCoroutine()
    {
        KyConfigMenueWindow.RegistOnExitCallback(static () => Leave(Game?.sourceSceneName));
        ShowLoadingMark(true);
        KySceneManager.Instance.SetStateBlackOut();
        if (!KyGameStatus.Instance.IsLocalSaveMode) yield return AskServerStatus();

        yield return WaitForSystems();
        InitMasterDataParam();
        if (Game is null || ObservableUserData.User is null) ShowLoadError();
        else yield return Load(CreatePlayerInfo());
        ShowLoadingMark(false);
        if (m_isExitBattle) yield break;

        SetGraphicLevel(KyConfigParam.QualityLevel);
        m_isLoadingCompleted = true;
        KyBattleGuiAdvice.StopLoadingTips();
        yield return ShowStage();
        yield return ShowHero();
        KyBattleGuiGameTimeLimit.SetIsEnable(false);
        SetSyncGame(new structure.SyncGame { isStarted = true });
    }

    /// <summary>A hero that the player owns comes in the costume and with the medals that it has.</summary>
    public structure.Player CreatePlayerInfo() => new()
    {
        playerIndex = 1,
        user = ObservableUserData.User,
        heroInfo = CopyOfOwnedHero(Game!.heroId) ?? new structure.HeroInfo { heroId = Game.heroId, costumeNo = Game.costumeId },
        groupId = (int)EGroupId.Blue,
        groupIndex = 1,
        battleDeckInfo = Game.deckInfo,
        deckId = ObservableUserData.User!.mainDeckNo,
    };

    public void CreateAndSetGameRule(int heroId) => m_gameRule = new structure.GameRule { stageId = StageId };

    /// <summary>No land can be captured.</summary>
    public void DisableAllLand()
    {
        foreach (KyStageLand land in KyBattleController.GetAllLandPoint() ?? []) land.SetCapturable(false);
    }

    public IEnumerator CreateUserPlayer(structure.Player playerInfo)
    {
        yield return CreateOwnHero(playerInfo);
        if (m_player != null) m_player.SceneObject.AddComponent<KyBattleHeroAutoChargeSkillGuage>();
    }

    public IEnumerator CreateDummyPlayers(structure.Player playerInfo)
    {
        List<KyMasterDataHeroRecord> heroes = KyMasterDataHero.GetRecordListForDisplay();
        int index = FirstDummyIndex;
        foreach (KyStageLand land in KyBattleController.GetAllLandPoint() ?? [])
        {
            structure.Player dummy = Dummy(playerInfo, index++, heroes[Randoms.Range(0, heroes.Count)].id);
            Quaternion turn = Maths.Euler(new Vector3(0, Randoms.Range(0f, 360f), 0));
            Vector3 spot = land.Transform.Position + Vector3.Transform(Vector3.UnitZ * DummyDistance, turn);
            yield return CreateHero(dummy, EUserType.Cpu, hero => PlaceDummy(hero, spot));
        }
    }

    protected override void _onStart() => StartRoutine(StartGameCoroutine());

    private static void Leave(string? scene) =>
        KySceneManager.Instance.ChangeSceneWithCloseTransitionWhite(
            string.IsNullOrEmpty(scene) ? KySceneNameDefine.Main : scene, isShowTips: false);

    /// <summary>After a failure it waits until the scene has gone.</summary>
    private IEnumerator AskServerStatus()
    {
        bool isAnswered = false;
        ObservableSocket.Request(new message.ReqGetServerStatus()).Subscribe(_ => isAnswered = true, static _ => Leave(null)).BindTo(this);
        while (!isAnswered) yield return null;
    }

    private IEnumerator Load(structure.Player own)
    {
        CreateAndSetGameRule(own.heroInfo!.heroId);
        yield return StateSetupStage(m_gameRule!, null);
        if (m_isExitBattle) yield break;
        ReleaseUnused();
        DisableAllLand();
        yield return CreateUserPlayer(own);
        if (!UsesCustomStage && !m_isExitBattle) yield return CreateDummyPlayers(own);
        ReleaseUnused();
    }

    private static structure.Player Dummy(structure.Player own, int index, int heroId) => new()
    {
        isBot = true,
        battleDeckInfo = own.battleDeckInfo,
        deckId = own.deckId,
        groupId = (int)EGroupId.Red,
        groupIndex = DummyGroupIndex,
        playerIndex = index,
        heroInfo = new structure.HeroInfo { heroId = heroId },
        user = new structure.User
        {
            name = KyMasterDataText.GetText(TEXT_GROUP_INDEX.BATTLE, $"{DummyName}{index}".GetHashCodeCompatible()),
            userId = own.user!.userId + index + 1,
        },
    };

    private void PlaceDummy(KyBattleHeroControl hero, Vector3 spot)
    {
        AddComputerPlayer(hero);
        hero.SetIsScriptControllableAI(true);
        hero.SceneObject.AddComponent<KyBattleHeroMoveToPosition>().TargetPosition = spot;
        hero.SceneObject.AddComponent<KyBattleHeroAutoRecovery>();
        hero.Warp(spot, true, true);
    }

    private static IEnumerator ShowStage()
    {
        KySceneManager scenes = KySceneManager.Instance;
        KyBattleController.SetStageCamera((int)EGroupId.Blue);
        scenes.PlayOpenTransition(ignoreTimeScale: false);
        while (!scenes.IsOpened()) yield return null;
        yield return new WaitSeconds(StageCameraTime);
        ReleaseUnused();
        scenes.PlayCloseTransition();
        while (!scenes.IsClosed()) yield return null;
    }

    private static IEnumerator ShowHero()
    {
        ShowField();
        yield return new WaitSeconds(CutTime);
        KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
        yield return new WaitSeconds(CutTime);
    }
}

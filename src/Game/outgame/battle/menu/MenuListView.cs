using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Competition;
using Network.WebSocket;
using structure;
using static Main.CacheData.ObservableMasterData;
using static Vandrix.KyGameStatus;
using static Vandrix.vdx_Param_All_ID;

namespace Main.Battle;

/// <summary>The menu of battles: the one entrance to every kind of them, and to what is kept of them.</summary>
public sealed partial class MenuListView : MainContentView
{
    private const int Hidden = 0, Shown = 1, ForStaff = 2;

    public SceneObject rankingButton = null!, imgRankedSeason = null!, imgCountingSeason = null!;
    public RankMatchButtonController rankMatchButtonController = new();
    public Button btnPrepareRankMatch2 = null!, btnPrepareRankMatch3 = null!;

    /// <summary>A place for an event's entry. The menu leaves both alone.</summary>
    public Button? btnDizeZiverForAfDay;
    public Image? imgDizeZiverBanner;

    public EnjoyMatchButtonController enjoyMatchButtonController = new();
    public Button btnEnjoyMatchJoin = null!, btnEnjoyMatchCreate = null!;
    public EnjoyMatchButtonController twoOnTwoButtonController = new();
    public Button btnEnjoyMatchJoin02 = null!, btnEnjoyMatchCreate02 = null!;
    public Image imgCompe = null!;
    public Button btnCompe = null!;
    public SceneObject imgCompeClosed = null!;
    public Button btnJoinCustomRoom = null!, btnCreateCustomRoom = null!;
    public Common.BattleRoomIdView menuInputRoomId = null!;
    public Single.SingleMenuView menuChallengePanel00 = null!;
    public Button btnSelectSingleHero = null!;
    public Custom.StageListView menuCustomStage = null!;
    public Common.BattleRoomIdView battleRoomIdView = null!;
    public Rank.ArenaRoomView arenaRoomView = null!;
    public Rank.WaitingRankMatch waitingRankMatch = null!;
    public Single.SingleBattleView singleBattleView = null!;
    public MainContentView? replayView, seasonShopView;
    public SceneObject[] enjoymatches = [], enjoymatches02 = [], compematches = [];
    public SceneObject guildRankingButton = null!, guildRankingRankedImage = null!, guildRankingCountingImage = null!;
    public SceneObject rankingseasonButton = null!, seasonShopButton = null!;
    public RankStanding m_standing = null!;

    private int currentRankArenaId, currentEnjoyArenaId, currentEnjoyArenaId02;

    private static User Player => ObservableUserData.User!;
    private static MainViewArgs Args => MainViewArgs.Instance;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => CoverWayToCompetition()
        .SelectMany(static _ => ObservableSocket.Request(new message.ReqGetServerStatus()))
        .SelectMany(static _ => MainUtility.DownloadAllChangedAssets(YbAssetBundleLoaderEx.TargetAssetType.PreDownloadAssetOnly))
        .SelectMany(static _ => LoadAll())
        .Do(static _ => { }, _ =>
        {
            if (menuDestination != EMenuDestination.Top) HomeTransitionEffect.Instance.HideEffect(-1);
        })
        .ThenShow(_ => SetUpEntries());

    /// <summary>Whoever is back here is in no room. Meanwhile another arena may have taken an arena's place.</summary>
    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        BattleMenuUtility.ForgetRoles();
        SetUpArenas();
    }

    protected override void StartStep()
    {
        BindEntries();
        OnViewComplate.Add(GoToDestination);
        base.StartStep();
    }

    private static KyMasterDataAllRecord Parameter(string name) => KyMasterDataAll.GetRequired(name);

    private static IObservable<Unit> LoadAll() => Streams.WhenAll(
        LoadText(TEXT_GROUP_INDEX.MAIN), LoadText(TEXT_GROUP_INDEX.COMMON), LoadText(TEXT_GROUP_INDEX.HERO),
        LoadText(TEXT_GROUP_INDEX.CHALLENGE), LoadText(TEXT_GROUP_INDEX.CARD), LoadText(TEXT_GROUP_INDEX.ARENA),
        LoadText(TEXT_GROUP_INDEX.ARENATEXT), LoadText(TEXT_GROUP_INDEX.REWARD), LoadText(TEXT_GROUP_INDEX.GACHATEXT),
        LoadText(TEXT_GROUP_INDEX.INFOMATION),
        Load<KyMasterDataAccount>(), Load<KyMasterDataHero>(), Load<KyMasterDataHeroLevel>(), Load<KyMasterDataHeroChallenge>(),
        Load<KyMasterDataCard>(), Load<KyMasterDataCardExp>(), Load<KyMasterDataCardSkill>(), Load<KyMasterDataArenaStageInfo>(),
        Load<KyMasterDataArenaRankMatch>(), Load<KyMasterDataArenaEnjoyMatch>(), Load<KyMasterDataArenaCustomRule>(),
        Load<KyMasterDataCustomRule>(), Load<KyMasterDataReward>(), Load<KyMasterDataChip>(), Load<KyMasterDataSeason>(),
        Load<KyMasterDataTicket>(), Load<KyMasterDataAll>(),
        LoadInformation(),
        ObservableUserData.GetHero(useCache: true), ObservableUserData.GetCard(useCache: true), ObservableUserData.GetDeck(useCache: true),
        ObservableUserData.GetMission(isUpdateReadFlg: false, useCache: true), ObservableUserData.GetTicket(useCache: true),
        ObservableUserData.GetBlockedId(useCache: true), ObservableUserData.GetBlockId(useCache: true)).AsUnit();

    /// <returns>the arena's id; 0 when none is held now</returns>
    private static int SetUpArena(bool twoOn2, EnjoyMatchButtonController alone, Button create, Button join, SceneObject[] block)
    {
        KyMasterDataArenaEnjoyMatchRecord? arena = KyMasterDataArenaEnjoyMatch.Instance.CurrentArena(twoOn2);
        BattleRank lowest = OpeningRankOfArena(twoOn2);
        bool isOpen = Player.mostBattleRank >= lowest;
        alone.SetupProperty(arena, isOpen);
        BattleMenuUtility.TellOpeningRank(alone.closedObject, lowest);
        create.Interactable = isOpen;
        join.Interactable = isOpen;
        foreach (SceneObject part in block) part.SetActive(arena is not null);
        return arena?.id ?? 0;
    }

    private static BattleRank OpeningRankOfArena(bool twoOn2) =>
        (BattleRank)(int)(twoOn2 ? Parameter(ENJOY_ARENA_PARAM).param2 : Parameter(ENJOY_ARENA_PARAM).param1);

    private static BattleRank OpeningRankOfCompetitions() => (BattleRank)(int)Parameter(COMPE_PARAM2).param3;

    private static void MarkSeason(KyMasterDataSeason.SeasonInfo? season, SceneObject ranked, SceneObject counting)
    {
        ranked.SetActive(season?.state == KyMasterDataSeason.State.RANKED);
        counting.SetActive(season?.state == KyMasterDataSeason.State.TOTALING);
    }

    private IObservable<Unit> CoverWayToCompetition() => menuDestination == EMenuDestination.Competition && CompeMenuManager.IsValid
        ? HomeTransitionEffect.Instance.ShowAndWaitEffect(CompeMenuManager.Instance.TopTransitionDuration, Color.White, isForce: false)
        : Observable.Return(Unit.Default);

    private void SetUpEntries()
    {
        rankMatchButtonController.SetupProperty((int)Player.battleRank);
        m_standing.Show(Player);
        currentRankArenaId = 0;
        SetUpArenas();
        BattleMenuUtility.ChooseMainHeroAndDeck();
        BattleMenuUtility.ForgetRoles();
        if (withBanner is BannerView banner && banner != null) banner.Setup();
        SetUpCompetition();
        SetUpRankings();
    }

    private void SetUpArenas()
    {
        currentEnjoyArenaId = SetUpArena(twoOn2: false, enjoyMatchButtonController, btnEnjoyMatchCreate, btnEnjoyMatchJoin, enjoymatches);
        currentEnjoyArenaId02 =
            SetUpArena(twoOn2: true, twoOnTwoButtonController, btnEnjoyMatchCreate02, btnEnjoyMatchJoin02, enjoymatches02);
    }

    private void SetUpCompetition()
    {
        bool isStaff = ObservableUserData.IsOperationAccount();
        KyMasterDataAllRecord order = Parameter(COMPE_DISABLE_SWITCH);
        float disabled = isStaff ? 0 : order.param1;
        foreach (SceneObject part in compematches) part.SetActive(disabled <= 1);
        if (disabled > 1) return;

        bool isClosed = !isStaff && disabled != 1 && Player.mostBattleRank < OpeningRankOfCompetitions();
        btnCompe.Interactable = disabled != 1 && !isClosed && CompeMenuManager.IsValid;
        imgCompeClosed.SetActive(isClosed);
        BattleMenuUtility.TellOpeningRank(imgCompeClosed, OpeningRankOfCompetitions());

        bool yieldsToSeason = !isStaff && order.param4 <= 0 && KyMasterDataSeason.GetCurrentRankedSeason() is not null;
        string picture = KyMasterDataText.GetText(
            yieldsToSeason ? TEXT_ID_MAIN.TX_COMPE_ENTRANCE_BANNER_SEASON : TEXT_ID_MAIN.TX_COMPE_ENTRANCE_BANNER_NORMAL);
        imgCompe.ShowLoaded(picture).BindTo(this);
    }

    private void SetUpRankings()
    {
        KyMasterDataSeason.SeasonInfo? season = KyMasterDataSeason.GetCurrentSeason();
        rankingButton.SetActive(season is not null);
        MarkSeason(season, imgRankedSeason, imgCountingSeason);
        guildRankingButton.SetActive((int)Parameter(GUILD_RANKING_BUTTON_VISIBILITY).param1 switch
        {
            Hidden => false,
            Shown => true,
            ForStaff => ObservableUserData.IsOperationAccount(),
            _ => season is not null,
        });
        MarkSeason(season, guildRankingRankedImage, guildRankingCountingImage);
        rankingseasonButton.SetActive((int)Parameter(RANKING_SEASON_BUTTON_VISIBILITY).param1 switch
        {
            Hidden => false,
            ForStaff => ObservableUserData.IsOperationAccount(),
            _ => true,
        });
        seasonShopButton.SetActive(KyMasterDataAll.GetById(SEASONSHOP_ENABLE) is { param1: 1 });
    }
}

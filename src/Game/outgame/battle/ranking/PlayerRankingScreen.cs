using System.Reactive.Disposables;
using System.Reactive.Linq;
using common;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using structure;
using static Main.CacheData.ObservableMasterData;

namespace Main.Battle.Ranking;

/// <summary>A ranking of players with three tabs: its top, the places around the player, and those whom the player follows.</summary>
public abstract class PlayerRankingScreen<TRow, TItem> : MainContentView
    where TRow : PlayerRankingRow<TItem> where TItem : RankingItem, new()
{
    public const int LIMIT_RANKING_LIST = 100;
    protected const int TopTab = 0, OwnTab = 1;
    private const int RowsBelowOwn = 2;

    public PlayerRankingList<TRow, TItem> rankingList = null!;
    public TabButton[] btnTab = [];

    /// <summary>Tells that the player has no place, and why.</summary>
    public SceneObject imgNoRanking = null!;
    public TextLabel txtNoEntry = null!;

    /// <summary>Tells that nobody is listed.</summary>
    public SceneObject m_nobody = null!;
    protected int currentButton;

    /// <summary>The one whose players are listed; none until an answer has come.</summary>
    private int? m_shownTab;

    /// <summary>A new load ends the one before it, so that no late answer fills another tab.</summary>
    private readonly SerialDisposable m_load = new();

    protected virtual RankingParamType Span => RankingParamType.RANKING_PARAM_TYPE_NONE;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataSeason>(),
            LoadText(TEXT_GROUP_INDEX.MAIN),
            LoadText(TEXT_GROUP_INDEX.SEASON),
            Load<KyMasterDataExItemTweetTag>(),
            Load<KyMasterDataNgword>(),
            ObservableUserData.GetFollowId(true),
            ObservableUserData.GetFollowerId(true))
        .ThenShow(_ => Prepare());

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        m_load.Disposable = null;
        m_shownTab = null;
        rankingList.DataSource.Refill([]);
        return base.OnBackButton(preview);
    }

    public void SetRankingData(List<RankingInfo> list)
    {
        KeepChoice();
        rankingList.DataSource.Refill(list.Select(ItemOf));
        m_nobody.SetActive(list.Count == 0 && !imgNoRanking.ActiveSelf);
        SetButtonState();
    }

    public void SetButtonState()
    {
        for (int i = 0; i < btnTab.Length; i++)
        {
            btnTab[i].button.Interactable = i != currentButton;
            btnTab[i].selected.SetActive(i == currentButton);
        }
    }

    protected override void StartStep()
    {
        base.StartStep();
        foreach ((int index, TabButton tab) in btnTab.Index())
        {
            tab.button.Click.Add(() =>
            {
                currentButton = index;
                OnTabChosen();
            });
        }
        OnViewComplate.Add(LoadTab);
        imgNoRanking.SetActive(false);
    }

    protected override void DestructionStep() => m_load.Dispose();

    /// <summary>The tables are there.</summary>
    protected virtual void Prepare() => SetButtonState();

    protected virtual void OnTabChosen() => LoadTab();

    /// <summary>The list is about to show what the player has chosen.</summary>
    protected virtual void KeepChoice() => m_shownTab = currentButton;

    /// <summary>
    /// Without an answer the list keeps what it shows, and that is the player's choice again. While it shows nothing, the chosen tab asks
    /// once more.
    /// </summary>
    protected virtual void ReturnToKeptChoice()
    {
        currentButton = m_shownTab ?? currentButton;
        SetButtonState();
        btnTab[currentButton].button.Interactable = currentButton != m_shownTab;
    }

    protected abstract void LoadTab();

    protected void AskOwnPlace(int seasonId, Action<RankingInfo> told) => Ask(
        ObservableSocket.Request(
            new ReqGetBattleRanking { season_id = seasonId, user_id = ObservableUserData.User!.userId, rankParamType = Span }),
        answer => told(answer.rankingInfo ?? new RankingInfo()));

    protected void showRankingTop100(int seasonId) => Ask(RequestPage(seasonId, 0), answer => ShowFromFirstRow(answer.rankingInfo));

    protected void ShowAround(int seasonId, RankingInfo own)
    {
        if (own.ranking == 0)
        {
            ShowNoEntry();
            return;
        }
        imgNoRanking.SetActive(false);
        Ask(RequestPage(seasonId, Math.Max(0, own.rankValue - LIMIT_RANKING_LIST / 2)), answer =>
        {
            ShowFromFirstRow(answer.rankingInfo);
            int row = rankingList.DataSource.FindIndex(static item => item.isOwn);
            if (row >= 0) rankingList.ScrollTo(Math.Min(row + RowsBelowOwn, rankingList.DataSource.Count - 1));
        });
    }

    protected void showRankingFollow(int seasonId) => Ask(
        ObservableSocket.Request(new ReqGetFriendBattleRankingList { season_id = seasonId, is_follower = false, rankParamType = Span }),
        answer => ShowFromFirstRow(answer.rankingInfo.FindAll(static entry => entry.ranking != 0)));

    private static TItem ItemOf(RankingInfo entry)
    {
        int userId = entry.profile?.userId ?? 0;
        return new TItem
        {
            rankingInfo = entry,
            isOwn = ObservableUserData.User.IsMyself(userId),
            isFollow = ObservableUserData.IsFollow(userId),
            isFollower = ObservableUserData.IsFollower(userId),
        };
    }

    private void Ask<TAnswer>(IObservable<TAnswer> request, Action<TAnswer> take) =>
        m_load.Disposable = request.Subscribe(take, _ => ReturnToKeptChoice());

    private IObservable<ResGetBattleRankingList> RequestPage(int seasonId, int offset) => ObservableSocket.Request(
        new ReqGetBattleRankingList { season_id = seasonId, offset = offset, limit = LIMIT_RANKING_LIST, rankParamType = Span });

    private void ShowFromFirstRow(List<RankingInfo> entries)
    {
        rankingList.ScrollView!.StopMovement();
        imgNoRanking.SetActive(false);
        SetRankingData(entries);
        rankingList.ScrollTo(0);
    }

    private void ShowNoEntry()
    {
        imgNoRanking.SetActive(true);
        SetRankingData([]);
        bool mayEnter = ObservableUserData.User!.mostBattleRank > structure.BattleRank.BATTLE_RANK_A;
        txtNoEntry.Text = KyMasterDataText.GetText(mayEnter ? TEXT_ID_MAIN.TX_MAIN_NOT_ENTRY_SEASON_BATTLE : TEXT_ID_MAIN.TX_MAIN_S1_JOIN);
    }
}

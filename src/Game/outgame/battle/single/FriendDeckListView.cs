/*
 * Offers team-mates for a single battle and starts it once two are chosen. After the tables are
 * loaded, Offered yields either the challenge's two fixed bots or the friends' decks from the
 * server, and Offer puts them into the panel. Each tap comes back through CheckFriendDeck, which
 * brings hint, start button and rows into line with the selection. Hero, challenge and deck are
 * read from MainViewArgs, so they must be set before this screen opens.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using structure;
using static Main.CacheData.ObservableMasterData;

namespace Main.Battle.Single;

/// <summary>The choice of two team-mates, after which the challenge begins.</summary>
public sealed class FriendDeckListView : MainContentView
{
    private const int Mates = 2;

    public FriendDeckListPanel panel = null!;
    public SceneObject imgNotEnough = null!;
    public TextLabel m_hint = null!;
    public Button m_start = null!;

    private static MainViewArgs Args => MainViewArgs.Instance;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        Load<KyMasterDataAccount>(), Load<KyMasterDataHero>(), Load<KyMasterDataHeroLevel>(), Load<KyMasterDataHeroChallenge>(),
        Load<KyMasterDataCard>(), Load<KyMasterDataCardExp>(), Load<KyMasterDataCardSkill>(),
        LoadText(TEXT_GROUP_INDEX.HERO), LoadText(TEXT_GROUP_INDEX.SINGLE), LoadText(TEXT_GROUP_INDEX.MAIN))
        .SelectMany(static _ => Offered())
        .ThenShow(Offer);

    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        // The list is asked for anew after a user search, which drops the present selection. If
        // the request fails, the old rows stay.
        if (preview is Community.User.SearchUserView) AskForFriends(favouritesFirst: false).Subscribe(Offer, static _ => { }).BindTo(this);
    }

    public void CheckFriendDeck(int index, bool flg)
    {
        panel.DataSource[index].selected = flg;
        CheckFriendDeck();
    }

    public void CheckFriendDeck()
    {
        // With one mate chosen, 1 is missing: the hint shows it and the start button is off. With
        // two, the hint is empty, the start button is on, and only the chosen rows can still be
        // tapped.
        int missing = Mates - panel.GetSelectedCount();
        m_hint.Text = missing == 0 ? "" : string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_2_PEOPLE_CHOOSE), missing);
        m_start.Interactable = missing == 0;
        foreach (FriendDeckListItem row in panel.DataSource) row.enableToggle = missing != 0;
        panel.UpdateItems();
    }

    protected override void StartStep()
    {
        m_start.OnClickUnique(_ => StartBattle()).BindTo(this);
        base.StartStep();
    }

    private static IObservable<List<FriendDeckListItem>> Offered() =>
        KyMasterDataSingleChallenge.Instance.GetRecordByKey(Args.SingleHeroId, Args.SingleChallengeNo) is
        { support_type: (int)MASTER_SINGLE_ID.SUPPORT_FIXED } challenge
            ? Observable.Return<List<FriendDeckListItem>>([RowOfBot(challenge.support_bot_id_1), RowOfBot(challenge.support_bot_id_2)])
            : AskForFriends(favouritesFirst: true);

    /// <summary>
    /// Fixed bots come already selected, so two of them enable the start button at once.
    /// </summary>
    private static FriendDeckListItem RowOfBot(int botId) => new() { supportBot = true, botId = botId, selected = true };

    private static IObservable<List<FriendDeckListItem>> AskForFriends(bool favouritesFirst) =>
        ObservableSocket.Request(new ReqGetFriendDeck()).Select(answer =>
        {
            answer.deckList.ForEach(UserEx.FailSafeFriendDeck);
            // True sorts before false here, so favourites lead if asked for; otherwise the key is
            // the same for all rows and the cards' total experience decides. Empty card slots
            // count 0, and a friend without a deck comes last.
            return answer.deckList
                .OrderByDescending(deck => favouritesFirst && deck.isFollowFavorite)
                .ThenByDescending(static deck => deck.deckInfo?.ToArrayCards().Sum(static card => card?.exp ?? 0L))
                .Select(static deck => new FriendDeckListItem { frendDeck = deck })
                .ToList();
        });

    private void Offer(List<FriendDeckListItem> rows)
    {
        panel.SetData(rows);
        imgNotEnough.SetActive(rows.Count < Mates);
        CheckFriendDeck();
    }

    private void StartBattle()
    {
        // A bot's row has no lent deck, so an empty FriendDeckInfo takes its place and the list
        // keeps its two entries.
        List<FriendDeckInfo> mates = [.. panel.DataSource.Where(static row => row.selected).Select(static row => row.frendDeck ?? new())];
        int heroId = Args.SingleHeroId, costume = ObservableUserData.Hero.Get(heroId)?.costumeNo ?? 0;
        Manager.SetBlocking(true);
        World.HeroManager.Instance.DestroyCurrentHomeHero();
        KyGameStatus status = KyGameStatus.Instance;
        // The status is filled in completely before the scene change is requested below.
        status.battleRoom = null;
        status.battleMode = KyGameStatus.EBattleMode.Single;
        status.singleGame =
            new KyGameStatus.SingleGame(heroId, costume, Args.SingleChallengeNo, ObservableUserData.BattleDeck(Args.DeckIndex), mates);
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Game, isShowTips: false);
    }
}

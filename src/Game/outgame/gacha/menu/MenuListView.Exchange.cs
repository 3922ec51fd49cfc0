/*
 * Keeps the day's offers for the menu and books card exchanges. The two fetches wait for a
 * subscriber, then store their answers in LineUpItems and DailyExchangeHeroInfo, from which the
 * menu's lists are fed. A card exchange updates the caches first and then marks its card in the
 * line-up. When the server refuses a hero exchange as out of term, both offers are fetched again
 * before the view is updated.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;

namespace Main.Abatar;

// The cards and the hero of the day.
public sealed partial class MenuListView
{
    /// <summary>
    /// Replaced by a new list at each change, never altered in place, so a reference taken earlier
    /// keeps the old state.
    /// </summary>
    public List<(int CardId, bool IsExchanged)> LineUpItems { get; private set; } = [];

    /// <summary>None while there is no such offer, or the server has not told it.</summary>
    public ResGetDailyExchangeHero? DailyExchangeHeroInfo { get; private set; }

    /// <summary>The former cards stay until the answer is there.</summary>
    public IObservable<Unit> ObservableGetDailyExchangeCard() => Observable
        .Defer(static () => ObservableSocket.Request(new ReqGetDailyExchangeCard()))
        .Do(offer => LineUpItems = offer.cardId.ConvertAll(id => (id, offer.exchangedCardId.Contains(id))))
        .AsUnit();

    public IObservable<ResExchangeCard> ObservableRequestExchange(int cardId) =>
        ObservableSocket.Request(new ReqExchangeCard { cardId = cardId }).Do(res =>
        {
            StoreExchange(res);
            LineUpItems = LineUpItems.ConvertAll(item => item.CardId == cardId ? (cardId, true) : item);
        });

    public IObservable<Unit> ObservableGetDailyExchangeHeroIfNeeded() => Observable.Defer(() =>
    {
        // Cleared before asking, so a failed or needless request leaves no hero of an earlier day.
        // The hero list skips selection gachas while this is null.
        DailyExchangeHeroInfo = null;
        // With no selection gacha on sale no request is made, but a value still comes, so those
        // who wait for this step go on.
        return KyMasterDataHeroGacha.GetRecordList().Exists(static gacha => gacha.IsSelection() && gacha.IsOnSale())
            ? ObservableSocket.Request(new ReqGetDailyExchangeHero()).Do(offer => DailyExchangeHeroInfo = offer).AsUnit()
            : Observable.Return(Unit.Default);
    });

    /// <summary>An offer that is over was one of yesterday's: today's are shown then.</summary>
    public override void TellExchangeRefused(Exception error)
    {
        // An error that is no ResultException gives null here, which also differs from the code,
        // and so goes to the base method.
        if ((error as ResultException)?.Result() != packet.Result.ERROR_OUT_OF_TERM)
        {
            base.TellExchangeRefused(error);
            return;
        }
        OutgameDialogManager.Instance.ShowInfomationDialog(
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_INFO), KyMasterDataText.GetText(TEXT_ID_MAIN.TX_GACHA_NEW_DAY), null, null);
        // The view is updated only after both answers; if a fetch fails, the error is dropped and
        // the view is not updated.
        Streams.WhenAll(ObservableGetDailyExchangeCard(), ObservableGetDailyExchangeHeroIfNeeded())
            .Subscribe(_ => UpdateView(), static _ => { })
            .BindTo(this);
    }

    private static void StoreExchange(ResExchangeCard res)
    {
        structure.CardInfo card = res.forUpdate!;
        // Put hands back the former entry. Null means that the player did not have the card, so it
        // is noted and saved as new.
        MainViewArgs.Instance.BeforeExchange = ObservableUserData.Card.Put(card);
        if (MainViewArgs.Instance.BeforeExchange is null)
        {
            ObservableUserData.DeckNewCardIdList.Add(card.cardId);
            KySave.SaveHomeNewCardId(ObservableUserData.DeckNewCardIdList);
        }
        FooterMenu.Instance.SetRedrawFlgViewCard();
        User.battleExp = res.totalBattleExp;
        if (res.ticketInfo is { } tickets) ObservableUserData.Ticket.Put(tickets);
        TakeMedals(res.userMedalInfo);
    }

    /// <summary>Without an answer the heroes' tab is shown all the same.</summary>
    private IObservable<Unit> AskForHeroOfTheDay() => ObservableGetDailyExchangeHeroIfNeeded().Catch(Observable.Return(Unit.Default));
}

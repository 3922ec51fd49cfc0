/*
 * Gets the player a hero, by a draw or by exchange for the hero of the day. PlayHeroGacha checks
 * the payment by currency, and its Play sends one request or the other. OnHeroDrawn and
 * OnHeroExchanged bring the caches up to date and note new heroes in HeroNewList and side rewards
 * in temprewardids. Both end in Reveal, which fills MainViewArgs before it raises the event, so an
 * exchange is revealed just like a draw.
 */
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using structure;
using static Vandrix.MASTER_GACHA_ID;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Abatar;

public abstract partial class BasePlayGachaView
{
    /// <param name="dailyExchangeHeroInfo">what a selection gacha gives in place of a draw</param>
    public void PlayHeroGacha(int gachaId, int pattern, ResGetDailyExchangeHero? dailyExchangeHeroInfo)
    {
        if (KyMasterDataHeroGacha.GetRecordById(gachaId) is not { } gacha) return;
        // A missing gacha or a missing price for the rank ends the call without a message.
        if (KyMasterDataHeroGachaPrice.GetRecord(gachaId, Rank) is not { } price) return;
        void Play()
        {
            // A selection gacha without an offer sends nothing, even after the player has agreed
            // to pay.
            if (!gacha.IsSelection()) _PlayHeroGacha(gachaId, pattern, price.price, userPrint: null);
            else if (dailyExchangeHeroInfo is not null) _PlayHeroExchange(dailyExchangeHeroInfo);
        }

        // The money and ticket checks return silently for a cost below 1, so a price of 0 gets
        // through only with the free currency.
        switch ((MASTER_GACHA_ID)gacha.currency)
        {
            case GACHA_MB_NORMAL: CheckMoney(GACHA_MB_NORMAL, price.price, TX_HOME_GACHA_HERO_CONFIRM_BITMONEY01, Play); break;
            case GACHA_MB_PAID: CheckMoney(GACHA_MB_PAID, price.price, TX_HOME_GACHA_HERO_CONFIRM_BITMONEY00, Play); break;
            case GACHA_MB_HEROTICKET:
                CheckTickets(price.ticket_id, price.price, TX_HOME_GACHA_CONFIRM_TICKET00, TX_HOME_GACHA_NO_TICKET, Play);
                break;
            case GACHA_MB_FREE: Play(); break;
        }
    }

    public void _PlayHeroGacha(int gachaId, int pattern, int cost, byte[]? userPrint) => ObservableSocket
        .Request(new ReqPlayHeroGacha { gachaId = gachaId, pattern = pattern, cost = cost, userPrint = userPrint })
        .HoldTaps()
        .Subscribe(OnHeroDrawn, GachaPayment.TellFailure)
        .BindTo(this);

    public void _PlayHeroExchange(ResGetDailyExchangeHero dailyExchangeHeroInfo) => ObservableSocket
        .Request(new ReqExchangeHero { heroId = dailyExchangeHeroInfo.heroId })
        .HoldTaps()
        .Subscribe(res => OnHeroExchanged(dailyExchangeHeroInfo, res), TellExchangeRefused)
        .BindTo(this);

    /// <summary>
    /// Virtual so that a screen that holds the day's offer can answer its expiry by loading the new
    /// one.
    /// </summary>
    public virtual void TellExchangeRefused(Exception error) => GachaPayment.TellFailure(error);

    private static void StoreGoods(TicketInfo? tickets, UserMedalInfo? medals, int? heroId)
    {
        if (tickets is not null) ObservableUserData.Ticket.Put(tickets);
        if (medals is null) return;
        ObservableUserData.AddUserMedal(medals);
        // One reward however large the stock is, unlike TakeMedals, which notes one for each added
        // medal. Without a hero id the medal type takes its place.
        temprewardids.Add(KyMasterDataUtility.GetHeroGachaMedalRewardId(heroId ?? medals.medalType));
    }

    private void OnHeroDrawn(ResPlayHeroGacha res)
    {
        // Must run before the heroes are stored below: afterwards each drawn costume would be
        // found in the cache and count as a duplicate. For the same reason, a costume drawn twice
        // in one answer is noted as new both times.
        foreach (HeroInfo drawn in res.forEffect)
        {
            if (ObservableUserData.Hero.Get(drawn.heroId)?.costumeList.Contains(drawn.costumeNo) == true)
                temprewardids.Add(KyMasterDataUtility.REWARD_ID_DUPLICATION_HERO_VARIATION);
            else ObservableUserData.HeroNewList.Add([drawn.heroId, drawn.costumeNo]);
        }
        foreach (HeroInfo hero in res.hero) ObservableUserData.Hero.Put(hero);
        User.battleExp = res.totalBattleExp;
        User.moneyCharge = res.moneyCharge;
        User.moneyFree = res.moneyFree;
        User.ticketHeroGacha = res.ticketHeroGacha;
        StoreGoods(res.ticketInfo, res.userMedalInfo, res.hero.FirstOrDefault()?.heroId);
        if (res.gachaInfo is { } played) ObservableUserData.HeroGacha.Put(played);
        Reveal(res);
    }

    private void OnHeroExchanged(ResGetDailyExchangeHero offer, ResExchangeHero res)
    {
        // The result view reads costume 0 in HeroNewList as a new hero, any other number as a new
        // variation.
        const int PlainCostume = 0;
        ObservableUserData.HeroNewList.Add([offer.heroId, PlainCostume]);
        // Changes the object that was passed in. The row passes the menu's own offer, so from here
        // on its gacha counts as closed.
        offer.isPossessed = true;
        // The answer is not used for the hero itself, so the entry is made here. A hero already in
        // the cache keeps the other costumes.
        HeroInfo hero = ObservableUserData.Hero.Get(offer.heroId) ?? new HeroInfo { heroId = offer.heroId };
        if (!hero.costumeList.Contains(PlainCostume)) hero.costumeList.Add(PlainCostume);
        ObservableUserData.Hero.Put(hero);
        StoreGoods(res.ticketInfo, res.userMedalInfo, offer.heroId);
        Reveal(new ResPlayHeroGacha { forEffect = { new HeroInfo { heroId = offer.heroId, costumeNo = PlainCostume } } });
    }

    private void Reveal(ResPlayHeroGacha res)
    {
        MainViewArgs args = MainViewArgs.Instance;
        args.ResPlayHeroGacha = res;
        // The last hero drawn is the one introduced. An empty result leaves the former ids in
        // place.
        if (res.forEffect is [.., var last]) (args.ConfirmHeroId, args.ConfirmpVariationNo) = (last.heroId, last.costumeNo);
        onResPlayHeroGacha.Raise();
    }
}

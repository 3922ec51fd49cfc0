/*
 * Puts a costume from the season shop on the home stage in place of the player's hero and offers
 * the exchange. Show keeps the product, BeforeDisplay loads what is needed and fills in the offer,
 * and BringCostume swaps the hero while a transition covers the screen. OnBackButton goes the
 * other way: it covers the screen again and brings back the player's own hero and camera. Two
 * flags hold back leaving while a hero loads or a departure is under way. TicketNum has to be set
 * before the view is shown, as ShowOffer reads it.
 */
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Util;
using Main.World;
using message;
using static Main.CacheData.ObservableMasterData;

namespace Main.Battle.SeasonShop;

/// <summary>Shows a costume of the season shop on the home's stage, and exchanges season tickets for it.</summary>
public sealed class SeasonShopExchangeHeroView : MainContentView
{
    public const string CAMERA_GACHA_TO_MEDAL = "ch_cam_anim_menu_gacha_to_medal00";
    public const string CAMERA_GACHA_TO_HOME = "ch_cam_anim_menu_default_to_gacha00";
    /// <summary>
    /// Time between the end of the model's load and the lifting of the cover.
    /// </summary>
    private const float SecondsToSettle = 0.5f;

    public TextLabel txtHeroName = null!, txtHeroVariationName = null!, txtTicketNum = null!, txtExchangeRate = null!;
    public Image heroTypeIcon = null!;
    public Button btnExchange = null!, btnReturn = null!;
    public SceneObject exchangeButtonDisableObject = null!;
    public float transitionDuration = 0.6f;
    /// <summary>
    /// Assigning a new load ends the one before, so an older icon cannot arrive late.
    /// </summary>
    private readonly SerialDisposable m_iconLoad = new();
    private KyMasterDataSeasonShopRecord seasonShopRecord = null!;
    private KyMasterDataRewardRecord rewardRecord = null!;
    private bool m_isLoadingHero, m_isClosing;

    /// <summary>Gets the product's id.</summary>
    public Action<int, ResExchangeSeasonShopProduct>? OnExchangeHero { get; set; }

    /// <summary>What the player has.</summary>
    public int TicketNum { get; set; }

    private static HomeUtil Home => MainControl.Instance.HomeUtil;

    public void Show(KyMasterDataSeasonShopRecord product, KyMasterDataRewardRecord costume)
    {
        (seasonShopRecord, rewardRecord) = (product, costume);
        // Comes after the fields are set, because BeforeDisplay reads both.
        Show();
    }

    /// <summary>
    /// ShowOffer needs the tables and texts, and BringOwnHero later reads the player's heroes. The
    /// camera animation is fetched here too, so that it is ready when BringCostume blends to it.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataHero>(),
            Load<KyMasterDataHeroVariation>(),
            LoadText(TEXT_GROUP_INDEX.MAIN),
            LoadText(TEXT_GROUP_INDEX.HERO),
            ObservableUserData.GetHero(true),
            Home.MainCameraAnimationLoadAsObservable(CAMERA_GACHA_TO_MEDAL, false))
        .Do(_ => ShowOffer())
        .SelectMany(_ => BringCostume());

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        // Refuses to leave while a hero loads or the view is closing already. If the view cannot
        // stay, it goes on all the same, and AwaitHero lets the running load end first.
        if (CanStay(preview) && (m_isLoadingHero || m_isClosing)) return Observable.Return(false);
        m_isClosing = true;
        // The cover must be complete before the hero is swapped, or the player would see the
        // change. Finally resets the flag after a failure or a cancelled departure too.
        return AwaitHero().SelectMany(_ => Cover()).SelectMany(_ => BringOwnHero()).Finally(() => m_isClosing = false);
    }

    /// <summary>
    /// The flag goes up at the call but comes down only in Finally, so the returned sequence must
    /// be subscribed to; if it were dropped, AwaitHero would wait without end.
    /// </summary>
    public IObservable<bool> LoadHeroModelAsObservable(int heroId, int variationNo)
    {
        m_isLoadingHero = true;
        btnReturn.Interactable = false;
        return HeroManager.Instance.ChangeCurrentHomeHero(heroId, variationNo, false, true).Select(static _ => true).Finally(() =>
        {
            m_isLoadingHero = false;
            // The button may have been destroyed with the view by the time the load ends.
            if (btnReturn != null) btnReturn.Interactable = true;
        });
    }

    /// <summary>
    /// A costume is taken once, so the number is fixed at 1. The owner gets the answer before the
    /// player reads that it is done; Back follows after that.
    /// </summary>
    public void ExchangeHero(int productId) => SeasonShopExchange.Ask(
        this,
        new ReqExchangeSeasonShopProduct { productId = productId, exchangeNum = 1 },
        rewardRecord.Name(),
        answer => OnExchangeHero?.Invoke(productId, answer),
        Back);

    protected override void CreationStep()
    {
        base.CreationStep();
        btnExchange.OnClickUniqueAsObservable().Subscribe(_ => ExchangeHero(seasonShopRecord.product_id)).BindTo(this);
        btnReturn.OnClickUniqueAsObservable().Subscribe(_ => Back()).BindTo(this);
        BtnBack2BtnOther = true;
    }

    protected override void DestructionStep() => m_iconLoad.Dispose();

    /// <summary>
    /// Looks at the flag once a frame and yields a single value, so the steps chained to it run
    /// once.
    /// </summary>
    private IObservable<Unit> AwaitHero() =>
        m_isLoadingHero ? Streams.EveryFrame.Where(_ => !m_isLoadingHero).Take(1).AsUnit() : Observable.Return(Unit.Default);

    private IObservable<Unit> Cover() => HomeTransitionEffect.Instance.ShowAndWaitEffect(transitionDuration, null, true);

    private void ShowOffer()
    {
        KyMasterDataHeroRecord heroRecord = KyMasterDataHero.GetById(rewardRecord.hero_id)!;
        txtHeroName.Text = heroRecord.Name;
        txtHeroVariationName.Text = heroRecord.VariationName(rewardRecord.hero_variation_id);
        m_iconLoad.Disposable = heroTypeIcon.ShowLoaded(heroRecord.UiIcon());
        txtTicketNum.Text = $"{TicketNum:N0}";
        txtExchangeRate.Text = $"{seasonShopRecord.exchange_rate}";
        // Having exactly the price is enough: at a rate of 300, 300 tickets allow the exchange and
        // 299 do not.
        btnExchange.Interactable = TicketNum >= seasonShopRecord.exchange_rate;
        exchangeButtonDisableObject.SetActive(!btnExchange.Interactable);
    }

    /// <summary>When the costume cannot be had, the shop comes back into view.</summary>
    private IObservable<bool> BringCostume() => Cover()
        .SelectMany(_ => LoadHeroModelAsObservable(rewardRecord.hero_id, rewardRecord.hero_variation_id))
        .SelectMany(static _ => Streams.Timer(SecondsToSettle))
        .Select(_ =>
        {
            // The camera is set moving before the cover is lifted, so the player does not see it
            // leave its old place.
            Home.MainCameraAnimationLoadAndBlend(CAMERA_GACHA_TO_MEDAL);
            Home.TrgSelected();
            HomeTransitionEffect.Instance.HideEffect(transitionDuration);
            return true;
        })
        .Catch((Exception _) => BringOwnHero().Select(static _ => false));

    /// <summary>Also a hero that cannot be loaded lets the player leave.</summary>
    private IObservable<bool> BringOwnHero()
    {
        int heroId = ObservableUserData.User!.mainHeroId;
        // The Catch stands before the last Select, so a failure of the model or the camera still
        // lifts the cover. Placed after it, the screen would stay covered.
        return LoadHeroModelAsObservable(heroId, ObservableUserData.Hero.Get(heroId)?.costumeNo ?? 0)
            .SelectMany(static _ => Home.MainCameraAnimationLoadAsObservable(CAMERA_GACHA_TO_HOME, false))
            .Catch(Observable.Return(Unit.Default))
            .Select(_ =>
            {
                HeroManager.Instance.currentHomeHero.SetAdjustPositionInCustomView(false);
                Home.MainCameraAnimationBlend(CAMERA_GACHA_TO_HOME);
                HomeTransitionEffect.Instance.HideEffect(transitionDuration);
                return true;
            });
    }
}

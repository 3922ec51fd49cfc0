/*
 * Lets the player switch between the card gachas and the hero gachas, with balances and tickets on
 * show. BeforeDisplay loads master and user data through ObservableLoadGachaData, then UpdateView
 * redraws the screen from isCardGachaView, the flag that both tab buttons set through ShowTab. On
 * a return, BeforeDisplayOnBack reloads in the background and sets fromBackButton, which lets
 * ObservableLoadGachaData skip its own load. Rewards waiting in temprewardids are shown on either
 * path.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.Abatar.HeroGacha;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;

namespace Main.Abatar;

/// <summary>The menu of draws: a tab each for cards and heroes, what the player can pay with, and the way to the shop.</summary>
public sealed partial class MenuListView : BasePlayGachaView
{
    public TextLabel txtMoneyCharge = null!, txtMoneyFree = null!, txtHeroTicketNum = null!;
    public Button btnCardGacha = null!, btnHeroGacha = null!, btnShopView = null!;
    public UiEvent shopView = new();
    public SceneObject imgSelectedCard = null!, imgSelectedHero = null!, imgCardGachaBadge = null!, imgHeroGachaBadge = null!;
    public CardGacha.GachaList cardGachaList = null!;
    public TicketList cardTicketList = null!;
    public HeroGacha.GachaList heroGachaList = null!;
    public TicketList ticketList = null!;
    public MainContentView viewShop = null!;

    private bool isCardGachaView = true, isShowShopView, fromBackButton;
    /// <summary>
    /// Filled by each full load in ObservableLoadGachaData; a skipped load leaves the list of the
    /// last full one.
    /// </summary>
    private List<KyMasterDataCardGachaRecord> availableCardGachaList = [];

    public bool IsCardGachaView { set => isCardGachaView = value; }

    /// <summary>The shop opens as soon as this screen has come in.</summary>
    public bool IsShowShopView { set => isShowShopView = value; }

    /// <summary>The player looks at a card of the exchange, and will find the screen as it was.</summary>
    public bool LeftToChildView { get; set; }

    /// <summary>
    /// Deferred, so SetDirty and the loads run at each subscription and not when the method is
    /// called.
    /// </summary>
    public static IObservable<Unit> LoadData() => Observable.Defer(static () =>
    {
        YbAssetBundleLoaderEx.Instance.SetDirty(refreshManifest: false);
        return Streams.WhenAll(
            Load<KyMasterDataCard>(), Load<KyMasterDataCardExp>(), Load<KyMasterDataCardSkill>(),
            Load<KyMasterDataCardGacha>(), Load<KyMasterDataCardGachaPrice>(), Load<KyMasterDataCardGachaTable>(),
            Load<KyMasterDataHeroGacha>(), Load<KyMasterDataHeroGachaPrice>(), Load<KyMasterDataHeroGachaTable>(),
            Load<KyMasterDataHero>(), Load<KyMasterDataHeroVariation>(), Load<KyMasterDataTicket>(), Load<KyMasterDataReward>(),
            LoadText(TEXT_GROUP_INDEX.GACHATEXT), LoadText(TEXT_GROUP_INDEX.GACHA), LoadText(TEXT_GROUP_INDEX.REWARD),
            LoadText(TEXT_GROUP_INDEX.MAIN), LoadText(TEXT_GROUP_INDEX.HERO), LoadText(TEXT_GROUP_INDEX.CARD),
            ObservableUserData.GetTicket(useCache: true),
            ObservableUserData.GetCard(useCache: true),
            ObservableUserData.GetCardGacha(useCache: true),
            ObservableUserData.GetHeroGacha(useCache: true),
            ObservableUserData.GetUserMedal(useCache: true),
            Load<KyMasterDataPromotionalPopup>()).AsUnit();
    });

    /// <summary>
    /// On the hero tab the daily hero is awaited first, because UpdateView hands
    /// DailyExchangeHeroInfo to the hero list. The card tab goes straight on.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => ObservableLoadGachaData()
        .SelectMany(_ => isCardGachaView ? Observable.Return(Unit.Default) : AskForHeroOfTheDay())
        .ThenShow(_ =>
        {
            ShowPendingRewards();
            UpdateView();
        });

    /// <summary>
    /// Nothing waits for this load: the rewards come up right away, and the view is redrawn when
    /// the data is there. A failed load is swallowed and leaves the screen as it stands.
    /// </summary>
    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        fromBackButton = true;
        LeftToChildView = false;
        LoadData().Subscribe(_ => UpdateView(), static _ => { }).BindTo(this);
        ShowPendingRewards();
    }

    public override void OnActive(bool active)
    {
        if (!active) DelGachaBadge();
    }

    public IObservable<Unit> ObservableLoadGachaData() => Observable.Defer(() =>
    {
        // Either flag skips one load only. Both are cleared here, so the next call goes to the
        // server again unless a flag has been set anew.
        if (fromBackButton || LeftToChildView)
        {
            fromBackButton = LeftToChildView = false;
            return Observable.Return(Unit.Default);
        }
        // The gacha table can be read only once the loads are done, hence the chaining. The
        // exchange card is requested only if an enabled gacha has the selection type; a null list
        // counts as empty.
        return Streams.WhenAll(LoadWithPromotion(), ObservableSocket.Request(new ReqGetServerStatus()).AsUnit()).SelectMany(_ =>
        {
            availableCardGachaList = KyMasterDataCardGacha.GetEnableRecordList() ?? [];
            bool hasExchange = availableCardGachaList.Exists(static gacha => gacha.type == (int)MASTER_GACHA_ID.GACHA_TYPE_SELECTION);
            return hasExchange ? ObservableGetDailyExchangeCard() : Observable.Return(Unit.Default);
        });
    });

    public void UpdateView()
    {
        txtMoneyCharge.Text = $"{User.moneyCharge:N0}";
        txtMoneyFree.Text = $"{User.moneyFree:N0}";
        txtHeroTicketNum.Text = $"{User.ticketHeroGacha:N0}";
        // The button of the open tab is disabled, so a tap can only lead to the other tab.
        btnCardGacha.Interactable = !isCardGachaView;
        btnHeroGacha.Interactable = isCardGachaView;
        // Only the list about to be seen gets data. The hidden one is filled when its tab is
        // chosen, since ShowTab comes back here.
        if (isCardGachaView) cardGachaList.SetData();
        else heroGachaList.SetData(DailyExchangeHeroInfo);
        UpdateTicketDisplay();
        cardGachaList.ScrollRect!.SceneObject.SetActive(isCardGachaView);
        imgSelectedCard.SetActive(isCardGachaView);
        heroGachaList.ScrollRect!.SceneObject.SetActive(!isCardGachaView);
        imgSelectedHero.SetActive(!isCardGachaView);
        SetGachaBadge();
    }

    public void UpdateTicketDisplay()
    {
        // SetData returns true when there is nothing to list, so the negated result hides an empty
        // panel and shows a filled one.
        cardTicketList.SceneObject.SetActive(!cardTicketList.SetData(isHeroTicket: false));
        ticketList.SceneObject.SetActive(!ticketList.SetData(isHeroTicket: true));
    }

    public void OpenShopView() => shopView.Raise();

    /// <param name="isType1">the first of the gacha's two buttons</param>
    public void PlayCardGacha(int gachaId, int pattern, bool isType1)
    {
        // Without a price record for this gacha at the player's Rank nothing is sent. Number of
        // draws and cost come from the same button of that record, so the two always match.
        if (KyMasterDataCardGachaPrice.GetRecord(gachaId, Rank) is not { } price) return;
        PlayCardGacha(new ReqPlayCardGacha
        {
            gachaId = gachaId,
            pattern = pattern,
            playNum = isType1 ? price.button1_count : price.button2_count,
            cost = isType1 ? price.button1_price : price.button2_price,
        });
    }

    protected override void StartStep()
    {
        base.StartStep();
        btnCardGacha.OnClickUnique(_ => ShowTab(isCardTab: true)).BindTo(this);
        // The tab changes only after the daily hero has been asked for, because ShowTab redraws
        // the hero list at once.
        btnHeroGacha.OnClickUniqueAsObservable()
            .SelectMany(_ => AskForHeroOfTheDay())
            .Subscribe(_ => ShowTab(isCardTab: false))
            .BindTo(this);
        btnShopView.OnClickUnique(_ => OpenShopView()).BindTo(this);
        // The flag is dropped before the shop is shown, so one setting of IsShowShopView opens the
        // shop once and not at each later completion.
        OnViewComplate.Add(() =>
        {
            if (!isShowShopView) return;
            isShowShopView = false;
            viewShop.Show();
        });
        OnViewBack.Add(() =>
        {
            // Drops the flag if no load has used it up, so that it can't make a later display skip
            // its load.
            fromBackButton = false;
            Scenes.UnloadUnusedAssets();
        });
        imgCardGachaBadge.SetActive(false);
        imgHeroGachaBadge.SetActive(false);
    }

    /// <summary>The promotion is chosen when its table is there.</summary>
    private static IObservable<Unit> LoadWithPromotion() => !PromotionalPopUpControl.Default.CanShowView()
        ? LoadData()
        : LoadData().Zip(ObservableSocket.Request(new ReqGetPromotionalPopup()), static (_, offers) => offers)
            .Do(PromotionalPopUpControl.Default.ShowViewIfNeeded)
            .AsUnit();

    private static void ShowPendingRewards()
    {
        // The ids are copied into the dialog's item before the shared list is cleared, so a second
        // call finds it empty and shows nothing twice.
        if (temprewardids.Count == 0) return;
        WindowsManager.Instance.Show<SimpleRewardGet, SimpleRewardGet.Item>(SimpleRewardGet.Item.Create([.. temprewardids], groupBy: true));
        temprewardids.Clear();
    }

    private void ShowTab(bool isCardTab)
    {
        Scenes.UnloadUnusedAssets();
        // Must be set before UpdateView, which derives buttons, lists and markers from it.
        isCardGachaView = isCardTab;
        UpdateView();
    }
}

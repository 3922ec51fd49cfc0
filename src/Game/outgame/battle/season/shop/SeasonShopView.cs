/*
 * Fetches the season shop's products when the screen opens, keeps those the player can still get,
 * and lists them under headings and a filter. BeforeDisplay loads the tables first, then
 * ShowProducts turns the server's answer into shopItemList, the unfiltered list from which
 * UpdateProductList makes each filtered view. The hero view and the product window both report an
 * exchange to OnExchangeProduct, which updates the cached user data, lowers the ticket count and
 * redraws under the filter last used. Setup has to run before the answer arrives, because
 * SetTicketNum passes the count on to both of them.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Sns;
using Main.Windows;
using message;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Battle.SeasonShop;

/// <summary>The shop for season tickets: icons, costumes and other rewards, in sections and under a filter.</summary>
public sealed class SeasonShopView : MainContentView
{
    /// <summary>In the order of <see cref="FilterType"/>.</summary>
    private static readonly TEXT_ID_MAIN[] s_filterNames =
        [TX_SEASONSHOP_FILTER_ALL, TX_SEASONSHOP_FILTER_ICON, TX_SEASONSHOP_FILTER_COSTUME, TX_SEASONSHOP_FILTER_OTHER];

    public SeasonShopList shopList = null!;
    public DropDown filterDropdown = null!;

    /// <summary>Its parent is shown while the list is empty.</summary>
    public TextLabel txtEmptyList = null!;
    public TextLabel? txtTicketNum;
    public Button btnBanner = null!;
    public SeasonShopExchangeHeroView seasonShopHeroView = null!;
    public BannerImage[] bannerImageList = [];
    public float BannerTitleHeight, BannerTitleSpacing;
    private SeasonShopProductExchangeWindow? seasonShopProductWindow;
    /// <summary>
    /// Holds products only. Headings go into the filtered copies, so code that searches this list
    /// can rely on seasonShopRecord being set.
    /// </summary>
    private List<SeasonShopItem> shopItemList = [];
    private int ticketNum;
    private FilterType filterType;

    /// <summary>
    /// The values serve as indexes into s_filterNames and as option numbers of the dropdown, so a
    /// new member needs its text at the same position.
    /// </summary>
    public enum FilterType { All, Icon, Costume, Other }

    /// <summary>
    /// A missing row counts as closed too, since the pattern needs a record whose param1 is not 0.
    /// </summary>
    private static bool IsOpen => KyMasterDataAll.GetById(vdx_Param_All_ID.SEASONSHOP_ENABLE) is { param1: not 0 };

    /// <summary>
    /// The request waits for the tables and texts because ItemOf looks every offer up in them.
    /// While the shop is closed the result is false and no request is sent.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => RewardData
        .LoadWith(Load<KyMasterDataSeasonShop>(), Load<KyMasterDataAll>(), LoadText(TEXT_GROUP_INDEX.REWARD))
        .SelectMany(_ => IsOpen ? RequestProducts() : Observable.Return(false));

    public void UpdateProductList(FilterType type, List<SeasonShopItem> products)
    {
        filterType = type;
        // FindAll makes a new list, so the headings inserted below do not end up in the list
        // passed in.
        List<SeasonShopItem> list = products.FindAll(product => type == FilterType.All || SectionOf(product) == type);
        InsertBannerItem(list, FilterType.Icon);
        InsertBannerItem(list, FilterType.Costume);
        InsertBannerItem(list, FilterType.Other);
        shopList.SetData(list);
        // A heading is inserted only where its section has a product, so a count of 0 still means
        // that no product passed the filter.
        txtEmptyList.Transform.Parent!.SceneObject.SetActive(list.Count == 0);
        txtEmptyList.Text = type switch
        {
            FilterType.Costume => GetText(TX_SEASONSHOP_NONE_OF_EXCHANGEABLE_COSTUME),
            FilterType.Icon => GetText(TX_SEASONSHOP_NONE_OF_EXCHANGEABLE_ICON),
            _ => "",
        };
        if (txtTicketNum != null) txtTicketNum.Text = $"{ticketNum:N0}";
        // Any leftover scroll movement is stopped first, or it could carry the list away from the
        // top, which is position 1.
        shopList.ScrollRect!.StopMovement();
        shopList.ScrollRect.VerticalNormalizedPosition = 1;
    }

    public void OnExchangeProduct(int productId, int num, ResExchangeSeasonShopProduct res)
    {
        // An id that is not in the list ends the call before any reward or ticket is booked.
        if (shopItemList.Find(product => product.seasonShopRecord.product_id == productId) is not { } exchanged) return;
        res.rewardOverwrite.UpdateCache();
        if (exchanged.rewardRecord.Type == MASTER_REWARD_ID.TYPE_EXP) ObservableUserData.User!.battleExp = res.user!.battleExp;
        if (exchanged.rewardRecord.Type == MASTER_REWARD_ID.TYPE_CARD) FooterMenu.Instance.SetRedrawFlgViewCard();
        MainControl.Instance.PlayerInfo().UpdateView();
        // The new count is worked out here from the old one: with 50 tickets, 3 pieces at a rate
        // of 10 leave 20.
        SetTicketNum(ticketNum - num * exchanged.seasonShopRecord.exchange_rate);
        // What can be had only once leaves the list now, just as ItemOf would drop it when the
        // shop is next loaded.
        if (!exchanged.seasonShopRecord.IsRepeatable) RemoveExchangedProduct(productId);
        UpdateProductList(filterType, shopItemList);
    }

    protected override void StartStep()
    {
        base.StartStep();
        btnBanner.OnClickUniqueAsObservable().Subscribe(static _ => OpenPage()).BindTo(this);
        filterDropdown.ValueChanged.Add(option =>
        {
            UpdateProductList((FilterType)option, shopItemList);
            filterDropdown.SetScrollPosition();
        });
    }

    private static void OpenPage()
    {
        string address = GetText(TX_SEASONSHOP_BANNER_URL);
        // Without the placeholder in the text, a tap on the banner does nothing.
        if (address.Contains("{WEBVIEW_URL}", StringComparison.Ordinal)) MainControl.Instance.SimpleHtmlWindow.OpenBannerView(address);
    }

    /// <summary>A heading belongs to none.</summary>
    private static FilterType? SectionOf(SeasonShopItem item) => item.type == SeasonShopItem.ItemType.Banner
        ? null
        : item.rewardRecord.Type switch
        {
            MASTER_REWARD_ID.TYPE_ICON => FilterType.Icon,
            MASTER_REWARD_ID.TYPE_HERO => FilterType.Costume,
            _ => FilterType.Other,
        };

    private IObservable<bool> RequestProducts()
    {
        Setup();
        return ObservableSocket.Request(new ReqGetSeasonShopProductList()).Do(ShowProducts).Select(static _ => true);
    }

    private void Setup()
    {
        // The callbacks are assigned, not added, so opening the shop again replaces them. An
        // exchange in the hero view counts as one piece.
        seasonShopHeroView.OnExchangeHero = (productId, answer) => OnExchangeProduct(productId, 1, answer);
        seasonShopProductWindow = WindowsManager.Instance.Get<SeasonShopProductExchangeWindow>();
        if (seasonShopProductWindow != null) seasonShopProductWindow.OnExchangeProduct = OnExchangeProduct;
    }

    private void ShowProducts(ResGetSeasonShopProductList answer)
    {
        // ItemOf gives null for an offer that is not to be shown, and OfType drops the nulls.
        shopItemList = [.. answer.seasonShopProduct.Select(ItemOf).OfType<SeasonShopItem>()];
        SetTicketNum(answer.seasonTicketNum);
        // This runs at each opening, so the old options must go before the names are added again.
        filterDropdown.Options.Clear();
        foreach (TEXT_ID_MAIN name in s_filterNames) filterDropdown.Options.Add((GetText(name), null));
        filterDropdown.Value = (int)FilterType.All;
        filterDropdown.RefreshShownValue();
        UpdateProductList(FilterType.All, shopItemList);
    }

    /// <returns>none for what the tables lack, and for what the player has had and can have only once</returns>
    private SeasonShopItem? ItemOf(structure.SeasonShopProduct offer)
    {
        if (KyMasterDataSeasonShop.GetRecordById(offer.productId) is not { } product) return null;
        if (KyMasterDataReward.GetRecordById(product.reward_id) is not { } reward) return null;
        // A count of 1 hides a product that is not repeatable, while a repeatable one stays
        // whatever its count.
        if (!product.IsRepeatable && offer.itemCount >= 1) return null;
        return new SeasonShopItem
        {
            type = SeasonShopItem.ItemType.Product,
            seasonShopRecord = product,
            rewardRecord = reward,
            itemCount = offer.itemCount,
            seasonShopHeroView = seasonShopHeroView,
        };
    }

    private void RemoveExchangedProduct(int productId) =>
        shopItemList.RemoveAll(product => product.seasonShopRecord.product_id == productId);

    private void SetTicketNum(int tickets)
    {
        // The count is kept here, in the hero view and in the window. Change it only through this
        // method, or the three drift apart.
        ticketNum = seasonShopHeroView.TicketNum = tickets;
        if (seasonShopProductWindow != null) seasonShopProductWindow.TicketNum = tickets;
    }

    private void InsertBannerItem(List<SeasonShopItem> list, FilterType section)
    {
        // Headings inserted earlier have no section, so the search finds only products. The index
        // is -1 if the filter has left none of this section.
        int first = list.FindIndex(item => SectionOf(item) == section);
        if (first < 0 || Array.Find(bannerImageList, banner => banner.type == section) is not { } picture) return;
        list.Insert(first, new SeasonShopItem
        {
            type = SeasonShopItem.ItemType.Banner,
            bannerImagePath = picture.path,
            bannerTitleText = GetText(s_filterNames[(int)section]),
            bannerHeight = BannerTitleHeight + BannerTitleSpacing + picture.bannerRootHeight,
        });
    }

    /// <summary>The picture of a section's heading.</summary>
    [TemplateRecord]
    public sealed class BannerImage
    {
        public FilterType type;
        public string path = "";
        public float bannerRootHeight;
    }
}

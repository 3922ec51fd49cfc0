/*
 * Shows the pages of urlInfo, where a page's number is its index and leads to its address, icon
 * and title. The opening methods fill the placeholders of a slot's address or put a given address
 * into the slot, and all of them end in OpenAs, which sets the heading and loads the page. What
 * the page sends back is either a link to a player's card, for which the window makes way, or an
 * address for the browser.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Community;
using static Main.Windows.FollowWindow.OpenContext.Type;

namespace Main.Windows;

/// <summary>The game's own pages, by their numbers, in a window with a title.</summary>
public sealed class SimpleHtmlWindow : HtmlWindow
{
    /// <summary>
    /// Positions in urlInfo, so the array needs at least 17 entries, in this order, for each number
    /// to find its page.
    /// </summary>
    public const int HERO_ILLUSTRATION_INDEX = 0, TERM_OF_SERVICE_INDEX = 6, CUSTOMER_VIEW = 8, CARD_GACHA_INDEX = 11;
    public const int HERO_GACHA_INDEX = 12, PURCHASE_INDEX = 13, CARD_LIST_INDEX = 14, SIMPLE_BANNER_INDEX = 15, TAKEOVER_INDEX = 16;

    /// <summary>A page leads to a player's card by this and the player's id.</summary>
    private const string UserCardLink = "ShowUserProfile?userid=";

    public Image imgIcon = null!;
    public TextLabel txtTitle = null!;
    public UrlInfo[] urlInfo = [];

    public void Open(int idx)
    {
        string url = urlInfo[idx].url;
        // Only the local text is changed; the slot keeps the placeholder for the next hero.
        if (url.Contains("{HERO_NAME}", StringComparison.Ordinal)
            && KyMasterDataHero.GetById(MainViewArgs.Instance.ConfirmHeroId) is { } hero)
            url = url.Replace("{HERO_NAME}", hero.file, StringComparison.Ordinal);
        OpenAs(idx, url);
    }

    public void OpenCardGachaView(int gachaId, int pattern) => OpenGacha(CARD_GACHA_INDEX, gachaId, pattern);
    public void OpenHeroGachaView(int gachaId, int pattern) => OpenGacha(HERO_GACHA_INDEX, gachaId, pattern);
    public void OpenCardGachaInfoView(string url) => OpenOnce(CARD_GACHA_INDEX, url);
    public void OpenHeroGachaInfoView(string url) => OpenOnce(HERO_GACHA_INDEX, url);
    public void OpenCustomerView(string url) => StoreAndOpen(CUSTOMER_VIEW, url);
    public void OpenTakeoverView(string url) => StoreAndOpen(TAKEOVER_INDEX, url);
    public void OpenHeroIllustrationView(string url) => StoreAndOpen(HERO_ILLUSTRATION_INDEX, url);
    public void OpenHeroPurchaseView(string url) => StoreAndOpen(PURCHASE_INDEX, url);
    public void OpenBannerView(string url) => StoreAndOpen(SIMPLE_BANNER_INDEX, url);

    protected override void FromJavaScript(string aMsg)
    {
        // "ShowUserProfile?userid=12" leads to player 12; if the rest is no number or the card
        // cannot be opened, the message is dropped.
        if (!aMsg.StartsWith(UserCardLink, StringComparison.Ordinal)) WebView.OpenInBrowser(KyGameStatus.FillInWebViewUrl(aMsg));
        else if (int.TryParse(aMsg[UserCardLink.Length..], out int userId) && UserCard.CanOpen(userId)) LeaveForCard(userId);
    }

    /// <summary>The terms are read before the tables are there.</summary>
    private static string TitleOf(UrlInfo slot)
    {
        // A name that TEXT_ID_COMMON does not have makes Enum.Parse throw.
        var id = slot.titleIndex.Length == 0 ? TEXT_ID_COMMON.TX_COMMON_WEBVIEW_NOTICE : Enum.Parse<TEXT_ID_COMMON>(slot.titleIndex);
        return id == TEXT_ID_COMMON.TX_COMMON_WEBVIEW_USE_RULE
            ? SystemTextMaster.GetText(SystemTextMaster.SystemTextId.TX_USE_RULE)
            : KyTextSetter.GetText(TEXT_GROUP_INDEX.COMMON, (int)id);
    }

    private void LeaveForCard(int userId)
    {
        var card = new FollowWindow.OpenContext { type = ObservableUserData.IsFollow(userId) ? RemoveFollow : Follow };
        // The window closes only once the answer is there; a failed request leaves the page open.
        UserCard.Ask(userId, isLatest: false, card).Subscribe(_ =>
        {
            UserCard.Show(card, static _ => { });
            Close();
        }, static _ => { }).BindTo(this);
    }

    private void StoreAndOpen(int idx, string url)
    {
        urlInfo[idx].url = url;
        Open(idx);
    }

    /// <summary>
    /// OpenGacha needs the placeholders of the slot's own address later, so that address is put
    /// back. This can happen at once, because Open has read the slot by then.
    /// </summary>
    private void OpenOnce(int idx, string url)
    {
        string own = urlInfo[idx].url;
        StoreAndOpen(idx, url);
        urlInfo[idx].url = own;
    }

    private void OpenGacha(int idx, int gachaId, int pattern) => OpenAs(idx, urlInfo[idx].url
        .Replace("{GACHA_ID}", $"{gachaId}", StringComparison.Ordinal)
        .Replace("{PATTERN}", $"{pattern}", StringComparison.Ordinal));

    private void OpenAs(int idx, string url)
    {
        txtTitle.Text = TitleOf(urlInfo[idx]);
        imgIcon.Sprite = urlInfo[idx].headerIcon;
        Open(KyGameStatus.FillInWebViewUrl(url), isClickToActivateBrowser: false);
    }

    /// <summary>One numbered page.</summary>
    [TemplateRecord]
    public sealed class UrlInfo
    {
        public string url = "";
        public Sprite? headerIcon;

        /// <summary>The name of a common text; "" for "Notice".</summary>
        public string titleIndex = "";
    }
}

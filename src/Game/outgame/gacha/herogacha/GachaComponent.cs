/*
 * Shows one hero gacha as a row and turns its taps into actions. SetData looks up the gacha, its
 * pattern and the price for the player's rank, paints banner, end date, price and balloon from
 * them, and writes into the item whether the button may be pressed. StartStep ties the banner to
 * the details and the button to menuListView.PlayHeroGacha, which does the payment check. The
 * record properties search by Item, so SetData must store the item before it reads them.
 */
using Main.CacheData;
using Main.Common;
using Main.Windows;
using Network.WebSocket;
using static Vandrix.MASTER_GACHA_ID;

namespace Main.Abatar.HeroGacha;

/// <summary>A row of the hero gachas: its banner, when it can be drawn, and its one button.</summary>
public sealed class GachaComponent : FixedListPanelComponent<GachaItem>
{
    public RawImage imgBanner = null!;
    public Button btnBanner = null!, btnPlay1 = null!;
    public TextLabel txtEndDate = null!, txtPriceTitle1 = null!, txtPriceInfo1 = null!, txtBalloon = null!;
    public Image imgPriceIcon1 = null!, imgBtnWindow1 = null!, imgHatching1 = null!;
    public SceneObject imgLock1 = null!;
    public SceneObject[] imgPlayable1 = [];

    /// <summary>The gem, and the one that is paid for.</summary>
    public Sprite[] imgPriceIcon = [];

    /// <summary>The usual look, and that of draws for paid gems.</summary>
    public Sprite[] imgBtnTarget = [];
    public Color[] colHatching = [], colBtnWindow = [];
    public Abatar.MenuListView menuListView = null!;

    public Button BtnPlay1 => btnPlay1;

    private PriceButton Play =>
        new(btnPlay1, txtPriceTitle1, txtPriceInfo1, imgPriceIcon1, imgBtnWindow1, imgHatching1, imgLock1, imgPlayable1);

    /// <summary>
    /// Searched anew by Item at each read, so it follows the row when SetData hands it another
    /// item.
    /// </summary>
    private KyMasterDataHeroGachaRecord Gacha => KyMasterDataHeroGacha.GetRecordById(Item.gachaId)!;
    private KyMasterDataHeroGachaTableRecord Pattern => KyMasterDataHeroGachaTable.GetRecordByKey(Item.gachaId, Item.pattern)!;

    /// <summary>None unless this is the gacha that offers it.</summary>
    private message.ResGetDailyExchangeHero? HeroOfTheDay => Gacha.IsSelection() ? menuListView.DailyExchangeHeroInfo : null;

    public override void SetData(GachaItem item)
    {
        Item = item;
        KyMasterDataHeroGachaRecord gacha = Gacha;
        // No price for this rank leaves the button visible with an empty price text, without a
        // balloon and not playable.
        var price = KyMasterDataHeroGachaPrice.GetRecord(item.gachaId, (int)ObservableUserData.User!.mostBattleRank);
        disposables.Add(GachaRow.ShowBanner(imgBanner, GachaRow.BannerUrl(Pattern.image) is { } url ? WithHeroId(url) : null));
        GachaRow.ShowEnd(txtEndDate, gacha.rotation, Pattern.end_date);
        Play.Reset(gacha.name(), price is null ? "" : KyMasterDataHeroGacha.PriceText(gacha.currency, price.price));

        bool isKnown = (MASTER_GACHA_ID)gacha.currency is GACHA_MB_NORMAL or GACHA_MB_PAID or GACHA_MB_HEROTICKET or GACHA_MB_FREE;
        // Hidden only when there is a price in a currency that this row cannot show.
        btnPlay1.SceneObject.SetActive(price is null || isKnown);
        PlayWindow window = PlayWindow.Of(gacha, ObservableUserData.HeroGacha.Get(item.gachaId), ServerDateTime.Now());
        // A selection gacha ignores the play window: it is open only while the offer is there and
        // its hero is not yet possessed.
        bool isOpen = gacha.IsSelection() ? HeroOfTheDay is { isPossessed: false } : window.IsOpen;
        if (price is not null && isKnown) ShowPrice(price);
        GachaRow.ShowBalloon(txtBalloon, price is not null && isKnown ? BalloonOf(window, isOpen) : null);
        // Whether the player can pay is left out on purpose of the flag's meaning: a row that is
        // too dear stays playable, and the tap then leads to the shortage dialog.
        item.playable = price is not null && isOpen && HeroGachaUtility.IsConditionPlayable(gacha);
        SetEnableButtons(item.playable);
    }

    public void SetEnableButtons(bool b) => Play.SetEnabled(b);

    protected override void StartStep()
    {
        // Both handlers read Item and the offer when tapped, not when tied, so they act on what
        // the row holds at that moment.
        btnBanner.OnClickUnique(_ => OpenDetails()).BindTo(this);
        btnPlay1.OnClickUnique(_ => menuListView.PlayHeroGacha(Item.gachaId, Item.pattern, menuListView.DailyExchangeHeroInfo))
            .BindTo(this);
    }

    private void ShowPrice(KyMasterDataHeroGachaPriceRecord price)
    {
        // One index serves all three arrays, so each needs an entry for both looks.
        int look = Gacha.currency == (int)GACHA_MB_PAID ? PriceButton.PaidOnly : PriceButton.Usual;
        Play.Paint(imgBtnTarget[look], colBtnWindow[look], colHatching[look]);
        disposables.Add(Play.ShowMeans(Gacha.currency, price.price, price.ticket_id, imgPriceIcon));
    }

    private string? BalloonOf(PlayWindow window, bool isOpen)
    {
        // Text id 0 means no balloon. The first id is for an open gacha, the second for a closed
        // one.
        if ((isOpen ? Gacha.balloon_1_id : Gacha.balloon_2_id) == 0) return null;
        string text = isOpen ? Gacha.Balloon1(window.Wait, window.Count) : Gacha.Balloon2(window.Wait, window.Count);
        return HeroOfTheDay is { } offer && KyMasterDataHero.GetById(offer.heroId) is { } hero
            ? text.Replace("{hero_name}", hero.ShortName, StringComparison.Ordinal)
            : text;
    }

    /// <summary>
    /// The id is padded to four digits: hero 27 gives 0027. Without an offer the address stays as
    /// it is.
    /// </summary>
    private string WithHeroId(string url) =>
        HeroOfTheDay is { } offer ? url.Replace("{hero_id}", $"{offer.heroId:D4}", StringComparison.Ordinal) : url;

    private void OpenDetails()
    {
        SimpleHtmlWindow pages = MainControl.Instance.SimpleHtmlWindow;
        // A pattern with a text of its own opens that page; an empty text falls back to the
        // general view for gacha and pattern.
        string url = KyMasterDataText.GetText(TEXT_GROUP_INDEX.GACHA, Pattern.information_id);
        if (url.Length > 0) pages.OpenHeroGachaInfoView(WithHeroId(url));
        else pages.OpenHeroGachaView(Item.gachaId, Item.pattern);
    }
}

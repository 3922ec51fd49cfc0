/*
 * Fills a row for a gacha that is drawn from. SetDataNormalGacha leads: it looks up the master
 * record, the price for the player's rank and the player's own record of draws, then sets the
 * buttons, the rewards, the balloon and the banner. ShowButtons decides which buttons are visible,
 * and SetEnableButtons and CoverButtons go by that, so it has to run before them. Loads that are
 * started on the way are collected in disposables.
 */
using Main.CacheData;
using Network.WebSocket;
using static Vandrix.MASTER_GACHA_ID;

namespace Main.Abatar.CardGacha;

// The row of a gacha that is drawn from: its buttons, the rewards that it counts down to, and its balloon.
public sealed partial class GachaComponent
{
    /// <summary>From so many draws down a count-down is shown as near, and as nearer.</summary>
    private const int NearDraws = 10, NearerDraws = 3;

    public SceneObject imgHeroTicketRoot = null!, imgCardTicketRoot = null!;
    public Image imgHeroTicketIcon = null!, imgURTicketIcon = null!;
    /// <summary>
    /// The three looks of one count-down, from far to nearer. ShowCountDown leaves just one of them
    /// active.
    /// </summary>
    public TextLabel txtHeroTicketCountDown0 = null!, txtHeroTicketCountDown1 = null!, txtHeroTicketCountDown2 = null!;
    public TextLabel txtCardTicketCountDown0 = null!, txtCardTicketCountDown1 = null!, txtCardTicketCountDown2 = null!;
    public TextLabel txtHeroReward = null!, txtCardReward = null!, txtBalloon = null!;

    public Button btnPlay1 = null!, btnPlay2 = null!;
    public TextLabel txtPriceTitle1 = null!, txtPriceInfo1 = null!, txtPriceTitle2 = null!, txtPriceInfo2 = null!;
    public Image imgPriceIcon1 = null!, imgBtnWindow1 = null!, imgHatching1 = null!;
    public Image imgPriceIcon2 = null!, imgBtnWindow2 = null!, imgHatching2 = null!;
    public SceneObject imgLock1 = null!, imgLock2 = null!;
    public SceneObject[] imgPlayable1 = [], imgPlayable2 = [];

    /// <summary>They cover the buttons until the banner tells what is drawn.</summary>
    public SceneObject imgLockByBanner1 = null!, imgLockByBanner2 = null!;

    /// <summary>The gem, and the one that is paid for.</summary>
    public Sprite[] imgPriceIcon = [];

    /// <summary>The usual look, and that of draws for paid gems.</summary>
    public Sprite[] imgBtnTarget = [];
    /// <summary>
    /// Indexed by the same look as imgBtnTarget, so these arrays need an entry for
    /// PriceButton.Usual and one for PriceButton.PaidOnly.
    /// </summary>
    public Color[] colHatching = [], colBtnWindow = [];

    public Button BtnPlay1 => btnPlay1;

    /// <summary>
    /// Built anew at each access around the same controls, so nothing should be kept in the
    /// PriceButton itself.
    /// </summary>
    private PriceButton First =>
        new(btnPlay1, txtPriceTitle1, txtPriceInfo1, imgPriceIcon1, imgBtnWindow1, imgHatching1, imgLock1, imgPlayable1);

    private PriceButton Second =>
        new(btnPlay2, txtPriceTitle2, txtPriceInfo2, imgPriceIcon2, imgBtnWindow2, imgHatching2, imgLock2, imgPlayable2);

    /// <summary>
    /// Hidden buttons are left as they are, so call this after their visibility is set.
    /// </summary>
    public void SetEnableButtons(bool b)
    {
        if (btnPlay1.SceneObject.ActiveSelf) First.SetEnabled(b);
        if (btnPlay2.SceneObject.ActiveSelf) Second.SetEnabled(b);
    }

    /// <param name="counted">none for a gacha that was never drawn</param>
    private static void ShowCountDown(TextLabel[] styles, int needed, int? counted)
    {
        int left = needed - (counted ?? 0);
        // With 50 needed, 39 counted leaves 11 and the first look, 40 leaves 10 and the second, 47
        // leaves 3 and the third. A gacha that was never drawn keeps the first look even if it
        // needs only 5.
        int style = counted is null || left > NearDraws ? 0 : left > NearerDraws ? 1 : 2;
        foreach ((int at, TextLabel label) in styles.Index()) label.SceneObject.SetActive(at == style);
        styles[style].Text = $"{left}";
    }

    /// <summary>
    /// The first balloon belongs to a gacha that can be drawn now, the second to one that cannot.
    /// An id of 0 means that there is none.
    /// </summary>
    private static string? BalloonOf(KyMasterDataCardGachaRecord gacha, PlayWindow window, bool isPlayable)
    {
        if (isPlayable) return gacha.balloon_1_id != 0 ? gacha.Balloon1(window.Wait, window.Count) : null;
        return gacha.balloon_2_id != 0 ? gacha.Balloon2(window.Wait, window.Count) : null;
    }

    private void SetDataNormalGacha(GachaItem item)
    {
        TakeForm(GachaObjectCategory.Normal);
        KyMasterDataCardGachaRecord gacha = KyMasterDataCardGacha.GetRecordById(item.gachaId)!;
        // The price depends on the player's battle rank. Without one the row still appears, but
        // its rewards are hidden and it cannot be played.
        var price = KyMasterDataCardGachaPrice.GetRecord(item.gachaId, (int)ObservableUserData.User!.mostBattleRank);
        structure.CardGacha? played = ObservableUserData.CardGacha.Get(item.gachaId);
        GachaRow.ShowEnd(txtEndDate, gacha.rotation, Pattern?.end_date ?? 0);
        ShowButtons(gacha, price);
        ShowRewards(gacha, played, hasPrice: price is not null);

        PlayWindow window = PlayWindow.Of(gacha, played, ServerDateTime.Now());
        // Both are needed: a price for this rank, and a window that is open at the server's time.
        item.playable = price is not null && window.IsOpen;
        SetEnableButtons(item.playable);
        GachaRow.ShowBalloon(txtBalloon, BalloonOf(gacha, window, item.playable));

        string? banner = GachaRow.BannerUrl(Pattern?.image ?? 0);
        // Covered before the banner is requested, so that a callback that comes at once is not
        // undone. Without a banner there is nothing to wait for, and the buttons stay free.
        CoverButtons(banner is not null);
        disposables.Add(GachaRow.ShowBanner(imgBanner, banner, () => CoverButtons(false)));
    }

    /// <summary>
    /// A cover is shown only over a visible button, so an absent second button leaves no cover
    /// behind.
    /// </summary>
    private void CoverButtons(bool isCovered)
    {
        imgLockByBanner1.SetActive(isCovered && btnPlay1.SceneObject.ActiveSelf);
        imgLockByBanner2.SetActive(isCovered && btnPlay2.SceneObject.ActiveSelf);
    }

    private void ShowButtons(KyMasterDataCardGachaRecord gacha, KyMasterDataCardGachaPriceRecord? price)
    {
        bool[] exists = new bool[2];
        KyMasterDataCardGachaPrice.CheckButtonPrice(gacha.id, exists);
        var currency = (MASTER_GACHA_ID)gacha.currency;
        // A currency outside these four hides both buttons, even if prices exist for them.
        bool isKnown = currency is GACHA_MB_NORMAL or GACHA_MB_PAID or GACHA_MB_CARDTICKET or GACHA_MB_FREE;
        int look = currency == GACHA_MB_PAID ? PriceButton.PaidOnly : PriceButton.Usual;
        // For card tickets the second button takes the sprite of paid draws but keeps the usual
        // colours, because only the sprite follows this index.
        int secondSprite = currency == GACHA_MB_CARDTICKET ? PriceButton.PaidOnly : look;
        First.Paint(imgBtnTarget[look], colBtnWindow[look], colHatching[look]);
        Second.Paint(imgBtnTarget[secondSprite], colBtnWindow[look], colHatching[look]);
        // Clears the texts that a reused row may still hold from another gacha.
        if (price is null)
        {
            First.Reset("", "");
            Second.Reset("", "");
        }
        else
        {
            ShowOffer(First, gacha.currency, price.Button1Name(), price.button1_price, price.button1_ticket);
            ShowOffer(Second, gacha.currency, price.Button2Name(), price.button2_price, price.button2_ticket);
        }
        // Visibility comes from CheckButtonPrice and the currency, not from the price record of
        // this rank.
        btnPlay1.SceneObject.SetActive(exists[0] && isKnown);
        btnPlay2.SceneObject.SetActive(exists[1] && isKnown);
    }

    private void ShowOffer(PriceButton button, int currency, string name, int price, int ticketId)
    {
        // A draw for tickets is titled with the ticket's name, and the name in the price record is
        // then not used.
        string title = currency == (int)GACHA_MB_CARDTICKET ? KyMasterDataUtility.GetTicketName(ticketId) : name;
        button.Reset(title, KyMasterDataCardGacha.PriceText(currency, price));
        disposables.Add(button.ShowMeans(currency, price, ticketId, imgPriceIcon));
    }

    private void ShowRewards(KyMasterDataCardGachaRecord gacha, structure.CardGacha? played, bool hasPrice)
    {
        // TakeForm has switched both roots on for this form; here they are narrowed down to
        // rewards that exist. The labels below are filled even when their root is hidden.
        imgHeroTicketRoot.SetActive(hasPrice && gacha.ticket_reward_num >= 1);
        imgCardTicketRoot.SetActive(hasPrice && gacha.ticket_reward_num2 >= 1);
        TextLabel[] first = [txtHeroTicketCountDown0, txtHeroTicketCountDown1, txtHeroTicketCountDown2];
        TextLabel[] second = [txtCardTicketCountDown0, txtCardTicketCountDown1, txtCardTicketCountDown2];
        // A missing record of draws gives null and not 0, which ShowCountDown tells apart.
        ShowCountDown(first, gacha.ticket_reward_num, played?.current_count);
        ShowCountDown(second, gacha.ticket_reward_num2, played?.current_count2);
        ShowReward(txtHeroReward, imgHeroTicketIcon, gacha.ticket_reward_id);
        ShowReward(txtCardReward, imgURTicketIcon, gacha.ticket_reward_id2);
    }

    private void ShowReward(TextLabel name, Image icon, int rewardId)
    {
        KyMasterDataRewardRecord? reward = KyMasterDataReward.GetRecordById(rewardId);
        // The pattern also fails for null, so an id without a record is handled like a reward that
        // is no ticket.
        if (reward is not { Type: MASTER_REWARD_ID.TYPE_CARD_TICKET or MASTER_REWARD_ID.TYPE_HERO_TICKET })
        {
            icon.Enabled = false;
            return;
        }
        // The amount is added only above one: a value of 3 gives the ticket's name and then 3 with
        // the sheet text in brackets, a value of 1 just the name.
        string amount = reward.value > 1 ? $"({reward.value:N0}{KyTextSetter.GetSheetText()})" : "";
        name.Text = KyMasterDataUtility.GetTicketName(reward.ticket_id) + amount;
        disposables.Add(icon.ShowLoaded(KyMasterDataUtility.RewardIconDetail(reward)));
    }
}

/*
 * Presents one card of the ticket exchange and carries out the trade. SetData fills the parts from
 * the item and fixes currentStatus, which later decides whether a tap on the button asks for
 * confirmation or explains why there is no exchange. Exchange sends the request through the list's
 * menu, and OnExchanged leaves the answer in MainViewArgs before it raises onExchangeCompleted. A
 * tap on the card switches the description panel, a long press leads to the card screen.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.Account.DeckEdit;
using Main.CacheData;
using Main.Common;
using message;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Abatar.CardGacha;

/// <summary>One of the day's cards, with the button that exchanges tickets for it.</summary>
public sealed class CardSelectionComponent : FixedListPanelComponent<CardSelectionItem>
{
    public enum SaleStatus { Available, NotEnough, SoldOut, Locked }

    public CardSelectionList selectionList = null!;
    public Card card = new();
    public ExchangeButton exchangeButton = new();

    /// <summary>Makes room below the card while its description is open.</summary>
    public TweenScaleWithParentRect spacer = null!;
    public UiEvent onLongPressEvent = new(), onExchangeCompleted = new();
    public CardSpeckPanel cardSpeckPanel = null!;

    /// <summary>
    /// Fires once in the component's life; CardSelectionList merges these signals to learn when its
    /// whole row is ready.
    /// </summary>
    private readonly OneShot<Unit> layoutDetermined = new();
    /// <summary>
    /// Set by SetData and after an exchange. The button acts on this stored value and does not
    /// check the tickets again when tapped.
    /// </summary>
    private SaleStatus currentStatus;

    public TweenScaleWithParentRect Spacer => spacer;

    /// <summary>One value, a frame after both pictures have come for the first time.</summary>
    public IObservable<Unit> LayoutDetermined => layoutDetermined;

    /// <summary>
    /// Relies on the list, which leaves out offers without a master record before it makes items.
    /// </summary>
    private KyMasterDataCardRecord Record => KyMasterDataCard.Instance.GetRecordById(Item.cardId)!;
    private string RankName => ((structure.BattleRank)Record.get_rank).RankLabel();

    public override void SetData(CardSelectionItem item)
    {
        Item = item;
        card.m_frame.Show(Record);
        // The signal waits for both pictures and one more frame. The check lets later fillings of
        // the same component pass without firing a second time.
        disposables.Add(Streams.WhenAll(Load(card.imgCard, Record.DeckImage()), Load(card.imgRarity, Record.ImageRarity()))
            .SelectMany(static _ => Streams.NextFrame())
            .Where(_ => !layoutDetermined.HasFired)
            .Subscribe(layoutDetermined.Fire, static _ => { }));
        structure.CardInfo? owned = ObservableUserData.Card.Get(item.cardId);
        card.txtCount.SceneObject.SetActive(owned is not null);
        // Without an owned card the count is empty, but the label was hidden just above.
        card.txtCount.Text = string.Format(GetText(TX_HOME_GACHA_SELECTION_CARD_COUNT), owned?.count);
        card.txtNotPossession.SceneObject.SetActive(owned is null);
        card.txtNotPossession.Text = GetText(TX_HOME_GACHA_SELECTION_NOT_POSSESSION);

        exchangeButton.title.Text = item.buttonText;
        exchangeButton.priceText.Text = $"{item.cost}";
        exchangeButton.priceIcon.Sprite = item.iconSprite;
        exchangeButton.lockText.Text = string.Format(GetText(TX_HOME_GACHA_SELECTION_BUTTON_LOCKED), RankName);
        SetCurrentStatus(CheckSaleStatus());
    }

    public SaleStatus CheckSaleStatus()
    {
        // The order sets which reason wins: a card above the player's best rank is locked even if
        // it is sold out, and sold out comes before a lack of tickets. With a cost of 10, 10
        // tickets make it available and 9 do not.
        if ((int)ObservableUserData.User!.mostBattleRank < Record.get_rank) return SaleStatus.Locked;
        if (Item.hasSoldOut) return SaleStatus.SoldOut;
        return GachaPayment.Tickets(Item.ticketId) < Item.cost ? SaleStatus.NotEnough : SaleStatus.Available;
    }

    protected override void StartStep()
    {
        exchangeButton.button.OnClickUnique(_ => OnExchangeButton()).BindTo(this);
        card.button.OnClickUnique(_ => cardSpeckPanel.SwitchDisplay(Item.cardId, (RectTransform)Transform)).BindTo(this);
        card.longPressObject.OnLongPointerDownAsObservable().Subscribe(_ => ShowCardScreen()).BindTo(this);
    }

    private static IObservable<Sprite?> Load(Image image, string path)
    {
        // Hidden until its sprite arrives, so a reused component does not show the previous card's
        // picture meanwhile.
        image.Enabled = false;
        return YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(path, true).Do(sprite => image.ShowLoaded(null, sprite));
    }

    private static void Tell(string message) =>
        OutgameDialogManager.Instance.ShowInfomationDialog(GetText(TX_HOME_COMMON_CONFIRM), message, null, null);

    private void SetCurrentStatus(SaleStatus status)
    {
        currentStatus = status;
        // NotEnough switches on none of these marks; the button still answers a tap, with the
        // message about missing tickets.
        exchangeButton.buttonFlush.SetActive(status == SaleStatus.Available);
        exchangeButton.soldOutObj.SetActive(status == SaleStatus.SoldOut);
        exchangeButton.lockObj.SetActive(status == SaleStatus.Locked);
        exchangeButton.lockImageBase.Enabled = status is SaleStatus.SoldOut or SaleStatus.Locked;
    }

    private void OnExchangeButton()
    {
        switch (currentStatus)
        {
            case SaleStatus.Available: ButtonAvailable(); break;
            case SaleStatus.NotEnough: Tell(GetText(TX_HOME_GACHA_NO_CARD_TICKET)); break;
            case SaleStatus.SoldOut: Tell(GetText(TX_HOME_GACHA_SELECTION_INFO_SOLDOUT)); break;
            case SaleStatus.Locked: Tell(string.Format(GetText(TX_HOME_GACHA_SELECTION_INFO_LOCKED), RankName)); break;
        }
    }

    /// <summary>
    /// The ticket count in the question is read at the tap, and the exchange starts only from the
    /// dialog's confirmation.
    /// </summary>
    private void ButtonAvailable() => OutgameDialogManager.Instance.ShowConfirmDialog(
        GetText(TX_HOME_COMMON_CONFIRM),
        string.Format(GetText(TX_HOME_GACHA_SELECTION_CONFIRM_TICKET), Record.Name(), GachaPayment.Tickets(Item.ticketId), Item.cost),
        Exchange,
        GetText(TX_HOME_COMMON_EXCHANGE),
        GetText(TX_HOME_COMMON_STOP));

    /// <summary>A card that is paid for is shown, whatever becomes of asking for the day's cards anew.</summary>
    private void Exchange()
    {
        Abatar.MenuListView menu = selectionList.MenuListView;
        // Catch covers only the second request: if the refresh fails, a plain value takes its
        // place and res still reaches OnExchanged. An error of the exchange itself passes by it to
        // TellExchangeRefused.
        menu.ObservableRequestExchange(Item.cardId)
            .SelectMany(res => menu.ObservableGetDailyExchangeCard().Catch(Observable.Return(Unit.Default)).Select(_ => res))
            .HoldTaps()
            .Subscribe(OnExchanged, menu.TellExchangeRefused)
            .BindTo(this);
    }

    private void OnExchanged(ResExchangeCard res)
    {
        // Set straight from the success, since CheckSaleStatus would read Item.hasSoldOut, which
        // this method does not change.
        SetCurrentStatus(SaleStatus.SoldOut);
        MainViewArgs args = MainViewArgs.Instance;
        // Filled before the event is raised, so that its listeners find the answer in place.
        args.ResExchangeCard = res;
        args.GachaCardIndex = 0;
        args.FromExchangeCard = true;
        onExchangeCompleted.Raise();
    }

    private void ShowCardScreen()
    {
        selectionList.MenuListView.LeftToChildView = true;
        MainViewArgs args = MainViewArgs.Instance;
        // CardInfoView reads these: the first makes it bring up the large picture before it is
        // shown, the second makes it hide the picture on the way back. Like CardId, they must be
        // set before the event.
        args.ShowCardImage = args.HideCardImage = true;
        args.CardId = Item.cardId;
        onLongPressEvent.Raise();
    }

    /// <summary>The card's own parts.</summary>
    [TemplateRecord]
    public sealed class Card
    {
        public Image imgCard = null!, imgRarity = null!;
        public Boot.CardFrame m_frame = null!;
        public TextLabel txtCount = null!, txtNotPossession = null!;
        public Button button = null!;
        public ObservableLongPointerDownTrigger longPressObject = null!;
    }

    /// <summary>The parts of the button below it.</summary>
    [TemplateRecord]
    public sealed class ExchangeButton
    {
        public Button button = null!;
        public TextLabel title = null!, priceText = null!, lockText = null!;
        public Image priceIcon = null!, lockImageBase = null!;
        /// <summary>
        /// Marks of the sale status; SetCurrentStatus shows at most one of them at a time.
        /// </summary>
        public SceneObject buttonFlush = null!, soldOutObj = null!, lockObj = null!;
    }
}

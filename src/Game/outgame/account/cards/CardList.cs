/*
 * Fills the scrolling card list, keeps its edit windows in step and moves it to wanted rows.
 * SetData rebuilds DataSource through Filter. A row's state lives in two places: the CardRowItem
 * in DataSource, which exists for each row, and the CardRow component that displays it. Opening
 * and closing therefore have to keep the item's flag and height in line with the component's
 * window. UpdateOtherRow does so after a tap, and then glides to the row that opened.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Account.DeckEdit;

/// <summary>All cards that the player may see, four in a row. At most one row has its window open.</summary>
public sealed partial class CardList : CustomListViewHeight<CardRow, CardRowItem>
{
    private const float SlowSpeed = 10, GuideFadeSeconds = 0.25f, ScrollSeconds = 0.25f;

    /// <summary>Tells that more rows lie below.</summary>
    public SceneObject imgGuideScroll = null!;

    /// <summary>Shown while the filter lets no card through.</summary>
    public SceneObject m_nothingFits = null!;

    private int ownCardCount, displayCardCount;
    private bool isHideScrollguide, showFirst = true;

    /// <summary>Of the listed cards.</summary>
    public int OwnCardCount => ownCardCount;
    public int DisplayCardCount => displayCardCount;
    public bool IsStartedCardList { get; private set; }

    public override void StartUp()
    {
        if (IsStartedCardList) return;
        IsStartedCardList = true;
        base.StartUp();
        imgGuideScroll.SetActive(false);
    }

    /// <summary>Lists the cards anew, marked by their places in a deck.</summary>
    public void SetData(int deckIndex)
    {
        // Clearing and refilling stand between BeginUpdate and EndUpdate, so that the list can
        // take them as one change.
        DataSource.BeginUpdate();
        DataSource.Clear();
        Filter(deckIndex);
        DataSource.EndUpdate();
        m_nothingFits.SetActive(displayCardCount == 0);

        // Only the first fill goes to the top; later ones leave the scroll position alone here.
        if (showFirst) ScrollToTop();
        showFirst = false;
    }

    /// <summary>A card was tapped, and its row's window is open or closed now: all others close.</summary>
    public void UpdateOtherRow(int cardId, bool cardEditWindowIsActive, float cardEditWindowHeight)
    {
        int opened = -1;
        for (int i = 0; i < DataSource.Count; i++)
        {
            CardRowItem row = DataSource[i];
            bool isTapped = row.Holds(cardId);
            if (isTapped && cardEditWindowIsActive)
            {
                // The row is marked open already, as when another card in it is tapped; adding the
                // window's height again would count it twice.
                if (row.cardEditWindowIsActive) continue;
                row.cardEditWindowIsActive = true;
                row.Height += cardEditWindowHeight;
                opened = i;
            }
            else if (row.cardEditWindowIsActive)
            {
                MarkAsClosed(row);
                // The tapped row's component has closed its own window by now, so only other rows
                // are told. A row is marked open only if it holds a card, so items[0] exists.
                if (!isTapped) CloseCardEditWindow(row.items[0].cardId);
            }
        }
        // Gliding waits for the end of the loop, because closing other rows changes the heights
        // that positions depend on.
        if (opened >= 0) GlideTo(opened);
    }

    public void CloseCardEditWindow()
    {
        // Components go first: this loop reads the flag that the next one clears.
        foreach (CardRow row in Components)
            if (row.Item.cardEditWindowIsActive) row.CloseEditWindow();
        foreach (CardRowItem row in DataSource)
            if (row.cardEditWindowIsActive) MarkAsClosed(row);
    }

    public void CloseCardEditWindow(int cardId)
    {
        foreach (CardRow row in Components)
            if (row.Item.Holds(cardId)) row.CloseEditWindow();
    }

    public void UpdateCardListRow() => ForEachComponent(static row => row.UpdateItemsCardListRow());

    /// <summary>
    /// Without such a deck the old places stay, but the visible cells are still refreshed.
    /// </summary>
    public void UpdateCardUsing(int deckIndex)
    {
        if (ObservableUserData.Deck.Get(deckIndex) is { } deck)
            foreach (CardListCellItem cell in DataSource.SelectMany(static row => row.items)) cell.deckPos = deck.SlotOf(cell.cardId) + 1;
        UpdateCardListRow();
    }

    public void ScrollToCardRowWithoutClick(int cardId) => ScrollTo(DataSource.FindIndex(row => row.Holds(cardId)));

    public void ScrollToCardRow(int cardId, bool doClick)
    {
        ScrollToCardRowWithoutClick(cardId);
        ScrollView!.StopMovement();
    }

    public void ScrollToTop() => ScrollView!.NormalizedPosition = Vector2.One;

    public override void ScrollUpdate()
    {
        base.ScrollUpdate();
        RectTransform content = ScrollView!.Content!;
        float height = content.Rect.Height, seen = ((RectTransform)Transform).Rect.Height;
        // The guide needs more than one unit of content left below. With height 1000 and 600 seen,
        // it shows at offset 300 and is gone at 399.5.
        imgGuideScroll.SetActive(height > seen && height > seen + content.AnchoredPosition.Y + 1);

        bool isFast = MathF.Abs(ScrollView.Velocity.Y) > SlowSpeed;
        // A fade starts only when the speed crosses the limit, not at each update.
        if (isFast == isHideScrollguide) return;
        isHideScrollguide = isFast;
        AlphaTween.Begin(imgGuideScroll, isFast ? 1 : 0, isFast ? 0 : 1, GuideFadeSeconds);
    }

    /// <summary>
    /// The flag is cleared before measuring, since GetHeight adds the window while it is set.
    /// </summary>
    private void MarkAsClosed(CardRowItem row)
    {
        row.cardEditWindowIsActive = false;
        row.Height = DefaultItem.GetHeight(row);
        foreach (CardListCellItem cell in row.items) cell.isSelected = false;
    }

    /// <summary>Brings a row whose window opens into view, as it will stand when the deck's own window has closed.</summary>
    private void GlideTo(int index)
    {
        RectTransform content = ScrollView!.Content!;
        Vector2 now = content.AnchoredPosition;
        float leaving = DefaultItem.editDeckView.cardEditWindow1.RoomTaken;
        float bottom = GetItemPositionBottom(index) + content.GetComponent<LayoutGroup>()!.MarginBottom;
        // Scrolls down just far enough for the row's bottom, but never past its top. With now 100,
        // bottom 500 and leaving 50, the target is 450; if the row's top is at 400, it is 350.
        float wanted = MathF.Min(MathF.Max(now.Y, bottom - leaving), GetItemPosition(index) - leaving);
        if (wanted == now.Y) return;
        // Leftover scrolling would work against the tween.
        ScrollView.StopMovement();
        AnchoredPositionTween.Begin(content.SceneObject, now, now with { Y = wanted }, ScrollSeconds);
    }
}

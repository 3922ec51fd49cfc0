/*
 * Displays one CardRowItem, either as a heading or as cards with an edit window below. The heading
 * and the window are copied from templates when first needed and kept for later items. A tap on a
 * cell arrives in OnClickCard, which toggles the window, updates the selection and tells the deck
 * view. The item's open flag is only read here; CardList sets and clears it.
 */
using Main.Common;

namespace Main.Account.DeckEdit;

/// <summary>A row of the card list: a heading, or cards with the window that opens below them.</summary>
public sealed class CardRow : CustomListViewItem<CardRowItem>
{
    private static readonly Vector2 s_windowPlace = new(0, -406);

    public EditDeckView2 editDeckView = null!;
    public CardListRow cardListRow = null!;
    public RectTransform m_CardListRowTrans = null!;
    public SceneObject m_SeparaterTemplate = null!, m_CardEditWindowTemplate = null!;

    private SceneObject? m_Separater;
    private TextLabel m_SeparaterText = null!;
    private CardEditWindow2? m_CardEditWindow;
    private Action<int, int>? m_onClickCard;

    public float Height => GetHeight(Item);

    public CardEditWindow2 CardEditWindow
    {
        get
        {
            CreateCardEditWindow();
            return m_CardEditWindow!;
        }
    }

    /// <summary>
    /// Taken from the template, so the height is known before any window is made.
    /// </summary>
    private float WindowHeight => HeightOf(m_CardEditWindowTemplate);

    /// <summary>
    /// With a row of 400 and a window of 300, an open row measures 700 and a closed one 400.
    /// </summary>
    public float GetHeight(CardRowItem item) => item.separaterIsActive
        ? HeightOf(m_SeparaterTemplate)
        : m_CardListRowTrans.SizeDelta.Y + (item.cardEditWindowIsActive ? WindowHeight : 0);

    public override void SetData(CardRowItem item)
    {
        Item = item;
        if (item.separaterIsActive)
        {
            CreateSeparater();
            m_SeparaterText.Text = item.Heading;
        }
        else
        {
            // One delegate is kept and shared by the cells, so refilling a row makes no new ones.
            m_onClickCard ??= OnClickCard;
            foreach (CardListCellItem cell in item.items) cell.OnClickCard = m_onClickCard;
            cardListRow.SetData(item.items);
        }
        if (m_Separater != null) m_Separater.SetActive(item.separaterIsActive);
        cardListRow.SceneObject.SetActive(!item.separaterIsActive);

        // The window's tween adds its own height to that of the closed row.
        item.Height = GetHeight(item);
        var row = (RectTransform)Transform;
        row.SizeDelta = row.SizeDelta with { Y = item.Height - (item.cardEditWindowIsActive ? WindowHeight : 0) };
        // The component may have served another item before, so its window is brought to this
        // item's state without animation.
        if (item.cardEditWindowIsActive) CardEditWindow.ShowAtOnce(item.m_CardEditParam.m_CardId, item.m_CardEditParam.m_CardIndex);
        else if (m_CardEditWindow != null) m_CardEditWindow.CloseAtOnce();
    }

    public void CreateCardEditWindow()
    {
        if (m_CardEditWindow != null) return;
        m_CardEditWindow = Copy(m_CardEditWindowTemplate, Transform).GetComponent<CardEditWindow2>()!;
        m_CardEditWindow.editDeckView = editDeckView;
        ((RectTransform)m_CardEditWindow.Transform).AnchoredPosition = s_windowPlace;
        m_CardEditWindow.CloseAtOnce();
    }

    public void CreateSeparater()
    {
        if (m_Separater != null) return;
        m_Separater = Copy(m_SeparaterTemplate, Transform);
        // The label is found even if the copy is inactive.
        m_SeparaterText = m_Separater.GetComponentInChildren<TextLabel>(includeInactive: true)!;
        ((RectTransform)m_Separater.Transform).AnchoredPosition = Vector2.Zero;
    }

    public void OnClickCard(int cardId, int cardIndex)
    {
        // Remembered in the item, so that SetData can open the window for the same card again.
        Item.m_CardEditParam = new CardRowItem.CardEdit(cardId, cardIndex);
        bool isOpen = CardEditWindow.Show(cardId, cardIndex);
        // The flag has not changed yet, so this is the height from before the tap;
        // CardList.UpdateOtherRow adds the window's height when it sets the flag.
        Item.Height = GetHeight(Item);
        MainViewArgs.Instance.CardId = isOpen ? cardId : 0;
        cardListRow.UpdateSelection(isOpen ? cardId : 0);
        editDeckView.OnClickCardAtCardList(cardId, isOpen, WindowHeight);
    }

    /// <summary>
    /// Closes only what is seen; the item's flag and height are left to the caller.
    /// </summary>
    public void CloseEditWindow()
    {
        cardListRow.UpdateSelection(0);
        if (m_CardEditWindow != null) m_CardEditWindow.Close();
    }

    public void UpdateItemsCardListRow()
    {
        // A heading has no cells to refresh.
        if (Item.separaterIsActive) return;
        cardListRow.UpdateItems();
        if (Item.cardEditWindowIsActive && m_CardEditWindow != null) m_CardEditWindow.UpdateData();
    }

    private static float HeightOf(SceneObject template) => ((RectTransform)template.Transform).SizeDelta.Y;
}

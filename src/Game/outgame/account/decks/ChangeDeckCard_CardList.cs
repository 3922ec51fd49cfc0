/*
 * Draws the slots of the deck shown in the card-changing window. ChangeDeckCard.SetDeckInfo builds
 * the items with the pending change already put in, and each component shows its card and state. A
 * click goes back to the window, which records the choice and builds all items anew.
 */
using Main.Account;
using Main.CacheData;
using Main.Common;

namespace Main.Windows;

/// <summary>The four slots from which the player chooses the one to fill.</summary>
public sealed class ChangeDeckCard_CardList : FixedListPanel<ChangeDeckCard_Card, CardItem>;

public sealed class CardItem
{
    public int cardId;

    /// <summary>The new card is to go here; it lies here already; the slot can be chosen.</summary>
    public bool isReplace, isUsing, interactable;
}

/// <summary>One of the slots.</summary>
public sealed class ChangeDeckCard_Card : FixedListPanelComponent<CardItem>
{
    public Image imgCard = null!, imgRarity = null!;
    public Boot.CardFrame m_frame = null!;
    public TextLabel txtLevel = null!, txtLimitBrake = null!;
    public Button btnSelect = null!;
    public SceneObject imgChange = null!, imgReplace = null!;
    public ChangeDeckCard changeDeckCard = null!;

    public override void SetData(CardItem item)
    {
        Item = item;
        KyMasterDataCard cards = KyMasterDataCard.Instance;
        // An id without a record is drawn as the fail-safe card, so the steps below have a record
        // to work with. The limit break is still looked up by the slot's own id.
        KyMasterDataCardRecord card = cards.GetRecordById(item.cardId) ?? cards.GetRecordById(KyMasterDataCard.FAIL_SAFE_CARD_ID)!;
        int limitBreak = ObservableUserData.Card.Get(item.cardId)?.limitBreak ?? 0;
        CardPictures.Show(card, imgCard, imgRarity, disposables);
        m_frame.Show(card);
        txtLevel.Text = $"{CardValues.LevelOf(card).level}";
        txtLimitBrake.Text = $"{limitBreak}";
        txtLimitBrake.Transform.Parent!.SceneObject.SetActive(limitBreak > 0);
        btnSelect.Interactable = item.interactable;
        // At most one of the two marks shows, and neither does when the slot can't be chosen.
        imgChange.SetActive(item.interactable && !item.isReplace);
        imgReplace.SetActive(item.interactable && item.isReplace);
    }

    protected override void StartStep() => btnSelect.Click.Add(() => changeDeckCard.ClickCardAtDeck(Index));
}

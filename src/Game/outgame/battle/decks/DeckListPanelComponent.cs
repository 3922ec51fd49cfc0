/*
 * Fills one row of the deck list with icon, name, cards and the values they give the hero. A click
 * stores the deck's index in the screens' arguments and then raises Chosen, which carries no
 * argument itself.
 */
using Main.CacheData;
using Main.Common;
using structure;

namespace Main.Battle.Common;

/// <summary>A deck to choose. One with an empty place is only shown.</summary>
public sealed class DeckListPanelComponent : CustomListViewItem<DeckListPanelItem>
{
    public Image m_icon = null!;
    public TextLabel m_name = null!;
    public DeckCardList m_cards = null!;
    public DeckParamPanel m_values = null!;
    public Button m_select = null!;

    /// <summary>The deck stands in the screens' arguments.</summary>
    public UiEvent Chosen = new();

    public override void SetData(DeckListPanelItem item)
    {
        Item = item;
        DeckInfo deck = item.deckInfo;
        disposables.Add(m_icon.ShowLoaded(KyMasterDataUtility.DeckIconPath(deck.iconNo)));
        m_name.Text = string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_BATTLE_DECK_NAME), deck.index + 1);
        int[] ids = [deck.card1, deck.card2, deck.card3, deck.card4];
        // Ids become the player's own cards, which carry level and limit break; null keeps the
        // place of an id without one.
        List<CardInfo?> cards = [.. ids.Select(static id => ObservableUserData.Card.Get(id))];
        m_cards.SetData(cards);
        m_select.Interactable = item.interactable && !ids.Contains(0);
        // For a hero the player does not own, a new HeroInfo with just the id is enough, as the
        // panel reads nothing else from it.
        m_values.SetData(new DeckParamItem(ObservableUserData.Hero.Get(item.heroId) ?? new HeroInfo { heroId = item.heroId }, cards));
    }

    protected override void StartStep()
    {
        base.StartStep();
        m_select.OnClickUnique(_ =>
        {
            MainViewArgs.Instance.DeckIndex = Item.deckInfo.index;
            Chosen.Raise();
        }).BindTo(this);
    }
}

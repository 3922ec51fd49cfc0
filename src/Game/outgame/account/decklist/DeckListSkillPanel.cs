/*
 * Writes the skill names of the cards in a deck's slots. The panel turns the slots' card ids into
 * items, and each component goes from the card's record to the skill's record.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Account;

/// <summary>The skills of a listed deck's cards.</summary>
public sealed class DeckListSkillPanel : FixedListPanel<DeckListSkillComponent, DeckListSkillItem>
{
    public void SetData(int deckNo)
    {
        DataSource = ObservableUserData.Deck.Get(deckNo)!.SlotCards().ConvertAll(static id => new DeckListSkillItem(id));
        UpdateItems();
    }
}

public readonly record struct DeckListSkillItem(int cardId);

/// <summary>The name of one of them.</summary>
public sealed class DeckListSkillComponent : FixedListPanelComponent<DeckListSkillItem>
{
    public TextLabel skillName = null!;

    public override void SetData(DeckListSkillItem item)
    {
        Item = item;
        KyMasterDataCardRecord? card = KyMasterDataCard.Instance.GetRecordById(item.cardId);
        // A card or skill without a record gives an empty text, so no name from an earlier deck
        // stays.
        skillName.Text = card is null ? "" : KyMasterDataCardSkill.Instance.GetRecordById(card.skill_id)?.Name() ?? "";
    }
}

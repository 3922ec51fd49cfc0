using Main.Common;

namespace Boot;

public sealed class CardItem
{
    public required KyMasterDataCardRecord card;
    public KyMasterDataCardSkillRecord? skill;
}

/// <summary>All cards, to pick one for a slot of the deck.</summary>
public sealed class CardList : CustomListView<CardComponent, CardItem>
{
    /// <summary>Tells which slot that is.</summary>
    public TextLabel m_slotText = null!;

    public void Fill() => DataSource = new ObservableList<CardItem>(KyMasterDataCard.Instance.GetAllRecords()
        .Select(static card => new CardItem { card = card, skill = KyMasterDataCardSkill.Instance.GetRecordById(card.skill_id) }));

    public void ShowChosen(int cardId, int slot)
    {
        m_slotText.Text = $"CARD {slot + 1}";
        UpdateItems();
        ScrollTo(DataSource.ToList().FindIndex(item => item.card.id == cardId));
    }
}

using Main.Common;

namespace Main.Battle.Common;

/// <summary>A place of a deck: its card with rarity, level and limit break, or nothing.</summary>
public sealed class DeckCard : FixedListPanelComponent<structure.CardInfo?>
{
    public CardIcon m_icon = null!;

    public override void SetData(structure.CardInfo? item)
    {
        Item = item;
        m_icon.SceneObject.SetActive(item is not null);
        if (item is not null) m_icon.SetData(item);
    }
}

using Main.CacheData;
using Main.Common;

namespace Main.Account.DeckList;

public readonly record struct DeckParamItem(int deckIndex);

/// <summary>What a listed deck is worth: the sums that the deck editor shows.</summary>
public sealed class DeckParamPanel : FixedListPanelComponent<DeckParamItem>
{
    public TextLabel attack = null!, guard = null!, life = null!;

    public override void SetData(DeckParamItem item)
    {
        Item = item;
        SetData(ObservableUserData.Deck.Get(item.deckIndex)!.SlotCards());
    }

    public void SetData(List<int> cardIdList) => CardValues.Sum(cardIdList).WriteSums(attack, guard, life);
}

using Main.CacheData;
using Main.Common;

namespace Main.Battle.Common;

/// <summary>The decks that the player's level has opened, with what each makes of the hero who is about to play.</summary>
public sealed class DeckListPanel : CustomListView<DeckListPanelComponent, DeckListPanelItem>
{
    public void SetData()
    {
        MainViewArgs args = MainViewArgs.Instance;
        int heroId = args.BattleViewMode == BattleViewMode.SINGLE ? args.SingleHeroId : args.HeroId;
        int slots = KyMasterDataAccount.Instance.DeckSlot(ObservableUserData.User!);
        DataSource = new(ObservableUserData.Deck.List().Take(slots)
            .Select(deck => new DeckListPanelItem(heroId, deck, interactable: true)));
    }
}

/// <summary>A deck, and the hero that it is shown for.</summary>
public sealed record DeckListPanelItem(int heroId, structure.DeckInfo deckInfo, bool interactable);

using Main.CacheData;
using Main.Common;
using structure;

namespace Main.Battle.Rank;

/// <summary>The choice of a deck for a rank match, for a scene that does not go by the main deck.</summary>
public sealed class DeckListView : MainContentView
{
    public Common.DeckListPanel panel = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN).Subscribe(_ => panel.SetData()).BindTo(this);
        return base.BeforeDisplay(preview);
    }

    /// <summary>A deck has been edited.</summary>
    public void UpdateDeck(DeckInfo deckInfo)
    {
        DeckListPanel.CopyCards(deckInfo, ObservableUserData.Deck.List()[deckInfo.index]);
        panel.UpdateItems();
    }
}

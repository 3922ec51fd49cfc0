using Main.CacheData;
using Main.Common;
using structure;
using static Main.CacheData.ObservableMasterData;

namespace Main.Account.DeckList;

/// <summary>All decks side by side, to choose the main one. It changes only what is cached: the deck editor below it saves.</summary>
public sealed class DeckView : MainContentView
{
    public DeckListView deckListView = null!;

    /// <summary>Another deck has become the main one.</summary>
    public UiEvent<int> m_onMainDeck = new();

    public static void OnEditDeck(int deckIndex, DeckListItem item) => MainViewArgs.Instance.DeckIndex = deckIndex;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
            LoadText(TEXT_GROUP_INDEX.MAIN), LoadText(TEXT_GROUP_INDEX.CARD),
            Load<KyMasterDataAccount>(), Load<KyMasterDataHero>(), Load<KyMasterDataHeroLevel>(),
            Load<KyMasterDataCard>(), Load<KyMasterDataCardExp>(), Load<KyMasterDataCardSkill>(),
            ObservableUserData.GetCard(true), ObservableUserData.GetDeck(true))
        .ThenShow(deckListView.SetData);

    public void SetFriendDeck(int index, DeckListItem item)
    {
        foreach (DeckListItem other in deckListView.DataSource) other.isFriend = other.isMain = other.deckIndex == item.deckIndex;
        User user = ObservableUserData.User!;
        user.mainDeckNo = user.friendDeckNo = item.deckIndex;
        deckListView.UpdateItems();
        m_onMainDeck.Raise(item.deckIndex);
    }

    /// <summary>For the rows' event.</summary>
    public void OnRowChosen(DeckListComponent row) => SetFriendDeck(row.Index, row.Item);

    public void UpdateDeck(DeckInfo deckInfo)
    {
        DeckInfo cached = ObservableUserData.Deck.List()[deckInfo.index];
        foreach ((int slot, int cardId) in deckInfo.SlotCards().Index()) cached.SetSlot(slot, cardId);
        deckListView.UpdateItems();
    }

    /// <param name="cardIndex">a slot that does not exist means the last one</param>
    public void UpdateDeck(int deckIndex, int cardIndex, CardIcon icon)
    {
        ObservableUserData.Deck.List()[deckIndex].SetSlot(cardIndex is 0 or 1 or 2 ? cardIndex : 3, icon.cardRecord.id);
        deckListView.UpdateItems();
    }
}

/*
 * Lists the unlocked decks and marks the main one and the one that friends see. SetData reads the
 * cached user and decks, so both must be loaded before it. Each row hands its deck's index to the
 * panels for cards, sums and skills, and raises an event when its toggle chooses another friend
 * deck.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Account.DeckList;

/// <summary>A row for each deck that the player's level has opened.</summary>
public sealed class DeckListView : CustomListView<DeckListComponent, DeckListItem>
{
    public void SetData()
    {
        structure.User user = ObservableUserData.User!;
        // Locked decks are left out, so a row takes its number from the deck and not from its
        // place.
        DataSource = [.. ObservableUserData.Deck.List().Where(static deck => !deck.IsLock()).Select(deck => new DeckListItem
        {
            deckIndex = deck.index,
            isMain = deck.index == user.mainDeckNo,
            isFriend = deck.index == user.friendDeckNo,
        })];
    }
}

public sealed class DeckListItem
{
    public int deckIndex;
    public bool isMain, isFriend;
}

/// <summary>A deck with its cards, their skills and their values.</summary>
public sealed class DeckListComponent : CustomListViewItem<DeckListItem>
{
    public TextLabel deckName = null!;
    public DeckCardList cardList = null!;
    public DeckParamPanel deckParam = null!;
    public DeckListSkillPanel skillList = null!;
    public Toggle isFreand = null!;
    public SceneObject selected = null!;
    public UiEvent<DeckListComponent> onSetFriendDeck = new();

    public override void SetData(DeckListItem item)
    {
        Item = item;
        deckName.Text = "DECK " + (item.deckIndex + 1);
        cardList.SetData(item.deckIndex);
        deckParam.SetData(new DeckParamItem(item.deckIndex));
        skillList.SetData(item.deckIndex);
        // The friend deck's toggle can't be switched off; choosing another deck replaces it.
        isFreand.Interactable = !item.isFriend;
        isFreand.SetSilently(item.isFriend);
        selected.SetActive(item.isFriend);
    }

    protected override void StartStep() => isFreand.ValueChanged.Add(isOn =>
    {
        if (isOn && !Item.isFriend) onSetFriendDeck.Raise(this);
    });
}

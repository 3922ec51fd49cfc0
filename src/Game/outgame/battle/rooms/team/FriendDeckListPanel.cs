/*
 * Keeps a fixed number of places for an arena room's team and updates them one at a time as
 * members come and go. InitData has to create the places first; setting and unsetting a member
 * then both go through Put.
 */
using Main.Common;
using structure;

namespace Main.Battle.Rank;

/// <summary>The places of an arena room's team, each waiting until its member has come.</summary>
public sealed class FriendDeckListPanel : FixedListPanel<FriendDeckListComponent, FriendDeckListItem>
{
    public void InitData(int count) => SetData([.. Enumerable.Range(0, count).Select(static _ => new FriendDeckListItem())]);

    public void SetData(List<FriendDeckListItem> items)
    {
        DataSource = items;
        UpdateItems();
    }

    /// <summary>Into the first place that waits.</summary>
    public void SetFriendDeck(User? user, HeroInfo? hero, BattleDeckInfo? deck) => Put(
        DataSource.FindIndex(static place => place.waiting),
        new FriendDeckListItem { frendDeck = new FriendDeckInfo { user = user, heroInfo = hero, deckInfo = deck }, waiting = false });

    public void UnsetFriendDeck(int userId) =>
        Put(DataSource.FindIndex(place => place.frendDeck.user?.userId == userId), new FriendDeckListItem());

    private void Put(int place, FriendDeckListItem item)
    {
        // FindIndex gives -1 when no place waits or no member has that id; nothing changes then.
        if (place < 0) return;
        DataSource[place] = item;
        // Disposed before SetData, so that the former occupant's loads are released and the new
        // ones are not.
        Components[place].Dispose();
        Components[place].SetData(item);
    }
}

/// <summary>A place in a team.</summary>
public sealed class FriendDeckListItem
{
    public FriendDeckInfo frendDeck = new();
    public bool waiting = true;
}

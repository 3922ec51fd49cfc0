using Main.Common;

namespace Main.Battle.Single;

/// <summary>Those who can be taken along into a challenge.</summary>
public sealed class FriendDeckListPanel : CustomListView<FriendDeckListComponent, FriendDeckListItem>
{
    public void SetData(List<FriendDeckListItem> items) => DataSource = new(items);
    public int GetSelectedCount() => DataSource.Count(static item => item.selected);
}

/// <summary>A lent deck, or one of the challenge's own computer players.</summary>
public sealed class FriendDeckListItem
{
    public bool supportBot;
    public structure.FriendDeckInfo? frendDeck;
    public int botId;
    public bool selected, enableToggle;
}

using Main.CacheData;
using Main.Common;
using structure;

namespace Main.Battle.Custom;

/// <summary>The places of one team of a custom room.</summary>
public sealed class FriendDeckListPanel : FixedListPanel<FriendDeckListComponent, FriendDeckListItem>
{
    /// <param name="layoutInfo">none: the panel stays laid out as it is</param>
    public void InitData(int count, LayoutInfo? layoutInfo)
    {
        LayoutElement? element = GetComponent<LayoutElement>();
        FlowLayout? places = GetComponent<FlowLayout>();
        if (layoutInfo is not null && element != null && places != null)
        {
            element.PreferredHeight = layoutInfo.teamInfoHeight;
            places.CompactCount = layoutInfo.maxColumnCount;
            places.ChildrenWidth = layoutInfo.childrenWidth;
        }
        SetData([.. Enumerable.Range(0, count).Select(_ => new FriendDeckListItem
        {
            isImage = count != KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM,
            heroImageScale = layoutInfo is null ? null : new Vector3(layoutInfo.heroImageScale, 1),
        })]);
    }

    public void SetData(List<FriendDeckListItem> items)
    {
        DataSource = items;
        UpdateItems();
    }

    /// <summary>Into the first place that waits. The player's own hero is never hidden.</summary>
    public void SetFriendDeck(
        User? user, HeroInfo? hero, BattleDeckInfo? deck, bool reqChanging, bool resChanging, bool hide,
        FriendDeckListItem.WarningInfo warning)
    {
        int place = DataSource.FindIndex(static item => item.waiting);
        if (place < 0) return;
        FriendDeckListItem item = DataSource[place];
        item.frendDeck = new FriendDeckInfo { user = user, heroInfo = hero, deckInfo = deck };
        item.waiting = false;
        item.isSelect = reqChanging;
        item.isChange = resChanging;
        item.isHideInfo = hide && user?.userId != ObservableUserData.User!.userId;
        item.warning = warning;
        Components[place].SetData(item);
    }

    /// <summary>How the panel is laid out for teams of one size.</summary>
    [TemplateRecord]
    public sealed class LayoutInfo
    {
        public int numTeamMembers, maxColumnCount;
        public float teamInfoHeight;
        public Vector2 heroImageScale = Vector2.One;
        public ChildSize childrenWidth;
    }
}

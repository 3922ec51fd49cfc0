/*
 * Shows one player in a list row and opens that player's card from its toggles. SetData fills what
 * stays the same, while ShowState fills what the player's own actions change and runs again on
 * enabling and after a card. The follow and block toggles change nothing themselves: they open a
 * card, and the cached user data then decides how they stand. Rows are reused for other players,
 * so the card handlers hold on to the item they began with and compare it before they redraw.
 */
using Main.CacheData;
using Main.Common;
using Main.Util;
using Network.WebSocket;
using static Main.Windows.FollowWindow.OpenContext.Type;

namespace Main.Community;

/// <summary>A player in a list, with the ways to follow, to prefer and to block. A template can leave those out.</summary>
public sealed class ProfileComponent : CustomListViewItem<ProfileItem>
{
    public Image imgIcon = null!, imgHero = null!, imgOfficial = null!;
    public TextLabel txtName = null!, lastLogin = null!, followNum = null!, followerNum = null!;
    public Image imgRank = null!;
    public ToggleButton? tglFollow;

    /// <summary>Shown for those who follow the player as well.</summary>
    public Image? followType;
    public ToggleButton? tglFavorite, tglBlock;

    public override void SetData(ProfileItem item)
    {
        // Ends the former player's loads before new ones are added, so that a late picture does
        // not land in a reused row.
        Dispose();
        // Has to come before ShowState, which reads Item.
        Item = item;
        structure.Profile user = item.user;
        disposables.Add(imgIcon.ShowLoaded(user.IconPath()));
        disposables.Add(imgHero.ShowLoaded(user.HeroMenuPath()));
        disposables.Add(user.SetOfficialIcon(imgOfficial));
        txtName.Text = user.Name();
        lastLogin.Text = ServerDateTime.FromUnixTime(user.lastLogin).Format03();
        followNum.Text = $"{user.followNum}";
        disposables.Add(imgRank.ShowLoaded(user.BattleRankPath()));

        // Nobody can follow or block themselves, so the player's own row hides both toggles.
        bool isMyself = ObservableUserData.User.IsMyself(user.userId);
        if (tglFollow != null) tglFollow.SceneObject.SetActive(!isMyself);
        if (tglBlock != null) tglBlock.SceneObject.SetActive(!isMyself);
        ShowState();
    }

    protected override void StartStep()
    {
        // The toggle's new value is ignored. The tap just opens the card, and ShowState sets the
        // toggle from the follow data afterwards.
        if (tglFollow != null) tglFollow.OnValueChanged.Add(_ => OpenToFollow());
        if (tglFavorite != null) tglFavorite.OnValueChanged.Add(ChangeFavorite);
        if (tglBlock != null) tglBlock.OnValueChanged.Add(_ => OpenToBlock());
    }

    /// <summary>The player may have followed or blocked this one on another page.</summary>
    protected override void EnablingStep()
    {
        // Enabling can come before the first SetData, when there is no item yet.
        if (Item is not null) ShowState();
    }

    /// <summary>What the player's own deeds change.</summary>
    private void ShowState()
    {
        int userId = Item.user.userId;
        followerNum.Text = $"{Item.user.followerNum}";
        if (tglFollow != null) tglFollow.IsOn = Item.follow;
        if (followType != null) followType.SceneObject.SetActive(FollowMarks.IsMutual(userId));
        if (tglBlock != null) tglBlock.IsOn = ObservableUserData.IsBlock(userId);
        if (tglFavorite == null) return;
        structure.UserFollowProfile? followed = ObservableUserData.Follow.Get(userId);
        // The favorite flag is kept in the follow record, so without a record the toggle is hidden
        // and off.
        tglFavorite.SceneObject.SetActive(followed is not null);
        tglFavorite.IsOn = followed is { favoriteFlg: true };
    }

    /// <summary>The row may have passed on to another player while the card was open.</summary>
    private void ShowStateOf(ProfileItem item)
    {
        // The first test is for a row that is gone by now, the second for one that has been given
        // another item.
        if (this != null && Item == item) ShowState();
    }

    private void OpenToFollow()
    {
        // Kept in a local because Item may be another player's by the time the card answers.
        ProfileItem item = Item;
        var card = new Windows.FollowWindow.OpenContext
        {
            type = item.follow ? RemoveFollow : Follow,
            isShowBadReputationMenu = true,
            isHideBadReputationReason = true,
            isForciblyGetLatestInfo = item.isForciblyGetLatestInfo,
        };
        // The first callback stores the profile it gets in the item, even if the row has moved on,
        // so the list keeps the new follower number. The second redraws with the old profile,
        // which puts the tapped toggle back in line with the data.
        UserCard.Ask(item.user.userId, item.isForciblyGetLatestInfo, card).Subscribe(_ => UserCard.Show(card, user =>
        {
            item.user = user;
            ShowStateOf(item);
        }, () => ShowStateOf(item)), static _ => { }).BindTo(this);
    }

    private void ChangeFavorite(bool isFavorite)
    {
        int userId = Item.user.userId;
        // There is no record to mark for someone who is not followed, so no request is sent.
        if (!ObservableUserData.IsFollow(userId)) return;
        // Success and failure both redraw from the cached record. After a failure the flag is
        // unchanged there, so the toggle returns to its former state.
        FollowMarks.ChangeFavorite(userId, isFavorite).Subscribe(_ => ShowState(), _ => ShowState()).BindTo(this);
    }

    private void OpenToBlock()
    {
        ProfileItem item = Item;
        var card = new Windows.FollowWindow.OpenContext
        {
            type = ObservableUserData.IsBlock(item.user.userId) ? RemoveBlock : Block,
        };
        UserCard.Ask(item.user.userId, isLatest: false, card).Subscribe(_ =>
        {
            // The card shows the profile that the row holds. It must be set before Show, since the
            // card reads user2 on opening.
            card.user2 = item.user;
            UserCard.Show(card, _ =>
            {
                ShowStateOf(item);
                UpdateBlockNumber();
            });
        }, static _ => { }).BindTo(this);
    }

    private static void UpdateBlockNumber()
    {
        // The card can outlast the main control, so its validity is checked before the block
        // list's number is refreshed.
        if (MainControl.IsValid) MainControl.Instance.sNSViewControl.BlockList.UpdateBlockNun();
    }
}

/*
 * Shows one lounge member in a reusable row and opens the windows for following, kicking and
 * handing over the host's role. SetData fills the row, and the list's mode decides which of the
 * three buttons is visible. The button handlers are added once in StartStep and read the current
 * item when tapped. After a kick, the member is removed by id from the list and from the record of
 * members temporarily away.
 */
using common;
using Lobby.Windows;
using Main.CacheData;
using Main.Common;
using Main.Community;
using Main.Windows;

namespace Lobby;

/// <summary>A member's row.</summary>
public sealed class MemberListComponent : CustomListViewItem<MemberListItem>
{
    public MemberListList memberListList = null!;
    public LayoutElement layoutElement = null!;
    public Image icon = null!, rank = null!, hero = null!;
    public TextLabel userName = null!, userLevel = null!;
    public Button followButton = null!, kickButton = null!, transferHostButton = null!;
    public SceneObject hostLabel = null!, leaveLabel = null!, oneselfObject = null!;

    public override void SetData(MemberListItem item)
    {
        // Has to come first: it ends what the previous member left in disposables, before the new
        // image loads are added there.
        Dispose();
        Item = item;
        LobbyPlayer member = item.Target;
        disposables.Add(icon.ShowLoaded(member.IconPath()));
        disposables.Add(rank.ShowLoaded(member.battleRank.RankPath()));
        disposables.Add(hero.ShowLoaded(member.HeroMenuPath()));
        userName.Text = member.Name();
        userLevel.Text = $"{KyMasterDataAccount.Instance.GetLevelData(member.exp).level}";
        bool isMyself = ObservableUserData.User.IsMyself(member.userId);
        oneselfObject.SetActive(isMyself);
        // On the player's own row the follow button stays visible in follow mode but cannot be
        // pressed.
        followButton.Interactable = !isMyself;
        SetVisibleButton(item.Argument.Mode);
        // A member without status information counts as present.
        leaveLabel.SetActive(member.statusInfo?.status == LobbyPlayerStatus.LOBBY_PLAYER_STATUS_TEMP_LEAVE);
        // Without a current room the comparison is false, and nobody is marked as host.
        hostLabel.SetActive(member.userId == KyGameStatus.Instance.lobbyRoom?.hostUserId);
    }

    /// <summary>
    /// At most one button shows; a mode other than these three hides them all.
    /// </summary>
    public void SetVisibleButton(MemberListView.ViewMode viewMode)
    {
        followButton.SceneObject.SetActive(viewMode == MemberListView.ViewMode.Follow);
        kickButton.SceneObject.SetActive(viewMode == MemberListView.ViewMode.Kick);
        transferHostButton.SceneObject.SetActive(viewMode == MemberListView.ViewMode.TransferHost);
    }

    public void ShowFollowWindow()
    {
        int userId = Item.Target.userId;
        // Checks for the player himself again, because this public method can be called without
        // the button.
        if (!ObservableUserData.User.IsMyself(userId)) UserCard.OpenLatest(userId, ObservableUserData.IsFollow(userId)).BindTo(this);
    }

    public void ShowMemberKickWindow()
    {
        // The member is held in a local, so the kick callback keeps the id of the one chosen even
        // if the row is given another item while the window is open.
        LobbyPlayer member = Item.Target;
        WindowsManager.Instance.Show<LobbyConfirmMemberKick, LobbyConfirmMemberKick.Argument>(
            new LobbyConfirmMemberKick.Argument(member, () => OnMemberKick(member.userId)));
    }

    public void ShowTransferHostWindow() => WindowsManager.Instance.Show<LobbyConfirmTransferHost, LobbyConfirmTransferHost.Argument>(
        new LobbyConfirmTransferHost.Argument(Item.Target));

    protected override void StartStep()
    {
        followButton.OnClickUnique(_ => ShowFollowWindow()).BindTo(this);
        kickButton.OnClickUnique(_ => ShowMemberKickWindow()).BindTo(this);
        transferHostButton.OnClickUnique(_ => ShowTransferHostWindow()).BindTo(this);
    }

    /// <summary>By now the row may show somebody else.</summary>
    private void OnMemberKick(int userId)
    {
        memberListList.RemoveData(userId);
        KyLobbyMain.Instance.LobbyPlayerStatusManagerLink.RemoveTempLeavePlayerList(userId);
    }
}

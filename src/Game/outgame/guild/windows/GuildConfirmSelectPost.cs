using Lobby.Windows;
using Main.CacheData;
using Main.Common;
using Main.Community.UserGuild;
using Main.Sns;
using Network.WebSocket;
using System.Reactive;
using System.Reactive.Linq;
using static packet.Result;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Asks to which of the player's guilds a message is posted, and posts it there.</summary>
public sealed partial class GuildConfirmSelectPost : BaseWindow<InviteBattleRoom.Item>
{
    public GuildList m_guildList = null!;
    public Button m_btnCancel = null!;
    public TextLabel m_txtNotice = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        m_btnCancel.OnClickUniqueAsObservable().Subscribe(_ => ReturnToText()).BindTo(this);
        SceneObject.SetActive(false);
    }

    /// <summary>Nothing can be touched until the guilds are there.</summary>
    protected override void BeforeOpen(InviteBattleRoom.Item item)
    {
        bool isInvitation = item.TweetType is ETweetType.InviteArena or ETweetType.InviteCustom or ETweetType.InviteCompe;
        m_txtNotice.Text = KyMasterDataText.GetText(isInvitation ? TX_GUILD_SELECT_POST_INFO_01 : TX_GUILD_SELECT_POST_INFO_02);
        m_guildList.SetData([]);
        MainContentViewManager screens = MainContentViewManager.Instance;
        screens.SetBlocking(true);
        Streams.WhenAll(
            ObservableMasterData.Load<KyMasterDataExItemGuildIcon>(),
            ObservableUserData.IsGuildListOld() ? ObservableUserData.GetGuildList() : Observable.Return(Unit.Default))
            .Finally(() =>
            {
                if (screens != null) screens.SetBlocking(false);
            })
            .Subscribe(_ => ShowGuilds(), static _ => { })
            .BindTo(this);
    }

    private void ShowGuilds() => m_guildList.SetData(GuildUtility.GetGuildList(EGuildComponentType.Post, _onTapCallback));

    /// <summary>The text is not lost: the window that it was written in comes back with it.</summary>
    private void ReturnToText()
    {
        CloseImmediate();
        if (item.TweetType == ETweetType.InviteChatRoom) Manager.Show<InviteLobby, InviteLobby.Argument>(new(item.Message));
        else Manager.Show<InviteBattleRoom, InviteBattleRoom.Item>(item);
    }

    /// <summary>The window stays, so that another guild can be chosen. One that the player has lost is gone from it.</summary>
    private void _requestErrorProc(GuildItem guildItem, Exception e) => OutgameDialogManager.Instance.ShowInfomationDialog(e, () =>
    {
        if ((e as ResultException)?.Result() is not (ERROR_GUILD_ALREADY_FORCE_LEAVE or ERROR_GUILD_DISSOLVED)) return;
        GuildUtility.Forget(guildItem.GuildInfo!);
        ShowGuilds();
    });
}

/*
 * Handles how a player gets into the shown guild: joining, asking to join, taking the request
 * back, and making it the main guild. _setContentNonMember picks the button from the guild's join
 * status and type, and _changeJoinBtnType gives it a label and an action. Join and CancelEntry
 * send the request and then bring the guild object, OwnGuilds and the page into line. When the
 * server says that the player is in already, TakeMembership makes the local data agree and opens
 * the page again. m_targetGuild has to be set before.
 */
using Main.CacheData;
using message;
using Network.WebSocket;
using structure;
using static packet.Result;
using static structure.Guild;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Community.UserGuild;

// The ways into the guild.
public sealed partial class GuildTopView
{
    public enum EJoinButtonType { Join = 0, Entry = 1, CancelEntry = 2, CantEntry = 3 }

    private void _setContentNonMember()
    {
        Guild guild = m_targetGuild!;
        m_conditionTag.SetData(guild);
        // A pending request outranks the join type: a guild of type FREE with the status
        // JOIN_REQUEST gets the cancel button, not the join button.
        _changeJoinBtnType(guild.joinStatus == JoinStatus.JOIN_REQUEST
            ? EJoinButtonType.CancelEntry
            : guild.joinType switch
            {
                JoinType.APPROVAL => EJoinButtonType.Entry,
                JoinType.FREE => EJoinButtonType.Join,
                _ => EJoinButtonType.CantEntry,
            });
    }

    private void _changeJoinBtnType(EJoinButtonType aType)
    {
        (TEXT_ID_MAIN label, Action? tap) = aType switch
        {
            EJoinButtonType.Join => (TX_GUILD_JOIN_BUTTON, () => JoinIfThereIsRoom(reloads: false)),
            EJoinButtonType.Entry => (TX_GUILD_ENTRY_BUTTON, () => JoinIfThereIsRoom(reloads: true)),
            EJoinButtonType.CancelEntry => (TX_GUILD_CANCEL_BUTTON, (Action?)CancelEntry),
            _ => (TX_GUILD_STOP_BUTTON, null),
        };
        m_txtBtnAction.Text = KyMasterDataText.GetText(label);
        m_btnAction.Interactable = tap is not null;
        // Replacing the subscription drops the previous tap action; otherwise a tap after a change
        // from Entry to CancelEntry would run both. Null leaves the button without one.
        m_joinBtnDisposable.Disposable = tap is null ? null : m_btnAction.OnClickUnique(_ => tap());
    }

    /// <summary>A master may have answered another request, or dissolved a guild, since the player's list was loaded.</summary>
    private void JoinIfThereIsRoom(bool reloads)
    {
        // With room in the local list no extra request is made; otherwise the list is loaded and
        // the room tested once more before the refusal.
        if (GuildUtility.HasRoomForGuild) Join(reloads);
        else
            ObservableUserData.GetGuildList().Subscribe(_ =>
            {
                if (GuildUtility.HasRoomForGuild) Join(reloads);
                else GuildUtility.TellRefusal(TEXT_ID_NETWORK.ERROR_GUILD_JOIN_CAPACITY_OVER);
            }, static _ => { }).BindTo(this);
    }

    /// <summary>The guild lets the player in, or notes that he has asked.</summary>
    private void Join(bool reloads)
    {
        Guild guild = m_targetGuild!;
        ObservableSocket.Request(new ReqJoinGuild { guildId = guild.guildId }).HoldTaps().Subscribe(answer =>
        {
            // The page's own instance takes the answer and goes into OwnGuilds, so page and list
            // share one object. The copy has to precede the reading of the status below.
            GuildUtility.CopyGuildInfo(guild, answer.guild!);
            GuildUtility.Forget(guild);
            GuildUtility.OwnGuilds.Add(guild);
            GuildUtility.SortMyGuildList();
            // With reloads true anything but JOINED counts as asked; with reloads false it takes
            // JOIN_REQUEST itself. So an approval guild that answers JOINED at once gets the join
            // message.
            bool hasAsked = guild.joinStatus == JoinStatus.JOIN_REQUEST || (reloads && guild.joinStatus != JoinStatus.JOINED);
            MainUtility.Tell(
                hasAsked ? TX_GUILD_ENTRY_SUCCESS_TITLE : TX_GUILD_JOIN_SUCCESS_TITLE,
                hasAsked ? TX_GUILD_ENTRY_SUCCESS_MSG : TX_GUILD_JOIN_SUCCESS_MSG,
                () => ShowNewStanding(reloads),
                TX_MAIN_COMMON_WINDOW_CLOSE);
        }, error =>
        {
            // The answer to an earlier try may have been lost.
            if ((error as ResultException)?.Result() == ERROR_GUILD_ALREADY_JOIN)
                OutgameDialogManager.Instance.ShowInfomationDialog(error, () => TakeMembership(guild));
            else GuildUtility.DispErrorAndBackIfNotJoin(guild, error);
        }).BindTo(this);
    }

    private void ShowNewStanding(bool reloads)
    {
        if (reloads)
        {
            GuildMenuManager.Instance.ShowTop(false, m_targetGuild!, null);
            return;
        }
        // _onViewGo restarts the notice and scrolls to the top, which _setData alone does not do.
        _setData();
        _onViewGo();
    }

    private void CancelEntry()
    {
        Guild guild = m_targetGuild!;
        ObservableSocket.Request(new ReqCancelJoinGuild { guildId = guild.guildId }).HoldTaps().Subscribe(_ =>
        {
            // Set by hand, since the answer is not read. _setData then no longer finds
            // JOIN_REQUEST and offers the button for the join type.
            guild.joinStatus = JoinStatus.JOIN_REQUEST_CANCEL;
            GuildUtility.Forget(guild);
            MainUtility.Tell(
                TX_GUILD_CANCEL_ENTRY_SUCCESS_TITLE, TX_GUILD_CANCEL_ENTRY_SUCCESS_MSG, _setData, TX_MAIN_COMMON_WINDOW_CLOSE);
        }, error => OutgameDialogManager.Instance.ShowInfomationDialog(error, () => TakeRefusedCancel(guild, error))).BindTo(this);
    }

    /// <summary>The request is answered already. After a failure that does not say so it stays.</summary>
    private void TakeRefusedCancel(Guild guild, Exception error)
    {
        if (!GuildUtility.IsSettled(error)) return;
        packet.Result code = ((ResultException)error).Result();
        if (code == ERROR_GUILD_ALREADY_JOIN)
        {
            TakeMembership(guild);
            return;
        }
        guild.joinStatus = JoinStatus.JOIN_REQUEST_CANCEL;
        if (code == ERROR_GUILD_DISSOLVED) GuildUtility.ForgetDissolved(guild);
        else GuildUtility.Forget(guild);
        Manager.OnClickBackButton();
    }

    /// <summary>The server has the player in the guild already.</summary>
    private static void TakeMembership(Guild guild)
    {
        guild.joinStatus = JoinStatus.JOINED;
        // The guild becomes the main one when no own guild is that yet; a flag already set stays.
        guild.isMainGuild |= !GuildUtility.OwnGuilds.Exists(static own => own.isMainGuild);
        // Guards against a second entry for the player; the check on OwnGuilds below does the same
        // for the guild.
        if (!guild.members.Exists(static member => ObservableUserData.User.IsMyself(member.userId)))
            guild.members.Add(ObservableUserData.User.ToProfile());
        if (!GuildUtility.OwnGuilds.Contains(guild))
        {
            GuildUtility.OwnGuilds.Add(guild);
            GuildUtility.SortMyGuildList();
        }
        GuildMenuManager.Instance.ShowTop(false, guild, null);
    }

    private void ChooseAsMain()
    {
        Guild guild = m_targetGuild!;
        ObservableSocket.Request(new ReqSetMainGuild { guildId = guild.guildId }).HoldTaps().Subscribe(_ =>
        {
            guild.isMainGuild = true;
            GuildUtility.SetMainGuild(guild.guildId);
            GuildUtility.SortMyGuildList();
            MainUtility.Tell(
                TX_GUILD_MAIN_GUILD_SUCCESS_TITLE, TX_GUILD_MAIN_GUILD_SUCCESS_MSG, _updateMainButton, TX_MAIN_COMMON_WINDOW_CLOSE);
        }, error => GuildUtility.DispErrorAndBackIfNotJoin(guild, error)).BindTo(this);
    }
}

/*
 * Validates the guild form and submits it. _onClickCreate and _onClickEdit both stop when
 * _checkInputTxt refuses, then gather the fields into a request for Send, which shows a dialog on
 * failure. After success the data in memory follow: a new guild joins OwnGuilds, and an edited one
 * takes over the values that were sent. The drop-downs are read through the lists built by
 * _setDropdown, which must be the ones on offer.
 */
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using Protocol;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Community.UserGuild;

// Checks what was typed, and sends it.
public sealed partial class GuildCreateView
{
    private void _onClickCreate()
    {
        if (!_checkInputTxt()) return;
        var guild = new Guild
        {
            name = m_inputName.Text,
            shortName = m_inputShortName.Text,
            description = m_inputDescription.Text,
            notice = m_inputNotice.Text,
            guildMaster = new Profile { name = ObservableUserData.User!.name },
            joinType = (Guild.JoinType)m_dropCondition.Chosen(m_conditionInfo),
            iconId = m_guildIcon.Item.GuildIcon!.id,
            joinRank = m_dropRank.Chosen(m_rankInfo),
            isHideMember = m_dropHideMember.Chosen(m_hideMemberInfo),
        };
        Send(new ReqCreateGuild { guild = guild }, static answer =>
        {
            // The guild from the answer is used from here on, as the one built above was given no
            // guildId.
            GuildUtility.OwnGuilds.Add(answer.guild!);
            MainUtility.Tell(TX_GUILD_CREATE_SUCCESS_TITLE, TX_GUILD_CREATE_SUCCESS_MSG,
                () => GuildMenuManager.Instance.ShowTop(false, answer.guild!, null), TX_GUILD_COMMON_RETURN_TOP);
        });
    }

    private void _onClickEdit()
    {
        if (!_checkInputTxt()) return;
        // Held in a local, so that the answer changes the guild that was edited even if Ready has
        // set another by then.
        Guild target = m_targetGuild!;
        var request = new ReqEditGuild
        {
            guildId = target.guildId,
            name = m_inputName.Text,
            shortName = m_inputShortName.Text,
            description = m_inputDescription.Text,
            notice = m_inputNotice.Text,
            joinType = m_dropCondition.Chosen(m_conditionInfo),
            iconId = m_guildIcon.Item.GuildIcon!.id,
            joinRank = m_dropRank.Chosen(m_rankInfo),
            isHideMember = m_dropHideMember.Chosen(m_hideMemberInfo),
        };
        // The values come from the request and not from the input fields, which may have changed
        // since it was sent. Nothing is copied before success, so a refused edit leaves the
        // caller's record as it was.
        Send(request, _ =>
        {
            (target.name, target.shortName) = (request.name, request.shortName);
            (target.description, target.notice, target.iconId) = (request.description, request.notice, request.iconId);
            (target.joinType, target.joinRank) = ((Guild.JoinType)request.joinType, request.joinRank);
            target.isHideMember = request.isHideMember;
            MainUtility.Tell(
                TX_GUILD_EDIT_SUCCESS_TITLE, TX_GUILD_EDIT_SUCCESS_MSG, Manager.OnClickBackButton, TX_GUILD_COMMON_RETURN_TOP);
        });
    }

    private void Send<TAnswer>(IRequest<packet.Rpc, TAnswer> request, Action<TAnswer> succeeded) where TAnswer : Record =>
        ObservableSocket.Request(request)
            .HoldTaps()
            .Subscribe(succeeded, static e => OutgameDialogManager.Instance.ShowInfomationDialog(e, null))
            .BindTo(this);

    /// <summary>
    /// True lets the request go out. Texts that are too long end the check at once with a message
    /// of their own. Of the later reasons one is shown, the last to be set: a duplicate name
    /// replaces a forbidden word.
    /// </summary>
    private bool _checkInputTxt()
    {
        if (!_checkInputFieldsLen()) return false;
        string? reason = null;
        if (MainUtility.IsBlank(m_inputName.Text) || MainUtility.IsBlank(m_inputShortName.Text))
            reason = Text(TX_GUILD_CREATE_ERR_EMPTY_ITEM);
        else if (!MainUtility.CheckInputField(m_inputName.InputField, m_txtNameLen)) reason = Text(TX_GUILD_CREATE_ERR_NG_WORD);
        // The comparison is exact and covers the player's own guilds only. While editing, the
        // guild itself is exempt, or it could not be saved under an unchanged name: guild 7 may
        // stay "Fox", but not if guild 9 is "Fox" too.
        if (GuildUtility.OwnGuilds.Exists(own => own.name == m_inputName.Text && !(IsEdit && own.guildId == m_targetGuild!.guildId)))
            reason = KyMasterDataText.GetText(TEXT_ID_NETWORK.ERROR_GUILD_DUPLICATE_GUILD_NAME);
        // The results of these two calls are not used, so notice and description cannot stop the
        // submit here.
        MainUtility.CheckInputField(m_inputNotice.InputField, m_txtNoticeLen);
        MainUtility.CheckInputField(m_inputDescription.InputField, m_txtDescriptionLen);
        if (reason is null) return true;
        OutgameDialogManager.Instance.ShowInfomationDialog(Text(TX_MAIN_COMMON_WINDOW_ERROR_TITLE), reason, null, null);
        return false;
    }

    private bool _checkInputFieldsLen()
    {
        // One field that fails is enough; the message does not say which.
        if (((Util.CorrectedInputField[])[m_inputName, m_inputShortName, m_inputDescription, m_inputNotice])
            .All(static field => field.IsLessThanLimit())) return true;
        MainUtility.Tell(TX_HOME_COMMON_ERROR, TX_MAIN_ERROR_TEXT_LENGTH_EXCEED_ITEM);
        return false;
    }
}

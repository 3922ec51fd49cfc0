/*
 * Shows the member to be removed and sends the removal to the server when the player confirms. The
 * guild's member list is changed after the answer, not before, so an error that settles nothing
 * leaves it whole.
 */
using Main.Common;
using Main.Community.UserGuild;
using message;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Removes a member from a guild.</summary>
public sealed class GuildConfirmForceLeave : GuildConfirmWindow<(Guild Guild, Profile Member)>
{
    public GuildConfirmForceLeaveUser m_user = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen((Guild Guild, Profile Member) item)
    {
        base.BeforeOpen(item);
        m_user.SetData(item.Guild, item.Member);
    }

    protected override void Confirm()
    {
        var request = new ReqForceLeaveGuild { guildId = item.Guild.guildId, userId = item.Member.userId };
        Send(request, _ =>
        {
            item.Guild.members.Remove(item.Member);
            CloseWith(TX_GUILD_FORCE_LEAVE_SUCCESS_TITLE, TX_GUILD_FORCE_LEAVE_SUCCESS_MSG);
        }, error =>
        {
            // A settled error also takes the member off the list; settled or not, the window
            // closes and the screen goes back.
            if (GuildUtility.IsSettled(error)) item.Guild.members.Remove(item.Member);
            Close();
            MainContentViewManager.Instance.OnClickBackButton();
        });
    }
}

using Main.Common;
using Main.Community.UserGuild;
using message;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Removes a member from a guild.</summary>
public sealed class GuildConfirmForceLeave : GuildConfirmWindow<(Guild, Profile)>
{
    public GuildConfirmForceLeaveUser m_user = null!;
    private Guild m_targetGuild = null!;
    private Profile m_targetProfile = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen((Guild, Profile) item)
    {
        base.BeforeOpen(item);
        (m_targetGuild, m_targetProfile) = item;
        m_user.SetData(m_targetGuild, m_targetProfile);
    }

    protected override void Confirm()
    {
        var request = new ReqForceLeaveGuild { guildId = m_targetGuild.guildId, userId = m_targetProfile.userId };
        Send(request, _ =>
        {
            m_targetGuild.members.Remove(m_targetProfile);
            CloseWith(TX_GUILD_FORCE_LEAVE_SUCCESS_TITLE, TX_GUILD_FORCE_LEAVE_SUCCESS_MSG);
        }, error =>
        {
            if (GuildUtility.IsSettled(error)) m_targetGuild.members.Remove(m_targetProfile);
            Close();
            MainContentViewManager.Instance.OnClickBackButton();
        });
    }
}

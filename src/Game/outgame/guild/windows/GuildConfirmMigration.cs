using Main.Common;
using Main.Community.UserGuild;
using message;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Hands a guild over to one of its members. However the window closes, it leads back one screen.</summary>
public sealed class GuildConfirmMigration : GuildConfirmWindow<(Guild, Profile)>
{
    public GuildInfo m_guildInfo = null!;
    public GuildMember m_member = null!;
    private Guild m_targetGuild = null!;
    private Profile m_targetProfile = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        OnClose.Add(static () => MainContentViewManager.Instance.OnClickBackButton());
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen((Guild, Profile) item)
    {
        base.BeforeOpen(item);
        (m_targetGuild, m_targetProfile) = item;
        m_guildInfo.SetData(m_targetGuild);
        m_member.SetData(m_targetProfile);
    }

    protected override void Confirm()
    {
        var request = new ReqGuildMasterMigration { guildId = m_targetGuild.guildId, toGuildMasterId = m_targetProfile.userId };
        Send(request, answer =>
        {
            m_targetGuild.guildMaster = m_targetProfile;
            GuildUtility.SetMainGuild(answer.mainGuildId);
            CloseWith(TX_GUILD_MIGRATION_SUCCESS_TITLE, TX_GUILD_MIGRATION_SUCCESS_MSG);
        }, error =>
        {
            if (GuildUtility.IsSettled(error)) m_targetGuild.members.Remove(m_targetProfile);
            Close();
        });
    }
}

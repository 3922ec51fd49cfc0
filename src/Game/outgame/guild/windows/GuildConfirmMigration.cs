/*
 * Sends the request that makes a chosen member the guild's master, after the long press handled by
 * the base class. Success writes the new master into the guild object that came with the opening
 * and takes the main guild from the answer. After a failure the window closes once the error has
 * been read.
 */
using Main.Common;
using Main.Community.UserGuild;
using message;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Hands a guild over to one of its members. However the window closes, it leads back one screen.</summary>
public sealed class GuildConfirmMigration : GuildConfirmWindow<(Guild Guild, Profile Member)>
{
    public GuildInfo m_guildInfo = null!;
    public GuildMember m_member = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        OnClose.Add(static () => MainContentViewManager.Instance.OnClickBackButton());
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen((Guild Guild, Profile Member) item)
    {
        base.BeforeOpen(item);
        m_guildInfo.SetData(item.Guild);
        m_member.SetData(item.Member);
    }

    protected override void Confirm()
    {
        var request = new ReqGuildMasterMigration { guildId = item.Guild.guildId, toGuildMasterId = item.Member.userId };
        Send(request, answer =>
        {
            item.Guild.guildMaster = item.Member;
            GuildUtility.SetMainGuild(answer.mainGuildId);
            CloseWith(TX_GUILD_MIGRATION_SUCCESS_TITLE, TX_GUILD_MIGRATION_SUCCESS_MSG);
        }, error =>
        {
            // Only an error that IsSettled accepts takes the member out of the local guild; after
            // another one the members stay as they are.
            if (GuildUtility.IsSettled(error)) item.Guild.members.Remove(item.Member);
            Close();
        });
    }
}

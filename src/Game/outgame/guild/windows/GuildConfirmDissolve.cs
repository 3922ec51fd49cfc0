/*
 * Asks for confirmation before ending a guild, and brings the local data into line once the server
 * agrees. BeforeOpen shows the guild and its member count; Confirm sends the request.
 */
using Main.Community.UserGuild;
using message;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>After a failure only the way back is left.</summary>
public sealed class GuildConfirmDissolve : GuildConfirmWindow<Guild>
{
    public GuildInfo m_guildInfo = null!;
    public TextLabel m_txtNotice = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Guild aTargetGuild)
    {
        base.BeforeOpen(aTargetGuild);
        m_guildInfo.SetData(aTargetGuild);
        m_txtNotice.Text = string.Format(KyMasterDataText.GetText(TX_GUILD_DISSOLVE_CONFIRM_INFO_03), aTargetGuild.MemberNum());
    }

    protected override void Confirm() => Send(new ReqCloseGuild { guildId = item.guildId }, answer =>
    {
        // Sorting comes after the guild is forgotten and the main guild named by the answer is
        // set, so it works on the final state.
        GuildUtility.ForgetDissolved(item);
        GuildUtility.SetMainGuild(answer.mainGuildId);
        GuildUtility.SortMyGuildList();
        CloseWith(TX_GUILD_DISSOLVE_SUCCESS_TITLE, TX_GUILD_DISSOLVE_SUCCESS_MSG);
    }, static _ => { });
}

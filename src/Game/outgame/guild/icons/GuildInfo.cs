/*
 * Fills an emblem and four labels from one guild record.
 */
using structure;

namespace Main.Community.UserGuild;

/// <summary>Says in a few words which guild something is about.</summary>
public sealed class GuildInfo : Component
{
    public GuildIconComponent m_guildIcon = null!;
    public TextLabel m_txtGuildName = null!, m_txtMasterName = null!, m_txtMemberNum = null!, m_txtMemberCapacity = null!;

    public void SetData(Guild aGuild)
    {
        // Made anew on each call, unselected and without a callback, as the emblem is only for
        // show here; the guild's rankGrade decides the badge.
        m_guildIcon.SetData(new GuildIconItem(aGuild.iconId, false, aGuild.rankGrade, null));
        m_txtGuildName.Text = aGuild.Name();
        m_txtMasterName.Text = aGuild.guildMaster.Name();
        m_txtMemberNum.Text = $"{aGuild.MemberNum()}";
        m_txtMemberCapacity.Text = $"{aGuild.memberCapacity}";
    }
}

using Main.Community.UserGuild;
using structure;

namespace Main.Windows;

/// <summary>The member who is to go, with what he has told the guild.</summary>
public sealed class GuildConfirmForceLeaveUser : Component
{
    public GuildMember m_member = null!;
    public TextLabel m_txtComment = null!;

    public void SetData(Guild guild, Profile member)
    {
        m_txtComment.Text = guild.guildUserMessage.Find(told => told.userId == member.userId)?.message.ApplyNgword() ?? "";
        m_member.SetData(member);
    }
}

/*
 * Shows how many members a guild has, its capacity, and a ForceLeave item for each member but the
 * master. Ready has to name the guild before the display, since BeforeDisplay counts on having
 * one.
 */
using Main.Common;
using System.Reactive.Linq;
using structure;

namespace Main.Community.UserGuild;

/// <summary>The members of a guild, for the master to remove one.</summary>
public sealed class GuildForceLeaveView : MainContentView
{
    public GuildProfileList m_guildProfileList = null!;
    public TextLabel m_txtNumMembers = null!, m_txtNumMemberLimit = null!;
    [NotInTemplate] public Guild? m_targetGuild;

    public void Ready(Guild aTargetGuild) => m_targetGuild = aTargetGuild;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        Guild guild = m_targetGuild!;
        m_txtNumMembers.Text = $"{guild.MemberNum()}";
        m_txtNumMemberLimit.Text = $"{guild.memberCapacity}";
        // Without a known master the comparison is with null, so no member is left out.
        m_guildProfileList.SetData([.. guild.members
            .Where(member => member.userId != guild.guildMaster?.userId)
            .Select(member => new GuildProfileItem(EGuildProfileComponentType.ForceLeave, member, guild))]);
        return Observable.Return(true);
    }
}

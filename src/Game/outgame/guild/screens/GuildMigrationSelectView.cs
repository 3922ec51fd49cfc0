/*
 * Asks ObservableUserData for a guild's details and offers its members, without the master, as
 * Migration items. Ready has to come first, because the request starts from the guild it stores.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using structure;

namespace Main.Community.UserGuild;

/// <summary>The members of a guild, of whom one is to be its master.</summary>
public sealed class GuildMigrationSelectView : MainContentView
{
    public GuildProfileList m_guildProfileList = null!;
    [NotInTemplate] public Guild? m_targetGuild;

    public void Ready(Guild aTargetGuild) => m_targetGuild = aTargetGuild;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => ObservableUserData.GetGuildInfo(m_targetGuild!)
        .ThenShow(guild =>
        {
            // The guild from the answer replaces the one from Ready, so the field matches what the
            // items were built from.
            m_targetGuild = guild;
            m_guildProfileList.SetData([.. guild.members
                .Where(member => member.userId != guild.guildMaster?.userId)
                .Select(member => new GuildProfileItem(EGuildProfileComponentType.Migration, member, guild))]);
        });
}

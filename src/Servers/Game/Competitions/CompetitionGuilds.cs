using common;
using Servers.Storage;

namespace Servers.Game.Competitions;

/// <summary>
/// Whose guilds meet in a competition whose guilds stay together. A team stands for a guild when it is the main guild of more than half of its members; both
/// teams need one, and not the same.
/// </summary>
internal static class CompetitionGuilds
{
    public static CompetitionEntry Meet(Call call, CompetitionEntry entry, List<CompetitionMember> members)
    {
        if (entry.Terms.distType != TeamDistributeType.DIST_POSSIBLE_GUILD) return entry;
        int blue = GuildOf(call, members, CompetitionTeam.TEAM_BLUE), red = GuildOf(call, members, CompetitionTeam.TEAM_RED);
        return blue > 0 && red > 0 && blue != red ? entry with { BlueGuild = blue, RedGuild = red } : entry;
    }

    /// <summary>The team in which most members of the player's main guild are; none when nobody is.</summary>
    public static CompetitionTeam? TeamOf(Call call, List<CompetitionMember> members)
    {
        var memberships = new Guilds.Memberships(call);
        if (memberships.MainOf(call.Player.Id) is not (> 0 and var guild)) return null;
        return members
            .Where(member => member.Team != CompetitionTeam.TEAM_NONE && memberships.MainOf(member.Account) == guild)
            .GroupBy(static member => member.Team)
            .MaxBy(static team => team.Count())?.Key;
    }

    private static int GuildOf(Call call, List<CompetitionMember> members, CompetitionTeam team)
    {
        List<CompetitionMember> ofTeam = members.FindAll(member => member.Team == team);
        var memberships = new Guilds.Memberships(call);
        IGrouping<int, CompetitionMember>? largest = ofTeam
            .GroupBy(member => memberships.MainOf(member.Account))
            .Where(static guild => guild.Key > 0)
            .MaxBy(static guild => guild.Count());
        return largest is not null && 2 * largest.Count() > ofTeam.Count ? largest.Key : 0;
    }
}

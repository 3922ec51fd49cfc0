namespace Main.Competition;

/// <summary>The guilds that face each other in a competition between guilds.</summary>
public sealed class CompeGuildInfoSet(common.CompeGuildInfo aBlueTeamGuild, common.CompeGuildInfo aRedTeamGuild)
{
    public common.CompeGuildInfo BlueTeamGuild = aBlueTeamGuild, RedTeamGuild = aRedTeamGuild;
}

namespace Main.Competition;

/// <summary>The guilds of a competition's two teams.</summary>
public sealed class CompeGuildInfoSet(common.CompeGuildInfo aBlueTeamGuild, common.CompeGuildInfo aRedTeamGuild)
{
    public common.CompeGuildInfo BlueTeamGuild = aBlueTeamGuild, RedTeamGuild = aRedTeamGuild;
}

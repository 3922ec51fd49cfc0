namespace Main.Competition;

/// <summary>The guilds of a competition's two teams.</summary>
public sealed class CompeGuildInfoSet
{
    public common.CompeGuildInfo? BlueTeamGuild, RedTeamGuild;
}

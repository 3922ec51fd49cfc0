using common;

namespace Main.Competition;

/// <summary>What the room of a competition and the screens that it leads to know of it.</summary>
public sealed class CompeTopState
{
    public CompetitionRoom? RoomInfo => throw new NotSupportedException();
    public List<CompeMemberProfile>? Member => throw new NotSupportedException();
    public CompeGuildInfo? BlueTeamGuild => throw new NotSupportedException();
    public CompeGuildInfo? RedTeamGuild => throw new NotSupportedException();
}

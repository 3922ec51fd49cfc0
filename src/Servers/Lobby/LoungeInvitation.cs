namespace Servers.Lobby;

/// <summary>A guest has written to followers, or to a guild, to gather them in a lounge. It ends with the lounge.</summary>
/// <param name="GuildId">0: to the writer's followers</param>
/// <param name="Date">in seconds since 1970</param>
internal sealed record LoungeInvitation(long LoungeId, int WriterId, int GuildId, string Text, int Date);

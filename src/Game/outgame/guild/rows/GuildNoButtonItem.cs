using structure;

namespace Main.Community.UserGuild;

public enum EGuildNoButtonComponentType { MyGuild = 0, NotJoin = 1, Search = 2 }

/// <param name="GuildInfo">none: a place that is free</param>
public sealed record GuildNoButtonItem(Guild? GuildInfo, EGuildNoButtonComponentType Type)
{
    /// <summary>Another record of the same guild can take its place.</summary>
    public Guild? GuildInfo { get; set; } = GuildInfo;
}

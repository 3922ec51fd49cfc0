using structure;

namespace Main.Community.UserGuild;

/// <summary>What a row offers to do with its guild.</summary>
public enum EGuildComponentType { NotJoin = 0, Leave = 1, Dissolve = 2, Migration = 3, Post = 4 }

/// <param name="GuildInfo">none: a place that is free</param>
public sealed record GuildItem(Guild? GuildInfo, EGuildComponentType Type, Action<GuildItem>? OnTapCallback);

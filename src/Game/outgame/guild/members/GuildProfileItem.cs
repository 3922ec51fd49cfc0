using structure;

namespace Main.Community.UserGuild;

/// <summary>What a row offers to do with its player.</summary>
public enum EGuildProfileComponentType { Migration = 0, CheckEntry = 1, ForceLeave = 2 }

/// <summary>A member of a guild, or somebody who wants to be one.</summary>
public sealed record GuildProfileItem(EGuildProfileComponentType Type, Profile profile, Guild guild)
{
    public bool follow { get; init; }

    /// <summary>The request to join is answered; true: the player is in the guild now.</summary>
    public Action<GuildProfileItem, bool>? onTapCallbackCheckEntry { get; init; }
}

using Main.CacheData;
using structure;

namespace Main.Community.UserGuild;

/// <summary>A member on the guild's own screen.</summary>
public sealed class GuildTopProfileItem(Profile profile, Guild guild, bool follow, string? comment) : IItemHeight
{
    public Profile profile { get; } = profile;
    public Guild guild { get; } = guild;

    /// <summary>The player follows this member.</summary>
    public bool follow { get; set; } = follow;

    /// <summary>What the member tells the others.</summary>
    public string? comment { get; set; } = comment;
    public float Height { get; set; }
    public bool IsMine => ObservableUserData.User.IsMyself(profile.userId);
}

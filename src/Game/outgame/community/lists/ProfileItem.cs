using Main.CacheData;

namespace Main.Community;

/// <summary>A player in a list of players.</summary>
public sealed class ProfileItem
{
    public structure.Profile user = new();

    /// <summary>The player follows this one, by now.</summary>
    public bool follow => ObservableUserData.IsFollow(user.userId);

    /// <summary>The card asks for the player's latest state.</summary>
    public bool isForciblyGetLatestInfo;

    public static ProfileItem Of(structure.Profile user) => new() { user = user };
}

namespace Main.Community;

/// <summary>A player whom the server recommends.</summary>
public sealed class RecommendItem
{
    /// <summary>The reason: 1 to 5 have a text.</summary>
    public int type;
    public structure.Profile profile = new();

    /// <summary>The player follows this one, by now.</summary>
    public bool follow => CacheData.ObservableUserData.IsFollow(profile.userId);
}

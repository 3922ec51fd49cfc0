namespace Main.CacheData;

public static partial class ObservableUserData
{
    /// <summary>What the home screen was last told.</summary>
    public static message.ResGetHighlight? Highlight { get; set; }

    /// <summary>The stamp of the news that are in the tables; with 0 the server sends all of them.</summary>
    public static int LastUpdateInfomation { get; set; }

    /// <summary>The same for the lounge's banners.</summary>
    public static int LastUpdateLoungeBanner { get; set; }
    public static message.ResCheckJoinedChatRoom? JoinedChatRoom { get; set; }

    /// <summary>The rewards that open with time, by their slots.</summary>
    public static CacheData<int, structure.TimeReward> TimeReward { get; } = new(static reward => reward.index);

    /// <summary>Whom the player follows.</summary>
    public static CacheData<int, int> FollowId { get; } = new(static id => id);
    public static CacheData<int, structure.UserFollowProfile> Follow { get; } = new(static followed => followed.profile?.userId ?? 0);
    public static CacheData<int, common.PushOptionInfo> PushOption { get; } = new(static info => (int)info.option);
}

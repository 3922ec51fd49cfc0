using System.Reflection;

namespace Main.CacheData;

/// <summary>
/// What the server knows of the player, kept so that screens need not wait. They ask for what they show before they show it and then
/// read it here; nothing tells them of changes.
/// </summary>
public static partial class ObservableUserData
{
    private static structure.User? user;

    /// <summary>The record that came with a battle's result and has not been shown yet.</summary>
    private static structure.User? afterUser;

    /// <summary>Whose records these are, also after a logout; 0 before the first login.</summary>
    private static int s_ownerId;

    /// <summary>A new run of the program knows nothing but what was saved.</summary>
    static ObservableUserData() => Loop.WasReset += static () =>
    {
        Clear();
        s_ownerId = 0;
        ForgetFormerPlayer();
        ForgetRules();
    };

    /// <summary>The rooms of the public lounge that the player entered last.</summary>
    public static Queue<long> JoinedPublicLoungeRoomIds { get; } = new();

    /// <summary>What the card lists show, from visit to visit.</summary>
    public static Account.DeckEdit.CardList.FilterInfo CardFilter { get; set; } = new();

    /// <summary>The player's own record, one with that of the game-wide status.</summary>
    public static structure.User? User
    {
        get => user;
        set
        {
            user = value;
            if (KyGameStatus.IsValid) KyGameStatus.Instance.user = value;
            if (value is null || value.userId == s_ownerId) return;
            s_ownerId = value.userId;
            ForgetFormerPlayer();
        }
    }

    /// <summary>No answer has come to the end of a battle: the home asks what that has brought.</summary>
    public static bool LacksBattleResult { get; set; }

    /// <summary>Keeps a record until the home scene takes it over.</summary>
    public static void PrepareUser(structure.User? p) => afterUser = p;

    /// <summary>Takes over this record, or else the one that was kept.</summary>
    /// <returns>whether there was one</returns>
    public static bool AdaptUser(structure.User? p)
    {
        if ((p ?? afterUser) is not { } next) return false;
        User = next;
        afterUser = null;
        return true;
    }

    /// <summary>For a logout. What is left belongs to this machine, or to the same player's next login.</summary>
    public static void Clear()
    {
        user = afterUser = null;
        LacksBattleResult = false;
        if (KyGameStatus.IsValid) KyGameStatus.Instance.user = null;
        ClearContent();
        ClearHome();
        ClearSocial();
        ClearAccount();
        ClearCompetitions();
    }

    /// <summary>For records that are found by two keys.</summary>
    public static Func<V, K> KeySelector<V, K, K1, K2>(Func<V, K1> key1, Func<V, K2> key2) =>
        value => (K)(object)(key1(value), key2(value));

    /// <summary>Makes one record the same as the other. Lists and inner records are shared afterwards.</summary>
    public static void copyFields<T>(Type type, T source, T destination) where T : class
    {
        foreach (PropertyInfo property in type.GetProperties()) property.GetValue(source);          // a list is made when it is first read
        for (Type? t = type; t is not null; t = t.BaseType)
            foreach (FieldInfo field in t.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                field.SetValue(destination, field.GetValue(source));
    }

    /// <summary>The list stays the same object, for those who hold it. It may be given its own content.</summary>
    internal static void Replace<T>(List<T> list, List<T> content)
    {
        if (list == content) return;
        list.Clear();
        list.AddRange(content);
    }

    /// <summary>What a logout leaves to the same player is nothing to another one.</summary>
    private static void ForgetFormerPlayer()
    {
        JoinedChatRoom = null;
        FollowId.Clear();
        Follow.Clear();
        PushOption.Clear();
        KyStageMakerSavedStageListCache.Forget();
        InviteComebackCampaign.CachedCharacterCode = null;
    }
}

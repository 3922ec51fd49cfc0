namespace Main.CacheData;

/// <summary>What screens show of a player's record.</summary>
public static class UserEx
{
    /// <summary>With masked words that must not be shown; "" without a player.</summary>
    public static string Name(this structure.User? user) => (user?.name ?? "").ApplyNgword();
}

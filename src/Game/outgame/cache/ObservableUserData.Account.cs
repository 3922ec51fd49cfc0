namespace Main.CacheData;

public static partial class ObservableUserData
{
    /// <summary>As the last login told.</summary>
    public static common.InnerAccountType InnerAccountType { get; set; }

    /// <summary>The player's heroes.</summary>
    public static CacheData<int, structure.HeroInfo> hero { get; } = new(static info => info.heroId);

    /// <summary>The player belongs to the staff.</summary>
    public static bool IsOperationAccount() => InnerAccountType == common.InnerAccountType.INNER_ACCOUNT_TYPE_OPERATION;
}

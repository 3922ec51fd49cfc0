namespace Main.Account.Profile;

/// <summary>A place in a row of favourite icons.</summary>
public sealed class ProfileFavoriteIconItem(KyMasterDataExItemIconRecord? icon, Action<int>? onClick, int favoriteIconIndex)
{
    /// <summary>None: the place is empty.</summary>
    public KyMasterDataExItemIconRecord? Icon { get; set; } = icon;
    public Action<int>? OnClick { get; } = onClick;
    public int FavoriteIconIndex { get; } = favoriteIconIndex;
}

namespace Main.Account.Profile;

/// <summary>An icon that the player can take into the row of favourites.</summary>
public sealed class ProfileSelectFavoriteIconItem(
    KyMasterDataExItemIconRecord icon, bool isSelected, bool isLocked, ProfileSelectFavoriteIconView view)
{
    public KyMasterDataExItemIconRecord Icon { get; } = icon;

    /// <summary>It is in the row.</summary>
    public bool IsSelected { get; set; } = isSelected;
    public bool IsLocked { get; } = isLocked;
    public ProfileSelectFavoriteIconView View { get; } = view;
}

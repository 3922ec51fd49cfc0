namespace Main.Account.Profile;

/// <summary>A label that the player can take into the row of favourites.</summary>
public sealed class ProfileSelectFavoriteProfileLabelItem(
    KyMasterDataExItemProfileLabelRecord profileLabel, bool isSelected, ProfileSelectFavoriteProfileLabelView view)
{
    public KyMasterDataExItemProfileLabelRecord ProfileLabel { get; } = profileLabel;

    /// <summary>It is in the row.</summary>
    public bool IsSelected { get; set; } = isSelected;
    public ProfileSelectFavoriteProfileLabelView View { get; } = view;
}

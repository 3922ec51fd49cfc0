namespace Main.Account.Profile;

/// <summary>Lets a favourite label be dragged to another place.</summary>
public sealed class ProfileFavoriteProfileLabelComponentDragSupport
    : FavoriteDragSupport<ProfileFavoriteLabelComponent, ProfileFavoriteLabelItem>
{
    protected override bool IsFilled(ProfileFavoriteLabelItem place) => place.Label is not null;
}

namespace Main.Account.Profile;

/// <summary>Lets a favourite icon be dragged to another place.</summary>
public sealed class ProfileFavoriteIconComponentDragSupport : FavoriteDragSupport<ProfileFavoriteIconComponent, ProfileFavoriteIconItem>
{
    protected override bool IsFilled(ProfileFavoriteIconItem place) => place.Icon is not null;
}

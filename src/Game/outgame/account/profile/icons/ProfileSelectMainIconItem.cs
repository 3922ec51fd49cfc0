namespace Main.Account.Profile;

/// <summary>An icon that the player can wear.</summary>
public sealed class ProfileSelectMainIconItem
{
    public KyMasterDataExItemIconRecord icon = null!;
    public bool isSelected, isLocked;
}

namespace Main.Account.Profile;

/// <summary>An icon that the player can choose.</summary>
public sealed class ProfileIconItem
{
    public KyMasterDataExItemIconRecord icon = null!;
    public bool isSelected, isLocked;
}

namespace Main.Account.Account;

/// <summary>A level of the player's.</summary>
public sealed class RightItem
{
    public KyMasterDataAccountRecord account = null!;
}

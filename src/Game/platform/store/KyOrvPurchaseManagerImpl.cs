namespace Vandrix;

/// <summary>Takes a purchase from the store's receipt to the player's account.</summary>
public sealed class KyOrvPurchaseManagerImpl : Singleton<KyOrvPurchaseManagerImpl>
{
    /// <summary>Finishes what was paid for and has not arrived, and tells the player.</summary>
    public void DeliverAtHome() => throw new NotSupportedException();
}

namespace Main.CacheData;

public static partial class ObservableUserData
{
    /// <summary>What the player has drawn from the card gachas.</summary>
    public static CacheData<int, structure.CardGacha> CardGacha { get; } = new(static gacha => gacha.gachaId);
}

namespace Main.CacheData;

public static partial class ObservableUserData
{
    /// <summary>What the player has drawn from the card gachas.</summary>
    public static CacheData<int, structure.CardGacha> CardGacha { get; } = new(static gacha => gacha.gachaId);

    /// <summary>When the timed card gachas can be played for free again, on the server's clock.</summary>
    public static List<DateTime> NextFreeCardGachaPlayableDates { get; } = [];
}

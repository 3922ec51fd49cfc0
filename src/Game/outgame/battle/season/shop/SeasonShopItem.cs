namespace Main.Battle.SeasonShop;

/// <summary>A product of the season shop, or the heading of a section.</summary>
public sealed class SeasonShopItem
{
    public ItemType type;
    public string bannerImagePath = "", bannerTitleText = "";
    public float bannerHeight;
    public KyMasterDataSeasonShopRecord seasonShopRecord = null!;
    public KyMasterDataRewardRecord rewardRecord = null!;

    /// <summary>How often the player has had it.</summary>
    public int itemCount;
    public SeasonShopExchangeHeroView seasonShopHeroView = null!;

    public enum ItemType { Banner, Product }
}

using Main.Common;

namespace Main.Battle.SeasonShop;

/// <summary>The season shop's products under their headings.</summary>
public sealed class SeasonShopList : FixedListPanel<SeasonShopComponent, SeasonShopItem>
{
    public void SetData(List<SeasonShopItem> list)
    {
        DataSource = list;
        UpdateItems();
    }
}

using Main.Common;

namespace Main.Abatar.CardGacha;

/// <summary>The card gachas that the player can see.</summary>
public sealed class GachaList : FixedListPanel<GachaComponent, GachaItem>
{
    public void SetData()
    {
        DataSource = (KyMasterDataCardGacha.GetEnableRecordList() ?? []).ConvertAll(static gacha =>
            new GachaItem { gachaId = gacha.id, pattern = KyMasterDataCardGachaTable.FindPattern(gacha.id), gachaType = gacha.type });
        UpdateItems();
    }
}

/// <summary>One row of that list.</summary>
public sealed class GachaItem
{
    public int gachaId, pattern, gachaType;

    /// <summary>Written by the row.</summary>
    public bool playable;
}

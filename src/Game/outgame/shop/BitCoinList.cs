using Main.CacheData;
using Main.Common;
using structure;

namespace Main.Shop;

/// <summary>The packs of gems that the player can buy.</summary>
public sealed class BitCoinList : FixedListPanel<BitCoinComponent, BitCoinItem>
{
    private const int FirstId = 100_000, LastId = 200_000;

    private IEnumerable<BitCoinComponent> Shown => components.Where(static row => row.SceneObject.ActiveSelf);

    /// <summary>A pack that the player has bought out is left out, and so is one with several bonuses.</summary>
    public void SetData(IEnumerable<PurchaseBenefits> purchaseBenefits)
    {
        if (!KyMasterDataPurchase.Instance.IsReady()) return;
        List<LimitedPurchase> limtedPurchaselist = ObservableUserData.LimitedPurchaseList;
        customItems.Clear();
        foreach (KyMasterDataPurchaseRecord pack in KyMasterDataPurchase.GetBmList(onSaleOnly: true))
        {
            if (limtedPurchaselist.Exists(bought => bought.purchaseId == pack.id && bought.count >= pack.count)) continue;
            PurchaseBenefits[] bonuses = [.. purchaseBenefits.Where(bonus => bonus.purchaseId == pack.id)];
            if (pack.id is >= FirstId and <= LastId && bonuses.Length <= 1)
                customItems.Add(new BitCoinItem(pack, bonuses.FirstOrDefault()));
        }
        UpdateItems();
    }

    public void HideBenefitAdvertisement(int purchaseId) => HideBenefitAdvertisement([purchaseId]);

    public void HideBenefitAdvertisement(IEnumerable<int> purchaseIds)
    {
        foreach (BitCoinComponent row in Shown.Where(row => purchaseIds.Contains(row.Item.record.id)))
            row.HidePuchaseBenefitAdcertisement();
    }

    /// <summary>A row still promises a bonus whose time has run out.</summary>
    public bool ContainsOutOfTermBenefits() => Shown.Any(static row =>
        row.IsShowingBenefit() && KyMasterDataPurchaseBenefits.GetById(row.Item.bitMoneyBenefit!.benefitsId)?.IsOnSale() != true);
}

/// <summary>A pack, and the bonus that it has for this player.</summary>
public sealed record BitCoinItem(KyMasterDataPurchaseRecord record, PurchaseBenefits? bitMoneyBenefit);

using Main.CacheData;
using Main.Util;
using Main.Windows;
using message;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Shop;

/// <summary>What is done with the server's answer to a purchase, in the shop and at the home alike.</summary>
internal static class PurchaseReceipt
{
    /// <summary>Into the caches and the header.</summary>
    public static void Store(ResChargeItem response)
    {
        if (response.user is { } user)
        {
            new structure.RewardOverwrite { user = user }.UpdateCache();
            ObservableUserData.SetLimitedPurchaseList(user.limitedPurchaseList);
        }
        response.rewardOverwrite.UpdateCache();
        MainControl.Instance.PlayerInfo().UpdateView();
    }

    /// <summary>Thanks the player, and goes on to the bonuses if there are any.</summary>
    public static void ShowCompletion(ResChargeItem response)
    {
        bool hasBonus = response.rewardId.Count > 0
            && KyMasterDataAll.GetById(vdx_Param_All_ID.PURCHASE_BENEFITS_AVAILABLE) is { param1: not 0 };
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_PAY_MONEY00);
        OutgameDialogManager.Instance.ShowInfomationDialog(
            GetText(TX_HOME_COMMON_COMPLETION),
            string.Format(GetText(TX_HOME_PURCHASE_BM_FINISH00), response.user?.moneyCharge, response.user?.moneyFree),
            hasBonus ? () => ShowBonus(response) : null,
            GetText(hasBonus ? TX_HOME_COMMON_TO_NEXT : TX_HOME_COMMON_CLOSE));
    }

    private static void ShowBonus(ResChargeItem response) => WindowsManager.Instance
        .Show<SimpleRewardGet, SimpleRewardGet.Item>(SimpleRewardGet.Item.Create([.. response.rewardId], groupBy: false));
}

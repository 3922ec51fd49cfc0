using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Common;

public enum PurchaseAgeType { Age15Under, Age20Under, Age21Upper }

/// <summary>How much a player may spend in a month, and this machine's note of what they have. The server's count binds.</summary>
public static class PurchaseAgeUtility
{
    /// <summary>In whole units of the currency; -1 is no limit.</summary>
    public const int LimitChargeAge15 = 5000, LimitChargeAge20 = 20000, LimitChargeAge21 = -1;

    private static int Month => TimeProvider.System.GetLocalNow().Month;

    public static int GetChargeLimit(PurchaseAgeType ageIndex)
    {
        switch (ageIndex)
        {
            case PurchaseAgeType.Age15Under: return LimitChargeAge15;
            case PurchaseAgeType.Age20Under: return LimitChargeAge20;
            case PurchaseAgeType.Age21Upper: return LimitChargeAge21;
            default:
                Log.Error("undefined AgeIndex switch-case.");
                return LimitChargeAge21;
        }
    }

    public static void ShowChargeLimitedDialog(PurchaseAgeType ageIndex, int monthlyPurchase) =>
        OutgameDialogManager.Instance.ShowInfomationDialog(
            GetText(TX_HOME_COMMON_CONFIRM), string.Format(GetText(TX_HOME_PURCHASE_LIMIT00), GetChargeLimit(ageIndex), monthlyPurchase),
            null, null);

    public static void SavePurchaseAgeIndex(PurchaseAgeType purchaseAgeType) =>
        KySave.SaveHomeValue(ESaveId.HomeChargeAgeIdx, (int)purchaseAgeType);

    /// <summary>Whatever is saved: the server knows the player's bracket, and goes by that.</summary>
    public static PurchaseAgeType LoadPurchaseAge() => PurchaseAgeType.Age21Upper;

    public static int LoadPurchaseAgeIndex() => (int)LoadPurchaseAge();

    public static int GetCurrentMonthTotalCharge() =>
        KySave.LoadHomeValue(ESaveId.HomeChargeTotal, "").Split(':') is [var month, var total]
            && int.TryParse(month, out int saved) && saved == Month && int.TryParse(total, out int amount)
            ? amount
            : 0;

    public static void SaveCurrentCharge(int totalCharge) => KySave.SaveHomeValue(ESaveId.HomeChargeTotal, $"{Month}:{totalCharge}");
    public static void SaveAdditionalCharge(int chargeMoney) => SaveCurrentCharge(GetCurrentMonthTotalCharge() + chargeMoney);
}

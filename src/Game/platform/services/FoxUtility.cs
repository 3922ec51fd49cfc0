using System.Globalization;
using Zt.Orv.Local;

namespace Vandrix;

/// <summary>Records what a player has reached, for the attribution service.</summary>
public static class FoxUtility
{
    private const string RecordFile = "attribution.txt";

    public enum FoxFlg
    {
        INSTALL = 0, TUTORIAL = 1, PURCHASE = 2, ACCESS = 4, RANK_C = 6, RANK_S1 = 7, RANK_E = 8, RANK_D = 9, RANK_B = 11, RANK_A = 12,
        RANK_S2, RANK_S3, RANK_S4, RANK_S5, RANK_S6, RANK_S7, RANK_S8, RANK_S9,
    }

    /// <summary>A desktop has nobody to ask, so the service only notes the question.</summary>
    public static void requestTracking() => LocalRecords.Append(RecordFile, "TRACKING_REQUESTED");

    /// <summary>That the game was installed or opened is nothing that it tells.</summary>
    public static void foxRecord(FoxFlg flg, string price = "")
    {
        if (flg is FoxFlg.INSTALL or FoxFlg.ACCESS || !Enum.IsDefined(flg)) return;
        decimal revenue = decimal.TryParse(price, CultureInfo.InvariantCulture, out decimal paid) ? paid : 0;
        LocalRecords.Append(RecordFile, flg == FoxFlg.PURCHASE ? FormattableString.Invariant($"{flg} {revenue} JPY") : $"{flg}");
    }
}

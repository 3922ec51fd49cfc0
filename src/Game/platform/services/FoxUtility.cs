namespace Vandrix;

/// <summary>Records what a player has reached, for the attribution service.</summary>
public static class FoxUtility
{
    public enum FoxFlg
    {
        INSTALL = 0, TUTORIAL = 1, PURCHASE = 2, ACCESS = 4, RANK_C = 6, RANK_S1 = 7, RANK_E = 8, RANK_D = 9, RANK_B = 11, RANK_A = 12,
        RANK_S2, RANK_S3, RANK_S4, RANK_S5, RANK_S6, RANK_S7, RANK_S8, RANK_S9,
    }

    public static void foxRecord(FoxFlg flg) => throw new NotSupportedException();
}

/*
 * Separate sets of numbers share this one enum, so equal values mean different things: 1 is
 * FLAG_ON, RANK_E and LANGUAGE_US alike.
 */
namespace Vandrix;

/// <summary>Coded values in the rows of <see cref="KyMasterDataAll"/>.</summary>
public enum MASTER_VDX_DEFINE_ALL
{
    FLAG_ON = 1, FLAG_OFF = 0, FLAG_TRUE = 1, FLAG_FALSE = 0,
    RANK_F = 0, RANK_E = 1, RANK_D = 2, RANK_C = 3, RANK_B = 4, RANK_A = 5,
    RANK_S1 = 6, RANK_S2 = 7, RANK_S3 = 8, RANK_S4 = 9, RANK_S5 = 10, RANK_S6 = 11, RANK_S7 = 12, RANK_S8 = 13, RANK_S9 = 14,
    LANGUAGE_JP = 0, LANGUAGE_US = 1, LANGUAGE_KR = 2, LANGUAGE_CN_S = 3, LANGUAGE_CN_T = 4,
}

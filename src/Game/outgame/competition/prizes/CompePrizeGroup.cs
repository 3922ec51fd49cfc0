/*
 * Ties each kind of prize to its heading and to the function that lists the records on offer. All
 * fixes the order in which screens go through the groups. Offered is kept as a function, so
 * building the groups does not read the reward table yet.
 */
using static Vandrix.MASTER_COMPE_ID;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

/// <summary>One kind of prizes, under its heading.</summary>
internal sealed record CompePrizeGroup(MASTER_COMPE_ID Type, TEXT_ID_MAIN Heading, Func<List<KyMasterDataCompeRewardRecord>> Offered)
{
    /// <summary>In the order of the screens.</summary>
    public static readonly CompePrizeGroup[] All =
    [
        new(TYPE_BASIC, TX_COMPE_PRIZE_BASIC, KyMasterDataCompeReward.GetBasicRecordList),
        new(TYPE_TOP, TX_COMPE_PRIZE_TOP, KyMasterDataCompeReward.GetTopRecordList),
        new(TYPE_ROLE_TOP, TX_COMPE_PRIZE_ROLE_TOP, KyMasterDataCompeReward.GetRoleTopRecordList),
        new(TYPE_PERSONAL, TX_COMPE_PRIZE_PERSONAL, KyMasterDataCompeReward.GetPersonalRecordList),
        new(TYPE_SPECIAL, TX_COMPE_PRIZE_SPECIAL, KyMasterDataCompeReward.GetSpecialRecordList),
    ];

    /// <summary>
    /// Looked up at each read, so the texts need not be loaded when the groups are built.
    /// </summary>
    public string Title => KyMasterDataText.GetText(Heading);
    /// <summary>
    /// The table stores the kind as a number, hence the cast.
    /// </summary>
    public bool Holds(KyMasterDataCompeRewardRecord prize) => prize.type == (int)Type;
}

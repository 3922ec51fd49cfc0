/*
 * Works out once, from a room the server has sent, what the list needs for sorting and showing it.
 * The constructor derives the three times, the top rewards and the rule marks, and these stay
 * fixed afterwards. The room itself stays shared and can change, so IsRewarded reads it anew each
 * time.
 */
using common;
using Network.WebSocket;
using static common.BattleRegulation.RegulationType;

namespace Main.Competition;

/// <summary>A competition of the list, with its times on the server's clock and what its row shows of its prizes and rules.</summary>
public sealed class CompeInfoItem
{
    private const int LowestCardLevel = 1, HighestCardLevel = 99, DeckSize = 4;

    /// <summary>As the server has sent it; whoever handed it over has the same one.</summary>
    public readonly CompetitionRoom CompeRoomInfo;
    public readonly DateTime StartDate, EndDate;

    /// <summary>When the results are out.</summary>
    public readonly DateTime ResultDate;

    /// <summary>What the best player can win.</summary>
    public readonly List<int> TopRewardIdList;
    public readonly bool IsFixedCardLevel, IsCardLimited, IsHeroLimited;

    public CompeInfoItem(CompetitionRoom aCompeRoomInfo)
    {
        CompeRoomInfo = aCompeRoomInfo;
        StartDate = ServerDateTime.FromUnixTime(aCompeRoomInfo.competitionStartTime);
        EndDate = StartDate.AddMinutes(aCompeRoomInfo.competitionTermMinutes);
        // With a start at 12:00, a term of 60 minutes and a param1 of 10, the battles end at 13:00
        // and the results are out at 13:10.
        ResultDate = EndDate.AddMinutes(KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_AGGREGATE_TIME).param1);
        // TopRewardOf gives null for other prizes, and OfType drops those, so the room's order is
        // kept without gaps.
        TopRewardIdList = [.. aCompeRoomInfo.rewardList.Select(TopRewardOf).OfType<int>()];

        // Rules that are switched off do not count, and a room without a rule list has none of the
        // marks.
        List<BattleRegulation> rules = aCompeRoomInfo.regulationList?.regulations.FindAll(static rule => rule.enabled) ?? [];
        IsFixedCardLevel = rules.Exists(FixesCardLevel);
        IsCardLimited = rules.Exists(LimitsCards);
        IsHeroLimited = rules.Exists(LimitsHeroes);
    }

    public bool IsRewarded => CompeRoomInfo.userStatus == CompeUserStatus.STATUS_REWARD_RECEIVED;

    private static int? TopRewardOf(CompetitionReward chosen) =>
        KyMasterDataCompeReward.GetRecordById(chosen.id) is { param01: 1, param02: 1 } prize && prize.IsTopPrize()
            ? prize.GetRewardIdByIndex(chosen.rewardIndex)
            : null;

    /// <summary>
    /// A bound at the end of the level range restricts nothing: a maximum of 99 sets no mark, a
    /// maximum of 50 does.
    /// </summary>
    private static bool FixesCardLevel(BattleRegulation rule) => rule.type switch
    {
        CARD_LEVEL_MAX => rule.valueInt != HighestCardLevel,
        CARD_LEVEL_MIN => rule.valueInt != LowestCardLevel,
        _ => false,
    };

    /// <summary>
    /// Allowing 4 cards of a rarity in a deck of 4 is no limit, while 3 or fewer is. A card type
    /// rule counts once it names an option.
    /// </summary>
    private static bool LimitsCards(BattleRegulation rule) => rule.type switch
    {
        CARD_UR_NUM or CARD_SR_NUM or CARD_R_NUM => rule.valueInt != DeckSize,
        CARD_TYPE => rule.options.Count > 0,
        CARD_NORMAL_LIMITED or CARD_COLLABORATION_LIMITED or CARD_SEASON_LIMITED or CARD_EVENT_LIMITED => true,
        _ => false,
    };

    private static bool LimitsHeroes(BattleRegulation rule) => rule.type switch
    {
        HERO_ATTCKER_LIMITED or HERO_TANK_LIMITED or HERO_SPRINTER_LIMITED or HERO_GUNNER_LIMITED => true,
        HERO_LIMITED => rule.options.Count > 0,
        _ => false,
    };
}

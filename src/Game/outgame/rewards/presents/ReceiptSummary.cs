/*
 * Builds the text of the receipt dialog from reward rows: a heading, then one block for each type.
 * LinesOf chooses how a type is told: by summed value, by number of rewards, or by a line for each
 * thing. No state is kept, and an empty input leaves just the heading.
 */
using static Vandrix.KyMasterDataText;
using static Vandrix.MASTER_REWARD_ID;
using static Vandrix.TEXT_ID_MAIN;
using Rewards = System.Collections.Generic.IEnumerable<Vandrix.KyMasterDataRewardRecord>;

namespace Main.Sns.RewardBox;

/// <summary>The words that tell a player what has been received.</summary>
public static class ReceiptSummary
{
    /// <summary>Rewards of one type stand together, the types in the order of their numbers.</summary>
    public static string Of(Rewards rewards) => GetText(TX_MAIN_REWARD_ACCEPTED) + string.Concat(rewards
        .GroupBy(static reward => reward.Type)
        .OrderBy(static group => group.Key)
        .Select(static group => LinesOf(group.Key, group)));

    /// <summary>
    /// A type that is not listed adds nothing, so a new one needs a case here to be mentioned. The
    /// money and energy texts get no line break from this code, unlike the others.
    /// </summary>
    private static string LinesOf(MASTER_REWARD_ID type, Rewards rewards) => type switch
    {
        TYPE_MONEY => string.Format(GetText(TX_MAIN_REWARD_BITMONEY), Sum(rewards)),
        TYPE_EXP => string.Format(GetText(TX_MAIN_REWARD_CARD_ENERGY), Sum(rewards)),
        TYPE_CARD => $"{GetText(TX_MAIN_REWARD_CARD)}{Sum(rewards):N0}\n",
        TYPE_HERO => string.Concat(rewards.DistinctBy(static reward => (reward.hero_id, reward.hero_variation_id)).Select(HeroLine)),
        TYPE_TMR => $"{GetText(TX_MAIN_REWARD_DATA_CHIP)}{rewards.Count()}\n",
        TYPE_HERO_TICKET or TYPE_CARD_TICKET => SumLines(rewards, static reward => reward.ticket_id, KyMasterDataUtility.GetTicketName),
        TYPE_MESSAGE => $"{GetText(TX_MAIN_REWARD_MESSAGE)}{rewards.Count()}{GetText(TEXT_ID_COMMON.TX_COMMON_UNIT)}\n",
        TYPE_ICON => $"{GetText(TX_MAIN_REWARD_ICON)}{rewards.Count()}\n",
        TYPE_HERO_MEDAL => SumLines(rewards, static reward => reward.hero_id, KyMasterDataUtility.GetUserMedalName),
        TYPE_FREE_MEDAL => SumLines(rewards, static _ => 0, KyMasterDataUtility.GetUserMedalName),
        TYPE_PROFILE_LABEL => $"{GetText(TX_MAIN_REWARD_PROFILE_LABEL)}{rewards.Count()}\n",
        TYPE_SEASON_TICKET => string.Format(GetText(TX_SEASONSHOP_REWARD_TICKET), Sum(rewards)) + "\n",
        _ => "",
    };

    /// <summary>
    /// LINQ's Sum is checked: a total beyond int throws OverflowException rather than wrapping.
    /// </summary>
    private static int Sum(Rewards rewards) => rewards.Sum(static reward => reward.value);

    /// <summary>
    /// Two rewards of ticket 7 with values 2 and 3 become one line ending in x 5. Free medals give
    /// 0 as their id, so they share a single line.
    /// </summary>
    private static string SumLines(Rewards rewards, Func<KyMasterDataRewardRecord, int> idOf, Func<int, string> nameOf) =>
        string.Concat(rewards.GroupBy(idOf).Select(alike => $"{nameOf(alike.Key)} x {Sum(alike):N0}\n"));

    /// <summary>
    /// Called once for each pair of hero and variation, so a repeated pair is named once. A hero
    /// missing from the table is left out.
    /// </summary>
    private static string HeroLine(KyMasterDataRewardRecord reward) => KyMasterDataHero.GetById(reward.hero_id) is { } hero
        ? string.Format(GetText(TX_MAIN_REWARD_HERO), hero.Name, hero.VariationName(reward.hero_variation_id)) + "\n"
        : "";
}

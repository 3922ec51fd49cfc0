/*
 * Fills one row of the season history. SetData derives from rank and battle count which figures
 * mean anything and puts a dash for the others, then lights one badge and asks IconFor for the
 * icon reward of that place. The icon's load goes into disposables.
 */
using Main.Common;

namespace Main.Battle.History;

/// <summary>A settled season: the player's place, points and battles, and the icon that the place has earned.</summary>
public sealed class SeasonHistoryComponent : CustomListViewItem<SeasonHistoryItem>
{
    private const string None = "-";

    /// <summary>The plain place, and the badges of the first three.</summary>
    public SceneObject[] objRank = [];
    public TextLabel txtTitle = null!, txtRank = null!, txtPoint = null!, txtBattleCount = null!, txwWinCount = null!, txtWinRate = null!;
    public Image imgRewardIcon = null!;
    public SceneObject imgNoIcon = null!;

    public override void SetData(SeasonHistoryItem item)
    {
        Item = item;
        message.ResGetSeasonHistory.SeasonHistory result = item.seasonHistory;
        KyMasterDataSeasonRecord? season = KyMasterDataSeason.GetRecordById(result.seasonId);
        // A rank below 1 means no place. Requiring battles as well keeps the win rate from
        // dividing by zero.
        bool isRanked = result.rank >= 1, hasBattles = isRanked && result.battle_count > 0;
        // Index 0 is the plain place. With four objects, ranks 1 to 3 light their own badge, while
        // rank 4 and an unranked season fall back to 0.
        int badge = isRanked && result.rank < objRank.Length ? result.rank : 0;
        for (int i = 0; i < objRank.Length; i++) objRank[i].SetActive(i == badge);
        txtTitle.Text = season?.Title() ?? "";
        txtRank.Text = isRanked ? $"{result.rank}" : None;
        txtPoint.Text = isRanked ? $"{result.point:N0}" : None;
        txtBattleCount.Text = hasBattles ? $"{result.battle_count}" : None;
        txwWinCount.Text = hasBattles ? $"{result.win_count}" : None;
        // The float factor avoids integer division: 7 wins in 12 battles give 58.33.
        txtWinRate.Text = hasBattles ? $"{result.win_count * 100f / result.battle_count:f2}" : None;

        KyMasterDataRewardRecord? icon = IconFor(season?.reward00 ?? 0, result.rank);
        imgNoIcon.SetActive(icon is null);
        disposables.Add(imgRewardIcon.ShowLoaded(icon is null ? null : KyMasterDataUtility.RewardIconDetail(icon)));
    }

    /// <summary>
    /// Takes the icon with the lowest reward id; a place without a reward row gives null.
    /// </summary>
    private static KyMasterDataRewardRecord? IconFor(int group, int place) => KyMasterDataSeasonReward00
        .GetRecordBySeasonRank(group, place)?.Rewards()
        .Order()
        .Select(KyMasterDataReward.GetRecordById)
        .FirstOrDefault(static reward => reward?.Type == MASTER_REWARD_ID.TYPE_ICON);
}

/*
 * Rebuilds all rows from the lists that RewardBoxView keeps, within one update of the data source;
 * the lists themselves are only read.
 */
using Main.Common;
using message;

namespace Main.Sns.RewardBox;

/// <summary>The rows of the present box: presents that end soonest first, then the running events, last tomorrow's login reward.</summary>
public sealed class RewardBoxList : CustomListViewHeight<RewardBoxComponent, RewardBoxItem>
{
    public void SetData(List<structure.RewardBox> rewardBoxList, List<structure.RewardBox> rewardBoxGpsList, ResGetHighlight? highlight)
    {
        StartUp();
        // Each event reward is checked against this set by its gpsId; one whose event is not
        // available gets no row.
        HashSet<int> running = [.. KyMasterDataRewardGps.GetAvailableRecords().Select(static record => record.id)];
        DataSource.BeginUpdate();
        DataSource.Clear();
        foreach (structure.RewardBox present in rewardBoxList.OrderBy(static present => present.limitDate))
            DataSource.Add(new RewardBoxItem(present));
        foreach (structure.RewardBox present in rewardBoxGpsList.Where(present => running.Contains(present.gpsId)))
            DataSource.Add(new RewardBoxItem(RewardBoxItem.Type.GpsEventReword, present));
        // Added even when highlight is null, so the list is never without a row.
        DataSource.Add(new RewardBoxItem(RewardBoxItem.Type.LoginReward, highlight));
        DataSource.EndUpdate();
    }
}

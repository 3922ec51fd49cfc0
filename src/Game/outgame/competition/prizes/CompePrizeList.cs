using common;
using Main.Common;

namespace Main.Competition;

/// <summary>The prizes of a competition in their groups.</summary>
public sealed class CompePrizeList : CustomListViewHeight<CompePrizeComponent, CompePrizeItem>
{
    public void SetData(List<CompePrizeItem> itemList)
    {
        StartUp();
        DataSource.BeginUpdate();
        DataSource.Clear();
        DataSource.AddRange(itemList);
        DataSource.EndUpdate();
    }

    /// <summary>What the chosen prizes cost the organiser.</summary>
    public int GetCost() => DataSource.Sum(static prize => prize.Cost());

    /// <summary>What a new competition is told of the chosen prizes.</summary>
    public List<CompetitionReward> GetCompeRewardList() =>
    [
        .. DataSource.Where(static prize => prize is { IsCheck: true, CompeRewardRecord: not null, SelectedReward: not null })
            .Select(static prize => new CompetitionReward { id = prize.CompeRewardRecord!.id, rewardIndex = prize.SelectedReward!.Index }),
    ];
}
